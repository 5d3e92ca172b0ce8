/*
 * Adds the cooking types to the registry that RegisterFood passes in.
 */
#include "game/food/cooking/Register.h"

#include "engine/scene/Types.h"
#include "game/food/cooking/ActionCookProvider.h"
#include "game/food/cooking/ActionCut.h"
#include "game/food/cooking/ActionFormDough.h"
#include "game/food/cooking/ActionPanItemsFlipHandler.h"
#include "game/food/cooking/ClickActionSpawnCooked.h"

void VidorudIvode::RegisterCooking(engine::Types& types)
{
    // Tools and the food they work on are separate types, such as ActionInitiateCut and ActionCut,
    // and each has its own line.
    types.Add<ActionCookProvider>();
    types.Add<ClickActionSpawnCooked>();
    types.Add<ActionCut>();
    types.Add<ActionInitiateCut>();
    types.Add<ClickActionCut>();
    types.Add<ActionFormDough>();
    types.Add<ActionFormBun>();
    types.Add<ActionInitiateFormDough>();
    types.Add<ActionPanItemsFlipHandler>();
}
