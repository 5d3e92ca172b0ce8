#pragma once

#include "game/people/outfits/Forward.h"

namespace VidorudIvode {

/// The analytics of putting clothes on in a room.
class ActionStylingItemReceiverExtentions {
public:
    static void TrackPutOnClothesWithDraggingEvent();
    static void TrackPutOnClothesWithAnimationEvent();
    /// After the item was put on, in whichever way.
    static void TrackPutOnClothesEvent(const ItemBaseSO& item);
};

} // namespace VidorudIvode
