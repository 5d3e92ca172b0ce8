/*
 * Answers two questions from separate lists: which palette has a given id, and which palettes a
 * category may choose from. Lookup by id uses the full list and does not consult the groups, so a
 * palette that no group offers can still be found. ValidatePalettesData should run before the
 * offers are read, as PalettesManager does.
 */
#include "game/people/outfits/colors/PaletteSO.h"

#include "engine/core/Log.h"
#include "game/people/outfits/colors/ColorPalette.h"

#include <algorithm>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

void PaletteSO::PaletteData::Fields(engine::FieldVisitor& f)
{
    f("ColorPalettes", ColorPalettes);
    f("Categories", Categories);
}

void PaletteSO::ExtraPaletteData::Fields(engine::FieldVisitor& f)
{
    f("ColorPalettes", ColorPalettes);
    f("AvailableCategories", AvailableCategories);
}

void PaletteSO::Fields(engine::FieldVisitor& f)
{
    f("allPalettesData", allPalettesData);
    f("palettesData", palettesData);
    f("extraPalettes", extraPalettes);
}

// Not const, because it removes the empty entries that it passes. Those behind the match stay
// until a later search reaches them, and of two palettes with one id the first wins.
ColorPalette* PaletteSO::GetColorPalette(std::string_view paletteID)
{
    for (auto at = allPalettesData.begin(); at != allPalettesData.end();)
        if (!*at) {
            engine::LogWarning("PaletteSO: Found null ColorPalette in allPalettesData. Removing it.");
            at = allPalettesData.erase(at);
        } else if ((*at)->PaletteID() == paletteID) {
            return at->Get();
        } else {
            ++at;
        }
    return nullptr;
}

std::vector<ColorPalette*> PaletteSO::GetAllColorPalettes(Category category) const
{
    std::vector<ColorPalette*> offered;
    // Returns whether the group lists the category, even if it added no palette.
    const auto offer = [&](const std::vector<Ref<ColorPalette>>& palettes, const std::vector<Category>& categories) {
        if (std::ranges::find(categories, category) == categories.end())
            return false;
        for (const Ref<ColorPalette>& palette : palettes)
            if (palette)
                offered.push_back(palette.Get());
        return true;
    };
    for (const ExtraPaletteData& group : extraPalettes)
        offer(group.ColorPalettes, group.AvailableCategories);
    // Own groups are exclusive: if the first and third both list the category, the third is
    // ignored. Extra groups add up instead.
    for (const PaletteData& group : palettesData)
        if (offer(group.ColorPalettes, group.Categories))
            break;
    return offered;
}

ColorPalette* PaletteSO::GetFirstPalette() const
{
    // Null also when the first entry is an empty reference.
    return allPalettesData.empty() ? nullptr : allPalettesData.front().Get();
}

void PaletteSO::ValidatePalettesData()
{
    // The flag is set on the first call, so groups changed later are not checked again.
    if (std::exchange(isValidated, true))
        return;
    for (PaletteData& group : palettesData)
        std::erase_if(group.ColorPalettes,
                      [](const Ref<ColorPalette>& palette) { return !palette || !palette->BaseColor(); });
}

} // namespace VidorudIvode
