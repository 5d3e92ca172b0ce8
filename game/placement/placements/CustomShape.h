#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// The horizontal extent of a shape at one height.
struct ShapeZone {
    float MinX;
    float MaxX;
    float YPos;

    float GetWidth() const { return MaxX - MinX; }
    float GetCenterX() const { return (MinX + MaxX) / 2; }
    bool IsValid(float itemWidth) const { return itemWidth <= GetWidth(); }
};

/// A horizontal line between two points.
class ShapeLine final : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    bool IsSetup() const { return leftPoint && rightPoint; }
    Vec2 LeftPos() const;
    Vec2 RightPos() const;
    float GetYPos() const;
    float GetWidth() const { return RightPos().x - LeftPos().x; }
    float GetXCenterPos() const { return (LeftPos().x + RightPos().x) / 2; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Object> leftPoint;
    engine::Ref<engine::Object> rightPoint;
};

/// A shape defined by horizontal lines, joined by straight sides.
class CustomShape final : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    ShapeZone GetShapeZone(float y) const;
    Vec2 GetYBounds() const; // lowest, highest
    float GetMaxWidth() const;
    Vec2 GetCenterPosition() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    const ShapeLine* GetClosestLineToY(float y, bool searchUp) const;

    std::vector<engine::Ref<ShapeLine>> shapeLines;
};

} // namespace VidorudIvode
