/*
 * Works out how wide a shape is at a given height by interpolating between the nearest lines above
 * and below. The lines read their ends from two scene objects on each call, so results follow
 * these objects when they move. Both points must be set before a line is measured.
 */
#include "game/placement/placements/CustomShape.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

void ShapeLine::Fields(engine::FieldVisitor& f)
{
    f("leftPoint", leftPoint);
    f("rightPoint", rightPoint);
}

// Only logs. A tilted line still works, but at the height of its left point, as GetYPos reads no
// other.
void ShapeLine::Validate()
{
    if (!IsSetup())
        engine::LogError("Points are missing! {}", Name());
    else if (std::abs(leftPoint->GetTransform().Position().y - rightPoint->GetTransform().Position().y) > 1e-4f)
        engine::LogError("Left and right points must have the same Y position {}", Name());
}

// The two points may be swapped in the scene; comparing x here and in RightPos keeps the width
// from becoming negative.
Vec2 ShapeLine::LeftPos() const
{
    const Vec2 left = leftPoint->GetTransform().Position().XY(), right = rightPoint->GetTransform().Position().XY();
    return left.x < right.x ? left : right;
}

Vec2 ShapeLine::RightPos() const
{
    const Vec2 left = leftPoint->GetTransform().Position().XY(), right = rightPoint->GetTransform().Position().XY();
    return left.x < right.x ? right : left;
}

float ShapeLine::GetYPos() const { return leftPoint->GetTransform().Position().y; }

void CustomShape::Fields(engine::FieldVisitor& f) { f("shapeLines", shapeLines); }

// With lines from -1 to 1 at y = 4 and from -2 to 2 at y = 0, y = 1 gives way = 0.75 and a zone
// from -1.75 to 1.75.
ShapeZone CustomShape::GetShapeZone(float y) const
{
    const ShapeLine* upper = GetClosestLineToY(y, true);
    const ShapeLine* lower = GetClosestLineToY(y, false);
    // Beyond the top or bottom line only one direction finds a line. It then serves as both, so
    // the zone keeps that line's width.
    upper = upper ? upper : lower;
    lower = lower ? lower : upper;
    if (!upper)
        return {0, 0, y}; // there are no lines
    const float upperY = upper->GetYPos(), lowerY = lower->GetYPos();
    // Equal heights would divide by zero. This also covers a y exactly on a line.
    const float way = upperY == lowerY ? 0 : engine::Clamp01((y - upperY) / (lowerY - upperY));
    const Vec2 bounds = GetYBounds();
    return {engine::Lerp(upper->LeftPos().x, lower->LeftPos().x, way),
            engine::Lerp(upper->RightPos().x, lower->RightPos().x, way), std::clamp(y, bounds.x, bounds.y)};
}

/// A line exactly at y matches in both directions.
const ShapeLine* CustomShape::GetClosestLineToY(float y, bool searchUp) const
{
    const ShapeLine* closest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<ShapeLine>& line : shapeLines) {
        const float up = line->GetYPos() - y;
        if ((searchUp ? up >= 0 : up <= 0) && std::abs(up) < shortest) {
            shortest = std::abs(up);
            closest = line.Get();
        }
    }
    return closest;
}

Vec2 CustomShape::GetYBounds() const
{
    // minmax needs at least one element.
    if (shapeLines.empty())
        return {};
    const auto [lowest, highest] =
        std::ranges::minmax(shapeLines, {}, [](const Ref<ShapeLine>& line) { return line->GetYPos(); });
    return {lowest->GetYPos(), highest->GetYPos()};
}

float CustomShape::GetMaxWidth() const
{
    float widest = 0;
    for (const Ref<ShapeLine>& line : shapeLines)
        widest = std::max(widest, line->GetWidth());
    return widest;
}

// The plain average of the line centers: wide lines count no more than narrow ones.
Vec2 CustomShape::GetCenterPosition() const
{
    Vec2 sum;
    for (const Ref<ShapeLine>& line : shapeLines)
        sum += {line->GetXCenterPos(), line->GetYPos()};
    return shapeLines.empty() ? sum : sum / static_cast<float>(shapeLines.size());
}

} // namespace VidorudIvode
