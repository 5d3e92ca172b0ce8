#pragma once

#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <memory>
#include <vector>

namespace VidorudIvode {

/// Access to the palette asset, which is loaded at first use.
class PalettesManager {
public:
    static std::vector<ColorPalette*> GetAllColorPalettes(Category category);
    static ColorPalette* TryGetRandomColorPalette(const ItemBaseSO& item);
    /// The asset itself: copy it before tinting.
    static ColorPalette* GetColorPaletteByID(std::string_view paletteID);

    /// Gives the item copies of the record's palettes.
    static void LoadColorPalettes(ItemBaseSO& item, const DressUpItemData& record);
    /// Copies of the record's palettes. Slider values go by list position.
    static std::vector<std::shared_ptr<ColorPalette>> GetColorPalettes(const DressUpItemData& record);

    /// Unlike the palette's own update, this also writes the main colour at slider value 0.
    static void SetMaterialColor(engine::Material& material, float value, const ColorData& colorData);
};

/// Chooses and tints the material of one picture of a worn item.
class DressUpItemMaterialController {
public:
    /// `palette` and `record` may be null. The palette must be the worn item's own.
    static ColorPalette::MaterialPtr GetMaterial(const AttachmentData& data, ColorPalette* palette,
                                                 const DressUpItemData* record,
                                                 ColorPalette::MaterialPtr sourceMaterial,
                                                 const AttachmentsHandler& handler, Category category);
};

} // namespace VidorudIvode
