/*
 * Makes the floor types known to the engine. Two of them get an explicit order, because other
 * objects depend on them or they depend on others.
 */
#include "game/placement/floor/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/FloorPlacement.h"
#include "game/placement/floor/GridGround.h"
#include "game/placement/floor/GroundHeightManager.h"

void VidorudIvode::RegisterFloor(engine::Types& types)
{
    types.Add<FloorPlacement>();
    types.Add<AreaBoundsManager>().SetOrder(-20); // before the scroll controller
    types.Add<GroundHeightManager>();
    types.Add<GridGround>().SetOrder(100); // after the colliders it samples exist
    types.Add<BakedGridAsset>();
}
