/*
 * Spawns a set of items unless some of an earlier set can still be found. SwitchedOn and Restore
 * both lead to ScheduleSpawn, whose routine waits for the saved items, takes the recorded ones
 * into spawnedItems and then spawns if that list is empty. Spawn sends each template either into a
 * container or to a target position and adds the result to the list, from which State builds the
 * next record. isPending marks the time before that decision, when the list does not yet stand for
 * what was saved.
 */
#include "game/items/spawning/SpawnOnStart.h"

#include "engine/core/Log.h"
#include "engine/time/Routines.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

using engine::Ref;
using engine::Vec3;

namespace VidorudIvode {

void SpawnOnStart::Fields(engine::FieldVisitor& f)
{
    f("itemPrefabs", itemPrefabs);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("blockInteractionsForSpawn", blockInteractionsForSpawn);
    f("spawnRandomItems", spawnRandomItems);
    f("randomItemCount", randomItemCount);
}

// Restore may come while the routine is waiting. No second one starts then, and the running one
// reads the new loadedData when it resumes. While the component is off nothing starts, and
// SwitchedOn tries again.
void SpawnOnStart::ScheduleSpawn()
{
    if (isPending && IsOn() && !engine::Routines::IsRunning(spawnRoutine))
        spawnRoutine = StartRoutine(SpawnWhenItemsAreLoaded());
}

/// Deciding any earlier would find none of the saved items, and spawn a second set.
engine::Routine SpawnOnStart::SpawnWhenItemsAreLoaded()
{
    co_await engine::EndOfFrame();
    co_await engine::Until(
        [] { return !SavableItemsManager::Instance() || SavableItemsManager::OnItemsLoaded().HasFired(); });
    isPending = false;
    // Must come before the check in ExecuteSpawnAction: one recorded item that is found, say one
    // of three, is enough to stop a new set.
    if (loadedData)
        LoadSpawnedItems(*loadedData);
    ExecuteSpawnAction();
}

void SpawnOnStart::ExecuteSpawnAction()
{
    if (!spawnedItems.IsEmpty())
        return;
    const ReceiverBlock blocked(blockInteractionsForSpawn);
    if (spawnRandomItems)
        SpawnRandomItems();
    else
        SpawnAllItems();
}

void SpawnOnStart::SpawnAllItems() { Spawn(itemPrefabs); }

void SpawnOnStart::SpawnRandomItems()
{
    if (itemPrefabs.empty())
        return engine::LogError("{} has no templates to pick from", GetObject().Path());
    std::vector<Ref<ItemDraggable>> picked;
    // Picks can repeat, and the number of templates caps them: a count of 5 with 3 templates gives
    // 3 picks, perhaps with the same one twice. Spawn skips null picks.
    while (std::ssize(picked) < randomItemCount && picked.size() < itemPrefabs.size())
        picked.emplace_back(GetRandomPrefab());
    Spawn(picked);
}

void SpawnOnStart::Spawn(const std::vector<Ref<ItemDraggable>>& prefabs)
{
    const Vec3 origin = spawnOriginInfo.GetPos(GetTransform().Position());
    const Vec3 target = spawnTargetInfo.GetPos(GetTransform().Position());
    const PlacementBase* placement =
        spawnTargetInfo.ShouldSpawnToPlacement() ? spawnTargetInfo.GetPlacement() : nullptr;
    ItemsContainer* container = placement ? placement->GetItemsContainer() : nullptr;
    for (const Ref<ItemDraggable>& prefab : prefabs)
        if (prefab)
            spawnedItems.Add(container ? SpawnIntoPlacement(*prefab, *container)
                                       : ItemDraggable::InstantiateItemAtTargetPos(*prefab, origin.XY(), target.XY()));
    spawnTargetInfo.ReapplyClosedState();
}

ItemDraggable& SpawnOnStart::SpawnIntoPlacement(const ItemDraggable& prefab, ItemsContainer& container) const
{
    const Vec3 atPlacement = spawnTargetInfo.GetPos({});
    Vec3 position = atPlacement;
    if (!spawnRandomItems)
        position = spawnOriginInfo.GetPos(atPlacement);
    else if (spawnTargetInfo.HasCustomAreas())
        position = spawnTargetInfo.GetRandomCustomAreaPos();

    ItemDraggable& item = engine::Copy(prefab);
    TransformExtensions::SetPosition(item.GetTransform(), position);
    container.AddItem(item);
    return item;
}

void SpawnOnStart::Restore(const SpawnLimitData& record)
{
    loadedData = record;
    isPending = true;
    ScheduleSpawn();
}

// Before the decision the list can be empty although items were saved, so the loaded record is
// passed on unchanged.
SpawnLimitData SpawnOnStart::State() const { return isPending && loadedData ? *loadedData : spawnedItems.ToRecord(); }

ComponentState SpawnOnStart::IsModified() const
{
    return loadedData && spawnedItems.Matches(*loadedData) ? ComponentState::Unmodified : ComponentState::Modified;
}

} // namespace VidorudIvode
