/*
 * Turns a worn item into its saved record and lets callers look up, replace and compare the
 * colours in it. Entries are found by colorID, not by position, because Of leaves out colours
 * without a palette. Order still matters, since HasChanges walks two records side by side.
 */
#include "game/people/outfits/records/DressUpItemData.h"

#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

namespace VidorudIvode {

void DressUpItemPaletteData::Fields(engine::FieldVisitor& f)
{
    f("paletteID", paletteID);
    f("value", value);
    f("colorID", colorID);
}

void DressUpItemData::Fields(engine::FieldVisitor& f)
{
    f("itemID", itemID);
    f("category", category);
    f("palettesData", palettesData);
}

DressUpItemData DressUpItemData::Of(ItemBaseSO& item)
{
    DressUpItemData record{item.GetItemID(), item.GetCategory(), {}};
    // With three colours and no palette for index 1, the entries at positions 0 and 1 have colorID
    // 0 and 2.
    for (int i = 0; i < item.Data().ColorsCount; ++i)
        if (const ColorPalette* palette = item.GetCustomColorPalette(i))
            record.palettesData.push_back({palette->PaletteID(), palette->SliderValue(), i});
    return record;
}

float DressUpItemData::GetSliderValue(int colorIndex) const
{
    const auto entry = std::ranges::find(palettesData, colorIndex, &DressUpItemPaletteData::colorID);
    return entry == palettesData.end() ? 0 : entry->value;
}

std::string_view DressUpItemData::GetPaletteID(int colorIndex) const
{
    // The returned view points into the entry, so it must not be kept across a change to
    // palettesData.
    const auto entry = std::ranges::find(palettesData, colorIndex, &DressUpItemPaletteData::colorID);
    return entry == palettesData.end() ? std::string_view() : entry->paletteID;
}

void DressUpItemData::SetSliderValue(float value, int colorIndex, std::string_view paletteID)
{
    DressUpItemPaletteData color{std::string(paletteID), value, colorIndex};
    const auto entry = std::ranges::find(palettesData, colorIndex, &DressUpItemPaletteData::colorID);
    // Replacing in place keeps the entry's position, on which HasChanges depends.
    if (entry == palettesData.end())
        palettesData.push_back(std::move(color));
    else
        *entry = std::move(color);
}

bool DressUpItemData::HasChanges(const DressUpItemData& other) const
{
    // Lists of different length count as changed. Slider values are compared exactly, without a
    // tolerance.
    return !std::ranges::equal(palettesData, other.palettesData, [&](const auto& mine, const auto& theirs) {
        return mine.paletteID == theirs.paletteID &&
               GetSliderValue(mine.colorID) == other.GetSliderValue(theirs.colorID);
    });
}

} // namespace VidorudIvode
