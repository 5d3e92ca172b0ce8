#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "game/people/outfits/Shared.h"

#include <memory>
#include <string>

namespace engine {
class Material;
}

namespace VidorudIvode {

/// The three shades between which a palette's slider moves.
struct ColorData {
    engine::Color DarkShade;
    engine::Color MainColor;
    engine::Color LightShade;

    // Missing shades are derived without clamping: their channels may leave 0..1.
    static ColorData From(engine::Color main);
    static ColorData From(engine::Color main, engine::Color light);

    /// -1 is the light shade, 0 the main colour, 1 the dark shade; clamped.
    engine::Color Shade(float sliderValue) const;
    /// Makes all three opaque unless one is. True when it did.
    bool FixAlpha();

    void Fields(engine::FieldVisitor& f);
};

/// One colour of clothes, hair or skin: a material for plain pictures, one for highlights, and a slider.
class ColorPalette final : public engine::Asset, public AssetOrCopy<ColorPalette> {
public:
    using MaterialPtr = std::shared_ptr<engine::Material>;
    static constexpr std::string_view kTintProperty = "_TopColor";

    /// A copy with its own materials. Its slider starts at the default value or at this palette's current value.
    std::shared_ptr<ColorPalette> GetColorPaletteCopy(bool copyDefaultSliderValue) const;
    /// Takes these materials, and the id and shades of the source.
    void SetColorPalette(const ColorPalette* source, MaterialPtr base, MaterialPtr highlight);

    const std::string& PaletteID() const { return paletteID; }
    MaterialPtr BaseColor() const { return ownBase ? ownBase : Borrowed(baseColor.Get()); }
    MaterialPtr Highlight() const { return ownHighlight ? ownHighlight : Borrowed(highlightColor.Get()); }
    MaterialPtr MaterialFor(bool isHighlight) const { return isHighlight ? Highlight() : BaseColor(); }
    const ColorData& BaseColorData() const { return baseColorData; }
    const ColorData& HighlightColorData() const { return highlightColorData; }
    const ColorData& ColorDataFor(bool isHighlight) const { return isHighlight ? highlightColorData : baseColorData; }
    bool IsGradient() const;

    float SliderValue() const { return sliderValue; }
    void SetSliderValue(float value) { sliderValue = value; }
    engine::Color GetMainColorShade() const { return baseColorData.Shade(sliderValue); }
    /// At exactly 0 the materials keep the colours that they have.
    void UpdateMaterialColorsByCurrentSliderValue();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Material> baseColor;
    engine::Ref<engine::Material> highlightColor;
    std::string paletteID;
    ColorData baseColorData;
    ColorData highlightColorData;
    float defaultSliderValue = 0;

    float sliderValue = 0;
    MaterialPtr ownBase; // a copy's, in place of the assets above
    MaterialPtr ownHighlight;
};

/// The colour that one colour index of an item has until another is chosen.
struct DefaultColorPaletteData {
    engine::Ref<ColorPalette> palette;
    float SliderValue = 0;

    std::string_view PaletteID() const { return palette ? std::string_view(palette->PaletteID()) : ""; }
    /// A copy of the palette, shaded by the slider value.
    std::shared_ptr<ColorPalette> MakePalette() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
