#include "game/items/spawning/ItemDestroyController.h"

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
    const std::vector<ItemBase*> all = item.GetAllConnectedItemsHashSet();
    for (ItemBase* connected : all)
        connected->AddDisableState(ItemDisableType::DisableInteractions, disabler);
    SetDownNonFood(item, y);
    for (ItemBase* connected : all)
        connected->RemoveDisableState(disabler);
}

} // namespace VidorudIvode
