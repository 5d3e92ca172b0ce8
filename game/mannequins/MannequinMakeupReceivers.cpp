/*
 * Lets care items change how a mannequin looks and keeps those changes under its id. Makeup and
 * brushes are accepted in CanInteractWith, started in StartAction, sometimes after a delay, and
 * end in the shared Apply, which adds, saves, colours and refreshes. Wipes take the same route but
 * clear categories instead. Sprays and pencils follow the colour flow of their base class and join
 * in at SetCategoryItemColor. MannequinID has to be set before a change is made, because colours
 * and added items are recorded under it.
 */
#include "game/mannequins/MannequinMakeupReceivers.h"

#include "engine/reflection/Fields.h"
#include "game/care/DressUpItemActions.h"
#include "game/care/MakeupBrush.h"
#include "game/items/ItemBase.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include <algorithm>

namespace VidorudIvode {

void MannequinMakeupReceiver::Fields(engine::FieldVisitor& f)
{
    CareReceiver::Fields(f);
    f("receivingItemCategories", receivingItemCategories);
    f("mannequinController", mannequinController);
}

bool MannequinMakeupReceiver::ContainsCategory(Category category) const
{
    return std::ranges::count(receivingItemCategories, category) > 0;
}

bool MannequinMakeupReceiver::Apply(ItemBaseSO* item, const PaletteList& palettes, std::optional<engine::Color> tint)
{
    // A null item is refused like an unlisted category, with nothing changed. ApplyProvider can
    // therefore call this first even when the provider only wipes.
    if (!item || !ContainsCategory(item->GetCategory()))
        return false;
    // Must be read before AddItem, after which the item would count as worn. It decides both the
    // saving here and the particles below.
    const bool isNew = !IsWorn(*item);
    if (isNew) {
        mannequinController->AddItem(item);
        AvatarStylingDataManager::SaveAddedDressUpItem(MannequinID, *item);
    }
    // Colour is set by category, not by item, so the new item has to be on already. Without
    // palettes the present colour stays.
    if (!palettes.empty())
        AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, item->GetCategory(), ToPointers(palettes),
                                                  MannequinID);
    mannequinController->Refresh();
    // Applying a worn item again without palettes shows no particles, yet still returns true
    // because the item was accepted.
    if (isNew || !palettes.empty())
        PlayApplyParticles(tint);
    return true;
}

// Makeup and wipes

void ActionMannequinDressUpItemReceive::Fields(engine::FieldVisitor& f)
{
    MannequinMakeupReceiver::Fields(f);
    f("defaultLipsSO", defaultLipsSO);
    f("defaultEyelashesSO", defaultEyelashesSO);
}

bool ActionMannequinDressUpItemReceive::CanInteractWith(ItemBase& other) const
{
    // Refuses avatars, providers that are blocked, and anything dropped while the mannequin itself
    // is being dragged.
    const auto* provider = other.GetActionOfType<ActionDressUpItemProvide>();
    return !other.IsAvatar() && !selfItem->IsDragging() && provider && !provider->BlockInteraction;
}

void ActionMannequinDressUpItemReceive::StartAction(ItemBase& other)
{
    const auto* provider = other.GetActionOfType<ActionDressUpItemProvide>();
    // A second item is ignored while an earlier one is still waiting for its delay.
    if (IsPending() || !provider)
        return;
    // A delay of zero or less applies at once, without going through Schedule.
    if (provider->Delay() <= 0)
        return ApplyProvider(*provider);
    Schedule(other, provider->Delay(), ParticleColorOf(provider->ColorPalettes()),
             [this, provider](ItemBase&) { ApplyProvider(*provider); });
}

void ActionMannequinDressUpItemReceive::ApplyProvider(const ActionDressUpItemProvide& provider)
{
    const bool wasAdded =
        Apply(provider.DressUpItem(), provider.ColorPalettes(), ParticleColorOf(provider.ColorPalettes()));
    const bool removes = !provider.CategoriesToRemove().empty();
    if (removes)
        RemoveItems(provider.CategoriesToRemove());
    // A provider that lists categories to wipe is used up whatever the mannequin had on. Pure
    // makeup is used up only if Apply accepted it and this receiver acts at the end of a drag.
    if (removes || (wasAdded && GetActivateTime() == ActivateTime::OnDragFinish))
        provider.TryUseUp();
}

void ActionMannequinDressUpItemReceive::RemoveItems(const std::vector<Category>& categories)
{
    for (const Category category : categories) {
        // Brows and eyes are never taken off: wiping them only brings back their default colour,
        // so the face keeps them.
        if (category == Category::Brows || category == Category::Eyes) {
            AttachmentHandlerExtensions::ResetItemColorToDefault(*attachmentsHandler, category, MannequinID);
            continue;
        }
        // The current item goes first, then mouth and eyelashes get their default in its place.
        // Other categories are left empty.
        attachmentsHandler->RemoveCurrentItem(category);
        if (category == Category::Mouth)
            attachmentsHandler->SetItem(defaultLipsSO.Get());
        else if (category == Category::Eyelashes)
            attachmentsHandler->SetItem(defaultEyelashesSO.Get());
    }
    // Runs once for the whole list, brows and eyes included, so that wiped items do not remain
    // among the saved additions.
    AvatarStylingDataManager::TryDeleteAddedItemsByCategory(MannequinID, categories);
    mannequinController->Refresh();
}

// Brushes

void ActionMannequinDressUpBrushReceive::Fields(engine::FieldVisitor& f)
{
    MannequinMakeupReceiver::Fields(f);
    f("combineAfter", combineAfter);
}

bool ActionMannequinDressUpBrushReceive::CanInteractWith(ItemBase& other) const
{
    const auto* brush = other.GetActionOfType<ActionMakeupBrushProvide>();
    return !other.IsAvatar() && brush && brush->IsLoaded();
}

void ActionMannequinDressUpBrushReceive::StartAction(ItemBase& other)
{
    const auto* brush = other.GetActionOfType<ActionMakeupBrushProvide>();
    if (IsPending() || !brush || !brush->IsLoaded())
        return;
    const ActionMakeupBrushItemReceive* load = brush->BrushItemReceiver();
    // The tint is fixed now, and is white if the palettes give no colour. The item and palettes
    // are read from the brush only when the delay ends.
    const engine::Color tint = ParticleColorOf(load->Palettes()).value_or(engine::kWhite);
    Schedule(other, combineAfter, tint,
             [this, load, tint](ItemBase&) { Apply(load->DressUpItem(), load->Palettes(), tint); });
}

// Sprays and pencils

void ActionMannequinDressUpItemColorReceive::Fields(engine::FieldVisitor& f)
{
    ActionDressUpItemColorReceive::Fields(f);
    f("mannequinController", mannequinController);
}

void ActionMannequinDressUpItemColorReceive::Started()
{
    // An id that is already set is kept; the controller's id only fills a gap.
    if (MannequinID.empty())
        MannequinID = mannequinController->MannequinID();
}

void ActionMannequinDressUpItemColorReceive::SetCategoryItemColor(Category category, const PaletteList& palettes,
                                                                  ItemBaseSO* defaultItem)
{
    // Puts the default item on first, so that the colour has something to land on. It is skipped
    // when it belongs to another category or is already worn.
    if (defaultItem && defaultItem->GetCategory() == category &&
        !attachmentsHandler->IsItemSelected(defaultItem->GetItemID()))
        mannequinController->AddItem(defaultItem);
    AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, category, ToPointers(palettes), MannequinID);
    mannequinController->Refresh();
}

} // namespace VidorudIvode
