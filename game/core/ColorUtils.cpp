/*
 * Finds the palette colour that looks closest to a given one. Colours go from sRGB through linear
 * light and XYZ to CIELAB, where the CIEDE2000 formula measures their distance. In a Lab vector, x
 * holds L, y holds a and z holds b.
 */
#include "game/core/ColorUtils.h"

#include <algorithm>
#include <cmath>

using engine::Vec3;

namespace VidorudIvode {

namespace {

// Undoes the sRGB curve, which is a straight line near black: 0.5 becomes about 0.214.
float SrgbToLinear(float v) { return v <= 0.04045f ? v / 12.92f : std::pow((v + 0.055f) / 1.055f, 2.4f); }

// The cube root of CIELAB, with a straight line for small values. An input of 1 gives 1 and 0
// gives 16/116, which RgbToLab turns into an L of 100 and 0.
float PivotXyz(float n) { return n > 0.008856f ? std::cbrt(n) : 7.787f * n + 16.0f / 116; }

float Sine(float degrees) { return std::sin(degrees * engine::kRadians); }
float Cosine(float degrees) { return std::cos(degrees * engine::kRadians); }

/// The CIEDE2000 chroma term: sqrt(c^7 / (c^7 + 25^7)).
float Colourfulness(float chroma)
{
    // The result runs from 0 for grey towards 1 for strong colours; a chroma of 25 gives
    // sqrt(0.5), about 0.71.
    const float c7 = std::pow(chroma, 7.0f);
    return std::sqrt(c7 / (c7 + 6103515625.0f));
}

} // namespace

Vec3 ColorUtils::RgbToLab(engine::Color srgb)
{
    const float r = SrgbToLinear(srgb.r), g = SrgbToLinear(srgb.g), b = SrgbToLinear(srgb.b);
    // sRGB to XYZ, normalised by the D65 white point (0.95047, 1, 1.08883).
    const float x = PivotXyz((0.4124564f * r + 0.3575761f * g + 0.1804375f * b) / 0.95047f);
    const float y = PivotXyz(0.2126729f * r + 0.7151522f * g + 0.072175f * b);
    const float z = PivotXyz((0.0193339f * r + 0.119192f * g + 0.9503041f * b) / 1.08883f);
    return {116 * y - 16, 500 * (x - y), 200 * (y - z)};
}

float ColorUtils::DeltaE(Vec3 lab1, Vec3 lab2)
{
    struct Polar {
        float chroma, hue;
    };
    const float meanChroma = (std::hypot(lab1.y, lab1.z) + std::hypot(lab2.y, lab2.z)) / 2;
    // Widens the a axis by half for greys and hardly at all for strong colours.
    const float stretch = 1.5f - 0.5f * Colourfulness(meanChroma);
    const auto polar = [&](Vec3 lab) {
        const float a = lab.y * stretch;
        // atan2 gives -180 to 180 degrees; negative angles move up a full turn, so -90 becomes
        // 270.
        const float hue = std::atan2(lab.z, a) * engine::kDegrees;
        return Polar{std::hypot(a, lab.z), hue < 0 ? hue + 360 : hue};
    };
    const Polar one = polar(lab1), two = polar(lab2);
    const bool hasGrey = one.chroma * two.chroma == 0; // greys have no hue

    const float hueStep = hasGrey ? 0 : engine::AngleStep(one.hue, two.hue);
    // Half a step from the first hue is the middle of the shorter way round: from 350 to 10 the
    // step is 20 and the middle 360, where a plain average would give 180. A grey's hue comes out
    // as 0, so the sum is the other colour's hue.
    const float hue = hasGrey ? one.hue + two.hue : one.hue + hueStep / 2;
    const float chroma = (one.chroma + two.chroma) / 2;
    const float light = (lab1.x + lab2.x) / 2 - 50;

    const float tone = 1 - 0.17f * Cosine(hue - 30) + 0.24f * Cosine(2 * hue) + 0.32f * Cosine(3 * hue + 6) -
                       0.2f * Cosine(4 * hue - 63);
    // Differences in lightness count in full around an L of 50, where the divisor is 1, and less
    // towards black and white.
    const float lightPart = (lab2.x - lab1.x) / (1 + 0.015f * light * light / std::sqrt(20 + light * light));
    const float chromaPart = (two.chroma - one.chroma) / (1 + 0.045f * chroma);
    const float huePart = 2 * std::sqrt(one.chroma * two.chroma) * Sine(hueStep / 2) / (1 + 0.015f * chroma * tone);
    const float blue = (std::remainder(hue - 275, 360.0f)) / 25; // rotation term for the blue region
    // Zero or negative, and strongest at hue 275, where the angle is 60 degrees; 25 degrees away
    // it is down to about 22.
    const float slant = -2 * Colourfulness(chroma) * Sine(60 * std::exp(-blue * blue));
    return std::sqrt(lightPart * lightPart + chromaPart * chromaPart + huePart * huePart +
                     slant * chromaPart * huePart);
}

engine::Color ColorUtils::GetClosestLabColor(engine::Color target, const std::vector<engine::Color>& palette)
{
    const Vec3 wanted = RgbToLab(target);
    // The palette must hold at least one colour, since the result is dereferenced directly. Of
    // equally close colours the first wins.
    return *std::ranges::min_element(palette, {}, [&](engine::Color c) { return DeltaE(wanted, RgbToLab(c)); });
}

} // namespace VidorudIvode
