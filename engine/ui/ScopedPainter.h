#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Painter.h"

#include <vector>

namespace engine {

/// What holds for all that is drawn in one part of the interface.
struct DrawScope {
    /// One side of a line: what is kept when something is cut there.
    struct HalfPlane {
        Vec2 normal;
        float offset;
        float Inside(Vec2 point) const { return Dot(normal, point) - offset; }
    };

    float alpha = 1;
    std::vector<HalfPlane> kept; // only what lies inside all of them is seen

    bool IsPlain() const { return alpha == 1 && kept.empty(); }
    /// From here on also cut at the sides of a polygon without dents. Of a flat one nothing is left.
    void KeepInside(std::span<const Vec2> polygon);
};

/// Fades and cuts triangles on their way to another painter. Done here and not by the graphics
/// device, what is cut still goes out in one call with its neighbours.
class ScopedPainter final : public Painter {
public:
    ScopedPainter(Painter& next, const DrawScope& scope) : next(next), scope(scope) {}

    void Quad(const Texture& texture, const Vertex (&corners)[4]) override;
    void Triangles(const Texture& texture, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices) override;
    const Texture& White() const override { return next.White(); }

private:
    enum class Place { Inside, Outside, Across };
    Place PlaceOf(std::span<const Vertex> vertices) const;
    void DrawCut(const Texture& texture, std::span<const Vertex> polygon);
    Vertex Faded(Vertex vertex) const;

    Painter& next;
    const DrawScope& scope;
};

} // namespace engine
