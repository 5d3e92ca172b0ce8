/*
 * Empties an item before an avatar eats it or drinks from it. For food, interactions are disabled
 * on all connected items while the containers are walked: food stays in place and is searched in
 * turn, and anything else is sent to a placement below. A drink gives up liquid if it has any, and
 * then what lies on it is destroyed or set down.
 */
#include "game/items/spawning/ItemDestroyController.h"

#include "game/food/ActionLiquidFill.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

namespace {

bool IsEaten(const ItemBase& item)
{
    return item.GetItemType() == ItemType::Food || item.GetItemType() == ItemType::WhippedCream;
}

void SetDown(ItemBase& item, float y)
{
    auto* draggable = item.As<ItemDraggable>();
    if (!draggable)
        return;
    draggable->StopActivePlacementInteraction(); // an item still in flight would refuse
    const engine::Vec2 from = item.GetTransform().Position().XY();
    // The search goes straight down from the item: with y = 3 the target is 2 at the same x.
    draggable->FindPlacementAtTargetPos(from, {from.x, y - 1});
}

void SetDownNonFood(const ItemBase& eaten, float y)
{
    for (const engine::Ref<ItemsContainer>& container : eaten.GetContainers())
        for (const engine::Ref<ItemBase>& item : container->GetItemsCopy())
            if (item && IsEaten(*item))
                SetDownNonFood(*item, y);
            else if (item)
                SetDown(*item, y);
}

} // namespace

void ItemDestroyController::DestroyFoodItems(ItemBase& item, float y)
{
    engine::Referable disabler; // nothing may land back on what is about to be destroyed
    // Taken once and used for both loops. An item that has been set down may no longer be
    // connected, but it still needs its disable state removed.
    const std::vector<ItemBase*> all = item.GetAllConnectedItemsHashSet();
    for (ItemBase* connected : all)
        connected->AddDisableState(ItemDisableType::DisableInteractions, disabler);
    SetDownNonFood(item, y);
    for (ItemBase* connected : all)
        connected->RemoveDisableState(disabler);
}

void ItemDestroyController::HandleLiquidFillItem(ItemBase& item, float y, ActionLiquidFill& liquidFill)
{
    if (liquidFill.HasLiquid())
        liquidFill.ConsumeLiquid();
    std::vector<engine::Ref<ItemBase>> onTop; // first: what lay on destroyed cream may land in the item again
    for (const engine::Ref<ItemsContainer>& container : item.GetContainers())
        onTop.insert(onTop.end(), container->GetItems().begin(), container->GetItems().end());
    for (const engine::Ref<ItemBase>& other : onTop)
        if (other && other->GetItemType() == ItemType::WhippedCream)
            other->DestroyItem(true, true);
        else if (other)
            SetDown(*other, y);
}

} // namespace VidorudIvode
