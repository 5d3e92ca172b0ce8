/*
 * Fades vertices by the scope's alpha and clips them to its half-planes before passing them on.
 * Each quad or mesh is faded, then classified: wholly inside goes on unchanged in shape, wholly
 * outside is dropped, and only what crosses a line is cut. The painter keeps references to the
 * scope and the next painter, so both must outlive it.
 */
#include "engine/ui/ScopedPainter.h"

#include "engine/render/Polygon.h"

#include <algorithm>
#include <cmath>

namespace engine {

void DrawScope::KeepInside(std::span<const Vec2> polygon)
{
    const auto next = [&](size_t i) { return polygon[(i + 1) % polygon.size()]; };
    // Twice the signed area; its sign tells the winding, positive for counterclockwise with y up.
    float area = 0;
    for (size_t i = 0; i < polygon.size(); ++i)
        area += polygon[i].x * next(i).y - next(i).x * polygon[i].y;
    if (std::abs(area) < 1e-6f) {
        // With a zero normal and offset 1, Inside gives -1 for every point, so nothing passes.
        kept.push_back({{}, 1});
        return;
    }
    for (size_t i = 0; i < polygon.size(); ++i) {
        // Flipping the edges of a clockwise polygon makes every normal point inwards. The edge
        // from (0, 0) to (1, 0) of a counterclockwise square has the normal (0, 1), so points
        // above it count as inside.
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
        // Being outside one line is enough to be outside the intersection. A shape outside it that
        // no single line excludes ends as Across, and cutting then leaves nothing of it.
        if (inside == 0)
            return Place::Outside;
        if (inside != std::ssize(vertices))
            place = Place::Across;
    }
    return place;
}

Vertex ScopedPainter::Faded(Vertex vertex) const
{
    // Alpha is the top byte: 128 at a scope alpha of 0.5 becomes 64. The scope's alpha must stay
    // within 0 to 1 for the result to fit that byte.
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
    // Each line cuts what the previous ones left, so the rest lies within all of them.
    for (const DrawScope::HalfPlane& line : scope.kept)
        rest = Cut(rest, [&](const Vertex& v) { return line.Inside(v.position); });
    DrawPolygon(next, texture, rest);
}

} // namespace engine
