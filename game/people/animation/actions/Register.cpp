/*
 * Adds the animation actions to the type registry, gathered from the drop, item, look, seat and
 * track headers. RegisterAvatarAnimation calls it between the conditions and the settings, so it
 * needs no call of its own.
 */
#include "game/people/animation/actions/Register.h"

#include "engine/scene/Types.h"
#include "game/people/animation/actions/DropActions.h"
#include "game/people/animation/actions/ItemActions.h"
#include "game/people/animation/actions/LookActions.h"
#include "game/people/animation/actions/SeatActions.h"
#include "game/people/animation/actions/TrackActions.h"

// Nothing else here ties an action class to the registry: one without a line still compiles but is
// not added by this call. The actions stand in alphabetical order, which makes a gap easy to spot,
// and OverrideOffset follows as the one entry outside that run. The lines do not use each other's
// results.
void VidorudIvode::RegisterAnimationActions(engine::Types& types)
{
    types.Add<AnimationActionChangeAvatarPlacement>();
    types.Add<AnimationActionChangeState>();
    types.Add<AnimationActionDisableBoneFollowers>();
    types.Add<AnimationActionDropBigItems>();
    types.Add<AnimationActionDropItemsFromBothHands>();
    types.Add<AnimationActionDropItemsFromLeftHand>();
    types.Add<AnimationActionDropItemsFromOtherHand>();
    types.Add<AnimationActionDropStackedItems>();
    types.Add<AnimationActionInvertDirection>();
    types.Add<AnimationActionPauseAnimationTrack>();
    types.Add<AnimationActionPlayAnimationOnPlacedInHand>();
    types.Add<AnimationActionPlayItemEndingAnimation>();
    types.Add<AnimationActionPlayItemLoopingAnimation>();
    types.Add<AnimationActionPlayItemPersistentAnimation>();
    types.Add<AnimationActionPlayParticles>();
    types.Add<AnimationActionRemoveSkin>();
    types.Add<AnimationActionSetAttachments>();
    types.Add<AnimationActionSetCustomLayer>();
    types.Add<AnimationActionSetItemActive>();
    types.Add<AnimationActionSetRandomStateToggle>();
    types.Add<AnimationActionSetSlotsToSetupPose>();
    types.Add<AnimationActionSetTimeScaleByAvatarAlpha>();
    types.Add<AnimationActionStandUpFromSitState>();
    types.Add<AnimationActionStopAnimation>();
    types.Add<AnimationActionStopAnimationTrack>();
    types.Add<AnimationActionStopParticles>();
    types.Add<AnimationActionToggleCharacterWalkController>();
    types.Add<OverrideOffset>();
}
