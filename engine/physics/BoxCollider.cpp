#include "engine/physics/BoxCollider.h"

#include "engine/physics/Shape.h"
#include "engine/reflection/Fields.h"

#include <array>

namespace engine {

void BoxCollider::Fields(FieldVisitor& f)
{
    Collider::Fields(f);
    f("size", size);
    f("offset", offset);
}

void BoxCollider::SetSize(Vec2 to)
{
    size = to;
    ShapeChanged();
}

void BoxCollider::SetOffset(Vec2 to)
{
    offset = to;
    ShapeChanged();
}

void BoxCollider::Cover(Shape& shape) const
{
    const Affine& world = GetTransform().World();
    const Rect box = Rect::At(offset, size);
    shape.AddConvex(std::array{world.Point(box.min), world.Point(Vec2{box.max.x, box.min.y}), world.Point(box.max),
                               world.Point(Vec2{box.min.x, box.max.y})});
}

} // namespace engine
