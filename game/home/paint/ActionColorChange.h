#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/home/paint/PaintableSurface.h"
#include "game/items/actions/FlagActions.h"

namespace VidorudIvode::HomeCustomization {

/// Colours a piece of furniture with a palette and saves the choice. Also runs the warning pulse.
class ActionColorChange final : public FlagAction, public SavableComponent<LookData> {
public:
    void ChangeColor(ColorPalette& palette);
    ColorPalette* GetCurrentPalette() const { return currentPalette.Get(); }
    const PaintableSurfaces& GetSurfaces() const { return paintableSurfaces; }

    /// Does nothing while a pulse runs.
    void StartPulseEffect(engine::Color color);
    /// Every sprite gets its exact colour and material back.
    void StopPulseEffect();

    LookData State() const override;
    void Restore(const LookData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    /// A sprite as it was before the pulse.
    struct PulsingSprite {
        engine::Ref<engine::Renderer> renderer;
        engine::Ref<engine::Material> material;
        engine::Color color; // the material's tint, or without a material the renderer's own colour

        void Show(engine::Color shown) const;
    };

    void LoadDefaultColor();

    PaintableSurfaces paintableSurfaces;
    engine::Ref<ColorPalette> currentPalette; // a template names the one it wears
    std::vector<PulsingSprite> pulsingSprites;
    int pulseTweenId = -1;
};

} // namespace VidorudIvode::HomeCustomization
