/*
 * Moves a touch that is already running over to another item by replaying the start of a drag on
 * it: pointer target first, then sorting order, pointer down, dragging state and pickup.
 */
#include "game/items/drag/TouchHandOver.h"

#include "engine/input/Touches.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/LettingGo.h"

namespace VidorudIvode {

namespace {

// A finger that Touches no longer knows counts as lifted.
bool IsDown(int finger)
{
    const engine::Touch* touch = engine::Touches::Find(finger);
    return touch && touch->phase != engine::TouchPhase::Ended && touch->phase != engine::TouchPhase::Cancelled;
}

} // namespace

void HandTouchTo(ItemDraggable& item, engine::PointerEvent touch)
{
    if (!IsDown(touch.finger)) {
        const LettingGo byFinger(item);
        return item.FindNewPlacement();
    }
    // Find cannot give null here, since IsDown has just found the same finger.
    touch.position = engine::Touches::Find(touch.finger)->position; // the item was put where the finger is now
    engine::Pointers::HandOver(touch.finger, item.GetBoundsCollider()->GetObject());
    item.GetOrderController()->SetCorrectOrder(item.GetTransform().Position().XY());
    item.CallOnPointerDown(touch);
    item.EnterDraggingState();
    item.GetDragController()->PerformInstantPickup();
}

} // namespace VidorudIvode
