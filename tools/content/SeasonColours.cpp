/*
 * Rewrites the six-digit colours in the text of an SVG for a season. InSeason finds each one, and
 * Recoloured decides by hue whether it counts as grass, leaves or their night version, then picks
 * a shade between the palette's dark and light by brightness. Other colours keep their value.
 */
#include "tools/content/SeasonColours.h"

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace content {

using engine::Color;

namespace {

struct Shades {
    Color dark, light;
};

struct Palette {
    Shades grass, leaves, night;
};

constexpr Color Hex(int rgb)
{
    const auto part = [rgb](int shift) { return static_cast<float>((rgb >> shift) & 0xFF) / 255; };
    return {part(16), part(8), part(0)};
}

constexpr Palette kWinter{{Hex(0xC3D4EA), Hex(0xFBFDFF)},
                          {Hex(0x9BB7DE), Hex(0xFBFDFF)}, // darker, for crowns to stand out from snowy hills
                          {Hex(0x6D7DB4), Hex(0xA9B8E2)}};
constexpr Palette kAutumn{
    {Hex(0xA98C33), Hex(0xE9D88A)}, {Hex(0xD9622F), Hex(0xF5B04A)}, {Hex(0x55405F), Hex(0x806068)}};

/// In degrees.
float HueOf(Color color, float highest, float range)
{
    // Adding 6 before the remainder keeps the hue positive: red 1, green 0, blue 0.2 gives -0.2 +
    // 6 = 5.8, or 348 degrees.
    if (highest == color.r)
        return 60 * std::fmod((color.g - color.b) / range + 6, 6.0f);
    return 60 * (highest == color.g ? (color.b - color.r) / range + 2 : (color.r - color.g) / range + 4);
}

Color Recoloured(Color color, const Palette& palette)
{
    const float highest = std::max({color.r, color.g, color.b});
    const float range = highest - std::min({color.r, color.g, color.b});
    // Greys and near-greys stay. This also keeps the range above zero for the division in HueOf;
    // black needs its own test, as 0 < 0 is false.
    if (range < 0.2f * highest || highest == 0)
        return color;
    const float hue = HueOf(color, highest, range);
    const float brightness = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
    const auto shade = [&](const Shades& shades, float darkest, float brightest) {
        return Lerp(shades.dark, shades.light, engine::Clamp01((brightness - darkest) / (brightest - darkest)));
    };
    // #6FBF4A has hue 101 and brightness 0.60, so it is grass, at (0.60 - 0.35) / 0.5, about
    // halfway from dark to light.
    if (hue >= 70 && hue <= 150) // firs, mint walls and roofs begin above
        return shade(hue < 113 ? palette.grass : palette.leaves, 0.35f, 0.85f);
    if (hue >= 180 && hue <= 205 && highest < 0.55f && range > 0.25f * highest)
        return shade(palette.night, 0.25f, 0.5f);
    return color;
}

} // namespace

std::string InSeason(std::string svg, std::string_view season)
{
    constexpr size_t kLength = std::string_view("#RRGGBB").size();
    // A season other than "Winter" gets the autumn palette.
    const Palette& palette = season == "Winter" ? kWinter : kAutumn;
    for (size_t at = svg.find('#'); at != svg.npos; at = svg.find('#', at + 1)) {
        Color color;
        // An id can look like a colour, as in url(#facade).
        const bool isReference = at > 0 && svg[at - 1] == '('; // url(#sky)
        if (!isReference && Color::Parse(std::string_view(svg).substr(at, kLength), color)) {
            const auto part = [](float value) { return static_cast<int>(std::lround(value * 255)); };
            const Color changed = Recoloured(color, palette);
            // The new text has the same length and no further '#', so the search can go on from at
            // + 1.
            svg.replace(at, kLength,
                        fmt::format("#{:02X}{:02X}{:02X}", part(changed.r), part(changed.g), part(changed.b)));
        }
    }
    // The search starts at the svg tag, to pass over the '>' of an XML declaration before it.
    if (season == "Winter")
        svg.insert(svg.find('>', svg.find("<svg")) + 1, "<style>.blossoms{display:none}</style>");
    return svg;
}

} // namespace content
