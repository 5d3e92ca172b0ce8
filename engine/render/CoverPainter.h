/*
 * Base for painters that test shapes instead of drawing them: quads and meshes are reduced to
 * triangles for Take, which a subclass implements, and Triangle::Covers tells it whether a point
 * is hit.
 */
#pragma once

#include "engine/render/Painter.h"
#include "engine/render/Texture.h"

#include <cmath>

namespace engine {

/// Finds what a renderer hides. Receives its triangles, apart from those that one can see through.
class CoverPainter : public Painter {
public:
    void Quad(const Texture& texture, const Vertex (&corners)[4]) final;
    void Triangles(const Texture& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) final;
    const Texture& White() const final;

protected:
    // Holds only references, so it must not be kept beyond Take.
    struct Triangle {
        const Texture& texture;
        const Vertex &a, &b, &c;

        /// False where the texture is transparent.
        bool Covers(Vec2 point) const
        {
            const Vec2 ab = b.position - a.position, ac = c.position - a.position, ap = point - a.position;
            const float twice = ab.x * ac.y - ab.y * ac.x;
            // A triangle without area covers nothing, and would divide by almost zero below.
            if (std::abs(twice) < 1e-6f)
                return false;
            // Weights of b and c; dividing by the signed area makes either winding work. For a
            // (0,0), b (2,0), c (0,2) and point (0.5,1), twice is 4, toB 0.25 and toC 0.5, which
            // is inside.
            const float toB = (ap.x * ac.y - ap.y * ac.x) / twice, toC = (ab.x * ap.y - ab.y * ap.x) / twice;
            return toB >= 0 && toC >= 0 && toB + toC <= 1 &&
                   (!texture.IsPacked() ||
                    texture.Packed().IsOpaqueAt(a.uv + (b.uv - a.uv) * toB + (c.uv - a.uv) * toC));
        }
    };

    ~CoverPainter() = default;

private:
    void Pass(const Triangle& triangle);
    virtual void Take(const Triangle& triangle) = 0;
};

} // namespace engine
