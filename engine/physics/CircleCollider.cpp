/*
 * Holds a circle in local space and supplies its world geometry through Cover. Both setters end in
 * ShapeChanged, so a collider that is on gets queued for a tree update.
 */
#include "engine/physics/CircleCollider.h"

#include "engine/physics/Shape.h"
#include "engine/reflection/Fields.h"

#include <algorithm>

namespace engine {

void CircleCollider::Fields(FieldVisitor& f)
{
    Collider::Fields(f);
    f("radius", radius);
    f("offset", offset);
}

void CircleCollider::SetRadius(float to)
{
    radius = to;
    ShapeChanged();
}

void CircleCollider::SetOffset(Vec2 to)
{
    offset = to;
    ShapeChanged();
}

void CircleCollider::Cover(Shape& shape) const
{
    const Affine& world = GetTransform().World();
    const Vec3 scale = world.Scale();
    // abs keeps a mirrored axis from giving a negative radius: scale (2, -3) triples it.
    shape.AddCircle(world.Point(offset), radius * std::max(std::abs(scale.x), std::abs(scale.y)));
}

} // namespace engine
