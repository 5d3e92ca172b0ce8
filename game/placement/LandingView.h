#pragma once

#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// What is drawn in front of something that takes things.
class LandingView {
public:
    /// Whether the item would be in view where the placement lays it. What belongs to the receiver, such as the front
    /// of a box, does not count.
    static bool Shows(const PlacementBase& placement, ItemDraggable& item);
};

} // namespace VidorudIvode
