#include "game/items/spawning/SpawnSavableComponents.h"

#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/saving/SavableItemsManager.h"

#include <utility>

namespace VidorudIvode {

namespace {

struct SequentialSpawnData {
    int currSequentialIndex = 0;
    void Fields(engine::FieldVisitor& f) { f("currSequentialIndex", currSequentialIndex); }
};

} // namespace

void SpawnLimitSaverBase::LoadComponentDataFromJSON(const std::string& json)
{
    SpawnLimitData record;
    if (!engine::FromJson(json, record))
        return;
    loadedData = std::move(record);
    if (!std::exchange(isWaitingForItems, true))
        SavableItemsManager::OnItemsLoaded().Subscribe(this, &SpawnLimitSaverBase::HandBackItems);
}

void SpawnLimitSaverBase::HandBackItems()
{
    SavableItemsManager::OnItemsLoaded().Unsubscribe(this, &SpawnLimitSaverBase::HandBackItems);
    if (std::exchange(isWaitingForItems, false) && SpawnedItems())
        LoadSpawnedItems(*loadedData);
}

std::string SpawnLimitSaverBase::GetComponentDataJSON() const
{
    if (isWaitingForItems)
        return engine::ToJson(*loadedData);
    return engine::ToJson(SpawnedItems() ? SpawnedItems()->ToRecord() : SpawnLimitData());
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
    clickActionSpawn->LoadSpawnedItems(record);
}

void SpawnSequentialSavableComponent::Fields(engine::FieldVisitor& f) { f("clickActionSpawn", clickActionSpawn); }

void SpawnSequentialSavableComponent::Validate()
{
    if (!clickActionSpawn)
        clickActionSpawn = Get<ClickActionSpawn>();
}

void SpawnSequentialSavableComponent::LoadComponentDataFromJSON(const std::string& json)
{
    SequentialSpawnData record;
    if (!clickActionSpawn || !engine::FromJson(json, record))
        return;
    lastSavedIndex = record.currSequentialIndex;
    clickActionSpawn->SetSequentialIndex(lastSavedIndex);
}

std::string SpawnSequentialSavableComponent::GetComponentDataJSON() const
{
    return engine::ToJson(SequentialSpawnData{clickActionSpawn ? clickActionSpawn->CurrentSequentialIndex() : 0});
}

/// An index that has come round to the loaded one may still differ from a save made in between.
ComponentState SpawnSequentialSavableComponent::IsModified() const
{
    const bool isAsLoaded = clickActionSpawn && clickActionSpawn->CurrentSequentialIndex() == lastSavedIndex;
    return isAsLoaded ? ComponentState::Unknown : ComponentState::Modified;
}

} // namespace VidorudIvode
