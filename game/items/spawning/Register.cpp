/*
 * Adds the component classes for spawning, replacing and destroying items to the engine's type
 * registry. It works only on the registry passed in and keeps no state of its own.
 */
#include "game/items/spawning/Register.h"

#include "engine/scene/Types.h"
#include "game/items/spawning/ActionItemSwapAfterTime.h"
#include "game/items/spawning/ActionReplaceItemByAnimation.h"
#include "game/items/spawning/ClickActionDestroySelf.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/items/spawning/SpawnOnStart.h"
#include "game/items/spawning/SpawnSavableComponents.h"

void VidorudIvode::RegisterItemSpawning(engine::Types& types)
{
    types.Add<ClickActionSpawn>();
    types.Add<SpawnLimitSavableComponent>();
    types.Add<SpawnSequentialSavableComponent>();
    types.Add<SpawnOnStart>();
    types.Add<ClickActionReplace>();
    // Builds on ClickActionReplace, yet is added separately, since each of the two is a component
    // in its own right.
    types.Add<ClickActionReplaceWithCondition>();
    types.Add<ActionReplace>();
    types.Add<ActionItemSwapAfterTime>();
    types.Add<ClickActionDestroySelf>();
    types.Add<ActionReplaceItemByAnimation>();
}
