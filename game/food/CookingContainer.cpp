/*
 * Runs the ActionCook of the items inside, and moves out pets and items that cannot be cooked.
 * Switching on checks the whole contents; while it is active, a new placement checks just the
 * arrivals.
 */
#include "game/food/CookingContainer.h"

#include "game/food/ActionCook.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <vector>

using engine::Ref;

namespace VidorudIvode {

void CookingContainer::Started()
{
    // Subscribed before the base class starts, so that a switch-on raised during that call would
    // be heard as well.
    OnEnableContainerStart.Add(this, &CookingContainer::OnSwitchedOn);
    ContainerActionBase::Started();
}

ActionBase* CookingContainer::GetActionForItem(ItemBase& item) const { return item.GetActionOfType<ActionCook>(); }

void CookingContainer::HandleNewItemPlacementToChain(const Items& items)
{
    ContainerActionBase::HandleNewItemPlacementToChain(items);
    if (IsActive())
        ThrowOutPets(items);
}

CookingContainer::Items CookingContainer::Contents() const
{
    const std::vector<ItemBase*> inside = container->GetAllItemsInside(false);
    return {inside.begin(), inside.end()};
}

void CookingContainer::ThrowOutPets(Items candidates)
{
    // The parameter is a copy, so trimming it down to the items to move leaves the caller's list
    // alone.
    std::erase_if(candidates, [](const Ref<ItemBase>& item) {
        return item->GetItemType() != ItemType::Pet && !item->HasActionOfType<ActionCantBeCooked>();
    });
    if (candidates.empty())
        return;

    // With the cooker and its contents disabled, a pet cannot land back in any of them.
    const std::vector<ItemBase*> blocked = container->GetAllItemsInside(true);
    for (ItemBase* item : blocked)
        item->AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    for (const Ref<ItemBase>& item : candidates)
        if (auto* pet = item->As<ItemDraggable>()) {
            // The current placement is ended before a new one is sought.
            pet->StopActivePlacementInteraction();
            pet->FindNewPlacement();
        }
    // Uses the list taken before the move, so items that have since left the container are enabled
    // again too.
    for (ItemBase* item : blocked)
        item->RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
