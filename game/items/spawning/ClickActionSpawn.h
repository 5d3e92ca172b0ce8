#pragma once

#include "game/items/clicks/ClickActionBase.h"
#include "game/items/spawning/CustomSpawnRule.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/placement/Forward.h"
#include "game/placement/SpawnAreaInfo.h"

#include <string>
#include <vector>

namespace engine {
struct PointerEvent;
}

namespace VidorudIvode {

/// A dispenser: each tap makes a new item. At its limit it first removes an untouched one, if
/// there is any (SpawnedItemList::MakeRoom).
class ClickActionSpawn : public ClickActionBase {
public:
    void ExecuteSpawnAction();
    /// Null when there is nothing to pick from.
    virtual ItemDraggable* GetRandomPrefab();
    std::vector<std::string> GetSpawnablePrefabsNames() const;

    const SpawnedItemList& SpawnedItems() const { return spawnedItems; }
    void LoadSpawnedItems(const SpawnLimitData& record);
    /// Forgets the item, which lets a SpawnOnlyOnce dispenser spawn again.
    void RemoveItem(const ItemBase& item) { spawnedItems.Remove(item); }
    static bool CanBeRemoved(const ItemBase& item) { return SpawnedItemList::CanBeRemoved(item); }

    int CurrentSequentialIndex() const { return currentSequentialIndex; }
    /// An index outside the template list starts again at 0.
    void SetSequentialIndex(int index);

    engine::Event<> ActionsBeforeSpawn;
    engine::Event<> ActionsAfterSpawn;
    engine::Event<ItemDraggable&> OnItemSpawnAction;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;
    virtual void SpawnItem();

    /// A copy on its way to the target. Null, with an error in the log, when the target placement is missing.
    ItemDraggable* Instantiate(const ItemDraggable& prefab);
    /// Counts the item towards the limit and raises OnItemSpawnAction.
    void AddSpawned(ItemDraggable& item);
    void CheckSpawnAreas();
    std::string ParentName() const;

private:
    void OnPointerDown(const engine::PointerEvent&) { ExecuteSpawnAction(); }
    ItemDraggable* PickPrefab();
    ItemDraggable* NextInSequence();

    int maxSpawnCount = 7; // -1: no limit
    bool overridePlaceSpeed = false;
    float placeSpeed = 25;
    std::vector<engine::Ref<ItemDraggable>> itemPrefabs;
    bool usePointerDown = false;
    engine::Ref<ClickPointerEvents> clickPointerEvents;
    CustomSpawnRule rule;
    bool saveNextIndex = false; // a designer's note: SpawnSequentialSavableComponent does the saving
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
    std::vector<engine::Ref<OverlapInteraction>> blockInteractionsForSpawn;

    SpawnedItemList spawnedItems;
    int currentSequentialIndex = 0;
};

} // namespace VidorudIvode
