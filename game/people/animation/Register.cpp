/*
 * Adds the avatar animation types to the engine's type registry in groups: controllers, data,
 * conditions, actions and settings. The actions are listed in RegisterAnimationActions, which is
 * called from here, so a caller needs just the one call.
 */
#include "game/people/animation/Register.h"

#include "engine/scene/Types.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/animation/ClickActionPlayCharacterAnimation.h"
#include "game/people/animation/actions/Register.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/animation/data/AvatarConditions.h"
#include "game/people/animation/data/HeldItemConditions.h"
#include "game/people/animation/data/LinkedItemsDataSO.h"
#include "game/people/animation/events/AnimationEventsController.h"

// A new condition or controller needs its own line here. A new action belongs in the actions' list
// instead, and a new marker setting in ANIMATION_MARKER_SETTINGS, from where it arrives without a
// change to this function.
void VidorudIvode::RegisterAvatarAnimation(engine::Types& types)
{
    types.Add<AnimationController>();
    types.Add<AnimationEventsController>();
    types.Add<AvatarDataController>();
    types.Add<ClickActionPlayCharacterAnimation>();

    types.Add<AnimationData>();
    types.Add<AnimationSet>();
    types.Add<AnimationsData>();
    types.Add<LinkedItemsDataSO>();
    types.Add<ThrowData>();

    types.Add<AnimationConditionCanDrink>();
    types.Add<AnimationConditionCuttingPaper>();
    types.Add<AnimationConditionDough>();
    types.Add<AnimationConditionDrinkEmpty>();
    types.Add<AnimationConditionPouringFlask>();
    types.Add<AnimationConditionDrawingPaper>();
    types.Add<AnimationConditionHasItemsInside>();
    types.Add<AnimationConditionHasToothbrush>();
    types.Add<AnimationConditionHoldingItem>();
    types.Add<AnimationConditionIncompatibleWithAnimations>();
    types.Add<AnimationConditionIncompatibleWithSpecificStylingItem>();
    types.Add<AnimationConditionRamp>();
    types.Add<AnimationConditionSpecificStylingItem>();
    types.Add<AnimationConditionTrackIsEmpty>();

    RegisterAnimationActions(types);

    types.Add<AnimationParamsItemRotate>();
    types.Add<AnimationSettingEnableEmotion>();
    types.Add<AnimationSettingSetAnimationOnPlacedInHand>();
// The list macro applies this helper to its names, so an entry Foo becomes types.Add<Foo>(); with
// the semicolon included, which is why the next line has none.
#define REGISTER_SETTING(Name) types.Add<Name>();
    ANIMATION_MARKER_SETTINGS(REGISTER_SETTING)
#undef REGISTER_SETTING
}
