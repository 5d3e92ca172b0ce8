/*
 * Switches the items of a container between sorting by their own position and sorting as part of
 * their owner. OnItemPlacedAction and OnItemRemovedAction are the two switches, and the other
 * handlers are built from them. Dragging the owner turns its items back to the owner's sorting,
 * and placing it gives them their own order again from their new positions.
 */
#include "game/placement/addons/OverrideContainerSort.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void OverrideContainerSort::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("selfDragController", selfDragController);
    f("container", container);
}

void OverrideContainerSort::Started()
{
    if (selfDragController)
        selfDragController->OnDraggingStarted.Add(this, &OverrideContainerSort::OnDraggingStartedAction);
    selfItem->OnItemPlaced.Add(this, [this](PlacementReactionData&) { OnSelfItemPlacedAction(); });
    // Run once by hand for the items that are inside before the container subscriptions below
    // exist.
    OnSelfItemPlacedAction();

    container->OnItemPlacementStart.Add(this, &OverrideContainerSort::OnItemPlacedAction);
    container->OnItemPlaced.Add(this, &OverrideContainerSort::OnItemPlaced);
    container->OnItemRemoved.Add(this, &OverrideContainerSort::OnItemRemovedAction);
}

void OverrideContainerSort::OnItemPlacedAction(ItemBase& item, bool)
{
    // An item that arrives while the owner is dragged stays sorted with it, and gets its own order
    // when the owner is placed.
    if ((selfDragController && selfDragController->IsDragging()) || !container->ContainsItem(item))
        return;
    OrderController& order = *item.GetOrderController();
    order.SetSortAtRoot(true);
    // Computed after root sorting is on. The removal handler likewise changes its flags first and
    // computes last.
    order.SetCorrectSortingOrder(item.GetTransform().Position().XY());
    order.SetOverrideOrder(true);
}

void OverrideContainerSort::OnItemRemovedAction(ItemBase& item)
{
    OrderController* order = item.GetOrderController();
    if (!order)
        return; // destroyed
    order->SetSortAtRoot(false);
    order->SetOverrideOrder(false);
    order->SetCorrectSortingOrder(item.GetTransform().Position().XY());
}

/// Recomputes the order from where the item has landed.
void OverrideContainerSort::OnItemPlaced(ItemBase& item)
{
    // Clears the override before setting it anew. While the owner is dragged only this first half
    // takes effect, so the item stays sorted with its owner.
    OnItemRemovedAction(item);
    OnItemPlacedAction(item, false);
}

void OverrideContainerSort::OnDraggingStartedAction()
{
    for (const Ref<ItemBase>& item : container->GetItems())
        if (item)
            OnItemRemovedAction(*item);
}

void OverrideContainerSort::OnSelfItemPlacedAction()
{
    for (const Ref<ItemBase>& item : container->GetItems())
        if (item)
            OnItemPlaced(*item);
}

} // namespace VidorudIvode
