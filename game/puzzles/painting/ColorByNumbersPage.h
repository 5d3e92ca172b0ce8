#pragma once

#include "engine/core/Event.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/reflection/Enum.h"
#include "engine/render/SpriteRenderer.h"

#include <vector>

namespace VidorudIvode {

class DrawingCanvasController;

ENGINE_ENUM(PaintingType, Free, ColorByNumbers1, ColorByNumbers2, ColorByNumbers3, ColorByNumbers4)

/// One area of a page. It is unpainted while its renderer's colour is clear.
class ColorByNumbersPart final : public engine::Component {
public:
    bool CanPaint(engine::Color color) const;
    void Paint(engine::Color color);
    void ClearColor() { partRenderer->SetColor(engine::kClear); }
    void SetCollidersEnabled(bool on);
    engine::SpriteRenderer& GetSpriteRenderer() const { return *partRenderer; }

    engine::Event<> OnPartPainted;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::vector<engine::Color> availableColors;
    engine::Ref<engine::SpriteRenderer> partRenderer;
    std::vector<engine::Ref<engine::PolygonCollider>> colliders;
};

/// A picture whose parts are coloured whole, each with the colours that it accepts.
class ColorByNumbersPage final : public engine::Component {
public:
    /// From now on a painted part marks that canvas dirty.
    void Initialize(DrawingCanvasController& canvas);
    void ResetColors();
    /// Paints every part that accepts the colour. False if none does.
    bool PaintAll(engine::Color color);
    bool IsPainted() const;

    PaintingType GetPagePaintingType() const { return pagePaintingType; }
    /// Records refer to parts by their index here.
    const std::vector<engine::Ref<ColorByNumbersPart>>& GetParts() const { return colorByNumbersParts; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    PaintingType pagePaintingType = PaintingType::ColorByNumbers1;
    std::vector<engine::Ref<ColorByNumbersPart>> colorByNumbersParts;
};

} // namespace VidorudIvode
