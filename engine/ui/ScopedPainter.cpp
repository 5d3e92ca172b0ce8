#include "engine/ui/ScopedPainter.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

uint32_t Mix(uint32_t a, uint32_t b, float t)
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

Vertex Mix(const Vertex& a, const Vertex& b, float t)
{
    return {Lerp(a.position, b.position, t), Lerp(a.uv, b.uv, t), Mix(a.color, b.color, t)};
}

std::vector<Vertex> Cut(std::span<const Vertex> polygon, const DrawScope::HalfPlane& line)
{
    std::vector<Vertex> kept;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vertex &at = polygon[i], &after = polygon[(i + 1) % polygon.size()];
        const float here = line.Inside(at.position), there = line.Inside(after.position);
        if (here >= 0)
            kept.push_back(at);
        if ((here < 0) != (there < 0))
            kept.push_back(Mix(at, after, here / (here - there)));
    }
    return kept;
}

} // namespace

void DrawScope::KeepInside(std::span<const Vec2> polygon)
{
    const auto next = [&](size_t i) { return polygon[(i + 1) % polygon.size()]; };
    float area = 0;
    for (size_t i = 0; i < polygon.size(); ++i)
        area += polygon[i].x * next(i).y - next(i).x * polygon[i].y;
    if (std::abs(area) < 1e-6f) {
        kept.push_back({{}, 1});
        return;
    }
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2 along = (next(i) - polygon[i]).Normalized() * (area > 0 ? 1.0f : -1.0f);
        const Vec2 normal{-along.y, along.x};
        kept.push_back({normal, Dot(normal, polygon[i])});
    }
}

ScopedPainter::Place ScopedPainter::PlaceOf(std::span<const Vertex> vertices) const
{
    Place place = scope.alpha > 0 ? Place::Inside : Place::Outside;
    for (const DrawScope::HalfPlane& line : scope.kept) {
        const auto isInside = [&](const Vertex& v) { return line.Inside(v.position) >= 0; };
        const auto inside = std::ranges::count_if(vertices, isInside);
        if (inside == 0)
            return Place::Outside;
        if (inside != std::ssize(vertices))
            place = Place::Across;
    }
    return place;
}

Vertex ScopedPainter::Faded(Vertex vertex) const
{
    const auto alpha = static_cast<uint32_t>(std::lround(static_cast<float>(vertex.color >> 24) * scope.alpha));
    vertex.color = (vertex.color & 0x00FFFFFF) | alpha << 24;
    return vertex;
}

void ScopedPainter::Quad(const Texture& texture, const Vertex (&corners)[4])
{
    const Vertex faded[4] = {Faded(corners[0]), Faded(corners[1]), Faded(corners[2]), Faded(corners[3])};
    const Place place = PlaceOf(faded);
    if (place == Place::Inside)
        next.Quad(texture, faded);
    else if (place == Place::Across)
        DrawCut(texture, faded);
}

void ScopedPainter::Triangles(const Texture& texture, std::span<const Vertex> vertices,
                              std::span<const uint16_t> indices)
{
    std::vector<Vertex> faded(vertices.begin(), vertices.end());
    for (Vertex& vertex : faded)
        vertex = Faded(vertex);
    const Place place = PlaceOf(faded);
    if (place == Place::Inside)
        next.Triangles(texture, faded, indices);
    else if (place == Place::Across)
        for (size_t i = 0; i + 2 < indices.size(); i += 3) {
            const Vertex triangle[3] = {faded[indices[i]], faded[indices[i + 1]], faded[indices[i + 2]]};
            DrawCut(texture, triangle);
        }
}

void ScopedPainter::DrawCut(const Texture& texture, std::span<const Vertex> polygon)
{
    std::vector<Vertex> rest(polygon.begin(), polygon.end());
    for (const DrawScope::HalfPlane& line : scope.kept)
        rest = Cut(rest, line);
    if (rest.size() < 3)
        return;
    std::vector<uint16_t> fan;
    for (uint16_t i = 1; i + 1u < rest.size(); ++i)
        fan.insert(fan.end(), {0, i, static_cast<uint16_t>(i + 1)});
    next.Triangles(texture, rest, fan);
}

} // namespace engine
