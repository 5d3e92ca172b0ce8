/*
 * Keeps a disable state for interactions on items while they are in a container. Started covers
 * what is already inside, and the two container events add the state on entry and take it off on
 * removal.
 */
#include "game/placement/addons/DisableItemOverlapController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void DisableItemOverlapController::Fields(engine::FieldVisitor& f) { f("container", container); }

void DisableItemOverlapController::Started()
{
    container->OnItemPlacementStart.Add(this, &DisableItemOverlapController::OnItemPlacementStart);
    container->OnItemRemoved.Add(this, &DisableItemOverlapController::OnItemRemoved);
    // Unlike the entry handler, this path does not drop what is stacked on the items.
    container->AddDisableStateToItemsInside(ItemDisableType::DisableInteractions, GetObject());
}

void DisableItemOverlapController::OnItemPlacementStart(ItemBase& item, bool)
{
    if (!container->ContainsItem(item))
        return; // an earlier subscriber has removed the item
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    item.DropStackedItems();
}

void DisableItemOverlapController::OnItemRemoved(ItemBase& item)
{
    // Passes the same type and object as the calls that added the state, which pairs the removal
    // with them.
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
