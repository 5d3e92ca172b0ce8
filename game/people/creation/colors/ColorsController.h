#pragma once

#include "game/core/MonoSingleton.h"
#include "game/people/creation/Forward.h"
#include "game/people/outfits/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Applies one palette.
class ColorButton final : public engine::Component {
public:
    ColorPalette* GetColorPalette() const { return colorPalette.Get(); }
    void SetColors(ColorPalette& palette);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<engine::UiImage> image;
    engine::Ref<engine::Button> button;
    engine::Ref<ColorPalette> colorPalette;
};

/// The palette buttons of the item being coloured.
class ColorsController final : public MonoSingleton<ColorsController> {
public:
    /// Without any palette for the item the buttons stay as they are.
    void TrySpawnColorButtons(const ItemBaseSO& item);
    void TrySetCheckmark(const ColorPalette& palette);
    void OnColorButtonClick(ColorButton& button);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    ColorButton& ButtonAt(size_t index);
    void SetCheckmark(ColorButton& button);

    engine::Ref<ColorButton> colorButton; // the template, and the first of the pool
    engine::Ref<engine::Object> checkmark;
    std::vector<engine::Ref<ColorButton>> colorButtonsPool;
};

} // namespace VidorudIvode
