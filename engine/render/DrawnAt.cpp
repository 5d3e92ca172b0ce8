/*
 * Finds which renderers are hit at a point, from front to back. DrawnAt takes candidates from the
 * draw list by their bounds; DrawnAmong tests their triangles with a Probe, then drops those that
 * masks hide there. Candidates given to DrawnAmong must be ordered from back to front, as it
 * reverses them at the end.
 */
#include "engine/render/DrawnAt.h"

#include "engine/render/CoverPainter.h"
#include "engine/render/DrawList.h"
#include "engine/render/RoundMask.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {

/// Tests whether any of the drawn triangles covers one of the points.
class Probe final : public CoverPainter {
public:
    Probe(Vec2 point, float reach)
    {
        // Puts the diagonal points at about the same distance as the others: a reach of 2 gives
        // 1.4 each way, or 1.98 in all. Without reach only the centre is tested.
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
        // One probe serves many renderers, so the last result must be cleared.
        isHit = false;
        if (const RoundMask* mask = RoundMask::Of(renderer))
            mask->DrawInside(renderer, *this);
        else
            renderer.Draw(*this);
        return isHit;
    }

private:
    void Take(const Triangle& triangle) override
    {
        isHit = isHit ||
                std::any_of(points.begin(), points.begin() + count, [&](Vec2 point) { return triangle.Covers(point); });
    }

    std::array<Vec2, 9> points;
    size_t count;
    bool isHit = false;
};

} // namespace

std::vector<const Renderer*> DrawnAt(Vec2 point, float reach, uint32_t layers)
{
    const DrawList::View view{Rect::At(point, Vec2{reach, reach} * 2), layers};
    return DrawnAmong(DrawList::Known().Find(view), point, reach, layers);
}

std::vector<const Renderer*> DrawnAmong(std::vector<const Renderer*> drawn, Vec2 point, float reach, uint32_t layers)
{
    Probe probe(point, reach);
    const auto keepHit = [&](std::vector<const Renderer*>& renderers) {
        std::erase_if(renderers, [&](const Renderer* renderer) {
            // Asked first, which saves drawing renderers that cannot count.
            return !renderer->HidesWhatIsBehind() || !probe.Hits(*renderer);
        });
    };
    keepHit(drawn);
    if (drawn.empty())
        return drawn;
    // Masks are under a root of their own, so the candidates never include them when they come
    // from DrawnAt.
    std::vector<const Renderer*> masks =
        DrawList::Known().Find({Rect::At(point, Vec2{reach, reach} * 2), layers, DrawOrder::Masks});
    keepHit(masks);
    // Where no mask is hit, renderers shown only inside masks are dropped; where one is, those
    // shown only outside. Renderers with a round mask are exempt because Hits has already drawn
    // them through it.
    const MaskMode hidden = masks.empty() ? MaskMode::Inside : MaskMode::Outside;
    std::erase_if(drawn, [hidden](const Renderer* renderer) {
        return renderer->GetMaskMode() == hidden && !RoundMask::Of(*renderer);
    });
    std::ranges::reverse(drawn);
    return drawn;
}

} // namespace engine
