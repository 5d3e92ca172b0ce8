#pragma once

#include "engine/core/Ref.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// How a dispenser picks its next template. None: at random.
ENGINE_ENUM(CustomItemSpawn, None, ChanceToSpawn, CustomSpawnInterval, SpawnOnlyOnce, Sequentially)

/// Mixes a special template in among a dispenser's ordinary ones.
struct CustomSpawnRule {
    CustomItemSpawn customItemSpawn = CustomItemSpawn::None;
    engine::Ref<ItemDraggable> customItemPrefab;
    int percentageChanceToSpawn = 0;
    int customItemInterval = 0; // 0: never; -1: always
    int currentCustomItemInterval = 0;

    /// Call it once for each spawn: it counts, or draws a random number.
    bool IsNextSpecial();

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
