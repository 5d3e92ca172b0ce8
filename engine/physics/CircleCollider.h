#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// A circle collider. Under non-uniform scale it stays a circle and uses the larger factor.
class CircleCollider final : public Collider {
public:
    void Fields(FieldVisitor& f) override;

    float Radius() const { return radius; }
    void SetRadius(float to);
    Vec2 Offset() const { return offset; }
    void SetOffset(Vec2 to);

protected:
    void Cover(Shape& shape) const override;

private:
    float radius = 0.5f;
    Vec2 offset;
};

} // namespace engine
