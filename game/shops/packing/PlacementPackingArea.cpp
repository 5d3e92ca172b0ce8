/*
 * Takes an item only while the spot's container is empty, and clears what rests on that item
 * before the base class starts the placement.
 */
#include "game/shops/packing/PlacementPackingArea.h"

#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"

#include <utility>
#include <vector>

namespace VidorudIvode {

bool PlacementPackingArea::CanInteractWith(ItemBase& item) const
{
    return !GetItemsContainer()->HasItemsInside() && PlacementSpecificSpot::CanInteractWith(item);
}

/// What is inside a box, in a frame or joined to the item is packed with it.
void PlacementPackingArea::DropWhatLiesOnTop(ItemBase& item)
{
    std::vector<engine::Ref<ItemsContainer>> tops;
    for (const PlacementBase* top : item.GetActionsOfType<PlacementWithinArea>())
        tops.emplace_back(top->GetItemsContainer());
    for (const PlacementBase* top : item.GetActionsOfType<PlacementStackable>())
        tops.emplace_back(top->GetItemsContainer());

    // Blocked during the drop, so that the things coming off do not settle on this spot. The
    // earlier value is put back, which keeps a block that was already there.
    const bool wasBlocked = std::exchange(BlockInteraction, true);
    item.DropStackedItemsForContainers(tops);
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    // Connected parts that carry ActionBlockPacking must find another place as well. The item
    // itself can be in this set and has to be passed over.
    for (ItemBase* part : item.GetAllConnectedItemsHashSet())
        if (auto* draggable = part->As<ItemDraggable>(); part != &item && part->HasActionOfType<ActionBlockPacking>())
            draggable->FindNewPlacement();
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    BlockInteraction = wasBlocked;
}

void PlacementPackingArea::StartAction(ItemBase& item)
{
    // An item that itself carries ActionBlockPacking is placed with everything still on it.
    if (!item.HasActionOfType<ActionBlockPacking>())
        DropWhatLiesOnTop(item);
    PlacementSpecificSpot::StartAction(item);
}

} // namespace VidorudIvode
