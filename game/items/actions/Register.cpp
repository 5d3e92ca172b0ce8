/*
 * Adds the item action components to the engine's type registry, one line for each class. Shared
 * bases such as FlagAction, HoldActionBase and ActionSpineAnimationBase are left out, as only the
 * classes built on them are registered. A new action in this folder needs both its include and its
 * own line here.
 */
#include "game/items/actions/Register.h"

#include "engine/scene/Types.h"
#include "game/items/actions/ActionCustomHandPlacementRotation.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/actions/ActionGetHooked.h"
#include "game/items/actions/ActionOnPlaceDropAvatar.h"
#include "game/items/actions/ActionOnPlacedBlockClicks.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/HoldActions.h"
#include "game/items/actions/ItemAnimationActions.h"
#include "game/items/actions/StateEffects.h"
#include "game/items/actions/contact/Register.h"

void VidorudIvode::RegisterItemActions(engine::Types& types)
{
    types.Add<ActionBlockPacking>();
    types.Add<ActionBlockPlacements>();
    types.Add<ActionBlockPlacementToHand>();
    types.Add<ActionCreditCardProvider>();
    types.Add<ActionCustomHandPlacementRotation>();
    types.Add<ActionDraggableDestroyable>();
    types.Add<ActionFullyRotate>();
    types.Add<ActionGetHooked>();
    types.Add<ActionGetPlacedOnWall>();
    types.Add<ActionMoneyProvider>();
    types.Add<ActionMusicDisc>();
    types.Add<ActionOnPlaceDropAvatar>();
    types.Add<DropAvatarIfPlacedOnOtherAvatarChain>();
    types.Add<ActionPetFoodProvider>();
    types.Add<ActionRepairProvider>();
    // Has its own entry although its base ActionFullyRotate is registered too, since both are
    // complete actions.
    types.Add<ActionFullyRotateDuringState>();
    types.Add<ActionOnPlacedBlockClicks>();
    types.Add<ActionPlayAnimationOnDragStart>();
    types.Add<ActionPlayItemAnimation>();
    types.Add<ActionPlayParticles>();
    types.Add<ActionSpin>();
    types.Add<HoldActionChangeAnimationAlpha>();
    types.Add<HoldActionObjectStateChanger>();
    types.Add<HoldActionPlaySound>();
    // Contact actions have their own register function, so a caller of this one gets both groups.
    RegisterContactActions(types);
}
