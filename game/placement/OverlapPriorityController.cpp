/*
 * Keeps the drop priority of items in step with their presence in a container: placing an item
 * adds the given receivers to its list, and removal takes them out again.
 * OverlapInteraction::HasPriorityOver reads these lists. The constructor subscribes both handlers
 * to the container's chain events.
 */
#include "game/placement/OverlapPriorityController.h"

#include "game/items/ItemDraggable.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

namespace {

void PutBefore(ItemDraggable& item, const OverlapPriorityController::Overlaps& overlaps)
{
    for (const Ref<OverlapInteraction>& overlap : overlaps)
        if (overlap)
            item.AddPriorityOver(*overlap);
}

void PutBackBehind(ItemDraggable& item, const OverlapPriorityController::Overlaps& overlaps)
{
    for (const Ref<OverlapInteraction>& overlap : overlaps)
        if (overlap)
            item.RemovePriorityOver(*overlap);
}

} // namespace

OverlapPriorityController::OverlapPriorityController(ItemsContainer& container, Overlaps overlaps)
    : selfContainer(container), prioritizeOverOverlaps(std::move(overlaps))
{
    container.OnItemPlacedToChain.Add(this, &OverlapPriorityController::OnPlaced);
    container.OnItemRemovedFromChain.Add(this, &OverlapPriorityController::OnRemoved);
}

void OverlapPriorityController::OnPlaced(ItemBase& item)
{
    auto* placed = item.As<ItemDraggable>();
    if (!placed || placed == selfContainer.SelfItem())
        return;
    PutBefore(*placed, prioritizeOverOverlaps);
    // What is connected to the placed item gets its whole list, after the receivers above were
    // added. The placed item is skipped, as its list must not change while it is read.
    for (ItemBase* connected : item.GetAllConnectedItemsHashSet())
        if (auto* draggable = connected->As<ItemDraggable>(); draggable && draggable != placed)
            PutBefore(*draggable, placed->PriorityOverOverlaps());
}

void OverlapPriorityController::OnRemoved(ItemBase& item)
{
    auto* removed = item.As<ItemDraggable>();
    if (!removed)
        return;
    PutBackBehind(*removed, prioritizeOverOverlaps);
    // Takes back what is on the owner's list too. The loop runs over a copy, so it holds even if
    // the removed item is the owner.
    if (auto* owner = selfContainer.SelfItem() ? selfContainer.SelfItem()->As<ItemDraggable>() : nullptr)
        PutBackBehind(*removed, Overlaps(owner->PriorityOverOverlaps()));
}

} // namespace VidorudIvode
