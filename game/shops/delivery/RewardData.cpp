/*
 * Spawns the items that a complete order earns, and names the reward settings for a FieldVisitor.
 * InstantiateRewards walks through rewardItems and returns the copies that stand on their own.
 */
#include "game/shops/delivery/RewardData.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/placements/PlacementStackable.h"

using namespace VidorudIvode;

namespace Delivery {

void RewardData::RewardItem::Fields(engine::FieldVisitor& f)
{
    f("Item", Item);
    f("SpawnCount", SpawnCount);
    f("UseStacking", UseStacking);
}

void RewardData::Fields(engine::FieldVisitor& f)
{
    f("OrderItemCount", OrderItemCount);
    f("rewardItems", rewardItems);
}

std::vector<engine::Ref<ItemDraggable>> RewardData::InstantiateRewards() const
{
    std::vector<engine::Ref<ItemDraggable>> rewards;
    for (const RewardItem& reward : rewardItems) {
        PlacementStackable* top = nullptr;
        // With UseStacking and a SpawnCount of 3, the first copy is loose and listed, the second
        // goes onto the first and the third onto the second. Without it top stays null, and three
        // loose copies are listed. A count of 0 spawns nothing.
        for (int i = 0; i < reward.SpawnCount; ++i) {
            ItemDraggable& item =
                top ? ItemDraggable::InstantiateAndStartAction(*reward.Item, top->GetTransform().Position(), *top)
                    : engine::Copy(*reward.Item);
            if (!top)
                rewards.emplace_back(item);
            top = reward.UseStacking ? item.GetActionOfType<PlacementStackable>() : nullptr;
        }
    }
    return rewards;
}

} // namespace Delivery
