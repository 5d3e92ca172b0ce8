/*
 * Finds the place in a shape of varying width where an item rests. If the item already fits at its
 * own height it stays put; otherwise the shape is scanned from bottom to top for the nearest point
 * that is wide enough.
 */
#include "game/placement/placements/PlacementWithinCustomShape.h"

#include "engine/reflection/Fields.h"

#include <algorithm>
#include <limits>

using engine::Vec2;

namespace VidorudIvode {

void PlacementWithinCustomShape::Fields(engine::FieldVisitor& f)
{
    PlacementWithinAreaBase::Fields(f);
    f("customShape", customShape);
}

bool PlacementWithinCustomShape::IsFullyInside(Vec2 pos, float width) const
{
    const ShapeZone zone = customShape->GetShapeZone(pos.y);
    // Strict comparisons, so an item that just touches an edge counts as outside and goes through
    // the scan.
    return zone.MinX < pos.x - width / 2 && pos.x + width / 2 < zone.MaxX && GetBottomY() < pos.y && pos.y < GetTopY();
}

Vec2 PlacementWithinCustomShape::GetAreaPlacePos(ItemBase& item) const
{
    constexpr float kStep = 0.01f;
    const Vec2 pos = item.GetTransform().Position().XY();
    const float width = GetItemWidth(item);
    if (IsFullyInside(pos, width))
        return pos;
    const ShapeZone here = customShape->GetShapeZone(pos.y);
    Vec2 nearest{here.GetCenterX(), here.YPos}; // fallback if the item fits nowhere
    float shortest = std::numeric_limits<float>::max();
    for (float y = GetBottomY(), top = GetTopY(); y < top; y += kStep) {
        const ShapeZone zone = customShape->GetShapeZone(y);
        if (!zone.IsValid(width))
            continue;
        // In a zone from 0 to 4, an item of width 1 keeps its middle between 0.5 and 3.5, so x = 5
        // becomes 3.5.
        const Vec2 place{std::max(zone.MinX + width / 2, std::min(pos.x, zone.MaxX - width / 2)), zone.YPos};
        // Of two equally near places the lower one wins, since it is met first.
        if (const float distance = (place - pos).LengthSquared(); distance < shortest) {
            shortest = distance;
            nearest = place;
        }
    }
    return nearest;
}

void PlacementWithinCustomShape::FlipOrientation(bool isFlipped)
{
    PlacementWithinAreaBase::FlipOrientation(isFlipped);
    customShape->GetTransform().SetLocalAngles({0, isFlipped ? 180.0f : 0.0f, 0});
}

} // namespace VidorudIvode
