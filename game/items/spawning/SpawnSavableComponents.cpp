/*
 * Carries a spawner's progress over a save and load: the items it has made, and its index in a
 * sequence. The ids of items mean nothing until those are loaded, so Restore stores the record and
 * subscribes, and HandBackItems passes it to the spawner later. The index needs no loaded items
 * and is set directly in Restore. Both savers read their state from a ClickActionSpawn, which
 * Validate looks up if none is assigned.
 */
#include "game/items/spawning/SpawnSavableComponents.h"

#include "engine/scene/Object.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/saving/SavableItemsManager.h"

#include <utility>

namespace VidorudIvode {

void SpawnLimitSaverBase::Restore(const SpawnLimitData& record)
{
    loadedData = record;
    // A second Restore before the items are loaded replaces the record but must not subscribe
    // again. The flag is set before Subscribe runs, so a handler called from inside it would
    // already do its work.
    if (!std::exchange(isWaitingForItems, true))
        SavableItemsManager::OnItemsLoaded().Subscribe(this, &SpawnLimitSaverBase::HandBackItems);
}

void SpawnLimitSaverBase::HandBackItems()
{
    SavableItemsManager::OnItemsLoaded().Unsubscribe(this, &SpawnLimitSaverBase::HandBackItems);
    if (std::exchange(isWaitingForItems, false) && SpawnedItems())
        LoadSpawnedItems(*loadedData);
}

SpawnLimitData SpawnLimitSaverBase::State() const
{
    if (isWaitingForItems)
        return *loadedData;
    return SpawnedItems() ? SpawnedItems()->ToRecord() : SpawnLimitData();
}

ComponentState SpawnLimitSaverBase::IsModified() const
{
    const bool isAsLoaded = loadedData && SpawnedItems() && SpawnedItems()->Matches(*loadedData);
    return isAsLoaded ? ComponentState::Unmodified : ComponentState::Modified;
}

void SpawnLimitSavableComponent::Fields(engine::FieldVisitor& f) { f("clickActionSpawn", clickActionSpawn); }

void SpawnLimitSavableComponent::Validate()
{
    if (!clickActionSpawn)
        clickActionSpawn = Get<ClickActionSpawn>();
}

const SpawnedItemList* SpawnLimitSavableComponent::SpawnedItems() const
{
    return clickActionSpawn ? &clickActionSpawn->SpawnedItems() : nullptr;
}

void SpawnLimitSavableComponent::LoadSpawnedItems(const SpawnLimitData& record)
{
    // Needs no null check, since HandBackItems calls this after SpawnedItems() has returned a
    // list, which takes a spawner.
    clickActionSpawn->LoadSpawnedItems(record);
}

void SpawnSequentialSavableComponent::Fields(engine::FieldVisitor& f) { f("clickActionSpawn", clickActionSpawn); }

void SpawnSequentialSavableComponent::Validate()
{
    if (!clickActionSpawn)
        clickActionSpawn = Get<ClickActionSpawn>();
}

void SpawnSequentialSavableComponent::Restore(const SequentialSpawnData& record)
{
    if (!clickActionSpawn)
        return;
    lastSavedIndex = record.currSequentialIndex;
    clickActionSpawn->SetSequentialIndex(lastSavedIndex);
}

SequentialSpawnData SpawnSequentialSavableComponent::State() const
{
    return {clickActionSpawn ? clickActionSpawn->CurrentSequentialIndex() : 0};
}

/// An index that has come round to the loaded one may still differ from a save made in between.
ComponentState SpawnSequentialSavableComponent::IsModified() const
{
    const bool isAsLoaded = clickActionSpawn && clickActionSpawn->CurrentSequentialIndex() == lastSavedIndex;
    return isAsLoaded ? ComponentState::Unknown : ComponentState::Modified;
}

} // namespace VidorudIvode
