/*
 * Wraps ItemsContainer calls so that callers can pass a flag instead of choosing between two
 * methods, and can ask for the first item without checking for emptiness.
 */
#include "game/placement/containers/Contents.h"

#include "engine/core/Ref.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void SetAllInsideDisabled(ItemsContainer& container, ItemDisableType type, engine::Referable& by, bool disabled)
{
    if (disabled)
        container.AddDisableStateToAllItemsInside(type, by);
    else
        container.RemoveDisableStateFromAllItemsInside(type, by);
}

ItemBase* FirstItemIn(const ItemsContainer& container)
{
    return container.HasItemsInside() ? container.GetItems().front().Get() : nullptr;
}

} // namespace VidorudIvode
