#include "game/placement/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/ActionCustomBase.h"
#include "game/placement/AreaBoundsManager.h"
#include "game/placement/GridGround.h"
#include "game/placement/GroundHeightManager.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/ItemsContainerWithDepth.h"
#include "game/placement/OverlapDisableOnStateChange.h"
#include "game/placement/PlacementCollider.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/PlacementSelf.h"
#include "game/placement/PlacementSnap.h"
#include "game/placement/PlacementSpecificItem.h"
#include "game/placement/PlacementSpecificSpot.h"
#include "game/placement/PlacementStackable.h"
#include "game/placement/PlacementWithinCustomShape.h"
#include "game/placement/SlidingDoorOverlapInteraction.h"

void VidorudIvode::RegisterPlacement(engine::Types& types)
{
    types.Add<AreaBoundsManager>();
    types.Add<GroundHeightManager>();
    types.Add<GridGround>().SetOrder(100); // looks at what is there by then
    types.Add<BakedGridAsset>();

    types.Add<InteractionsController>();
    types.Add<OverlapInteraction>();
    types.Add<SlidingDoorOverlapInteraction>();
    types.Add<OverlapDisableOnStateChange>();
    types.Add<ItemsContainer>().SetOrder(-1); // others begin with what lies in it
    types.Add<ItemsContainerWithDepth>().SetOrder(-1);

    types.Add<PlacementBounceSO>();
    types.Add<PlacementCurveSO>();
    types.Add<PlacementCollider>();
    types.Add<ActionCustomBase>();
    types.Add<PlacementSelf>();
    types.Add<PlacementSelfWithDepth>();
    types.Add<PlacementWithinArea>();
    types.Add<PlacementWithinBox>();
    types.Add<PlacementWithinCustomShape>();
    types.Add<CustomShape>();
    types.Add<ShapeLine>();
    types.Add<PlacementSpecificSpot>();
    types.Add<PlacementSpecificSpotWithDirection>();
    types.Add<PlacementGarden>();
    types.Add<PlacementWithoutStacks>();
    types.Add<PlacementSpecificItem>();
    types.Add<PlacementStackable>();
    types.Add<ActionCustomPivotStackable>();
    types.Add<PlacementSnap>();
}
