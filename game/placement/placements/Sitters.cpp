/*
 * Tells whether seated people cover a thing on a piece of furniture, and where beside them it can
 * be seen. The constructor stores the positions of occupied seats that are drawn in front, and the
 * two queries read just that list, so an object does not notice people who sit down or get up
 * later.
 */
#include "game/placement/placements/Sitters.h"

#include "engine/render/SortingGroup.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kHalfWidth = 1.4f;            // of a person
constexpr float kBelow = 0.6f, kAbove = 3.5f; // what a person hides, from the seat
constexpr float kHidden = 0.5f;               // of a thing's width

/// Things lie at order 0; a driver or a DJ sits behind them.
bool IsInFront(const ItemsContainer& seat, const ItemBase& furniture)
{
    int order = 0;
    // Each sorting group met on the way up overwrites the one before, so the outermost below the
    // furniture decides. The furniture's own group is not read.
    for (const engine::Object* at = &seat.GetObject(); at && at != &furniture.GetObject(); at = at->Parent())
        if (const auto* group = at->Get<engine::SortingGroup>())
            order = group->Order();
    return order > 0;
}

} // namespace

Sitters::Sitters(const ItemBase& furniture)
{
    if (furniture.IsAvatar())
        return;
    for (const Ref<ItemsContainer>& container : furniture.GetContainers())
        if (std::ranges::any_of(container->GetItems(), [](const auto& item) { return item && item->IsAvatar(); }) &&
            IsInFront(*container, furniture))
            seats.push_back(container->GetTransform().Position().XY());
}

bool Sitters::Hide(Vec2 at, float width) const
{
    float hidden = 0;
    // The parts covered by several sitters add up. With a seat at x = 0, a thing of width 2 at x =
    // 2 loses 0.4, less than half, and stays in view.
    for (const Vec2 seat : seats)
        if (at.y > seat.y - kBelow && at.y < seat.y + kAbove)
            hidden += std::max(std::min(at.x + width / 2, seat.x + kHalfWidth) -
                                   std::max(at.x - width / 2, seat.x - kHalfWidth),
                               0.0f);
    return hidden > kHidden * width;
}

std::optional<float> Sitters::FindInView(Vec2 at, float width, float left, float right) const
{
    if (!Hide(at, width))
        return at.x;
    std::optional<float> nearest;
    for (const Vec2 seat : seats)
        for (const float side : {-1.0f, 1.0f}) {
            // Right beside the sitter, edges touching. If the thing is too wide for the range,
            // left exceeds right; the min keeps the clamp bounds in order and yields right.
            const float x = std::clamp(seat.x + side * (kHalfWidth + width / 2), std::min(left, right), right);
            // Clamping, or another sitter, may hide this spot too, so it is tested again.
            if (!Hide({x, at.y}, width) && (!nearest || std::abs(x - at.x) < std::abs(*nearest - at.x)))
                nearest = x;
        }
    return nearest;
}

} // namespace VidorudIvode
