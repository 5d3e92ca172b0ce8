/*
 * Moves the items of a container left until each rests against the belt's end or the item ahead.
 * Placing or removing an item starts a routine, unless one is running, which makes one pass a
 * frame and ends when a pass finds all items stationary. An item that rests with none ahead is
 * reported through OnTargetReachedPlacementSide, whose listeners may take it off the belt during
 * the pass. Positions along the belt are compared as local x values.
 */
#include "game/shops/checkout/ConveyerPlacementController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "game/analytics/Discoveries.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/CustomShape.h"
#include "game/placement/placements/PlacementWithinCustomShape.h"

#include <cmath>
#include <limits>

using engine::Ref;

namespace VidorudIvode {

void ConveyerPlacementController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("container", container);
    f("placement", placement);
    f("ignoreYDiffAt", ignoreYDiffAt);
    f("conveyerSpeed", conveyerSpeed);
    f("overlapAmount", overlapAmount);
    f("trackPlacedItemEvent", trackPlacedItemEvent);
    f("audioClip", audioClip);
    f("OnTargetReachedPlacementSide", OnTargetReachedPlacementSide);
}

void ConveyerPlacementController::Created()
{
    container->OnItemPlaced.Add(this, &ConveyerPlacementController::OnItemPlaced);
    container->OnItemRemoved.Add(this, &ConveyerPlacementController::OnItemRemoved);
    const CustomShape& shape = placement->PlacementShape();
    // The left edge of the shape, relative to selfItem. A centre at 5, a width of 4 and selfItem
    // at 4 give 5 - 2 - 4 = -1.
    placementCornerXPos = shape.GetCenterPosition().x - shape.GetMaxWidth() / 2 - selfItem->GetTransform().Position().x;
}

void ConveyerPlacementController::Started()
{
    // Items placed earlier neither started the belt nor counted as a first use, so the belt is set
    // going for them here.
    hasSceneStarted = true;
    Run();
}

int ConveyerPlacementController::ItemsCount() const { return container->GetItemsCount(); }

void ConveyerPlacementController::AddItem(ItemBase& item) { container->AddItem(item); }

void ConveyerPlacementController::RemoveItem(ItemBase& item)
{
    if (container->ContainsItem(item))
        container->RemoveItem(item);
}

void ConveyerPlacementController::OnItemPlaced(ItemBase&)
{
    if (!hasSceneStarted)
        return;
    if (trackPlacedItemEvent)
        RuvuDiverAnalytics::ReportFirstUse("placed_items_on_checkout_counter");
    Run();
}

void ConveyerPlacementController::OnItemRemoved(ItemBase&)
{
    // Also keeps a running routine alive: with three resting items and one removed, the old count
    // of 3 would end the loop at two items, although there is room again.
    stationaryObjects = 0; // those behind it may move on
    Run();
}

void ConveyerPlacementController::Run()
{
    if (IsOn() && container->HasItemsInside() && !engine::Routines::IsRunning(beltRoutine))
        beltRoutine = StartRoutine(MoveItems());
}

/// The first pass comes a frame later: this is started from the container's events, and a pass may change it.
engine::Routine ConveyerPlacementController::MoveItems()
{
    beltSound.Start(audioClip, *this);
    stationaryObjects = 0;
    co_await engine::NextFrame();
    while (stationaryObjects < ItemsCount()) {
        stationaryObjects = 0;
        // Iterates over a copy, as a listener may remove items during the pass. The checks skip
        // those already gone. An item whose placement is still active is not counted as
        // stationary, so the belt keeps running for it.
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (item && container->ContainsItem(*item) && !placement->IsPlacementStillActive(*item))
                MoveItem(*item);
        co_await engine::NextFrame();
    }
    beltSound.Stop();
}

void ConveyerPlacementController::MoveItem(ItemBase& item)
{
    const ItemBase* ahead = FindItemAhead(item);
    const float nextX = item.GetTransform().LocalPosition().x + conveyerSpeed * engine::Time::Delta();
    // The speed is negative, so the target lies to the left. At x = 1 with a step of -0.02, a
    // target of 0.99 stops the item where it is, and one of 0.5 lets it move to 0.98.
    if (TargetX(item, ahead) >= nextX) {
        ++stationaryObjects;
        // Repeated on each pass while the item rests at the end, so listeners must cope with
        // duplicates.
        if (!ahead)
            OnTargetReachedPlacementSide(item);
    } else if (conveyerSpeed < 0) {
        TransformExtensions::SetLocalPositionX(item.GetTransform(), nextX);
        item.As<ItemDraggable>()->UpdateLastValidPosition();
    }
}

const ItemBase* ConveyerPlacementController::FindItemAhead(const ItemBase& item) const
{
    const float leftEdge = item.GetBoundsCollider()->GetLeftPos().x;
    const ItemBase* nearest = nullptr;
    float smallestGap = std::numeric_limits<float>::max();
    for (const Ref<ItemBase>& other : container->GetItems()) {
        const float gap = leftEdge - other->GetBoundsCollider()->GetRightPos().x;
        const float yDiff = std::abs(other->GetTransform().Position().y - item.GetTransform().Position().y);
        // Items in another lane, beyond ignoreYDiffAt, do not block. With an overlap of 0.1 and a
        // left edge at 2, a right edge at 2.05 is still ahead, but one at 2.2 is not.
        if (other != &item && yDiff <= ignoreYDiffAt && gap >= -overlapAmount && gap < smallestGap) {
            nearest = other.Get();
            smallestGap = gap;
        }
    }
    return nearest;
}

float ConveyerPlacementController::TargetX(const ItemBase& item, const ItemBase* ahead) const
{
    const float halfWidth = item.GetBoundsCollider()->GetHalfWidth(false);
    if (!ahead)
        return placementCornerXPos + halfWidth;
    const float x = item.GetTransform().LocalPosition().x;
    // With the item ahead at x = 1, half widths of 0.5 and 0.3 and an overlap of 0.1, contact is
    // 1.4 and the target 1.7.
    const float contact =
        ahead->GetTransform().LocalPosition().x + ahead->GetBoundsCollider()->GetHalfWidth(false) - overlapAmount;
    // Close enough counts as arrived: returning the item's own x makes MoveItem treat it as
    // stationary, so tiny differences do not keep the belt running.
    return std::abs(x - halfWidth - contact) < DISTANCE_MARGIN_ERROR ? x : contact + halfWidth;
}

} // namespace VidorudIvode
