/*
 * Finds a place beside a fixed obstacle for an item, and gives the obstacle's measures, for box
 * and polygon shapes. A box pushes the item out once along the separation normal. A polygon first
 * brings an item that is fully inside to its outline and then pushes it in several passes. The
 * home variant answers with a fixed position if it has one, and otherwise with the push of the
 * box. Validate must have found a collider before a position is asked for.
 */
#include "game/items/colliders/ObstacleColliders.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/reflection/Fields.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

using engine::BoxCollider;
using engine::Gap;
using engine::Physics;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// A mirrored object has a negative scale, and a size must not: (2, 1) at a scale of (-1.5, 2)
// gives (3, 2).
Vec2 Scaled(Vec2 size, const engine::Transform& transform)
{
    const engine::Vec3 scale = transform.WorldScale();
    return size * Vec2{std::abs(scale.x), std::abs(scale.y)};
}

// Projects the point on the edge and clamps the result to its ends. From (0, 0) to (4, 0), the
// point (5, 3) gives 20 / 16, clamped to 1, and so (4, 0). `length` is squared, as the projection
// needs it; an edge of no length gives `from` instead of a division by zero.
Vec2 ClosestOnEdge(Vec2 from, Vec2 to, Vec2 point)
{
    const Vec2 edge = to - from;
    const float length = edge.LengthSquared();
    return length > 0 ? from + edge * engine::Clamp01(Dot(point - from, edge) / length) : from;
}

// Converts each corner by itself, so that the rotation of the box is kept, which a world rectangle
// would lose.
std::array<Vec2, 4> Corners(const BoxCollider& box)
{
    const engine::Rect local = engine::Rect::At(box.Offset(), box.Size());
    const auto toWorld = [&](Vec2 corner) { return box.GetTransform().ToWorld(corner).XY(); };
    return {toWorld(local.min), toWorld({local.max.x, local.min.y}), toWorld(local.max),
            toWorld({local.min.x, local.max.y})};
}

} // namespace

void ObstacleColliderBase::Fields(engine::FieldVisitor& f)
{
    f("excludeFromFrontPlacement", excludeFromFrontPlacement);
}

// Boxes

void ObstacleColliderBox::Fields(engine::FieldVisitor& f)
{
    ObstacleColliderBase::Fields(f);
    f("col", col);
}

void ObstacleColliderBox::Validate()
{
    if (!col)
        col = Get<BoxCollider>();
}

Vec2 ObstacleColliderBox::GetClosestOutsidePosition(const BoxCollider& incoming, Vec2 position)
{
    // A negative distance is the depth of the overlap, so subtracting it moves along the normal: a
    // normal of (0, 1) and a distance of -0.5 raise the position by 0.5.
    const Gap gap = Physics::Separation(*col, incoming);
    return gap.distance < 0 ? position - gap.normal * gap.distance : position;
}

float ObstacleColliderBox::GetLowestYPoint() const { return GetColliderCentrePos().y - GetSize(true).y / 2; }

float ObstacleColliderBox::GetFurthestBoundsSidePoint(bool right) const
{
    // The sign of the divisor picks the side: a centre at 3 and a width of 4 give 5 on the right
    // and 1 on the left.
    return GetColliderCentrePos().x + GetSize(true).x / (right ? 2.0f : -2.0f);
}

Vec2 ObstacleColliderBox::GetSize(bool useScale) const
{
    return useScale ? Scaled(col->Size(), GetTransform()) : col->Size();
}

// Measured in the world from the object's position to the centre of the collider's bounds, not
// read from the collider's own offset.
Vec2 ObstacleColliderBox::GetOffset() const { return GetColliderCentrePos() - col->GetTransform().Position().XY(); }

Vec2 ObstacleColliderBox::GetColliderCentrePos() const { return col->Bounds().Center(); }

void ObstacleColliderBoxHomeEnvironment::Fields(engine::FieldVisitor& f)
{
    ObstacleColliderBox::Fields(f);
    f("hasReturnPosition", hasReturnPosition);
    f("returnPosition", returnPosition);
    f("shouldLockYPos", shouldLockYPos);
}

std::optional<Vec2> ObstacleColliderBoxHomeEnvironment::ReturnPosition(Vec2 from) const
{
    // The flag alone is not enough: without an object to return to, the caller gets no position
    // and uses the push.
    if (!hasReturnPosition || !returnPosition)
        return std::nullopt;
    const Vec2 home = returnPosition->GetTransform().Position().XY();
    // From (2, 5) with a home at (7, 1), the result is (7, 5) when y is locked and (7, 1)
    // otherwise.
    return Vec2{home.x, shouldLockYPos ? from.y : home.y};
}

