/*
 * Chooses how a car looks as it follows a spline road. Each frame it compares the point it has
 * reached with one slightly ahead, turns that vector into one of four directions, and acts only
 * when the direction changes. A turn then shows the matching sprite, sets the sorting order and
 * picks the alignment to the road. Road and its callers tolerate a missing road, in which case the
 * car faces right.
 */
#include "game/map/CarController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"

#include <cmath>

using engine::Spline;
using engine::SplineAlignment;
using engine::Vec3;

namespace VidorudIvode::TrafficSystem {

void CarController::Fields(engine::FieldVisitor& f)
{
    f("carSpriteByOrientationMap", carSpriteByOrientationMap);
    f("sortingGroup", sortingGroup);
    f("splineAnimate", splineAnimate);
    f("splineContainerHelper", splineContainerHelper);
    f("spritesSortingOrderContainer", spritesSortingOrderContainer);
    f("lookAheadDistance", lookAheadDistance);
    f("turnThresholdAngle", turnThresholdAngle);
    f("directionThreshold", directionThreshold);
    f.Shown("currentDirection", currentDirection);
}

// Turns without comparing, because the first direction may equal the initial value of
// currentDirection and Update would then never set up the sprite.
void CarController::Started() { Turn(ClassOf(DirectionAhead())); }

void CarController::Update()
{
    if (const WaypointDirection direction = ClassOf(DirectionAhead()); direction != currentDirection)
        Turn(direction);
}

const Spline* CarController::Road() const
{
    // Only the first spline of the container is used as the road.
    if (!splineAnimate || !splineAnimate->container || splineAnimate->container->Splines().empty())
        return nullptr;
    return &splineAnimate->container->Splines().front();
}

/// In the road's local space, so that the town's rotation does not matter.
Vec3 CarController::DirectionAhead() const
{
    const Spline* road = Road();
    if (!road)
        return {};
    const float place = splineAnimate->Place();
    // Dividing by the road's length turns a distance into a fraction of the road: looking 0.5
    // ahead on a road of length 20 adds 0.025. The clamp keeps the point from passing the end.
    const float ahead = engine::Clamp01(place + lookAheadDistance / road->Length());
    return (road->PointAt(ahead) - road->PointAt(place)).Normalized();
}

WaypointDirection CarController::ClassOf(Vec3 direction) const
{
    const float x = std::abs(direction.x), y = std::abs(direction.y), z = std::abs(direction.z);
    // Height must exceed both other axes and the threshold. With a threshold of 0.5, (0.6, 0.8, 0)
    // is Up and (0.6, -0.8, 0) is Down.
    if (y > x && y > z && y > directionThreshold)
        return direction.y > 0 ? WaypointDirection::Up : WaypointDirection::Down;
    if (z > x && z > directionThreshold)
        return direction.z > 0 ? WaypointDirection::Right : WaypointDirection::Left;
    // Everything undecided ends as Right, including the zero vector returned when there is no
    // road.
    return direction.x < -directionThreshold ? WaypointDirection::Left : WaypointDirection::Right;
}

void CarController::Turn(WaypointDirection direction)
{
    // Set first, since both ShowSide and Align read it.
    currentDirection = direction;
    ShowSide();
    sortingGroup->SetOrder(SortingOrder());
    Align();
}

void CarController::ShowSide()
{
    const auto* side = carSpriteByOrientationMap.Find(currentDirection);
    // Returns before hiding anything, so a direction without a sprite keeps the previous one
    // visible.
    if (!side || !*side)
        return engine::LogWarning("No sprite found for direction: {}", engine::NameOf(currentDirection));
    // Compares objects, not directions, so a sprite object shared by two directions is not hidden
    // by its second entry.
    for (const auto& [direction, object] : carSpriteByOrientationMap)
        if (object)
            object->SetActive(object == *side);
}

int CarController::SortingOrder() const
{
    int order = 0;
    // The order given for a reached knot wins. Failing that it comes from the car's height, and
    // without a container for that the present order is kept.
    if (splineContainerHelper && splineContainerHelper->TryToGetSortingOrderByIndex(FindReachedKnot(), order))
        return order;
    return spritesSortingOrderContainer
               ? spritesSortingOrderContainer->GetSortingOrderByHeight(GetTransform().Position().y)
               : sortingGroup->Order();
}

/// Side views rotate with the road; front and rear views stay upright.
void CarController::Align()
{
    switch (currentDirection) {
        using enum WaypointDirection;
    case Up:
    case Down:
        splineAnimate->alignment = SplineAlignment::None;
        // Clears the tilt that a side view may have left, as the road no longer sets the angle.
        return GetTransform().SetLocalAngles({});
    case Left:
        splineAnimate->alignment = SplineAlignment::LeftEnd;
        return;
    case Right:
        splineAnimate->alignment = SplineAlignment::RightEnd;
        return;
    }
}

int CarController::FindReachedKnot() const
{
    const Spline* road = Road();
    if (!road)
        return -1;
    // Measured in the road's local space, the same as the knots, so the map's rotation does not
    // affect the distances.
    const Vec3 place = road->PointAt(splineAnimate->Place());
    // The first knot in list order within twice the look-ahead distance is taken, even if a later
    // one is nearer. With a look-ahead of 0.5 the reach is 1; if no knot is that close the result
    // is -1.
    for (size_t i = 0; i < road->Knots().size(); ++i)
        if (Distance(road->Knots()[i], place) <= 2 * lookAheadDistance)
            return static_cast<int>(i);
    return -1;
}

} // namespace VidorudIvode::TrafficSystem
