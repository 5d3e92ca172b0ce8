/*
 * Supplies a polygon as convex pieces, since Shape takes only convex parts. The pieces are
 * computed from the local points at first use and kept until SetPoints clears them; the offset and
 * the transform are applied afterwards, so moving the object needs no new decomposition.
 */
#include "engine/physics/PolygonCollider.h"

#include "engine/physics/ConvexPieces.h"
#include "engine/physics/Shape.h"
#include "engine/reflection/Fields.h"

namespace engine {

void PolygonCollider::Fields(FieldVisitor& f)
{
    Collider::Fields(f);
    f("points", points);
    f("offset", offset);
}

void PolygonCollider::SetPoints(std::vector<Vec2> to)
{
    points = std::move(to);
    pieces.clear();
    ShapeChanged();
}

void PolygonCollider::Cover(Shape& shape) const
{
    // A single point has no area, so it extends the bounds but adds no piece.
    if (pieces.empty())
        pieces = ConvexPieces(points.empty() ? std::vector<Vec2>(1) : points); // at least one point, for bounds
    const Affine& world = GetTransform().World();
    std::vector<Vec2> corners;
    for (const std::vector<Vec2>& piece : pieces) {
        corners.clear();
        for (const Vec2 point : piece)
            corners.push_back(world.Point(point + offset));
        shape.AddConvex(corners);
    }
}

} // namespace engine
