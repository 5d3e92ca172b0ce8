#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// A polygon collider. It may be concave but must not intersect itself.
class PolygonCollider final : public Collider {
public:
    void Fields(FieldVisitor& f) override;

    const std::vector<Vec2>& Points() const { return points; }
    void SetPoints(std::vector<Vec2> to);
    Vec2 Offset() const { return offset; }

protected:
    void Cover(Shape& shape) const override;

private:
    std::vector<Vec2> points;
    Vec2 offset;
    mutable std::vector<std::vector<Vec2>> pieces; // convex decomposition, computed lazily
};

} // namespace engine
