#pragma once

#include "engine/core/Rect.h"
#include "engine/physics/Physics.h"

#include <box2d/b2_distance.h>

#include <span>
#include <vector>

namespace engine {

/// What a collider covers in the world: convex pieces, or a circle.
class Shape {
public:
    void Clear();
    /// Corners of a convex piece, either way round. Without area it has bounds but covers nothing.
    void AddConvex(std::span<const Vec2> corners);
    void AddCircle(Vec2 center, float radius);
    /// For queries: may be flat, or a point.
    void AddBox(Vec2 center, Vec2 size, float angle);

    bool IsEmpty() const { return pieces.empty(); }
    const Rect& Bounds() const { return bounds; }

    bool Overlaps(const Shape& other) const; // touching counts
    Vec2 ClosestPoint(Vec2 to) const;
    Gap GapTo(const Shape& other, Vec2 otherMoved) const;

private:
    /// Some of the corners, and all that is nearer to them than the radius.
    struct Piece {
        size_t first;
        size_t count;
        float radius;
    };

    void AddPiece(std::span<const Vec2> around, float radius);
    /// An upright box, as most are: then its bounds tell all.
    bool FillsBounds() const { return fillsBounds && pieces.size() == 1; }
    b2DistanceProxy Proxy(const Piece& piece) const;

    std::vector<b2Vec2> corners; // counter-clockwise in each piece
    std::vector<Piece> pieces;
    Rect bounds = Rect::Empty();
    bool fillsBounds = false;
};

} // namespace engine
