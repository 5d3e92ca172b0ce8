#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

class FieldVisitor;

/// Straight (not premultiplied) colour, each part 0 to 1. Content may write it "#RRGGBB" or "#RRGGBBAA".
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    void Fields(FieldVisitor& f);

    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(Color o) const
    {
        const float dr = r - o.r, dg = g - o.g, db = b - o.b, da = a - o.a;
        return dr * dr + dg * dg + db * db + da * da < 1e-10f;
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// Bytes r, g, b, a in memory order.
    uint32_t Packed() const;

    /// Returns false and leaves `out` unchanged if the text is not a colour.
    static bool Parse(std::string_view text, Color& out);
};

inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kBlack{0, 0, 0, 1};
inline constexpr Color kClear{0, 0, 0, 0};

constexpr Color Lerp(Color a, Color b, float t)
{
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

} // namespace engine
