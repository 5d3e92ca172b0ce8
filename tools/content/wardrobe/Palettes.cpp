/*
 * Reads groups of palettes and writes each palette as an asset with two materials, one for the
 * base colour and one for the highlight. Write goes through the groups, has WritePalette add the
 * products of each palette, and finally lists the paths in one asset. Find and Colors::Of serve
 * other code that needs a plain colour instead of a material.
 */
#include "tools/content/wardrobe/Palettes.h"

#include "game/people/outfits/colors/ColorPalette.h"
#include "tools/content/wardrobe/Tables.h"

#include <fmt/format.h>

namespace content {

using engine::Color;
using engine::kClear;
using VidorudIvode::ColorData;

namespace {

constexpr Color kHighlightTone{0.86f, 0.83f, 0.87f, 1};
constexpr Color kDarkTone{0.52f, 0.48f, 0.56f, 1};
constexpr float kLightShare = 0.6f; // of white in the light shade

// Gives the dark, main and light shade. A grey of 0.5 becomes (0.26, 0.24, 0.28), 0.5 and 0.8.
ColorData ShadesOf(Color main) { return {main * kDarkTone, main, Lerp(main, engine::kWhite, kLightShare)}; }

} // namespace

// Keep this order: it is the one in which the table lists a palette's colours when it gives them
// as an array.
void Palettes::Colors::Fields(engine::FieldVisitor& f)
{
    f("color", color);
    f("highlight", highlight);
    f("bottom", bottom);
}

Color Palettes::Colors::Of(bool isHighlight) const
{
    if (!isHighlight)
        return color;
    // Clear stands for "not given", so it cannot be chosen as a highlight. A grey of 0.5 then
    // yields (0.43, 0.415, 0.435).
    return highlight == kClear ? color * kHighlightTone : highlight;
}

void Palettes::Group::Fields(engine::FieldVisitor& f)
{
    f("for", categories);
    f("extra", isExtra);
    f("palettes", palettes);
}

void Palettes::Read(const Source& table, Faults& faults)
{
    source = table.name;
    if (const auto document = ParseSource(table, faults))
        TablePlace{&table, document->Root()["groups"]}.Read(groups, faults);
}

const Palettes::Colors* Palettes::Find(const std::string& id) const
{
    // An id is looked up across the groups, extra ones included, and the first group that has it
    // wins. The result points into the groups, so a new Read may invalidate it.
    for (const Group& group : groups)
        if (const Colors* colors = group.palettes.Find(id))
            return colors;
    return nullptr;
}

void Palettes::Write(std::vector<Product>& products) const
{
    std::vector<std::string> all, own, extra;
    for (const Group& group : groups) {
        std::vector<std::string> paths;
        for (const auto& [id, colors] : group.palettes) {
            WritePalette(id, colors, products);
            paths.push_back(PathOf(id));
        }
        // The full list takes every group, while the pairs of paths and categories are split
        // between the two lists by isExtra.
        all.insert(all.end(), paths.begin(), paths.end());
        (group.isExtra ? extra : own)
            .push_back(fmt::format("[{},{}]", engine::ToJson(paths), engine::ToJson(group.categories)));
    }
    TreeWriter asset = TreeWriter::ForData("VidorudIvode::PaletteSO");
    asset.Put("allPalettesData", all);
    asset.PutJson("palettesData", fmt::format("[{}]", fmt::join(own, ",")));
    asset.PutJson("extraPalettes", fmt::format("[{}]", fmt::join(extra, ",")));
    products.push_back(asset.Finish("Scriptable Objects/PalettesSO", source));
}

void Palettes::WritePalette(const std::string& id, const Colors& colors, std::vector<Product>& products) const
{
    const bool isGradient = colors.bottom != kClear;
    TreeWriter palette = TreeWriter::ForData("VidorudIvode::ColorPalette");
    palette.Put("PaletteID", id);
    for (const bool isHighlight : {false, true}) {
        // The game recognises highlights and gradients by these names.
        const std::string role = isHighlight ? "Highlight" : "BaseColor";
        // Gives names such as "BaseColor_Pink" or, with a bottom colour,
        // "HighlightGradient_Sunset".
        const std::string path = fmt::format("Wardrobe/Materials/{}{}_{}", role, isGradient ? "Gradient" : "", id);
        TreeWriter material = TreeWriter::ForData("Material");
        material.Begin("values");
        material.Put(VidorudIvode::ColorPalette::kTintProperty, colors.Of(isHighlight));
        // The bottom has no highlight of its own in the table, so it is darkened here even when
        // the upper highlight was given.
        if (isGradient)
            material.Put("_BottomColor", isHighlight ? colors.bottom * kHighlightTone : colors.bottom);
        material.End();
        products.push_back(material.Finish(path, source));
        palette.Put(role, path);
        palette.Put(isHighlight ? "HighlightColorData" : "BaseColorData", ShadesOf(colors.Of(isHighlight)));
    }
    products.push_back(palette.Finish(PathOf(id), source));
}

} // namespace content
