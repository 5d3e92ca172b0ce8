/*
 * Creates copies of draggable items and takes items out of play. Each Instantiate method copies
 * the original, then moves the copy to its spot through an action, a container or a placement
 * flight, and returns it after logging. DestroyItem first frees the item from touch, drag and its
 * parent container, then runs the base destruction, and last settles what happens to the contents.
 */
#include "game/items/ItemDraggable.h"

#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"

#include <utility>

using engine::Ref;

namespace VidorudIvode {

ItemDraggable& ItemDraggable::InstantiateAndStartAction(const ItemDraggable& original, Vec3 spawnPos,
                                                        ActionBase& action)
{
    ItemDraggable& item = engine::Copy(original);
    TransformExtensions::SetPosition(item.GetTransform(), spawnPos);
    if (action.As<PlacementBase>())
        item.StartInteractionFromOutside(action); // a pick-up in mid-flight then ends the flight
    else
        action.StartAction(item);
    return LogSpawned(item);
}

ItemDraggable& ItemDraggable::InstantiateAndInheritParams(const ItemDraggable& original, ItemBase& inheritFrom)
{
    ItemDraggable& item = engine::Copy(original);
    const Vec3 position = inheritFrom.GetTransform().Position();
    TransformExtensions::SetPosition(item.GetTransform(), position);
    // The copy joins the container while inheritFrom is still in it; removing or destroying
    // inheritFrom is left to the caller. Outside a container, the copy just takes over the
    // position.
    if (ItemsContainer* container = inheritFrom.GetParentContainer())
        container->AddItem(item, position);
    return LogSpawned(item);
}

ItemDraggable& ItemDraggable::InstantiateItemAtTargetPos(const ItemDraggable& original, Vec2 startPos, Vec2 targetPos,
                                                         float placeSpeed)
{
    ItemDraggable& item = engine::Copy(original);
    if (SavableItem* savable = item.GetSavableItem())
        savable->TryResetItemIDToNull();
    // The flight starts inside the next call, so the speed must be set first. The reset made there
    // leaves it alone; a later pick-up sets it back to 0.
    item.NextPlacementSpeedOverride = placeSpeed;
    item.FindPlacementAtTargetPos(startPos, targetPos);
    return LogSpawned(item);
}

ItemDraggable& ItemDraggable::LogSpawned(ItemDraggable& item)
{
    Log::MessageFormat(LogArea::Item, "SPAWNED [{0}]", item.Name());
    return item;
}

void ItemDraggable::DeleteRecordsOfContents()
{
    // The variant without duplicates is used so that each record is deleted once. This item is
    // skipped because the base DestroyItem handles its record.
    for (ItemBase* item : GetAllConnectedItemsHashSet())
        if (item != this && item->GetSavableItem())
            item->GetSavableItem()->DeleteRecord();
}

void ItemDraggable::DestroyItem(bool findNewChildPlacement, bool saveToPersistentData)
{
    ResetPointerDownParams();
    if (std::exchange(isDragging, false)) { // destroyed under a finger: the drag ends without a drop
        GetDragController()->StopDragging();
        CurrentStateController = nullptr;
    }
    // Leaving first keeps the parent from listing an item that is about to be destroyed.
    if (ItemsContainer* container = GetParentContainer())
        container->RemoveItem(*this);
    ItemDraggableBase::DestroyItem(false, saveToPersistentData);
    // Contents that get no new place lose their records too, but only if the caller asked for the
    // change to be saved.
    if (!findNewChildPlacement) {
        if (saveToPersistentData)
            DeleteRecordsOfContents();
        return;
    }
    // By now the base call has disabled this item's interactions, so the contents search with it
    // out of action.
    for (const Ref<ItemsContainer>& container : GetContainers())
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr)
                draggable->FindNewPlacement();
}

} // namespace VidorudIvode
