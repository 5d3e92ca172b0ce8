/*
 * Adds the component types of this folder to the given registry, then passes the same registry on
 * to the functions of the subfolders.
 */
#include "game/shops/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/ATMMachineController.h"
#include "game/shops/ClickActionSpawnWithDrag.h"
#include "game/shops/VerurPackingTableController.h"
#include "game/shops/checkout/Register.h"
#include "game/shops/conveyor/Register.h"
#include "game/shops/delivery/Register.h"
#include "game/shops/packing/Register.h"
#include "game/shops/storage/Register.h"

void VidorudIvode::RegisterShops(engine::Types& types)
{
    types.Add<ATMMachineController>();
    types.Add<ClickActionSpawnWithDrag>();
    // Added by itself, although its base class is already in the registry, because each concrete
    // type has its own entry.
    types.Add<ClickActionSpawnWithDragCooked>();
    types.Add<SpawnWithDragLimitSavableComponent>();
    types.Add<VerurPackingTableController>();

    RegisterCheckouts(types);
    RegisterConveyors(types);
    Delivery::RegisterDelivery(types);
    RegisterPacking(types);
    RegisterStorage(types);
}
