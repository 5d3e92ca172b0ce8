/*
 * Blends vertices and draws polygons through a Painter, four corners as a quad and other counts as
 * a triangle fan.
 */
#include "engine/render/Polygon.h"

#include <cmath>

namespace engine {

namespace {

// Blends each of the four bytes by itself, so that no channel carries into the next.
uint32_t LerpColor(uint32_t a, uint32_t b, float t)
{
    if (a == b)
        return a;
    uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        const float from = static_cast<float>(a >> shift & 0xFF), to = static_cast<float>(b >> shift & 0xFF);
        mixed |= static_cast<uint32_t>(std::lround(Lerp(from, to, t))) << shift;
    }
    return mixed;
}

} // namespace

Vertex Lerp(const Vertex& a, const Vertex& b, float t)
{
    return {Lerp(a.position, b.position, t), Lerp(a.uv, b.uv, t), LerpColor(a.color, b.color, t)};
}

void DrawPolygon(Painter& painter, const Texture& texture, std::span<const Vertex> polygon)
{
    if (polygon.size() == 4)
        return painter.Quad(texture, {polygon[0], polygon[1], polygon[2], polygon[3]});
    std::vector<uint16_t> fan;
    // The fan starts at corner 0, which suits convex polygons: five corners give 0 1 2, 0 2 3 and
    // 0 3 4. Fewer than three give nothing.
    for (uint16_t i = 1; i + 1u < polygon.size(); ++i)
        fan.insert(fan.end(), {0, i, static_cast<uint16_t>(i + 1)});
    if (!fan.empty())
        painter.Triangles(texture, polygon, fan);
}

} // namespace engine
