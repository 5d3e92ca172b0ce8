#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <optional>

namespace VidorudIvode {

/// Takes somebody or something off a spot that another takes. It lands neither there again nor on the newcomer.
class MakingRoom {
public:
    using Vec2 = engine::Vec2;

    /// To the given seat, or else to the floor beside the spot.
    static void For(ItemBase& newcomer, ItemDraggable& occupant, PlacementBase& placement, Vec2 spot,
                    std::optional<Vec2> seat = {});
    /// Meanwhile a placement accepts nothing. Unlike BlockInteraction, no other component can end that.
    static bool IsGoingOnAt(const PlacementBase& placement);
    static bool IsGoingOn();
};

} // namespace VidorudIvode
