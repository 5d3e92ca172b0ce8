/*
 * Moves an item that is let go at a snap point right next to that point's item and pairs the two.
 * StartAction first leaves the item to a person who would take it, then places it, records the
 * link on both items and listens for the item's next drag. The pair ends in OnSnappedItemPickedUp
 * when the placed item is dragged, and in ClearSnappedItems when this point's own item is. Each
 * point looks up its counterpart again through PartnerAction when a link is set or cleared.
 */
#include "game/items/actions/contact/ActionSnapToSide.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/AtRest.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/puzzles/bricks/LegoBrickController.h"

#include <cmath>

namespace VidorudIvode {

namespace {

/// People reach for whatever is dragged near them, down to their feet. Only what a finger lets go as high as their
/// hands hang is meant for them.
bool IsOnHands(const ItemBase& item, const ItemBase& person)
{
    constexpr float kHands = 0.18f; // of the height
    constexpr float kAside = 0.6f;
    const BoundsCollider& body = *person.GetBoundsCollider();
    const engine::Vec2 size = body.GetSize(true);
    // The distance between where the item is and its place under the finger. Taking it off below
    // tests the spot where the finger let go.
    const engine::Vec2 raised = item.GetTransform().Position().XY() - AtRest::PlaceUnderFinger(item);
    const engine::Vec2 apart = item.GetBoundsCollider()->GetCenterPos() - raised - body.GetCenterPos();
    // For a body 1 wide and 2 tall, the item's centre must be less than 1.1 to the side and no
    // lower than about 0.64 below the body's centre.
    return std::abs(apart.x) < size.x / 2 + kAside && apart.y > (kHands - 0.5f) * size.y;
}

} // namespace

void ActionSnapToSide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("OnItemSnapped", OnItemSnapped);
    f("OnItemReleased", OnItemReleased);
    f.Shown("snappedItem", snappedItem);
}

DragControllerBase* ActionSnapToSide::OwnDragController() const
{
    const auto* draggable = selfItem ? selfItem->As<ItemDraggable>() : nullptr;
    return draggable ? draggable->GetDragController() : nullptr;
}

void ActionSnapToSide::SwitchedOn()
{
    if (DragControllerBase* drag = OwnDragController())
        drag->OnDraggingStarted.Add(this, &ActionSnapToSide::ClearSnappedItems);
}

void ActionSnapToSide::SwitchedOff()
{
    ResetSnapAction();
    if (DragControllerBase* drag = OwnDragController())
        drag->OnDraggingStarted.Remove(this, &ActionSnapToSide::ClearSnappedItems);
}

ActionSnapToSide::Side ActionSnapToSide::GetSide() const
{
    // An x of exactly 0 counts as the right side.
    return GetTransform().LocalPosition().x < 0 ? Side::Left : Side::Right;
}

void ActionSnapToSide::AddSnappedItem(ItemBase* item) { snappedItem = item; }

ActionSnapToSide* ActionSnapToSide::PartnerAction(const ItemBase& item) const
{
    for (ActionSnapToSide* point : item.GetActionsOfType<ActionSnapToSide>())
        if (point->GetSide() != GetSide())
            return point;
    return nullptr;
}

// Snapping

bool ActionSnapToSide::CanInteractWith(ItemBase& other) const
{
    if (LegoBrickController::IsBrickOnBrick(*selfItem) || LegoBrickController::IsBrickOnBrick(other))
        return false;
    // A point has one partner at a time, and the other item needs a snap point of its own, on
    // whichever side.
    return !selfItem->CurrentStateController && !snappedItem && other.HasActionOfType<ActionSnapToSide>();
}

void ActionSnapToSide::StartAction(ItemBase& other)
{
    auto* item = other.As<ItemDraggable>();
    if (!item)
        return;
    const ItemBase* person = item->GetInteractionsController()->FindPersonHere();
    // This has to be settled before the item is moved or any link is recorded.
    if (person && (HandPlacementBase::Holding(*selfItem) || IsOnHands(*item, *person)))
        return; // they take it, like anything else that is let go
    item->FindPlacementAtTargetPos(other.GetTransform().Position().XY(), SidePosition(other));

    snappedItem = other;
    // The other item may have no point on the opposite side. The link is then recorded on this
    // point alone.
    if (ActionSnapToSide* partner = PartnerAction(other))
        partner->snappedItem = selfItem;
    FollowPickUp(*item);
    OnItemSnapped(*this);
}

engine::Vec2 ActionSnapToSide::SidePosition(const ItemBase& item) const
{
    const engine::BoxCollider& box = item.GetBoundsCollider()->GetBoxCollider();
    const engine::Vec2 point = GetTransform().Position().XY();
    const float direction = GetSide() == Side::Left ? -1.0f : 1.0f;
    // A right point at x 5 and a box 2 wide without offset give 6, so the box's left edge meets
    // the point.
    const float x = box.Offset().x + point.x + direction * box.Size().x / 2;
    AreaBoundsManager* area = AreaBoundsManager::Instance();
    // From a point at y 3, an item on the right goes to 2.99 and one on the left to 3.01.
    return {area ? area->ClampWithinAreaBounds(x) : x, point.y - direction * HEIGHT_INCREMENT};
}

// Releasing

void ActionSnapToSide::FollowPickUp(ItemDraggable& item)
{
    // Drops an earlier entry first, so an item that snaps here twice is not reported twice.
    StopFollowing(&item);
    const engine::Delegate<> callback(this, [this, &item] { OnSnappedItemPickedUp(item); }); // only the item raises it
    item.GetDragController()->OnDraggingStarted.Add(callback);
    dragStartHandlers.push_back({item, callback});
}

void ActionSnapToSide::StopFollowing(const ItemDraggable* item)
{
    // Entries whose item is gone match as well, so each call also sweeps them out of the list.
    const auto isMeant = [item](const DragStartHandler& handler) {
        return !item || !handler.item || handler.item == item;
    };
    // The drag events are unsubscribed before the erase, because the stored callback is needed to
    // remove each subscription.
    for (const DragStartHandler& handler : dragStartHandlers)
        if (isMeant(handler) && handler.item && handler.item->GetDragController())
            handler.item->GetDragController()->OnDraggingStarted.Remove(handler.callback);
    std::erase_if(dragStartHandlers, isMeant);
}

void ActionSnapToSide::OnSnappedItemPickedUp(ItemDraggable& item)
{
    StopFollowing(&item);
    // ClearSnappedItems leaves the drag listener in place, so by now the link may be empty or
    // belong to another item, which must stay.
    if (snappedItem == &item)
        snappedItem = nullptr;
    if (ActionSnapToSide* partner = PartnerAction(item))
        partner->ClearSnappedItems();
    OnItemReleased(*this);
}

void ActionSnapToSide::ClearSnappedItems()
{
    // The partner is looked up before the link is dropped, since the search needs it. Its own link
    // is cleared silently: OnItemReleased is raised for this point alone.
    if (ActionSnapToSide* partner = snappedItem ? PartnerAction(*snappedItem) : nullptr)
        partner->snappedItem = nullptr;
    snappedItem = nullptr;
    OnItemReleased(*this);
}

void ActionSnapToSide::ResetSnapAction()
{
    ClearSnappedItems();
    StopFollowing(nullptr);
}

} // namespace VidorudIvode
