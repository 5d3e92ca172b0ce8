#pragma once

#include "engine/input/Pointer.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Transfers a running touch to an item spawned under the finger: the item is picked up at once, follows that finger
/// and drops when it lifts. The previous target gets no more events. If the finger has already lifted, the item drops
/// where it is.
void HandTouchTo(ItemDraggable& item, engine::PointerEvent touch);

} // namespace VidorudIvode
