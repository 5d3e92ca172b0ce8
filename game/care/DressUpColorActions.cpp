/*
 * Recolours worn items in the categories that a carried tool and the wearer both list. The
 * provider holds palettes, categories and a delay, and Started brings its palettes to their slider
 * values. The receiver's StartAction leads to SetColor, at once or through Schedule, and SetColor
 * recolours through ChangeDressUpItemColor before it sends analytics. ChangeDressUpItemColor can
 * also be called alone, which skips both the wait and the analytics.
 */
#include "game/care/DressUpColorActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

namespace VidorudIvode {

void ActionDressUpItemColorProvide::Fields(engine::FieldVisitor& f)
{
    CareProvider::Fields(f);
    f("colorPalettes", colorPalettes);
    f("sliderValues", sliderValues);
    f("categories", categories);
    f("defaultDressUpItem", defaultDressUpItem);
    f("delay", delay);
}

void ActionDressUpItemColorProvide::Started()
{
    // The shorter list is filled up with copies of its first entry: three palettes and the single
    // value 0.4 give 0.4 to all three. An added palette entry refers to the first palette itself,
    // so a later value replaces the one set through the first entry. With no values, the palettes
    // stay as they are.
    if (!sliderValues.empty() && !colorPalettes.empty() && colorPalettes.front()) {
        const size_t count = std::max(colorPalettes.size(), sliderValues.size());
        const engine::Ref<ColorPalette> firstPalette = colorPalettes.front();
        const float firstValue = sliderValues.front();
        colorPalettes.resize(count, firstPalette);
        sliderValues.resize(count, firstValue);
    }
    // The warning is for a value whose palette is null, or for values without any palettes, where
    // the lists were not filled up.
    for (size_t i = 0; i < sliderValues.size(); ++i)
        if (i < colorPalettes.size() && colorPalettes[i])
            colorPalettes[i]->SetSliderValue(sliderValues[i]);
        else
            engine::LogWarning("Slider value at index {} does not have a corresponding color palette.", i);
}

bool ActionDressUpItemColorProvide::CanInteractWith(ItemBase& other) const
{
    return IsCarried() && other.HasActionOfType<ActionDressUpItemColorReceive>();
}

void ActionDressUpItemColorProvide::SetParticlesColor(engine::ParticleSystem& particles) const
{
    if (const auto tint = ParticleColorOf(colorPalettes))
        particles.SetStartColor(*tint);
}

// The wearer's side

void ActionDressUpItemColorReceive::Fields(engine::FieldVisitor& f)
{
    CareReceiver::Fields(f);
    f("categories", categories);
}

bool ActionDressUpItemColorReceive::CanInteractWith(ItemBase& other) const
{
    // A wearer that is being dragged takes no colour, and neither does one avatar from another.
    return !other.IsAvatar() && !selfItem->IsDragging() && other.HasActionOfType<ActionDressUpItemColorProvide>();
}

void ActionDressUpItemColorReceive::StartAction(ItemBase& other)
{
    auto* provider = other.GetActionOfType<ActionDressUpItemColorProvide>();
    if (RefuseWhilePending() || !provider)
        return;
    // A delay of zero or less skips the queue, and with it the interaction particles.
    if (provider->Delay() <= 0)
        return SetColor(*provider);
    // Without a palette colour the tint stays empty, so the particles keep the colour they have.
    Schedule(other, provider->Delay(), ParticleColorOf(provider->ColorPalettes()),
             [this, provider](ItemBase&) { SetColor(*provider); });
}

// Keeps the wearer's order: Brows and Mouth here against Mouth and Iris on the tool leaves Mouth.
std::vector<Category>
ActionDressUpItemColorReceive::SharedCategories(const ActionDressUpItemColorProvide& provider) const
{
    std::vector<Category> shared = categories;
    std::erase_if(shared, [&](Category category) { return std::ranges::count(provider.Categories(), category) == 0; });
    return shared;
}

void ActionDressUpItemColorReceive::SetColor(ActionDressUpItemColorProvide& provider)
{
    ChangeDressUpItemColor(provider);
    const std::vector<Category> shared = SharedCategories(provider);
    // Sends one report for each shared category, then closes the gate so that the next use does
    // not report them again.
    if (TrackOnceHelper& gate = provider.GetTrackOnceHelper(); gate.CanTrackAnalytics() && !shared.empty()) {
        std::ranges::for_each(shared, TrackOnceHelper::SendAnalytics);
        gate.DisableTracking();
    }
}

void ActionDressUpItemColorReceive::ChangeDressUpItemColor(const ActionDressUpItemColorProvide& provider)
{
    const std::vector<Category> shared = SharedCategories(provider);
    if (provider.ColorPalettes().empty() || shared.empty())
        return;
    // One use makes at most one sound. PlayMakeupSound returns false for a category that is not
    // makeup, so the loop keeps trying: with one such category followed by two makeup ones, the
    // sound plays at the second and is skipped at the third.
    bool soundPlayed = false;
    for (const Category category : shared) {
        soundPlayed = soundPlayed || PlayMakeupSound(category, *this);
        SetCategoryItemColor(category, provider.ColorPalettes(), provider.DefaultDressUpItem());
    }
    PlayApplyParticles(ParticleColorOf(provider.ColorPalettes()));
}

// An override replaces the step for a single category; the sound and the particles stay with the
// caller.
void ActionDressUpItemColorReceive::SetCategoryItemColor(Category category, const PaletteList& palettes,
                                                         ItemBaseSO* defaultItem)
{
    AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, category, ToPointers(palettes),
                                              selfItem->InstanceID(), defaultItem);
}

} // namespace VidorudIvode
