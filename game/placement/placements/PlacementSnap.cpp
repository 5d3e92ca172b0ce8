/*
 * Joins blocks end to end. A free end accepts a loose block that has a snap of its own and, if
 * both are bricks, fits the grid. GetPlacePos then makes the block's box touch this end. While the
 * end is switched on, the container's events turn the joined block's sorting group off and on
 * again, and a drag of the owner can reset the order of a block whose opposite snap is flagged for
 * it.
 */
#include "game/placement/placements/PlacementSnap.h"

#include "engine/physics/BoxCollider.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/puzzles/bricks/LegoBrickController.h"

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

void PlacementSnap::SwitchedOn()
{
    if (ItemsContainer* container = GetItemsContainer()) {
        // Subscriptions made here are undone one for one in SwitchedOff, so a new one needs its
        // counterpart there.
        container->OnItemPlacementStart.Add(this, &PlacementSnap::OnItemSnapped);
        container->OnItemRemoved.Add(this, &PlacementSnap::OnItemLeft);
    }
    if (const auto* draggable = selfItem->As<ItemDraggable>())
        draggable->GetDragController()->OnDraggingStarted.Add(this, &PlacementSnap::OnDragStarted);
}

void PlacementSnap::SwitchedOff()
{
    PlacementBase::SwitchedOff();
    if (ItemsContainer* container = GetItemsContainer()) {
        container->OnItemPlacementStart.Remove(this, &PlacementSnap::OnItemSnapped);
        container->OnItemRemoved.Remove(this, &PlacementSnap::OnItemLeft);
    }
    // The owner or its drag controller may be gone by now, so both are tested before the handler
    // is removed.
    if (const auto* draggable = selfItem ? selfItem->As<ItemDraggable>() : nullptr;
        draggable && draggable->GetDragController())
        draggable->GetDragController()->OnDraggingStarted.Remove(this, &PlacementSnap::OnDragStarted);
}

bool PlacementSnap::CanInteractWith(ItemBase& item) const
{
    // A block that already sits in a container is refused, on either side of the join.
    return PlacementBase::CanInteractWith(item) && !GetItemsContainer()->HasItemsInside() &&
           !selfItem->IsInsideContainer() && !item.IsInsideContainer() && item.HasActionOfType<PlacementSnap>() &&
           CanBePlacedInGrid(item);
}

bool PlacementSnap::CanBePlacedInGrid(const ItemBase& item) const
{
    LegoBrickController* own = LegoBrickController::Of(selfItem.Get());
    const LegoBrickController* other = LegoBrickController::Of(&item);
    return !own || !other ||
           own->GetRootBrick().CanAssemblyBePlaced(*other,
                                                   own->GetRootRelativeSidePlacementPosition(GetSide(), *other));
}

Vec2 PlacementSnap::GetPlacePos(ItemBase& item) const
{
    const engine::BoxCollider& box = item.GetBoundsCollider()->GetBoxCollider();
    // Puts the near edge of the item's box on this end. With a right end at x = 5, a box 2 wide
    // and an offset of 0.2, the item goes to 5 + 1 - 0.2 = 5.8, and its box spans 5 to 7. On the
    // right it also goes 0.01 lower, on the left 0.01 higher.
    const float toRight = GetSide() == Side::Right ? 1.0f : -1.0f;
    const Vec2 place =
        GetTransform().Position().XY() + Vec2{toRight * box.Size().x / 2 - box.Offset().x, -toRight * HEIGHT_INCREMENT};
    AreaBoundsManager* area = AreaBoundsManager::Instance();
    return {area ? area->ClampWithinAreaBounds(place.x) : place.x, place.y};
}

ItemBase* PlacementSnap::GetSnappedItem() const
{
    return GetItemsContainer()->HasItemsInside() ? GetItemsContainer()->GetItems().front().Get() : nullptr;
}

PlacementSnap* PlacementSnap::GetOppositeSideSnapPlacement(const ItemBase& item) const
{
    for (PlacementSnap* snap : item.GetActionsOfType<PlacementSnap>())
        if (snap->GetSide() != GetSide())
            return snap;
    return nullptr;
}

bool PlacementSnap::TryToSetOppositeSideReleaseOnDragOption(const ItemBase& item, bool state) const
{
    PlacementSnap* opposite = GetOppositeSideSnapPlacement(item);
    if (opposite)
        opposite->ReleaseOnParentDragStart = state;
    return opposite != nullptr;
}

// Joined blocks are drawn as one.

void PlacementSnap::OnItemSnapped(ItemBase& item, bool)
{
    item.GetOrderController()->SetSortingGroupActiveState(false);
}

void PlacementSnap::OnItemLeft(ItemBase& item) { item.GetOrderController()->SetSortingGroupActiveState(true); }

void PlacementSnap::OnDragStarted()
{
    // Stops at the first flagged block; later ones keep their order.
    for (const Ref<ItemBase>& item : GetItemsContainer()->GetItemsCopy()) {
        const PlacementSnap* opposite = item ? GetOppositeSideSnapPlacement(*item) : nullptr;
        if (opposite && opposite->ReleaseOnParentDragStart)
            return item->GetOrderController()->ResetOrder(*item);
    }
}

} // namespace VidorudIvode
