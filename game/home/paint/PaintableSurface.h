#pragma once

#include "game/home/paint/ColorPalette.h"

namespace engine {
class Object;
class Renderer;
} // namespace engine

namespace VidorudIvode::HomeCustomization {

/// The sprites, or the images of an icon, that one entry of a palette colours.
struct PaintableSurface {
    PaintablePartType PartType = PaintablePartType::Base;
    std::vector<engine::Ref<engine::Renderer>> ChangeablePartsMain;
    std::vector<engine::Ref<engine::Renderer>> ChangeablePartsHighlights;

    void Fields(engine::FieldVisitor& f);
};

/// All parts of one drawing, grouped by part type.
class PaintableSurfaces {
public:
    /// Does nothing for a renderer that is listed already.
    void AddToList(PaintablePartType partType, engine::Renderer& renderer, bool isHighlight = false);
    /// Adds the sprites below `root` whose objects are named after a part type: "Base", "Secondary-legs",
    /// "Base-highlight".
    void AddByName(const engine::Object& root);
    void Clear() { groups.clear(); }

    /// Parts that the palette has no material for, and NonPaintable ones, stay as they are.
    void SetPaint(const ColorPalette& palette) const;
    std::vector<engine::Renderer*> Renderers() const;

    std::vector<PaintableSurface> groups;
};

} // namespace VidorudIvode::HomeCustomization
