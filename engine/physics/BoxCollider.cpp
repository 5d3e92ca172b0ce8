/*
 * A box-shaped collider that can take its size from a picture. With `around` set, Validate fits
 * size and offset to that renderer's bounds; otherwise the stored values stand. Cover then gives
 * the box to the physics shape in world coordinates.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/physics/Shape.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"

#include <algorithm>
#include <array>

namespace engine {

void BoxCollider::Fields(FieldVisitor& f)
{
    Collider::Fields(f);
    f("size", size);
    f("offset", offset);
    f("around", around);
}

void BoxCollider::Validate()
{
    if (!around)
        return;
    const Rect shown = around->LocalBounds();
    if (shown.IsEmpty())
        return; // a template whose copies bring the picture
    // The renderer may be turned or scaled against this object, so each corner is converted and
    // the box drawn around them.
    Rect box = Rect::Empty();
    for (const Vec2 corner : {shown.min, Vec2{shown.min.x, shown.max.y}, Vec2{shown.max.x, shown.min.y}, shown.max})
        box.Include(GetTransform().ToLocal(around->GetTransform().ToWorld(corner)).XY());
    size = {std::max(box.Width(), kFingertip), std::max(box.Height(), kFingertip)};
    offset = box.Center();
}

/// A skeleton has no bounds before it moves, and could never be hit.
std::vector<std::string> BoxCollider::FindFaults() const
{
    // Any size other than 1 by 1 counts as chosen by hand and passes.
    if (!around || !around->LocalBounds().IsEmpty() || size != Vec2{1, 1})
        return {};
    return {GetObject().Path() + ": a collider needs a size of its own around " + around->Name()};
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
    // The corners go round the box in order, and converting each one keeps the box's rotation.
    shape.AddConvex(std::array{world.Point(box.min), world.Point(Vec2{box.max.x, box.min.y}), world.Point(box.max),
                               world.Point(Vec2{box.min.x, box.max.y})});
}

} // namespace engine
