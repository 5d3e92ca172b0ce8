/*
 * Derives, blends and applies the shades of a palette. ColorData works in hue, saturation and
 * value to fill in a missing dark or light shade, and mixes shades for a slider value.
 * ColorPalette hands that mix to its materials, which belong either to the asset or, after
 * SetColorPalette, to the copy itself. A caller therefore takes a copy, sets its slider and then
 * updates the materials, as MakePalette does.
 */
#include "game/people/outfits/colors/ColorPalette.h"

#include "engine/core/Log.h"
#include "engine/render/Material.h"

#include <algorithm>
#include <cmath>

using engine::Color;

namespace VidorudIvode {

namespace {

struct Hsv {
    float h, s, v;
};

// Hue is a fraction of the circle, 0 to 1. Greys return early with hue 0, which also keeps black
// from dividing by zero in range / most.
Hsv ToHsv(Color c)
{
    const auto [least, most] = std::minmax({c.r, c.g, c.b});
    const float range = most - least;
    if (range == 0)
        return {0, 0, most};
    const float sector = most == c.r   ? (c.g - c.b) / range
                         : most == c.g ? 2 + (c.b - c.r) / range
                                       : 4 + (c.r - c.g) / range;
    // Reds that lean to blue give a negative sector and wrap round: (1, 0, 0.5) has sector -0.5
    // and hue 0.917.
    return {sector < 0 ? sector / 6 + 1 : sector / 6, range / most, most};
}

/// Not clamped.
Color ToRgb(Hsv c)
{
    // Each channel is the same curve, shifted by its offset. For pure red, hue 0, k is 5, 3 and 1,
    // so red keeps the full value while green and blue lose value times saturation.
    const auto channel = [&](float offset) {
        const float k = std::fmod(offset + c.h * 6, 6.0f);
        return c.v - c.v * c.s * std::clamp(std::min(k, 4 - k), 0.0f, 1.0f);
    };
    return {channel(5), channel(3), channel(1), 1};
}

} // namespace

void ColorData::Fields(engine::FieldVisitor& f)
{
    f("DarkShade", DarkShade);
    f("MainColor", MainColor);
    f("LightShade", LightShade);
}

ColorData ColorData::From(Color main)
{
    const auto [h, s, v] = ToHsv(main);
    // Half a unit less saturated than the main colour, but 0.4 wherever that would fall below 0.4:
    // saturation 0.8 gives 0.4, and 1 at full value gives 0.5.
    const float saturation = s - 0.5f < 0.4f ? 0.4f : std::min(s - 0.5f, v + 0.3f);
    return From(main, ToRgb({h, saturation, 1}));
}

ColorData ColorData::From(Color main, Color light)
{
    const auto [h, s, v] = ToHsv(main);
    // For example, saturation 0.5 and value 0.5 become 1 and 0.2.
    return {ToRgb({h, s + 0.5f, v - 0.3f}), main, light};
}

Color ColorData::Shade(float sliderValue) const
{
    // At 0 the light shade is picked but with weight 0, so the result is the main colour; -0.5
    // lies halfway to the light shade.
    return Lerp(MainColor, sliderValue > 0 ? DarkShade : LightShade, engine::Clamp01(std::abs(sliderValue)));
}

bool ColorData::FixAlpha()
{
    if (DarkShade.a == 1 || MainColor.a == 1 || LightShade.a == 1)
        return false;
    DarkShade.a = MainColor.a = LightShade.a = 1;
    return true;
}

// The current slider value and a copy's own materials are not visited.
void ColorPalette::Fields(engine::FieldVisitor& f)
{
    f("BaseColor", baseColor);
    f("Highlight", highlightColor);
    f("PaletteID", paletteID);
    f("BaseColorData", baseColorData);
    f("HighlightColorData", highlightColorData);
    f("defaultSliderValue", defaultSliderValue);
}

std::shared_ptr<ColorPalette> ColorPalette::GetColorPaletteCopy(bool copyDefaultSliderValue) const
{
    std::shared_ptr<ColorPalette> copy = engine::CopyAsset(*this);
    // Materials are duplicated only as a pair; if either is absent, the copy shares whatever this
    // palette has.
    if (const MaterialPtr base = BaseColor(), highlight = Highlight(); base && highlight)
        copy->SetColorPalette(this, engine::CopyAsset(*base), engine::CopyAsset(*highlight));
    else
        copy->SetColorPalette(this, base, highlight);
    copy->defaultSliderValue = copyDefaultSliderValue ? defaultSliderValue : 0;
    copy->sliderValue = copyDefaultSliderValue ? defaultSliderValue : sliderValue;
    return copy;
}

void ColorPalette::SetColorPalette(const ColorPalette* source, MaterialPtr base, MaterialPtr highlight)
{
    // With the references cleared, a null argument leaves no material, instead of falling back to
    // the asset's.
    baseColor = highlightColor = nullptr;
    ownBase = std::move(base);
    ownHighlight = std::move(highlight);
    if (!source)
        return engine::LogError("Color palette is null: {}", Name());
    paletteID = source->paletteID;
    baseColorData = source->baseColorData;
    highlightColorData = source->highlightColorData;
}

bool ColorPalette::IsGradient() const
{
    const MaterialPtr base = BaseColor();
    return base && base->Name().find("Gradient") != std::string_view::npos;
}

void ColorPalette::UpdateMaterialColorsByCurrentSliderValue()
{
    // Moving the slider from 0.5 back to 0 thus leaves the 0.5 tint in place.
    if (sliderValue == 0)
        return;
    for (const bool isHighlight : {false, true})
        if (const MaterialPtr material = MaterialFor(isHighlight))
            material->SetColor(kTintProperty, ColorDataFor(isHighlight).Shade(sliderValue));
}

void DefaultColorPaletteData::Fields(engine::FieldVisitor& f)
{
    f("ColorPalette", palette);
    f("SliderValue", SliderValue);
}

std::shared_ptr<ColorPalette> DefaultColorPaletteData::MakePalette() const
{
    // The palette must be set here, unlike in PaletteID().
    auto copy = palette->GetColorPaletteCopy(true);
    copy->SetSliderValue(SliderValue);
    copy->UpdateMaterialColorsByCurrentSliderValue();
    return copy;
}

} // namespace VidorudIvode
