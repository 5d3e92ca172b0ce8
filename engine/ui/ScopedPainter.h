#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Painter.h"

#include <vector>

namespace engine {

/// Alpha and clipping that apply to one UI subtree.
struct DrawScope {
    /// A clipping half-plane.
    struct HalfPlane {
        Vec2 normal;
        float offset;
        float Inside(Vec2 point) const { return Dot(normal, point) - offset; }
    };

    float alpha = 1;
    std::vector<HalfPlane> kept; // only their intersection is drawn

    bool IsPlain() const { return alpha == 1 && kept.empty(); }
    /// Also clips to a convex polygon. A degenerate one clips everything.
    void KeepInside(std::span<const Vec2> polygon);
};

/// Fades and clips triangles and forwards them to another painter. Clipping on the CPU keeps them in the same draw call
/// as their neighbours.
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
