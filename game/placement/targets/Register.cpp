/*
 * Adds the component types of the placement targets, together with the actions that go with them,
 * to the type registry passed in. Nothing is created here and no type gets an explicit order. A
 * new target needs both its include above and its own Add line below.
 */
#include "game/placement/targets/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/targets/ActionStylingItemGetHooked.h"
#include "game/placement/targets/ClickActionRemoveGarland.h"
#include "game/placement/targets/PlacementActionCreditCard.h"
#include "game/placement/targets/PlacementActionMoney.h"
#include "game/placement/targets/PlacementActionMusicDisc.h"
#include "game/placement/targets/PlacementActionPetFood.h"
#include "game/placement/targets/PlacementClothesHanger.h"
#include "game/placement/targets/PlacementGarland.h"
#include "game/placement/targets/PlacementHook.h"
#include "game/placement/targets/PlacementInLine.h"
#include "game/placement/targets/PlacementOnWall.h"
#include "game/placement/targets/PlacementPictureFrame.h"

void VidorudIvode::RegisterPlacementTargets(engine::Types& types)
{
    types.Add<ActionStylingItemGetHooked>();
    types.Add<ClickActionRemoveGarland>();
    types.Add<PlacementActionCreditCard>();
    types.Add<PlacementActionMoney>();
    types.Add<PlacementActionMusicDisc>();
    types.Add<PlacementActionPetFood>();
    types.Add<PlacementClothesHanger>();
    types.Add<PlacementGarland>();
    types.Add<PlacementHook>();
    // Declared, like PlacementUILuggage further down, in one of the headers included above, though
    // none of them bears its name.
    types.Add<PlacementScienceWeight>();
    types.Add<PlacementInLine>();
    types.Add<PlacementUILuggage>();
    types.Add<PlacementOnWall>();
    types.Add<PlacementPictureFrame>();
}
