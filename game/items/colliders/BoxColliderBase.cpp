/*
 * Answers questions about the size, edges and overlap of axis-aligned boxes, all from one engine
 * collider. Overlap queries leave this box where it is and move the other one through BoundsAt, so
 * a drop can be tested before anything moves. Positions and overlaps are in world units, while
 * GetSize gives local units unless scaling is asked for, so the two should not be mixed.
 */
#include "game/items/colliders/BoxColliderBase.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"

#include <algorithm>
#include <cmath>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode {

namespace {

float Common(float fromA, float toA, float fromB, float toB)
{
    // The shared part runs from the larger start to the smaller end. 0 to 4 and 3 to 7 share 4 - 3
    // = 1; 0 to 2 and 5 to 6 give -3, which becomes 0.
    return std::max(0.0f, std::min(toA, toB) - std::max(fromA, fromB));
}

} // namespace

void BoxColliderBase::Fields(engine::FieldVisitor& f) { f("col", col); }

void BoxColliderBase::Validate()
{
    if (!col)
        col = Get<engine::BoxCollider>();
}

Rect BoxColliderBase::WorldBounds() const { return col->Bounds(); }

Rect BoxColliderBase::BoundsAt(Vec2 atPos) const
{
    // Shifting by the difference keeps the box's offset from its object. With the object at x 1
    // and the box from 2 to 4, a position of 5 gives 6 to 8.
    const Vec2 shift = atPos - GetTransform().Position().XY();
    const Rect bounds = WorldBounds();
    return {bounds.min + shift, bounds.max + shift};
}

void BoxColliderBase::SetBox(Vec2 size, Vec2 offset)
{
    col->SetSize(size);
    col->SetOffset(offset);
}

Vec2 BoxColliderBase::GetSize(bool useScale) const
{
    if (!useScale)
        return col->Size();
    const engine::Vec3 scale = GetTransform().WorldScale();
    // A mirrored object has a negative scale, but a size must stay positive.
    return col->Size() * Vec2{std::abs(scale.x), std::abs(scale.y)};
}

float BoxColliderBase::GetSidePosition(ColSide side, bool useScale) const
{
    // The centre is a world position in either case; useScale affects only the half size. With
    // centre 3, width 2 and scale 2, the right side is at 5 with scale and at 4 without.
    const Vec2 center = GetCenterPos(), half = GetSize(useScale) / 2;
    switch (side) {
    case ColSide::Top:
        return center.y + half.y;
    case ColSide::Bot:
        return center.y - half.y;
    case ColSide::Right:
        return center.x + half.x;
    case ColSide::Left:
        return center.x - half.x;
    }
    return 0;
}

Vec2 BoxColliderBase::GetSizeForItem(const ItemBase& item, ItemRotation rotation) const
{
    // An item that can rotate supplies its own bounds for the rotation. Otherwise the rotation is
    // not used: a foldable garment gives its folded size, and anything else the local size of this
    // box.
    if (const auto* turning = item.GetActionOfType<ActionFullyRotate>())
        return turning->GetBoundsForRotation(rotation);
    const auto* garment = item.GetActionOfType<DragActionStylingItemUnfold>();
    return garment && garment->IsFoldable ? garment->GetFoldedBounds() : GetSize(false);
}

bool BoxColliderBase::Intersects(const BoxColliderBase& otherBox, Vec2 atPos) const
{
    return WorldBounds().Intersects(otherBox.BoundsAt(atPos));
}

float BoxColliderBase::GetHorizontalOverlap(const BoxColliderBase& otherBox, Vec2 atPos) const
{
    const Rect own = WorldBounds(), other = otherBox.BoundsAt(atPos);
    // Boxes that share a range in x but lie at different heights do not overlap, so the full test
    // comes first.
    return own.Intersects(other) ? Common(own.min.x, own.max.x, other.min.x, other.max.x) : 0;
}

float BoxColliderBase::GetVerticalOverlap(const BoxColliderBase& otherBox, Vec2 atPos) const
{
    const Rect own = WorldBounds(), other = otherBox.BoundsAt(atPos);
    return own.Intersects(other) ? Common(own.min.y, own.max.y, other.min.y, other.max.y) : 0;
}

float BoxColliderBase::GetHorizontalNotOverlapped(const BoxColliderBase& otherBox, Vec2 atPos) const
{
    return WorldBounds().Width() - GetHorizontalOverlap(otherBox, atPos);
}

// The overlap must be in world units, as the methods above return it, and the width must not be 0.
// An overlap of 1 on a width of 4 gives 0.25.
float BoxColliderBase::GetNormalizedHorizontalOverlap(float overlap) const { return overlap / WorldBounds().Width(); }

bool BoxColliderBase::IsColliderFullyInside(const BoxColliderBase& inner) const
{
    const Rect own = WorldBounds(), other = inner.WorldBounds();
    // Two opposite corners are enough, as both boxes are axis-aligned.
    return own.Contains(other.min) && own.Contains(other.max);
}

bool BoxColliderBase::IsColliderInsideByWidth(const BoxColliderBase& inner) const
{
    const Rect own = WorldBounds();
    const Vec2 middle = inner.GetCenterPos(), toSide{inner.GetHalfWidth(true), 0};
    // Tests the two ends of the inner box's middle line. Its top and bottom may stick out, but its
    // centre must still be within this box's height.
    return own.Contains(middle - toSide) && own.Contains(middle + toSide);
}

} // namespace VidorudIvode
