/*
 * Keeps a record of one action for each suitable item in the container's chain, and starts or
 * stops these actions as the container is switched or items come and go. Records are kept while it
 * is inactive too, so that switching it on reaches items that arrived before. Subclasses choose
 * the action and may change how it is started and stopped.
 */
#include "game/placement/effects/ContainerActionBase.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void ContainerActionBase::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("shouldEnableContainerOnStart", shouldEnableContainerOnStart);
    f("OnEnableContainerStart", OnEnableContainerStart);
    f("OnDisableContainerStart", OnDisableContainerStart);
    f.Getter("IsActive", this, &ContainerActionBase::IsActive);
    f.Method("EnableContainer", this, &ContainerActionBase::EnableContainer);
    f.Method("DisableContainer", this, &ContainerActionBase::DisableContainer);
}

void ContainerActionBase::Validate()
{
    // An assigned container wins; otherwise the one on the same object is taken.
    if (!container)
        container = Get<ItemsContainer>();
    if (!container)
        engine::LogError("'{}' is missing 'container' reference", Name());
}

void ContainerActionBase::Started()
{
    // Root events are raised only on the root container. One that can be carried may end up inside
    // another and stop being the root, so it listens to its own chain instead.
    const bool isPortable = container->SelfItem() && container->SelfItem()->As<ItemDraggable>();
    (isPortable ? container->OnItemPlacedToChain : container->OnItemPlacedToRootsChain)
        .Add(this, &ContainerActionBase::OnItemPlaced);
    (isPortable ? container->OnItemRemovedFromChain : container->OnItemRemovedFromRootsChain)
        .Add(this, &ContainerActionBase::OnItemRemoved);

    // The copy is needed because a start may change the contents. Direct items are enough here, as
    // OnItemPlaced adds what is stacked in them.
    for (const Ref<ItemBase>& item : container->GetItemsCopy())
        if (item)
            OnItemPlaced(*item);
    // This comes after the loop, so that the items recorded there are started as well.
    if (shouldEnableContainerOnStart)
        EnableContainer();
}

void ContainerActionBase::EnableContainer()
{
    // Set before the event and the loop, so that an item arriving during either is started by its
    // own placement.
    isActive = true;
    OnEnableContainerStart();
    ForEachRecord(&ContainerActionBase::StartActionForItem);
}

void ContainerActionBase::DisableContainer()
{
    isActive = false;
    OnDisableContainerStart();
    ForEachRecord(&ContainerActionBase::StopActionForItem);
}

void ContainerActionBase::ForEachRecord(Handler handler)
{
    const auto records = itemActionDict; // a handler may replace or remove items
    // Items may be destroyed or removed by an earlier handler in this loop, so each record is
    // checked again. One added meanwhile is not in the copy.
    for (const auto& [item, action] : records)
        if (item && action && itemActionDict.Contains(item))
            (this->*handler)(*action, *item);
}

void ContainerActionBase::OnItemPlaced(ItemBase& item)
{
    if (!container->HoldsInChain(item))
        return; // an earlier subscriber has removed the item
    const std::vector<ItemBase*> connected = item.GetAllConnectedItemsHashSet();
    HandleNewItemPlacementToChain(Items(connected.begin(), connected.end()));
}

void ContainerActionBase::HandleNewItemPlacementToChain(const Items& items)
{
    for (const Ref<ItemBase>& item : items) {
        // Checked for each item, since starting one may have taken others out of the container.
        ActionBase* action = container->HoldsInChain(*item) ? GetActionForItem(*item) : nullptr;
        if (!action)
            continue;
        itemActionDict[item] = action; // first, so that a start that removes the item also drops its record
        if (isActive)
            StartActionForItem(*action, *item);
    }
}

void ContainerActionBase::OnItemRemoved(ItemBase& item)
{
    for (ItemBase* connected : item.GetAllConnectedItemsHashSet()) {
        const Ref<ActionBase>* record = itemActionDict.Find(connected);
        if (!record)
            continue;
        // Copied because the pointer leads into the dictionary and does not outlast the removal.
        // The record goes before the stop, so a nested removal finds nothing to stop twice.
        const Ref<ActionBase> action = *record;
        itemActionDict.Remove(connected);
        // This also runs while the container is inactive, so a stop has to cope with an action
        // that was never started.
        if (action)
            StopActionForItem(*action, *connected);
    }
}

void ContainerActionBase::StartActionForItem(ActionBase& action, ItemBase& item)
{
    item.StopActiveInteraction(action); // a repeated start is a restart
    item.StartInteractionFromOutside(action);
}

void ContainerActionBase::StopActionForItem(ActionBase& action, ItemBase& item) { item.StopActiveInteraction(action); }

} // namespace VidorudIvode
