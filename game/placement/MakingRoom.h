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

    static void For(ItemBase& newcomer, ItemDraggable& occupant, PlacementBase& placement, Vec2 floor,
                    std::optional<Vec2> freePlace);
    /// A thing that the player carries about, such as a toaster.
    static bool IsPortable(ItemBase& holder);
    /// At the holder's foot, where neither the newcomer nor a person or portable thing that holds it hides the
    /// occupant.
    static Vec2 Beside(Vec2 spot, const PlacementBase& placement, const ItemBase& occupant, const ItemBase& newcomer);
    /// Meanwhile a placement accepts nothing. Unlike BlockInteraction, no other component can end that.
    static bool IsGoingOnAt(const PlacementBase& placement);
    static bool IsGoingOn();
};

} // namespace VidorudIvode
