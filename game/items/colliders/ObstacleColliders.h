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

/// An obstacle that can send items to a fixed return position instead.
class ObstacleColliderBoxHomeEnvironment final : public ObstacleColliderBox {
public:
    std::optional<Vec2> ReturnPosition(Vec2 from) const;
    Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool hasReturnPosition = false;
    engine::Ref<engine::Object> returnPosition;
    bool shouldLockYPos = false; // move only along x
};

class ObstacleColliderPolygon final : public ObstacleColliderBase {
public:
    Vec2 GetClosestOutsidePosition(const engine::BoxCollider& incoming, Vec2 position) override;
    /// The nearest point on the outline if the box is fully inside; otherwise `target`.
    Vec2 GetClosestOutsidePositionByPoints(const engine::BoxCollider& incoming, Vec2 target) const;
    /// Pushes the box out iteratively until it no longer overlaps.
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
