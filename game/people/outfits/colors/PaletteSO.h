#pragma once

#include "engine/assets/Asset.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string_view>
#include <vector>

namespace VidorudIvode {

/// All palettes, and which of them are offered for which category.
class PaletteSO final : public engine::Asset {
public:
    ColorPalette* GetColorPalette(std::string_view paletteID);
    /// Those of all extra groups that list the category, then those of its first own group.
    std::vector<ColorPalette*> GetAllColorPalettes(Category category) const;
    ColorPalette* GetFirstPalette() const;
    /// Once: drops entries without a base material from the groups.
    void ValidatePalettesData();

    void Fields(engine::FieldVisitor& f) override;

private:
    struct PaletteData {
        std::vector<engine::Ref<ColorPalette>> ColorPalettes;
        std::vector<Category> Categories;
        void Fields(engine::FieldVisitor& f);
    };
    struct ExtraPaletteData {
        std::vector<engine::Ref<ColorPalette>> ColorPalettes;
        std::vector<Category> AvailableCategories;
        void Fields(engine::FieldVisitor& f);
    };

    std::vector<engine::Ref<ColorPalette>> allPalettesData;
    std::vector<PaletteData> palettesData;
    std::vector<ExtraPaletteData> extraPalettes;
    bool isValidated = false;
};

} // namespace VidorudIvode
