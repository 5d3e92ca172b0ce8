#include "game/placement/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/AreaBoundsManager.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/ItemsContainer.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementCurves.h"

void VidorudIvode::RegisterPlacement(engine::Types& types)
{
    types.Add<AreaBoundsManager>();
    types.Add<InteractionsController>();
    types.Add<ItemsContainer>();
    types.Add<OverlapInteraction>();
    types.Add<PlacementBounceSO>();
    types.Add<PlacementCurveSO>();
}
