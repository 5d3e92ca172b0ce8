#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// A fixed obstacle that items cannot be placed in.
class ObstacleColliderBase : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    /// Ignored when an item is placed in front of all obstacles.
    bool ExcludeFromFrontPlacement() const { return excludeFromFrontPlacement; }

    /// The nearest position outside the obstacle for an item at `position`.
    virtual Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) = 0;
    virtual float GetLowestYPoint() const = 0;
    virtual float GetFurthestBoundsSidePoint(bool right) const = 0;
    virtual Vec2 GetSize(bool useScale) const = 0;
    virtual Vec2 GetOffset() const = 0;
    virtual Vec2 GetColliderCentrePos() const = 0;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool excludeFromFrontPlacement = false;
};

} // namespace VidorudIvode
