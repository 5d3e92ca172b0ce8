#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Checked.h"
#include "engine/core/Color.h"
#include "engine/reflection/Enum.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Material;
}

namespace VidorudIvode::HomeCustomization {

/// Which entry of a palette colours a part of a drawing.
ENGINE_ENUM(PaintablePartType, Base = 0, BaseHighlight = 1, Highlight = 2, Secondary = 3, SecondaryHighlight = 4,
            Parts1 = 5, Parts1Highlight = 6, Parts2 = 7, Parts3 = 8, Parts4 = 9, NonPaintable = 10, Pattern = 11,
            OpacityOnly = 12, Gradient = 13)

/// One entry of a palette. Where content names no material, the entry's colour serves as a plain tint.
struct ColorData {
    PaintablePartType PartType = PaintablePartType::Base;
    engine::Color MainColor;
    engine::Color Highlight = engine::kClear; // clear: highlight sprites are left alone
    bool ShouldHideFromColorIndicator = false;

    engine::Material* MainColorMaterial() const;
    engine::Material* HighlightColorMaterial() const; // may be null

    void Fields(engine::FieldVisitor& f);

private:
    engine::Ref<engine::Material> mainColorMaterial;
    engine::Ref<engine::Material> highlightColorMaterial;
    mutable std::shared_ptr<engine::Material> mainTint;
    mutable std::shared_ptr<engine::Material> highlightTint;
};

/// The colours of a piece of furniture, a wall or a floor. Its materials are shared: never change them.
class ColorPalette final : public engine::Asset {
public:
    /// Saved in records; the asset's name unless content states one.
    std::string_view PaletteID() const { return paletteID.empty() ? Name() : paletteID; }
    const std::vector<ColorData>& ColorsData() const { return colorsData; }

    // Of the first entry of that part type; null without one.
    engine::Material* GetColorByType(PaintablePartType partType) const;
    engine::Material* GetHighlightColorByType(PaintablePartType partType) const;
    /// What its colour button shows.
    std::vector<engine::Color> GetValidColors() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    const ColorData* Find(PaintablePartType partType) const;

    std::vector<ColorData> colorsData;
    std::string paletteID;
};

/// All home palettes, to resolve saved ids.
class PaletteSO final : public engine::Asset, public engine::Checked {
public:
    ColorPalette* GetColorPalette(std::string_view id) const;

    std::vector<std::string> FindFaults() const override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<ColorPalette>> allPalettesData;
};

/// The saved look of a surface or a piece of furniture.
struct LookData {
    std::string name; // of a surface's pattern template; empty for furniture
    std::string colorPaletteId;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode::HomeCustomization
