/*
 * Adds the classes for avatar hands, and for the actions of items held in them, to the given type
 * collection. A single call covers them all, and each class is passed only as a template argument,
 * so its full header is included here.
 */
#include "game/people/hands/Register.h"

#include "engine/scene/Types.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/BothHandsPlacement.h"
#include "game/people/hands/ClickActionPlayInstrument.h"
#include "game/people/hands/FacePlacement.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/hands/HeldItemActions.h"
#include "game/people/hands/MouthPlacement.h"
#include "game/people/hands/SeekItemController.h"
#include "game/people/hands/SeekItemsManager.h"

void VidorudIvode::RegisterHands(engine::Types& types)
{
    // The entries are in alphabetical order and each class appears once, which makes a forgotten
    // or doubled one easy to spot.
    types.Add<ActionHandPlacementSpineAnimation>();
    types.Add<ActionPlayAnimationOnPlacedInHand>();
    types.Add<ActionProvideAnimationsBase>();
    types.Add<ActionReceiveAnimationsBase>();
    types.Add<ActionSpawnItemWorldSpace>();
    types.Add<AvatarItemsController>();
    types.Add<BothHandsPlacement>();
    types.Add<ClickActionPlayInstrument>();
    types.Add<FacePlacement>();
    types.Add<HandPlacement>();
    types.Add<HandPlacementSortingOrderController>();
    types.Add<MouthPlacement>();
    types.Add<SeekItemController>();
    types.Add<SeekItemsManager>();
}
