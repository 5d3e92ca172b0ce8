/*
 * Moves boxes to a place and measures how much of one picture another covers, as a share of an
 * area.
 */
#include "game/placement/Picture.h"

#include <algorithm>

using engine::Rect;

namespace VidorudIvode {

Picture Picture::At(engine::Vec2 place) const
{
    return {{box.min + place, box.max + place}, depth ? std::optional(place.y) : std::nullopt};
}

float Picture::Overlap(const Picture& other) const
{
    const auto areaOf = [](const Rect& of) { return of.Width() * of.Height(); };
    const Rect shared{{std::max(box.min.x, other.box.min.x), std::max(box.min.y, other.box.min.y)},
                      {std::min(box.max.x, other.box.max.x), std::min(box.max.y, other.box.max.y)}};
    if (shared.IsEmpty())
        return 0;
    if (!depth && !other.depth)
        return areaOf(shared) / std::min(areaOf(box), areaOf(other.box));
    // A flat picture counts as behind a standing one; at equal depth neither is behind, and the
    // other's area is used.
    return areaOf(shared) / areaOf((IsBehind(other) ? *this : other).box);
}

} // namespace VidorudIvode
