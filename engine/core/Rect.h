/*
 * Provides a box held as two corners, grown by including points or other boxes. Bounds are
 * inclusive throughout, so a box around a single point has no size but is not empty.
 */
#pragma once

#include "engine/core/Vec.h"

#include <algorithm>
#include <limits>

namespace engine {

/// An axis-aligned box, y up. An empty one starts at the first point that is added.
struct Rect {
    Vec2 min;
    Vec2 max;

    void Fields(FieldVisitor& f);

    // The corners are inverted infinities, so the first Include replaces both. Until then Size()
    // is negative infinity and Center() is not a number, so check IsEmpty() first.
    static constexpr Rect Empty()
    {
        constexpr float far = std::numeric_limits<float>::infinity();
        return {{far, far}, {-far, -far}};
    }
    static constexpr Rect At(Vec2 center, Vec2 size) { return {center - size * 0.5f, center + size * 0.5f}; }

    constexpr bool operator==(const Rect&) const = default;
    // Negated as a whole so that a NaN corner also counts as empty.
    constexpr bool IsEmpty() const { return !(min.x <= max.x && min.y <= max.y); }
    constexpr Vec2 Size() const { return max - min; }
    constexpr Vec2 Center() const { return (min + max) * 0.5f; }
    constexpr float Width() const { return max.x - min.x; }
    constexpr float Height() const { return max.y - min.y; }

    constexpr bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    /// Touching edges count.
    constexpr bool Intersects(const Rect& o) const
    {
        return min.x <= o.max.x && o.min.x <= max.x && min.y <= o.max.y && o.min.y <= max.y;
    }
    constexpr void Include(Vec2 p)
    {
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    // Including Empty() changes nothing, as its infinities lose each comparison.
    constexpr void Include(const Rect& o)
    {
        min = {std::min(min.x, o.min.x), std::min(min.y, o.min.y)};
        max = {std::max(max.x, o.max.x), std::max(max.y, o.max.y)};
    }
};

} // namespace engine
