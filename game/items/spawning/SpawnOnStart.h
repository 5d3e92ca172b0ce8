#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/placement/Forward.h"
#include "game/placement/SpawnAreaInfo.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Fills a place with items on the first visit, and again on a later one when none of them is left
/// free in the scene.
class SpawnOnStart : public engine::Component, public SavableComponent<SpawnLimitData> {
public:
    const std::vector<engine::Ref<ItemDraggable>>& ItemPrefabs() const { return itemPrefabs; }
    ItemDraggable* GetRandomPrefab() const { return PickRandomPrefab(itemPrefabs, *this); }
    void LoadSpawnedItems(const SpawnLimitData& record) { spawnedItems.Load(record); }

    SpawnLimitData State() const override;
    void Restore(const SpawnLimitData& record) override;
    SpawnLimitData Defaults() const override { return {}; }
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override { ScheduleSpawn(); }

protected:
    virtual void SpawnAllItems();

private:
    void ScheduleSpawn();
    engine::Routine SpawnWhenItemsAreLoaded();
    void ExecuteSpawnAction();
    void SpawnRandomItems();
    void Spawn(const std::vector<engine::Ref<ItemDraggable>>& prefabs);
    ItemDraggable& SpawnIntoPlacement(const ItemDraggable& prefab, ItemsContainer& container) const;

    std::vector<engine::Ref<ItemDraggable>> itemPrefabs;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
    std::vector<engine::Ref<OverlapInteraction>> blockInteractionsForSpawn;
    bool spawnRandomItems = false;
    int randomItemCount = 0;

    SpawnedItemList spawnedItems;
    std::optional<SpawnLimitData> loadedData;
    bool isPending = true; // the spawn is yet to be decided; a save meanwhile keeps the loaded record
    engine::RoutineId spawnRoutine = 0;
};

} // namespace VidorudIvode
