/*
 * Registers the placement add-ons of this folder with the engine's type registry.
 * RegisterPlacement calls the one function here after its other registrars. A new add-on needs its
 * header among the includes and an Add call in the list, which is kept in alphabetical order.
 */
#include "game/placement/addons/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/addons/ActionFullyRotateAdditionalBounds.h"
#include "game/placement/addons/DestroyOnPlacement.h"
#include "game/placement/addons/DisableItemOverlapController.h"
#include "game/placement/addons/GlobalSortOrderController.h"
#include "game/placement/addons/ItemStackConverter.h"
#include "game/placement/addons/ItemStorage.h"
#include "game/placement/addons/MaskOnPlacementController.h"
#include "game/placement/addons/OnItemPlacementParticlesController.h"
#include "game/placement/addons/OverrideContainerSort.h"
#include "game/placement/addons/RobotScalesController.h"
#include "game/placement/addons/ScalesController.h"
#include "game/placement/addons/TrashBinController.h"

void VidorudIvode::RegisterPlacementAddOns(engine::Types& types)
{
    types.Add<ActionFullyRotateAdditionalBounds>();
    types.Add<DestroyOnPlacement>();
    types.Add<DisableItemOverlapController>();
    types.Add<GlobalSortOrderController>();
    // This one derives from ActionBase and not directly from Component, yet it is added in the
    // same way as the others.
    types.Add<ItemStackConverter>();
    types.Add<ItemStorage>();
    types.Add<MaskOnPlacementController>();
    types.Add<OnItemPlacementParticlesController>();
    types.Add<OverrideContainerSort>();
    types.Add<RobotScalesController>();
    types.Add<ScalesController>();
    types.Add<TrashBinController>();
}
