#pragma once

#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// What is drawn in front of something that takes things.
class LandingView {
public:
    /// What can hide whoever sits or lies: furniture, and also the people and things on it. Loose ones never do.
    enum class Hiding { Furniture, AndWhatIsOnIt };

    /// Whether the item would be in view where the placement lays it. What belongs to the receiver, such as the front
    /// of a box, does not count. Of people on seats and beds, the face must be in view.
    static bool Shows(PlacementBase& placement, ItemDraggable& item, Hiding hiding = Hiding::AndWhatIsOnIt);
    /// The same for somebody who sits or lies on furniture already.
    static bool ShowsOnSeat(ItemDraggable& person, Hiding hiding);
};

} // namespace VidorudIvode
