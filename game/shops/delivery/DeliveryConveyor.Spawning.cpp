/*
 * Fills the start of a belt's run with rewards, clones, a packed box or returned items.
 * SpawnItemsInFinishZone clears the belt, lays out the rewards first and the rest behind them,
 * then saves the container. SetupItems spreads loose items over the depth of the belt, while
 * SpawnInBox packs them and falls back to the belt for what does not fit the box's placement.
 */
#include "game/shops/delivery/DeliveryConveyor.h"

#include "engine/core/Random.h"
#include "engine/scene/Object.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/IAreaWithDepth.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/shops/delivery/RewardData.h"

#include <algorithm>
#include <cmath>
#include <ranges>

using namespace VidorudIvode;
using engine::Ref;
using engine::Vec3;

namespace Delivery {

namespace {

/// A new item in the same state, without its contents. The original is then destroyed: if it was a gift, the clone is
/// the gift from now on, or both would be there once the storage gives destroyed gifts back.
ItemDraggable& Clone(ItemDraggable& original)
{
    // Templates skip the loader and are copied directly, as is an item that the loader returns no
    // clone for.
    SavableItem* clone =
        original.GetObject().IsTemplate() ? nullptr : SavableItemLoader::CloneItemNow(*original.GetSavableItem());
    if (!clone)
        return engine::Copy(original);
    if (const std::string id = original.InstanceID(); PersistentItemsData::IsItemPersistent(id)) {
        PersistentItemsData::SaveToList(clone->InstanceID());
        PersistentItemsData::RemoveFromList(id);
    }
    return *clone->Get<ItemDraggable>();
}

// True for an item inside another draggable item, but not for one that lies in a container whose
// own item is not draggable.
bool TravelsWithHolder(const Ref<ItemDraggable>& item)
{
    const ItemsContainer* container = item->GetParentContainer();
    return container && container->SelfItem()->As<ItemDraggable>();
}

} // namespace

void DeliveryConveyor::SpawnItemsInFinishZone(Items items, SpawnMode spawnMode, const RewardData* rewardData)
{
    ClearBelt();
    Vec3 start = EndPosition(false);
    if (rewardData) {
        const Items rewards = rewardData->InstantiateRewards();
        SetupItems(rewards, start.x);
        float widest = 0;
        for (const Ref<ItemDraggable>& reward : rewards)
            widest = std::max(widest, SizeOf(*reward).x);
        // Moves the start back by the widest reward, against the direction of travel. On a belt
        // running left from 10 with a widest reward of 2, the other items start at 12, behind the
        // rewards.
        start.x -= SignOf(direction) * widest;
    }

    switch (spawnMode) {
    case SpawnMode::SeparateItems:
        // Replaces the entries of this method's own copy of the list, so the caller still holds
        // the originals and can destroy them.
        for (Ref<ItemDraggable>& item : items)
            item = Clone(*item);
        SetupItems(items, start.x);
        break;
    case SpawnMode::ItemsInBox:
        SpawnInBox(items, start);
        break;
    case SpawnMode::TeleportItems:
        // Contents move along with their holder. Adding them to the belt as well would take them
        // out of it.
        std::erase_if(items, TravelsWithHolder);
        for (const Ref<ItemDraggable>& item : items)
            item->GetOrderController()->ResetOrder(*item);
        SetupItems(items, start.x);
        break;
    }

    // Has to be a named local declared before the save, so that it is alive during that call.
    const SaveWithNext waiting;
    savableStaticContainer->SaveData(); // with the records of what lies on it
}

engine::Vec2 DeliveryConveyor::SizeOf(const ItemDraggable& item) const
{
    return item.GetBoundsCollider()->GetSizeForItem(item, placement->PlacementRotation());
}

void DeliveryConveyor::SortByHeight(Items& items) const
{
    // Items of equal height keep their order.
    std::ranges::stable_sort(items, {}, [this](const Ref<ItemDraggable>& item) { return SizeOf(*item).y; });
}

/// The lowest item in front, so that none hides another.
void DeliveryConveyor::SetupItems(Items items, float startX)
{
    const auto* area = placement->As<IAreaWithDepth>();
    const float depth = area ? std::abs(area->GetTopY() - area->GetBottomY()) : 0;
    float y = area ? area->GetBottomY() : 0;
    SortByHeight(items);
    for (const Ref<ItemDraggable>& item : items) {
        // Half the width is added along the direction of travel, so the rear edges line up at
        // startX whatever the widths.
        item->GetTransform().SetPosition({startX + SignOf(direction) * SizeOf(*item).x / 2, y});
        itemsContainer->AddItem(*item);
        // With a depth of 3 and three items, they lie at 0, 1 and 2 above the bottom. Without an
        // area that has depth, they all lie at y 0.
        y += depth / static_cast<float>(items.size());
    }
}

void DeliveryConveyor::SpawnInBox(Items items, Vec3 start)
{
    // No box is made for an empty list.
    if (items.empty())
        return;
    ItemDraggable& box = engine::Copy(*boxPrefab);
    box.GetTransform().SetPosition(start);
    itemsContainer->AddItem(box);
    auto* inside = box.GetActionOfType<PlacementWithinAreaBase>();
    const BoundsCollider& bounds = *box.GetBoundsCollider();

    SortByHeight(items);
    // The list is sorted from low to high, so the tallest item goes in first.
    for (const Ref<ItemDraggable>& original : std::views::reverse(items)) {
        ItemDraggable& item = Clone(*original);
        // Placed at a random x within the box's bounds before it is handed over. If the box has no
        // such placement or refuses the item, it lies on the belt at that spot.
        item.GetTransform().SetPosition(
            start.WithX(engine::Random::Number(bounds.GetLeftPos().x, bounds.GetRightPos().x)));
        if (inside && inside->CanInteractWith(item))
            item.StartInteractionFromOutside(*inside);
        else
            itemsContainer->AddItem(item);
    }
}

} // namespace Delivery
