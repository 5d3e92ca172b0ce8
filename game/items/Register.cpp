/*
 * Adds item types to the engine's type table, first the ones listed here, then those of the
 * subfolders through their own register functions. One call to RegisterItems therefore covers them
 * all.
 */
#include "game/items/Register.h"

#include "engine/scene/Types.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/ItemID.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/Register.h"
#include "game/items/clicks/Register.h"
#include "game/items/colliders/Register.h"
#include "game/items/drag/Register.h"
#include "game/items/looks/Register.h"
#include "game/items/sounds/Register.h"
#include "game/items/spawning/Register.h"

void VidorudIvode::RegisterItems(engine::Types& types)
{
    // ItemDraggableBase is abstract and has no entry of its own. ItemIDMapper is a plain struct
    // stored inside ItemIDMapperContainer, not a component.
    types.Add<GlobalParamsSO>();
    types.Add<GlobalParams>();
    types.Add<ItemEvents>();
    types.Add<ItemBase>();
    types.Add<ItemDraggable>();
    types.Add<ItemID>();
    types.Add<ItemIDMapperContainer>();

    RegisterItemActions(types);
    RegisterItemClicks(types);
    RegisterItemDrag(types);
    RegisterItemColliders(types);
    RegisterItemLooks(types);
    RegisterItemSounds(types);
    RegisterItemSpawning(types);
}
