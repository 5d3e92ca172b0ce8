/*
 * Sorts the items of a container by the world point where they lie. Work begins once the saved
 * items have loaded: items already inside are ordered at their current position, while a draggable
 * that arrives later is ordered when it reports that it has been placed. That wait uses a handler
 * on the item itself, which goes when the item lands or leaves the container.
 */
#include "game/placement/addons/GlobalSortOrderController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <utility>

using engine::Ref;
using engine::Vec3;

namespace VidorudIvode {

namespace {

void OrderAt(ItemBase& item, Vec3 point)
{
    item.GetOrderController()->UpdateZPos(point.XY());
    item.GetOrderController()->SetCorrectSortingOrder(point.XY());
}

} // namespace

void GlobalSortOrderController::Fields(engine::FieldVisitor& f) { f("itemsContainer", itemsContainer); }

void GlobalSortOrderController::Validate()
{
    if (!itemsContainer)
        itemsContainer = Get<ItemsContainer>();
}

void GlobalSortOrderController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &GlobalSortOrderController::OnItemsLoaded);
}

void GlobalSortOrderController::OnItemsLoaded()
{
    // The exchange returns the old value, so a second load event finds true and does not subscribe
    // the handlers again.
    if (std::exchange(isListening, true))
        return;
    itemsContainer->OnItemPlacementStart.Add(this, &GlobalSortOrderController::OnItemPlacementStart);
    itemsContainer->OnItemRemoved.Add(this, &GlobalSortOrderController::Forget);
    for (const Ref<ItemBase>& item : itemsContainer->GetItems())
        if (item)
            OnItemPlacementStart(*item, true);
}

void GlobalSortOrderController::OnItemPlacementStart(ItemBase& item, bool onSceneStart)
{
    if (!itemsContainer->ContainsItem(item))
        return; // an earlier subscriber has removed the item
    if (onSceneStart)
        OrderAt(item, item.GetTransform().Position());
    else if (auto* draggable = item.As<ItemDraggable>()) // the item owns the event, so it outlives the handler
        item.OnItemPlaced.Add(this, [this, draggable](PlacementReactionData&) { OnItemLanded(*draggable); });
}

void GlobalSortOrderController::OnItemLanded(ItemDraggable& item)
{
    // The subscription serves one landing. Left in place, it would pile up with each new arrival
    // of the same item.
    Forget(item);
    // The target is local to this component's object, hence ToWorld. An item without a target
    // keeps the order it has.
    if (item.PlacementTargetPos)
        OrderAt(item, GetTransform().ToWorld(*item.PlacementTargetPos));
}

void GlobalSortOrderController::Forget(ItemBase& item) { item.OnItemPlaced.RemoveAll(this); }

} // namespace VidorudIvode
