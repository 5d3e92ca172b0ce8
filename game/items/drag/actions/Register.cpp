/*
 * Adds the drag action components and the wheels extension to the engine's type registry in a
 * single call.
 */
#include "game/items/drag/actions/Register.h"

#include "engine/scene/Types.h"
#include "game/items/drag/actions/DragActionEffects.h"
#include "game/items/drag/actions/DragActionSlightRotation.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"
#include "game/items/drag/actions/DragActionUnfold.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/items/drag/actions/GroundSortingOrderWheelsExtension.h"

void VidorudIvode::RegisterDragActions(engine::Types& types)
{
    // Only the three concrete kinds are added. Their common base has pure virtual methods and
    // cannot be created, so a new kind needs its own line here.
    types.Add<DragActionUpdateSortOrderForRug>();
    types.Add<DragActionUpdateSortOrderForWall>();
    types.Add<DragActionUpdateSortOrderForCeilingLamps>();
    types.Add<DragActionChangeBounds>();
    types.Add<DragActionPlayParticles>();
    types.Add<DragActionPlaySpineAnimation>();
    types.Add<DragPlaySpineAnim>();
    types.Add<DragActionSlightRotation>();
    types.Add<DragActionUnfold>();
    types.Add<DragActionUpdateSortOrder>();
    types.Add<DragActionGroundSortingOrder>();
    types.Add<GroundSortingOrderWheelsExtension>();
}
