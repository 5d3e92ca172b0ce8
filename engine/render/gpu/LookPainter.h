#pragma once

#include "engine/core/Affine.h"
#include "engine/render/Painter.h"

#include <vector>

namespace engine {

class Material;

/// Position of a whole sprite.
struct PicturePlace {
    Vec2 bottom;
    Vec2 up; // vector from the bottom centre to the top centre

    static PicturePlace Of(const Vertex (&corners)[4])
    {
        const Vec2 bottom = (corners[0].position + corners[1].position) * 0.5f;
        return {bottom, (corners[2].position + corners[3].position) * 0.5f - bottom};
    }
};

/// Applies a material's effects to triangles and forwards them to another painter.
class LookPainter final : public Painter {
public:
    /// `shade` is the light's additive part of the vertex colours; see Renderer::Shade.
    LookPainter(Painter& next, const Material& material, const PicturePlace& place, Color shade);

    void Quad(const Texture& texture, const Vertex (&corners)[4]) override;
    void Triangles(const Texture& texture, std::span<const Vertex> vertices,
                   std::span<const uint16_t> indices) override;
    const Texture& White() const override { return next.White(); }

private:
    using Polygon = std::vector<Vertex>;

    void Draw(const Texture& texture, Polygon polygon);
    void AddScrolled(Polygon polygon, std::vector<Polygon>& parts) const;
    void DrawInRows(const Texture& texture, Polygon polygon);
    void DrawRow(const Texture& texture, Polygon row);
    void DrawInCircle(const Texture& texture, const Polygon& polygon);

    float HeightOf(const Vertex& v) const
    {
        return Dot(v.position - place.bottom, place.up) / place.up.LengthSquared();
    }
    Color ColorAt(float height) const;
    Vec2 SwayAt(float height) const;

    Painter& next;
    PicturePlace place;
    Color shade;

    Color tint;
    struct Stop {
        float height;
        Color color;
    };
    std::vector<Stop> gradient;
    std::vector<float> cuts; // heights at which polygons are split, for gradient stops and sway
    Vec2 offset;
    Vec2 sway;
    float swayStart = 0;
    float swayHeight = 1;
    bool hasCircle = false;
    Vec2 center;
    float radius = 0;
    float feather = 0;
};

} // namespace engine
