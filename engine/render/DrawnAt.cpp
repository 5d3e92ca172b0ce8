#include "engine/render/DrawnAt.h"

#include "engine/core/PerRun.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/DrawList.h"
#include "engine/render/Painter.h"
#include "engine/render/RoundMask.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {

struct SolidTexture {
    Texture texture{1, 1};
};
PerRun<SolidTexture> solid;

bool Covers(const Texture& texture, const Vertex& a, const Vertex& b, const Vertex& c, Vec2 point)
{
    const Vec2 ab = b.position - a.position, ac = c.position - a.position, ap = point - a.position;
    const float twice = ab.x * ac.y - ab.y * ac.x;
    if (std::abs(twice) < 1e-6f)
        return false;
    const float toB = (ap.x * ac.y - ap.y * ac.x) / twice, toC = (ab.x * ap.y - ab.y * ap.x) / twice;
    return toB >= 0 && toC >= 0 && toB + toC <= 1 &&
           (!texture.IsPacked() || texture.Packed().IsOpaqueAt(a.uv + (b.uv - a.uv) * toB + (c.uv - a.uv) * toC));
}

/// Tests whether any of the drawn triangles covers one of the points.
class Probe final : public Painter {
public:
    Probe(Vec2 point, float reach)
    {
        const float across = reach * 0.7f;
        points = {point,
                  point + Vec2{reach, 0},
                  point + Vec2{-reach, 0},
                  point + Vec2{0, reach},
                  point + Vec2{0, -reach},
                  point + Vec2{across, across},
                  point + Vec2{-across, across},
                  point + Vec2{across, -across},
                  point + Vec2{-across, -across}};
        count = reach > 0 ? points.size() : 1;
    }

    bool Hits(const Renderer& renderer)
    {
        isHit = false;
        if (const RoundMask* mask = RoundMask::Of(renderer))
            mask->DrawInside(renderer, *this);
        else
            renderer.Draw(*this);
        return isHit;
    }

    void Quad(const Texture& texture, const Vertex (&corners)[4]) override
    {
        Triangle(texture, corners[0], corners[1], corners[2]);
        Triangle(texture, corners[0], corners[2], corners[3]);
    }
    void Triangles(const Texture& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) override
    {
        for (size_t i = 0; i + 2 < indices.size() && !isHit; i += 3)
            Triangle(texture, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
    }
    const Texture& White() const override { return solid->texture; }

private:
    void Triangle(const Texture& texture, const Vertex& a, const Vertex& b, const Vertex& c)
    {
        constexpr uint32_t kHalfOpaque = 0x80000000;
        isHit = isHit ||
                (a.color >= kHalfOpaque && std::any_of(points.begin(), points.begin() + count,
                                                       [&](Vec2 point) { return Covers(texture, a, b, c, point); }));
    }

    std::array<Vec2, 9> points;
    size_t count;
    bool isHit = false;
};

} // namespace

std::vector<const Renderer*> DrawnAt(Vec2 point, float reach, uint32_t layers)
{
    const Rect area = Rect::At(point, Vec2{reach, reach} * 2);
    Probe probe(point, reach);
    const auto find = [&](DrawOrder::Root root) {
        std::vector<const Renderer*> found = DrawList::Known().Find({area, layers, root});
        std::erase_if(found, [&](const Renderer* renderer) {
            return dynamic_cast<const ParticleSystem*>(renderer) || !probe.Hits(*renderer);
        });
        return found;
    };
    std::vector<const Renderer*> drawn = find(DrawOrder::World);
    const MaskMode hidden = find(DrawOrder::Masks).empty() ? MaskMode::Inside : MaskMode::Outside;
    std::erase_if(drawn, [hidden](const Renderer* renderer) {
        return renderer->GetMaskMode() == hidden && !RoundMask::Of(*renderer);
    });
    std::ranges::reverse(drawn);
    return drawn;
}

} // namespace engine
