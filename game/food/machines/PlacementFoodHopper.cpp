/*
 * Accepts a load only if it contains food and each connected part may go in, and then leaves the
 * last word to the base class.
 */
#include "game/food/machines/PlacementFoodHopper.h"

#include <algorithm>

namespace VidorudIvode {

bool PlacementFoodHopper::CanInteractWith(ItemBase& item) const
{
    const auto isFood = [](const ItemBase* part) { return part->GetItemType() == ItemType::Food; };
    const auto mayGo = [&](const ItemBase* part) { // people are thrown out again
        return part->IsAvatar() || isFood(part) || part->HasActionOfType<ActionDraggableDestroyable>();
    };
    const std::vector<ItemBase*> load = item.GetAllConnectedItemsHashSet();
    // Food on a destroyable plate passes; the empty plate fails the first test, and food with a
    // key that cannot be destroyed fails the second.
    return std::ranges::any_of(load, isFood) && std::ranges::all_of(load, mayGo) &&
           PlacementSpecificSpot::CanInteractWith(item);
}

} // namespace VidorudIvode
