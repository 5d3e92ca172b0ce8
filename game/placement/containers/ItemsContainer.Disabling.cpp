/*
 * Spreads disable states over the contents of a container in two ways. The AllItemsInside pair
 * reaches nested items and keeps a record in internalDisableStates, from which DisableNewItem
 * treats later arrivals. The ItemsInside pair touches only the direct items present at the call
 * and keeps no record.
 */
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;
using engine::Referable;

namespace VidorudIvode {

void ItemsContainer::AddDisableStateToAllItemsInside(ItemDisableType type, Referable& disabledByObject)
{
    // Tested before the record is added, so the handler is subscribed once, with the first record.
    if (internalDisableStates.empty())
        OnItemPlaced.Add(this, &ItemsContainer::DisableNewItem);
    const auto isKnown = [&](const DisableState& state) { return state.by == &disabledByObject; };
    if (std::ranges::none_of(internalDisableStates, isKnown))
        internalDisableStates.push_back({disabledByObject, type});
    for (ItemBase* item : GetAllItemsInside(false))
        item->AddDisableState(type, disabledByObject);
}

void ItemsContainer::RemoveDisableStateFromAllItemsInside(ItemDisableType type, Referable& disabledByObject)
{
    // Records whose object is gone are dropped too; they would otherwise keep the list from
    // emptying and the handler subscribed.
    std::erase_if(internalDisableStates,
                  [&](const DisableState& state) { return !state.by || state.by == &disabledByObject; });
    if (internalDisableStates.empty())
        OnItemPlaced.Remove(this, &ItemsContainer::DisableNewItem);
    for (ItemBase* item : GetAllItemsInside(false))
        item->RemoveDisableState(type, disabledByObject);
}

void ItemsContainer::DisableNewItem(ItemBase& item)
{
    for (const DisableState& state : internalDisableStates)
        if (state.by)
            item.AddDisableStateForAllItems(state.type, *state.by);
}

void ItemsContainer::AddDisableStateToItemsInside(ItemDisableType type, Referable& disabledByObject)
{
    // Works on a copy, so that a change to the container during these calls cannot upset the loop.
    for (const Ref<ItemBase>& item : GetItemsCopy())
        if (item)
            item->AddDisableState(type, disabledByObject);
}

void ItemsContainer::RemoveDisableStateFromItemsInside(ItemDisableType type, Referable& disabledByObject)
{
    for (const Ref<ItemBase>& item : GetItemsCopy())
        if (item)
            item->RemoveDisableState(type, disabledByObject);
}

} // namespace VidorudIvode
