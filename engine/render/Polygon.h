#pragma once

#include "engine/render/Painter.h"

#include <span>
#include <vector>

namespace engine {

/// Interpolates position, UV and colour.
Vertex Lerp(const Vertex& a, const Vertex& b, float t);

/// Clips a convex polygon to the half-plane `inside(v) >= 0`. `inside` must be linear.
template <class F>
std::vector<Vertex> Cut(std::span<const Vertex> polygon, F&& inside)
{
    std::vector<Vertex> kept;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vertex &at = polygon[i], &after = polygon[(i + 1) % polygon.size()];
        const float here = inside(at), there = inside(after);
        if (here >= 0)
            kept.push_back(at);
        if ((here < 0) != (there < 0))
            kept.push_back(Lerp(at, after, here / (here - there)));
    }
    return kept;
}

void DrawPolygon(Painter& painter, const Texture& texture, std::span<const Vertex> polygon);

} // namespace engine
