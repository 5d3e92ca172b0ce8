/*
 * Adds the placement types to the engine's type registry: first those declared directly in this
 * folder, then the rest through one registrar per included subfolder. Calling RegisterPlacement is
 * enough to register all of them.
 */
#include "game/placement/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/OverlapDisableOnStateChange.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementCollider.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/addons/Register.h"
#include "game/placement/containers/Register.h"
#include "game/placement/effects/Register.h"
#include "game/placement/floor/Register.h"
#include "game/placement/placements/Register.h"
#include "game/placement/targets/Register.h"

void VidorudIvode::RegisterPlacement(engine::Types& types)
{
    types.Add<InteractionsController>();
    types.Add<OverlapInteraction>();
    types.Add<OverlapDisableOnStateChange>();
    types.Add<PlacementBounceSO>();
    types.Add<PlacementCurveSO>();
    types.Add<PlacementCollider>();

    // Each subfolder lists its types in its own registrar, so a type added to a subfolder belongs
    // there and not in the list above.
    RegisterContainers(types);
    RegisterFloor(types);
    RegisterPlacements(types);
    RegisterPlacementTargets(types);
    RegisterContainerEffects(types);
    RegisterPlacementAddOns(types);
}
