#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"
#include "game/shops/conveyor/BeltLines.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace VidorudIvode {
class PositionRecorder;
}

namespace Delivery {

struct RewardData;

/// A belt of the delivery station. A run moves each item on it to the finish end.
class DeliveryConveyor final : public engine::Component {
public:
    using ItemDraggable = VidorudIvode::ItemDraggable;
    using Items = std::vector<engine::Ref<ItemDraggable>>;
    using MoveDirection = VidorudIvode::ConveyorDirection;
    ENGINE_NESTED_ENUM(FinishCondition, AllCurrentItemsReachedEndPosition = 0, InitialItemsReachedEndPosition = 1)
    /// Copies one by one; copies in a delivery box; or the items themselves.
    ENGINE_NESTED_ENUM(SpawnMode, SeparateItems = 0, ItemsInBox = 1, TeleportItems = 2)

    void StartConveyor();
    bool HasItemsOnTheWay() const;
    bool HoldsBox() const; // a delivery box that nobody has taken off yet
    void StopConveyor();
    /// Lays items or templates out at the start end, behind the rewards. All lie there when it returns. What an earlier
    /// run has brought steps down to the floor, or it would be hidden behind them.
    void SpawnItemsInFinishZone(Items items, SpawnMode spawnMode, const RewardData* rewardData = nullptr);
    void RespawnLines();

    engine::Event<const Items&> OnConveyorFinished; // with what has arrived, contents included
    // For the item and for each one inside it.
    engine::Event<ItemDraggable&> OnItemPlacedToConveyor;
    engine::Event<ItemDraggable&> OnItemRemovedFromConveyor;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { RespawnLines(); }
    void Update() override;

private:
    void OnItemPlaced(VidorudIvode::ItemBase& item);
    void OnItemRemoved(VidorudIvode::ItemBase& item);
    void DropAvatar(ItemDraggable& avatar);
    void ClearBelt();
    float DistanceToEnd(const ItemDraggable& item) const;
    void MoveItem(ItemDraggable& item, float step);
    bool IsRunFinished() const;
    Items AllItems() const;
    engine::Vec3 EndPosition(bool isFinish) const;

    engine::Vec2 SizeOf(const ItemDraggable& item) const;
    void SortByHeight(Items& items) const;
    void SetupItems(Items items, float startX);
    void SpawnInBox(Items items, engine::Vec3 start);

    float speed = 4;
    MoveDirection direction = MoveDirection::Left;
    FinishCondition finishCondition = FinishCondition::AllCurrentItemsReachedEndPosition;
    engine::Ref<ItemDraggable> boxPrefab;
    engine::Ref<VidorudIvode::PlacementBase> placement;
    engine::Ref<VidorudIvode::ItemsContainer> itemsContainer;
    engine::Ref<VidorudIvode::PositionRecorder> gatesPosRecorder; // its target pose is open
    engine::Ref<VidorudIvode::SavableStaticContainer> savableStaticContainer;
    float linesSpacing = 1;
    engine::Ref<engine::Object> leftPos;
    engine::Ref<engine::Object> rightPos;
    engine::Ref<engine::Object> linesSpawnContainer;
    engine::Ref<engine::Object> conveyorLinePrefab;

    bool isActive = false;
    SoundSystem::LoopingSound beltSound;
    VidorudIvode::BeltLines conveyorLines;
    Items initialItems; // on the belt since the run began
    Items finishedItems;
};

} // namespace Delivery
