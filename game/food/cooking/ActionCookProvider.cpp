/*
 * Starts cooking on items that touch this heat source and stops it when they leave, with a list
 * that pairs each stop with an earlier start.
 */
#include "game/food/cooking/ActionCookProvider.h"

#include "game/food/ActionCook.h"
#include "game/items/ItemBase.h"

#include <algorithm>

namespace VidorudIvode {

bool ActionCookProvider::CanInteractWith(ItemBase& item) const { return item.HasActionOfType<ActionCook>(); }

bool ActionCookProvider::IsWorkingOn(const ItemBase& item) const
{
    const auto* cook = item.GetActionOfType<ActionCook>();
    return cook && cook->CurrentCookState() != ActionCook::CookState::Burnt;
}

void ActionCookProvider::StartAction(ItemBase& item)
{
    // References that have become null are dropped here, so dead entries don't pile up.
    std::erase(currentlyCookingItems, nullptr);
    if (std::ranges::count(currentlyCookingItems, engine::Ref(item)) > 0)
        return;
    currentlyCookingItems.emplace_back(item);
    item.GetActionOfType<ActionCook>()->StartAction(*selfItem);
}

void ActionCookProvider::StopAction(ItemBase& item)
{
    // Nothing erased means that this source didn't start the item, so its cooking is left alone.
    if (std::erase(currentlyCookingItems, &item) == 0)
        return;
    if (auto* cook = item.GetActionOfType<ActionCook>()) // null while the item is being destroyed
        cook->StopAction(*selfItem);
}

} // namespace VidorudIvode
