#pragma once

#include "game/people/outfits/Forward.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <memory>

namespace VidorudIvode {

/// The materials of one colour slot of a worn item, for the shade slider: moving it only sets a
/// colour on each, and rebuilds nothing.
class MaterialsController {
public:
    using Materials = engine::Dictionary<ColorPalette::MaterialPtr, bool>; // true: a highlight

    void InitMaterialsList(ColorPalette& palette, SkinData& worn, int colorIndex);
    /// Gradients, and the value 0, change nothing.
    const Materials& UpdateAttachmentsColors(float value);

private:
    Materials currentCategoryMaterials;
    std::shared_ptr<ColorPalette> currentColorPalette;
};

} // namespace VidorudIvode
