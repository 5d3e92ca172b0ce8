/*
 * Carries makeup from a box to an avatar by way of a brush. An open box offers an item with
 * palettes, and Perform copies both into the brush through SetupItem once the dip is over. From
 * then on IsLoaded is true, and the avatar's StartAction can schedule putting the item on. The
 * brush keeps its load after use, so one dip serves several applications until another item
 * replaces it.
 */
#include "game/care/MakeupBrush.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/care/DressUpItemActions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/spawning/ItemChange.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <utility>

namespace VidorudIvode {

// The box

void ActionMakeupBrushItemProvide::Fields(engine::FieldVisitor& f)
{
    CareProvider::Fields(f);
    f("dressUpItem", dressUpItem);
    f("palettes", palettes);
    f("palette", palette);
    f("container", container);
}

void ActionMakeupBrushItemProvide::Validate()
{
    CareProvider::Validate();
    AutoSerializerItems::Require(container, *this, "container");
}

// The lid alone decides, whoever asks. A box without a container reference offers nothing.
bool ActionMakeupBrushItemProvide::CanInteractWith(ItemBase&) const { return container && container->IsOpen(); }

// Loading the brush

void ActionMakeupBrushItemReceive::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
    f("colorSpriteRenderer", colorSpriteRenderer);
}

void ActionMakeupBrushItemReceive::Created()
{
    DelayedAction::Created();
    // The tip starts transparent, so a clean brush shows no colour; SetupItem makes it opaque.
    colorSpriteRenderer->SetColor(colorSpriteRenderer->GetColor().WithAlpha(0));
}

bool ActionMakeupBrushItemReceive::CanInteractWith(ItemBase& box) const
{
    const auto* makeup = box.GetActionOfType<ActionMakeupBrushItemProvide>();
    // The box is passed to its own check, which ignores the argument.
    return makeup && makeup->CanInteractWith(box);
}

void ActionMakeupBrushItemReceive::Perform(ItemBase& box)
{
    if (!CanInteractWith(box)) // another finger has shut the lid
        return;
    const auto& makeup = *box.GetActionOfType<ActionMakeupBrushItemProvide>();
    SetupItem(makeup.DressUpItem(), makeup.Palettes());
}

void ActionMakeupBrushItemReceive::SetupItem(ItemBaseSO* item, PaletteList newPalettes)
{
    // A refused or missing item leaves the earlier load and the colour of the tip as they were.
    if (!item || !item->IsCategory(receivingItemCategories))
        return;
    dressUpItem = item;
    palettes = std::move(newPalettes);
    ShowItemChange(*selfItem);
    // The item is already loaded at this point, so a brush without palettes still works; its tip
    // just keeps the look it had.
    if (palettes.empty() || !palettes.front())
        return engine::LogWarning("No palettes provided for the makeup brush item.");
    // The tip shows the first palette only, at full opacity whatever alpha the palette's colour
    // has.
    const engine::Color color = palettes.front()->BaseColorData().MainColor.WithAlpha(1);
    colorSpriteRenderer->SetColor(color);
    engine::LogInfo("Makeup brush item setup with color: RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", color.r, color.g,
                    color.b, color.a);
}

// Using the brush

void ActionMakeupBrushProvide::Fields(engine::FieldVisitor& f)
{
    CareProvider::Fields(f);
    f("brushItemReceiver", brushItemReceiver);
}

void ActionMakeupBrushProvide::Validate()
{
    CareProvider::Validate();
    AutoSerializerItems::Fill(*this, brushItemReceiver);
}

bool ActionMakeupBrushProvide::CanInteractWith(ItemBase& other) const
{
    return IsCarried() && IsLoaded() && other.HasActionOfType<ActionDressUpItemReceive>();
}

void ActionDressUpBrushReceive::Fields(engine::FieldVisitor& f)
{
    CareReceiver::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
    f("combineAfter", combineAfter);
}

bool ActionDressUpBrushReceive::CanInteractWith(ItemBase& other) const
{
    const auto* brush = other.GetActionOfType<ActionMakeupBrushProvide>();
    // An unloaded brush is refused here and again in StartAction, because the code below reads the
    // brush's item without a null check.
    return !other.IsAvatar() && brush && brush->IsLoaded();
}

void ActionDressUpBrushReceive::StartAction(ItemBase& other)
{
    auto* brush = other.GetActionOfType<ActionMakeupBrushProvide>();
    if (RefuseWhilePending() || !brush || !brush->IsLoaded())
        return;
    const auto tint = ParticleColorOf(brush->BrushItemReceiver()->Palettes()).value_or(engine::kWhite);
    // The tint is fixed now, but the load is read when the change runs, so the avatar gets what
    // the brush holds at that moment. SetupItem replaces a load and does not clear it, so the item
    // is still there.
    Schedule(other, combineAfter, tint, [this, brush](ItemBase&) {
        const ActionMakeupBrushItemReceive& load = *brush->BrushItemReceiver();
        AddDressUpItem(*load.DressUpItem(), load.Palettes());
        brush->TrackColorChange(load.DressUpItem()->GetCategory());
    });
}

/// Only the recolouring saves: what a brush without palettes puts on lasts until the avatar is loaded again.
void ActionDressUpBrushReceive::AddDressUpItem(ItemBaseSO& item, const PaletteList& palettes)
{
    if (!item.IsCategory(receivingItemCategories))
        return;
    // An item already worn does not end the method, because the brush may still bring a new colour
    // for it.
    const bool wasPutOn = TryPutOn(item);
    if (!palettes.empty()) {
        PlayMakeupSound(item.GetCategory(), *this);
        // Comes after TryPutOn, so that the colours go to the new item and not to the one it
        // replaced.
        AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, item.GetCategory(), ToPointers(palettes),
                                                  selfItem->InstanceID());
    }
    // Particles show that something changed. A brush without palettes, used on an item that is
    // already worn, gives false and an empty list, so it plays neither particles nor sound.
    if (wasPutOn || !palettes.empty())
        PlayApplyParticles(ParticleColorOf(palettes).value_or(engine::kWhite));
}

} // namespace VidorudIvode
