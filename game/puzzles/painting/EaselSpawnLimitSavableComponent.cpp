/*
 * Connects the easel's list of spawned canvases with the base class for saving: SpawnedItems hands
 * the list out, and LoadSpawnedItems passes a saved record back to the easel.
 */
#include "game/puzzles/painting/EaselSpawnLimitSavableComponent.h"

#include "engine/reflection/Fields.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/puzzles/painting/PlacementEasel.h"

namespace VidorudIvode {

void EaselSpawnLimitSavableComponent::Fields(engine::FieldVisitor& f) { f("clickActionSpawn", clickActionSpawn); }

void EaselSpawnLimitSavableComponent::Validate()
{
    if (!clickActionSpawn)
        clickActionSpawn = Get<PlacementEasel>();
}

const SpawnedItemList* EaselSpawnLimitSavableComponent::SpawnedItems() const
{
    // Null when no easel was set and Validate found none.
    return clickActionSpawn ? &clickActionSpawn->SpawnedItems() : nullptr;
}

void EaselSpawnLimitSavableComponent::LoadSpawnedItems(const SpawnLimitData& record)
{
    clickActionSpawn->LoadSpawnedItems(record);
}

} // namespace VidorudIvode
