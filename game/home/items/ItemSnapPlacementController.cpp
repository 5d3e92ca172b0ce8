/*
 * Makes a dragged item jump to the side of a neighbour and stay there until the finger has moved
 * far enough away. Trigger events collect the eligible zones; during a drag, LateUpdate picks the
 * nearest one, snaps to it and later lets go. While snapped, the drag controller is disabled and
 * the item stands still, so the distance to the finger decides about release. The snapped state
 * outlasts the drag and is checked again when the next one starts. The wall variant differs only
 * in how the draw order is set and reset.
 */
#include "game/home/items/ItemSnapPlacementController.h"

#include "engine/core/Lists.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "game/core/TransformExtensions.h"
#include "game/home/items/ItemFlipController.h"
#include "game/items/ItemDraggableBase.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/ObstacleColliders.h"
#include "game/items/colliders/TriggerEnterComponent.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/items/looks/OrderController.h"

#include <algorithm>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {
constexpr float kStillInPlace = 0.2f; // the floor layer nudges a dropped item by up to 0.1
}

void ItemSnapPlacementControllerBase::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("selfObstacle", selfObstacle);
    f("snapBoundsTriggerEnterComponent", snapBoundsTriggerEnterComponent);
    f("snappableItemType", snappableItemType);
    f("isSnappingDisabled", isSnappingDisabled);
    f("placementOffset", placementOffset);
    f.Shown("isSnapped", isSnapped);
}

void ItemSnapPlacementControllerBase::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemDraggableBase>();
    if (!snapBoundsTriggerEnterComponent)
        snapBoundsTriggerEnterComponent = Get<TriggerEnterComponent>();
}

void ItemSnapPlacementControllerBase::Created()
{
    snapBoundsTriggerEnterComponent->OnTriggerEnterActions.Add(this, &ItemSnapPlacementControllerBase::OnZoneEnter);
    snapBoundsTriggerEnterComponent->OnTriggerExitActions.Add(this, &ItemSnapPlacementControllerBase::OnZoneExit);
    DragControllerBase& drag = *selfItem->GetDragController();
    drag.OnDraggingStarted.Add(this, &ItemSnapPlacementControllerBase::OnDraggingStarted);
    drag.OnDraggingStopped.Add(this, &ItemSnapPlacementControllerBase::OnDraggingStopped);
    // LateUpdate runs only between the start and the end of a drag, but zones are collected all
    // the time, so the list is ready when a drag begins.
    SetFrames(false);
}

void ItemSnapPlacementControllerBase::SwitchedOff()
{
    isSnapped = false;
    // Zones may have gone by the time this is switched on again, so the list starts empty and is
    // refilled by new enter events.
    overlapColliders.clear();
}

engine::BoxCollider& ItemSnapPlacementControllerBase::GetSelfObstacleCollider() const
{
    return selfObstacle->GetBoxCollider();
}

bool ItemSnapPlacementControllerBase::IsFlipped() const
{
    const auto* flip = selfItem->GetActionOfType<ItemFlipController>();
    // An item without a flip controller counts as unflipped.
    return flip && flip->IsFlipped();
}

// Zones

SnapOverlapBounds* ItemSnapPlacementControllerBase::ZoneOf(const engine::Collider& collider)
{
    const engine::Object& object = collider.GetObject();
    // Tag and layer must both match. The result can still be null if the object carries no
    // SnapOverlapBounds, so callers have to check it.
    const bool isZone = object.Tag() == OVERLAP_TAG && object.Layer() == engine::Layers::Index(SNAP_BOUNDS_LAYER);
    return isZone ? object.Get<SnapOverlapBounds>() : nullptr;
}

void ItemSnapPlacementControllerBase::OnZoneEnter(engine::Collider& other)
{
    SnapOverlapBounds* zone = ZoneOf(other);
    // Eligibility is judged on entry only; a zone that becomes eligible while overlapping has to
    // be entered again. AddOnce keeps a repeated event from listing it twice.
    if (zone && IsEligible(*zone))
        engine::AddOnce(overlapColliders, zone);
}

void ItemSnapPlacementControllerBase::OnZoneExit(engine::Collider& other)
{
    // Eligibility is not asked here, so a zone that has lost it since entry is still removed.
    if (const SnapOverlapBounds* zone = ZoneOf(other))
        std::erase(overlapColliders, zone);
}

bool ItemSnapPlacementControllerBase::IsEligible(const SnapOverlapBounds& zone) const
{
    const ItemSnapPlacementControllerBase* owner = zone.ItemSnapPlacementController();
    // The item's own zone would make it snap to itself. A zone without an owner passes this test,
    // but can then be used only by item type, as the same-item rule needs an owner to compare
    // with.
    if (isSnappingDisabled || owner == this || (owner && owner->isSnappingDisabled))
        return false;
    if (!zone.AllowOnlySameItemSnap())
        return zone.HasEligibleItemOfType(snappableItemType);
    return owner && selfItem->GetItemID().IsMatchingFullID(owner->selfItem->GetItemID());
}

// While dragged

void ItemSnapPlacementControllerBase::OnDraggingStarted()
{
    SetFrames(!isSnappingDisabled);
    // With a target of (3, 0), an item found at (3, 0.1) is still snapped, while one at (4, 0) has
    // been moved and is freed.
    if (isSnapped && Distance(selfItem->GetTransform().Position().XY(), targetPos) > kStillInPlace)
        CancelSnapping(); // undo has moved it away
}

