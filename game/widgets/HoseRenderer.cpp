/*
 * Draws a hanging curve as a strip of triangles. LateUpdate tracks the far end in local space and
 * asks for a redraw when it changes; Path turns that point into the curve, and both the bounds and
 * the drawing are worked out from it, so they agree.
 */
#include "game/widgets/HoseRenderer.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Painter.h"
#include "engine/scene/Object.h"

#include <algorithm>
#include <vector>

using engine::Vec2;

namespace VidorudIvode {

void HoseRenderer::Fields(engine::FieldVisitor& f)
{
    Renderer::Fields(f);
    f("end", end);
    f("width", width);
    f("sag", sag);
    f("length", length);
}

void HoseRenderer::LateUpdate()
{
    // Without an end object the far end is the local origin, and the hose hangs as a closed loop.
    const Vec2 now = end ? GetTransform().ToLocal(end->GetTransform().Position()).XY() : Vec2();
    if (now == localEnd)
        return;
    localEnd = now;
    Redraw();
}

/// A cubic Bezier curve that leaves both ends downwards.
std::array<Vec2, HoseRenderer::kPoints> HoseRenderer::Path() const
{
    constexpr float kLeastSlack = 0.15f;
    // With the default length 7 and sag 2, level ends 3.5 apart give a slack of 0.5, and the
    // middle hangs 1 below them. From 5.95 onwards the slack stays at 0.15, a dip of 0.3.
    const float slack = std::max(kLeastSlack, 1 - localEnd.Length() / length);
    const Vec2 down{0, -sag * slack * 4 / 3}; // the middle reaches three quarters of the way to the control points
    const Vec2 first = localEnd * 0.1f + down, second = localEnd * 0.9f + down;

    std::array<Vec2, kPoints> path;
    for (size_t i = 0; i < path.size(); ++i) {
        const float t = static_cast<float>(i) / (kPoints - 1), u = 1 - t;
        // The curve starts at the local origin, so the term for the first point is zero and left
        // out.
        path[i] = first * (3 * u * u * t) + second * (3 * u * t * t) + localEnd * (t * t * t);
    }
    return path;
}

engine::Rect HoseRenderer::LocalBounds() const
{
    // Starting from zero is right because the path's first point is the origin. Padding by the
    // full default width, 0.2, covers the strip's half width plus feather, 0.13.
    Vec2 min, max;
    for (const Vec2 point : Path()) {
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    return {min - Vec2{width, width}, max + Vec2{width, width}};
}

/// A strip of four vertices across: the outer two are transparent, which smooths the edges.
void HoseRenderer::Draw(engine::Painter& painter) const
{
    constexpr float kFeather = 0.03f;
    constexpr int kAcross = 4;
    const float half = width / 2;
    const uint32_t solid = LitColor().Packed(), clear = LitColor().WithAlpha(0).Packed();
    const std::pair<float, uint32_t> profile[kAcross] = {
        {-half - kFeather, clear}, {-half, solid}, {half, solid}, {half + kFeather, clear}};

    const auto path = Path();
    std::vector<engine::Vertex> vertices;
    for (size_t i = 0; i < path.size(); ++i) {
        // The direction comes from the neighbours on both sides, or from the single one at either
        // end. Turned by 90 degrees, it gives the line across the hose.
        const Vec2 along = (path[std::min(i + 1, path.size() - 1)] - path[i > 0 ? i - 1 : 0]).Normalized();
        for (const auto& [offset, color] : profile)
            vertices.push_back({GetTransform().ToWorld(path[i] + Vec2{-along.y, along.x} * offset).XY(), {}, color});
    }

    std::vector<uint16_t> indices;
    for (int corner = 0; corner < (kPoints - 1) * kAcross; ++corner)
        if (corner % kAcross != kAcross - 1)
            for (const int step : {0, 1, kAcross, 1, kAcross + 1, kAcross})
                indices.push_back(static_cast<uint16_t>(corner + step));
    painter.Triangles(painter.White(), vertices, indices);
}

} // namespace VidorudIvode
