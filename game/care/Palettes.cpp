/*
 * Reads a tool's list of colours in two ways: as plain pointers, and as the one colour that its
 * particles take.
 */
#include "game/care/Palettes.h"

#include "engine/render/Material.h"
#include "game/people/outfits/colors/ColorPalette.h"

namespace VidorudIvode {

std::vector<ColorPalette*> ToPointers(const PaletteList& palettes)
{
    // Null entries are not skipped, so index i here is still slot i of the list.
    std::vector<ColorPalette*> pointers;
    for (const engine::Ref<ColorPalette>& palette : palettes)
        pointers.push_back(palette.Get());
    return pointers;
}

std::optional<engine::Color> ParticleColorOf(const PaletteList& palettes)
{
    if (palettes.empty())
        return {};
    for (const engine::Ref<ColorPalette>& palette : palettes)
        if (palette) {
            const engine::Color main = palette->BaseColorData().MainColor;
            const ColorPalette::MaterialPtr material = palette->BaseColor();
            // A palette without a material answers with its main colour.
            return material ? material->GetColor(ColorPalette::kTintProperty, main) : main;
        }
    return engine::kWhite;
}

} // namespace VidorudIvode
