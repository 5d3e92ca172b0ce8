/*
 * Resolves a part type or a palette id to the materials that paint a drawing. A lookup goes from
 * the list of palettes to one palette, then to its first entry for the part type, and ends at a
 * material from content or at a tint built on first request. Tints are held by shared pointers, so
 * a copy of an entry shares a tint that existed when the copy was made.
 */
#include "game/home/paint/ColorPalette.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"

#include <fmt/core.h>

#include <algorithm>

using engine::Material;
using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

// Builds the tint on the first call and hands out the same material afterwards, so a later change
// of the colour does not reach an existing tint. The cached pointer keeps ownership; the caller
// gets a plain pointer.
Material* Tint(std::shared_ptr<Material>& cached, engine::Color color)
{
    if (!cached) {
        cached = std::make_shared<Material>();
        cached->SetColor("_Color", color);
    }
    return cached.get();
}

} // namespace

// The two tints are left out because they are built at run time from the colours.
void ColorData::Fields(engine::FieldVisitor& f)
{
    f("PartType", PartType);
    f("MainColor", MainColor);
    f("ShouldHideFromColorIndicator", ShouldHideFromColorIndicator);
    f("Highlight", Highlight);
    f("MainColorMaterial", mainColorMaterial);
    f("HighlightColorMaterial", highlightColorMaterial);
}

Material* ColorData::MainColorMaterial() const
{
    return mainColorMaterial ? mainColorMaterial.Get() : Tint(mainTint, MainColor);
}

Material* ColorData::HighlightColorMaterial() const
{
    // A material from content wins even if Highlight is clear. With neither, the empty reference
    // yields null.
    if (highlightColorMaterial || Highlight == engine::kClear)
        return highlightColorMaterial.Get();
    return Tint(highlightTint, Highlight);
}

void ColorPalette::Fields(engine::FieldVisitor& f)
{
    f("ColorsData", colorsData);
    f("PaletteID", paletteID);
}

const ColorData* ColorPalette::Find(PaintablePartType partType) const
{
    const auto entry = std::ranges::find(colorsData, partType, &ColorData::PartType);
    // The result points into colorsData, so it is good only until that vector changes.
    return entry == colorsData.end() ? nullptr : &*entry;
}

Material* ColorPalette::GetColorByType(PaintablePartType partType) const
{
    const ColorData* entry = Find(partType);
    return entry ? entry->MainColorMaterial() : nullptr;
}

Material* ColorPalette::GetHighlightColorByType(PaintablePartType partType) const
{
    const ColorData* entry = Find(partType);
    return entry ? entry->HighlightColorMaterial() : nullptr;
}

std::vector<engine::Color> ColorPalette::GetValidColors() const
{
    std::vector<engine::Color> colors;
    for (const ColorData& entry : colorsData)
        if (!entry.ShouldHideFromColorIndicator)
            colors.push_back(entry.MainColor);
    return colors;
}

void PaletteSO::Fields(engine::FieldVisitor& f) { f("allPalettesData", allPalettesData); }

ColorPalette* PaletteSO::GetColorPalette(std::string_view id) const
{
    // Empty references are skipped and the first match wins, so a later palette with the same id
    // cannot be reached through its id.
    const auto found = std::ranges::find_if(
        allPalettesData, [&](const Ref<ColorPalette>& palette) { return palette && palette->PaletteID() == id; });
    return found == allPalettesData.end() ? nullptr : found->Get();
}

/// A palette that is not listed, or is hidden by another of the same id, would be lost on the next load.
std::vector<std::string> PaletteSO::FindFaults() const
{
    std::vector<std::string> faults;
    // Cuts the file name off this asset's own path: "a/b/c" gives "a/b". Comparing pointers below
    // catches both faults at once, since an unlisted palette yields null or a different palette
    // with its id.
    const std::string folder = Path().substr(0, Path().rfind('/'));
    for (const std::string& path : engine::Assets::List(folder))
        if (const auto* palette = dynamic_cast<ColorPalette*>(engine::Assets::Load(path)))
            if (GetColorPalette(palette->PaletteID()) != palette)
                faults.push_back(fmt::format("palette {} is not listed, or its id is already in use", path));
    return faults;
}

void LookData::Fields(engine::FieldVisitor& f)
{
    f({"Name", "<Name>k__BackingField"}, name);
    f({"ColorPaletteId", "<ColorPaletteId>k__BackingField"}, colorPaletteId);
}

} // namespace VidorudIvode::HomeCustomization
