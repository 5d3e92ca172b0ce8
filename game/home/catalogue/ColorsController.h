#pragma once

#include "game/core/MonoSingleton.h"
#include "game/home/paint/ColorPalette.h"

namespace engine {
class UiImage;
}

namespace VidorudIvode::HomeCustomization {

/// Shows the colours of a palette as slices of a disc.
class ColorButton final : public engine::Component {
public:
    void SetColors(ColorPalette& palette);
    ColorPalette* GetColorPalette() const { return colorPalette.Get(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::UiImage> imagePrefab;
    std::vector<engine::Ref<engine::UiImage>> imagesPool; // a field, so that a copy of the button reuses its slices
    engine::Ref<ColorPalette> colorPalette;
};

/// The row of colour buttons that recolours the selected furniture.
class ColorsController final : public MonoSingleton<ColorsController> {
public:
    using Palettes = std::vector<engine::Ref<ColorPalette>>;

    /// Does nothing with fewer than two palettes.
    void UpdateColors(const ColorPalette* currentPalette, const Palettes& allPalettes);
    void SpawnButtons(const Palettes& palettes);
    void OnColorButtonClick(ColorButton& button);

    const PaletteSO& GetPaletteSO() const { return *paletteSO; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void AddToPool(ColorButton& button);
    void SetCheckmark(ColorButton& button);

    engine::Ref<ColorButton> colorButton; // the first one, and the template of the others
    engine::Ref<PaletteSO> paletteSO;
    engine::Ref<engine::Object> checkmark;
    std::vector<engine::Ref<ColorButton>> colorButtonsPool;
};

} // namespace VidorudIvode::HomeCustomization
