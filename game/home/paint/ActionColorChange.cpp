/*
 * Paints an item's surfaces with a palette, saves the palette's ID and blends the sprites towards
 * a warning colour and back. Restore and LoadDefaultColor both go through ChangeColor, which ends
 * a running pulse before it paints. The pulse keeps the former colours and materials in
 * `pulsingSprites`; entries in that list also mark it as running.
 */
#include "game/home/paint/ActionColorChange.h"

#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"

#include <utility>

using engine::Color;
using engine::Tween;

namespace VidorudIvode::HomeCustomization {

namespace {
constexpr float kPulseSeconds = 0.5f; // each way
}

void ActionColorChange::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("paintableSurfaces", paintableSurfaces.groups);
    f("currentPalette", currentPalette);
}

void ActionColorChange::Validate()
{
    FlagAction::Validate();
    // Surfaces are gathered before painting, so that the ones found by name get the palette too.
    paintableSurfaces.AddByName(selfItem->GetObject());
    if (currentPalette)
        paintableSurfaces.SetPaint(*currentPalette);
}

void ActionColorChange::ChangeColor(ColorPalette& palette)
{
    StopPulseEffect(); // it would restore the old colours
    currentPalette = palette;
    paintableSurfaces.SetPaint(palette);
}

// The warning pulse

void ActionColorChange::PulsingSprite::Show(Color shown) const
{
    // The tint goes to the renderer's own material, not to the one remembered in `material`. A
    // renderer that is gone by now is skipped.
    if (renderer && material)
        renderer->OwnMaterial().SetColor("_Color", shown);
    else if (renderer)
        renderer->SetColor(shown);
}

void ActionColorChange::StartPulseEffect(Color color)
{
    // A second snapshot would take half blended colours for the original ones.
    if (!pulsingSprites.empty())
        return;
    for (engine::Renderer* renderer : paintableSurfaces.Renderers()) {
        engine::Material* material = renderer->GetMaterial();
        pulsingSprites.push_back({renderer, material, material ? material->GetColor("_Color") : renderer->GetColor()});
    }
    const auto step = [this, color](float t) {
        // Each sprite keeps its own alpha: one at 0.4 stays at 0.4 even if the warning colour is
        // opaque.
        for (const PulsingSprite& sprite : pulsingSprites)
            sprite.Show(Lerp(sprite.color, color.WithAlpha(sprite.color.a), engine::Clamp01(t)));
    };
    pulseTweenId =
        Tween::Value(*this, 0.0f, 1.0f, kPulseSeconds, step).Ease(engine::Ease::InOutSine).Loops(0).PingPong();
}

void ActionColorChange::StopPulseEffect()
{
    // The tween is cancelled first, so no later step can tint the sprites again. Without a pulse
    // the list is empty and nothing is repainted.
    Tween::Cancel(pulseTweenId);
    for (const PulsingSprite& sprite : std::exchange(pulsingSprites, {})) {
        sprite.Show(sprite.color);
        // This must follow Show, which writes to the renderer's own material; the other way round
        // the renderer would not end on the remembered one.
        if (sprite.renderer)
            sprite.renderer->SetMaterial(sprite.material.Get());
    }
}

// Saving

void ActionColorChange::Restore(const LookData& record)
{
    if (ColorPalette* palette = ColorsController::Instance()->GetPaletteSO().GetColorPalette(record.colorPaletteId))
        ChangeColor(*palette);
    else
        LoadDefaultColor();
}

void ActionColorChange::LoadDefaultColor()
{
    // The default is the first palette of the catalogue entry. Without an entry or a palette the
    // present look stays.
    const DecorItemSO* entry =
        HomeCustomizationUIController::Instance()->SearchForItemSOById(selfItem->GetItemID().PrefabName());
    if (ColorPalette* palette = entry ? entry->GetColorPalette(0) : nullptr)
        ChangeColor(*palette);
}

LookData ActionColorChange::State() const
{
    // An item without a palette saves an empty ID.
    return {{}, currentPalette ? std::string(currentPalette->PaletteID()) : std::string()};
}

} // namespace VidorudIvode::HomeCustomization
