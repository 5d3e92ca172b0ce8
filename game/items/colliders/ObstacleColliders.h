#pragma once

#include "game/items/colliders/ObstacleColliderBase.h"

#include <optional>

namespace engine {
class PolygonCollider;
}

namespace VidorudIvode {

class ObstacleColliderBox : public ObstacleColliderBase {
public:
    engine::BoxCollider& GetBoxCollider() const { return *col; }

    Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) override;
    float GetLowestYPoint() const override;
    float GetFurthestBoundsSidePoint(bool right) const override;
    Vec2 GetSize(bool useScale) const override;
    Vec2 GetOffset() const override;
    Vec2 GetColliderCentrePos() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::BoxCollider> col;
};

/// Sends what comes to stand in it back to one place, if it has one.
class ObstacleColliderBoxHomeEnvironment final : public ObstacleColliderBox {
public:
    std::optional<Vec2> ReturnPosition(Vec2 from) const;
    Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool hasReturnPosition = false;
    engine::Ref<engine::Object> returnPosition;
    bool shouldLockYPos = false; // only sideways
};

class ObstacleColliderPolygon final : public ObstacleColliderBase {
public:
    Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) override;
    /// The nearest point of the outline, for a box that lies wholly inside.
    Vec2 GetClosestOutsidePositionByPoints(const engine::BoxCollider& incoming, Vec2 target) const;
    /// Step by step out, until it no longer overlaps.
    Vec2 GetClosestOutsidePositionRecursive(const engine::BoxCollider& incoming, Vec2 target) const;

    float GetLowestYPoint() const override;
    float GetFurthestBoundsSidePoint(bool right) const override;
    Vec2 GetSize(bool useScale) const override;
    Vec2 GetOffset() const override;
    Vec2 GetColliderCentrePos() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    static constexpr int MAX_SEARCH_DEPTH = 10;

    Vec2 ToWorld(Vec2 point) const;

    engine::Ref<engine::PolygonCollider> col;
};

} // namespace VidorudIvode