/// What is thrown reaches the zone no sooner than now.
void ItemSnapPlacementControllerBase::OnDraggingStopped()
{
    LateUpdate();
    SetFrames(false);
}

void ItemSnapPlacementControllerBase::LateUpdate()
{
    // Release comes first, so a finger moving from one neighbour to another can leave the first
    // and snap to the second within the same frame.
    if (isSnapped && ShouldCancelSnapping())
        CancelSnapping();
    if (isSnapped || overlapColliders.empty())
        return;
    UpdateTarget();
    TryToSnap();
}

void ItemSnapPlacementControllerBase::UpdateTarget()
{
    const Vec2 position = selfObstacle->GetTransform().Position().XY();
    // The list must not be empty, which LateUpdate ensures. Zones are compared by the spot the
    // item would take, not by their own centres, so a wide neighbour is not at a disadvantage.
    nearestCollider = *std::ranges::min_element(overlapColliders, {}, [&](const Ref<SnapOverlapBounds>& zone) {
        return Distance(GetClosestColliderSnapPosition(*zone), position);
    });
    targetPos = GetClosestColliderSnapPosition(*nearestCollider);
}

void ItemSnapPlacementControllerBase::TryToSnap()
{
    DragControllerBase& drag = *selfItem->GetDragController();
    // Measured from the finger, not from the item, which may lag behind or be held back by
    // obstacles.
    if (Distance(drag.GetInputPos(), targetPos) >= nearestCollider->SnappingDistance())
        return;
    // Dragging is switched off before the move, or the drag controller would pull the item back to
    // the finger.
    drag.SetEnabled(false);
    TransformExtensions::SetPosition(selfItem->GetTransform(), {targetPos, 0});
    // Comes after the move, because the wall variant compares the item's new x with the
    // neighbour's.
    UpdateItemSortingOrder(*nearestCollider);
    isSnapped = true;
}

bool ItemSnapPlacementControllerBase::ShouldCancelSnapping() const
{
    const float distance =
        Distance(selfItem->GetDragController()->GetInputPos(), selfItem->GetTransform().Position().XY());
    // A zone that no longer exists frees the item, too. The release distance should be larger than
    // the snapping distance: with 1.5 and 1.0 the item holds until the finger is more than 1.5
    // away, whereas a smaller one would free and snap it again in the same frame.
    return !nearestCollider || distance > nearestCollider->SnapReleaseDistance();
}

void ItemSnapPlacementControllerBase::CancelSnapping()
{
    isSnapped = false;
    selfItem->GetDragController()->SetEnabled(true);
    ResetItemSortingOrder();
}

/// The heights differ by a hair, so that neighbours have a fixed draw order.
Vec2 ItemSnapPlacementControllerBase::GetClosestColliderSnapPosition(const SnapOverlapBounds& zone) const
{
    const engine::Rect neighbour = zone.GetSelfObstacleCollider().Bounds();
    const ItemSnapPlacementControllerBase* owner = zone.ItemSnapPlacementController();
    const float baseY = owner ? owner->GetTransform().Position().y : neighbour.min.y;
    const float dy = IsFlipped() ? -MIN_SORTING_HEIGHT : MIN_SORTING_HEIGHT;
    const float reach = selfObstacle->GetSize(false).x / 2 + MIN_GAP_BETWEEN_ITEMS;
    // The obstacle need not be centred on the item, so its offset is taken back. Beside a
    // neighbour from x 0 to 2, an obstacle 1 wide with offset 0.25 puts the item at 2.25 plus the
    // gap, and its left edge at 2 plus the gap.
    const float centreOffset = -selfObstacle->GetOffset().x;

    const Vec2 right{neighbour.max.x + reach + centreOffset, baseY - dy};
    const Vec2 left{neighbour.min.x - reach + centreOffset, baseY + dy};
    const Vec2 position = selfItem->GetTransform().Position().XY();
    // The side nearer to the item's current position wins. The placement offset is added
    // afterwards and has no say in the choice.
    return (Distance(right, position) < Distance(left, position) ? right : left) + placementOffset;
}

// Draw order

void ItemSnapPlacementControllerBase::UpdateItemSortingOrder(const SnapOverlapBounds&)
{
    selfItem->GetOrderController()->SetCorrectSortingOrder(targetPos);
}

void ItemWallSnapPlacementController::UpdateItemSortingOrder(const SnapOverlapBounds& zone)
{
    const ItemSnapPlacementControllerBase* owner = zone.ItemSnapPlacementController();
    auto* depth = SelfItem().GetActionOfType<DragActionUpdateSortOrderForWall>();
    if (!owner || !depth)
        return ItemSnapPlacementControllerBase::UpdateItemSortingOrder(zone);
    const bool isOwnerToTheRight = owner->GetTransform().Position().x > GetTransform().Position().x;
    // Unflipped, an item goes one step below an owner on its right and one above an owner on its
    // left: with the owner at 10, that is 9 or 11. Flipping the item swaps the two.
    const int step = isOwnerToTheRight != IsFlipped() ? -1 : 1;
    depth->InsertItemAtIndex(owner->SelfItem().GetOrderController()->GetSortingOrder() + step); // also sets the order
}

void ItemWallSnapPlacementController::ResetItemSortingOrder()
{
    if (auto* depth = SelfItem().GetActionOfType<DragActionUpdateSortOrderForWall>())
        depth->ResetDraggingSortingOrder();
}

} // namespace VidorudIvode::HomeCustomization
