#pragma once

#include "engine/input/Pointer.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// Continues a running touch with an item that was made under the finger: the item is picked up at
/// once, follows that finger and drops when it lifts. Whatever had the touch hears no more of it.
/// If the finger has left already, the item drops where it is.
void HandTouchTo(ItemDraggable& item, const engine::PointerEvent& touch);

} // namespace VidorudIvode
