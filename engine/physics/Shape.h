#pragma once

#include "engine/core/Rect.h"
#include "engine/physics/Physics.h"

#include <box2d/b2_distance.h>

#include <span>
#include <vector>

namespace engine {

/// A collider's world-space geometry: convex pieces or a circle.
class Shape {
public:
    void Clear();
    /// Adds a convex polygon of either winding. One with zero area only extends the bounds.
    void AddConvex(std::span<const Vec2> corners);
    void AddCircle(Vec2 center, float radius);
    /// For queries: the size may be zero in either direction.
    void AddBox(Vec2 center, Vec2 size, float angle);

    bool IsEmpty() const { return pieces.empty(); }
    const Rect& Bounds() const { return bounds; }

    bool Overlaps(const Shape& other) const; // touching counts
    Vec2 ClosestPoint(Vec2 to) const;
    Gap GapTo(const Shape& other, Vec2 otherMoved) const;

private:
    /// A range of `corners`, inflated by `radius`.
    struct Piece {
        size_t first;
        size_t count;
        float radius;
    };

    void AddPiece(std::span<const Vec2> around, float radius);
    /// True for an axis-aligned box, the common case: a bounds test is then exact.
    bool FillsBounds() const { return fillsBounds && pieces.size() == 1; }
    b2DistanceProxy Proxy(const Piece& piece) const;

    std::vector<b2Vec2> corners; // counter-clockwise in each piece
    std::vector<Piece> pieces;
    Rect bounds = Rect::Empty();
    bool fillsBounds = false;
};

} // namespace engine
