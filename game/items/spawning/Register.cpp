#include "game/items/spawning/Register.h"

#include "engine/scene/Types.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/items/spawning/SpawnSavableComponents.h"

void VidorudIvode::RegisterItemSpawning(engine::Types& types)
{
    types.Add<ClickActionSpawn>();
    types.Add<SpawnLimitSavableComponent>();
    types.Add<SpawnSequentialSavableComponent>();
}