Vec2 ObstacleColliderBoxHomeEnvironment::GetClosestOutsidePosition(const BoxCollider& incoming, Vec2 position)
{
    // A return position wins without any overlap test; `incoming` counts only in the fallback.
    const std::optional<Vec2> home = ReturnPosition(position);
    return home ? *home : ObstacleColliderBox::GetClosestOutsidePosition(incoming, position);
}

// Polygons

void ObstacleColliderPolygon::Fields(engine::FieldVisitor& f)
{
    ObstacleColliderBase::Fields(f);
    f("col", col);
}

void ObstacleColliderPolygon::Validate()
{
    if (!col)
        col = Get<engine::PolygonCollider>();
}

// The points are relative to the collider's offset, which must be added before the transform so
// that it is scaled and rotated with them.
Vec2 ObstacleColliderPolygon::ToWorld(Vec2 point) const
{
    return col->GetTransform().ToWorld(point + col->Offset()).XY();
}

Vec2 ObstacleColliderPolygon::GetClosestOutsidePosition(const BoxCollider& incoming, Vec2 position)
{
    // The order matters: the first step moves a fully enclosed item to the outline, and the passes
    // then start from there.
    return GetClosestOutsidePositionRecursive(incoming, GetClosestOutsidePositionByPoints(incoming, position));
}

Vec2 ObstacleColliderPolygon::GetClosestOutsidePositionByPoints(const BoxCollider& incoming, Vec2 target) const
{
    const std::array corners = Corners(incoming);
    // One corner outside is enough to leave `target` unchanged; the pushes then do the rest.
    if (!std::ranges::all_of(corners, [&](Vec2 corner) { return col->Contains(corner); }))
        return target;
    const std::vector<Vec2>& points = col->Points();
    float shortest = std::numeric_limits<float>::max();
    Vec2 nearest = target;
    for (size_t i = 0; i < points.size(); ++i)
        for (const Vec2 corner : corners) {
            // The modulo closes the outline: with four points, the last edge runs from point 3
            // back to point 0.
            const Vec2 onEdge = ClosestOnEdge(ToWorld(points[i]), ToWorld(points[(i + 1) % points.size()]), corner);
            // Each corner is measured against each edge, and the strict comparison keeps the first
            // of equal distances.
            if (const float distance = Distance(onEdge, corner); distance < shortest) {
                shortest = distance;
                nearest = onEdge;
            }
        }
    return nearest;
}

Vec2 ObstacleColliderPolygon::GetClosestOutsidePositionRecursive(const BoxCollider& incoming, Vec2 target) const
{
    const Vec2 from = incoming.GetTransform().Position().XY();
    for (int pass = 0; pass < MAX_SEARCH_DEPTH; ++pass) {
        // The box itself is not moved. The third argument shifts it for the test, as if it already
        // stood at `target`.
        const Gap gap = Physics::Separation(*col, incoming, target - from);
        if (gap.distance >= 0)
            break;
        // Each push starts from the result of the last one, since leaving one part of the outline
        // can lead into another. When the passes run out, the last target is returned as it is.
        target -= gap.normal * gap.distance;
    }
    return target;
}

float ObstacleColliderPolygon::GetLowestYPoint() const
{
    const std::vector<Vec2>& points = col->Points();
    // An empty list has no smallest element to dereference, so it gives 0.
    return points.empty() ? 0 : ToWorld(*std::ranges::min_element(points, {}, &Vec2::y)).y;
}

float ObstacleColliderPolygon::GetFurthestBoundsSidePoint(bool right) const
{
    const std::vector<Vec2>& points = col->Points();
    if (points.empty())
        return 0;
    return ToWorld(right ? *std::ranges::max_element(points, {}, &Vec2::x)
                         : *std::ranges::min_element(points, {}, &Vec2::x))
        .x;
}

Vec2 ObstacleColliderPolygon::GetSize(bool useScale) const
{
    // Measures the outline in local space before the scale is applied. Without points the
    // rectangle stays empty and the size is zero.
    engine::Rect local = engine::Rect::Empty();
    for (const Vec2 point : col->Points())
        local.Include(point);
    if (local.IsEmpty())
        return {};
    return useScale ? Scaled(local.Size(), col->GetTransform()) : local.Size();
}

Vec2 ObstacleColliderPolygon::GetOffset() const { return col->Offset(); }

// The average of the corner points, not the centre of the area: more points on one side draw it
// there. The points (0, 0), (4, 0), (4, 2) and (0, 2) give (2, 1), before the conversion to the
// world.
Vec2 ObstacleColliderPolygon::GetColliderCentrePos() const
{
    if (!col || col->Points().empty())
        return {};
    Vec2 sum;
    for (const Vec2 point : col->Points())
        sum += point;
    return ToWorld(sum / static_cast<float>(col->Points().size()));
}

} // namespace VidorudIvode
