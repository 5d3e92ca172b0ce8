#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// Something fixed in which no item may stand.
class ObstacleColliderBase : public engine::Component {
public:
    using Vec2 = engine::Vec2;

    /// Passed over when an item looks for room in front of everything.
    bool ExcludeFromFrontPlacement() const { return excludeFromFrontPlacement; }

    /// Where an item that would stand at `position` comes out, by the shortest way.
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
