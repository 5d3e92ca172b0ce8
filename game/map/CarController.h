#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Dictionary.h"
#include "engine/render/SortingGroup.h"
#include "engine/time/Spline.h"
#include "engine/time/SplineFollower.h"
#include "game/map/Waypoint.h"
#include "game/widgets/SpritesSortingOrderContainer.h"

namespace VidorudIvode::TrafficSystem {

/// A car on a spline road. Picks the sprite for its driving direction, and sorts itself in front of or behind roadside
/// objects.
class CarController final : public engine::Component {
public:
    /// Index of the road knot that the car is at, or -1.
    int FindReachedKnot() const;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    const engine::Spline* Road() const; // null if there is none
    engine::Vec3 DirectionAhead() const;
    WaypointDirection ClassOf(engine::Vec3 direction) const;
    void Turn(WaypointDirection direction);
    void ShowSide();
    void Align();
    int SortingOrder() const;

    engine::Dictionary<WaypointDirection, engine::Ref<engine::Object>> carSpriteByOrientationMap;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<engine::SplineFollower> splineAnimate;
    engine::Ref<SplineContainerHelper> splineContainerHelper;
    engine::Ref<SpritesSortingOrderContainer> spritesSortingOrderContainer;
    float lookAheadDistance = 0.3f;
    float turnThresholdAngle = 10;
    float directionThreshold = 0.5f;
    WaypointDirection currentDirection = WaypointDirection::Right;
};

} // namespace VidorudIvode::TrafficSystem
