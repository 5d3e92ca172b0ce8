/*
 * Adds the animation types to the engine's type collection in a single call, so a new type of this
 * folder needs its own line here.
 */
#include "game/animation/Register.h"

#include "engine/scene/Types.h"
#include "game/animation/AnimationDataSavableComponent.h"
#include "game/animation/AnimationStarters.h"
#include "game/animation/AnimationsController.h"
#include "game/animation/SoftBonesFollower.h"

void VidorudIvode::RegisterAnimation(engine::Types& types)
{
    types.Add<AnimationsController>();
    types.Add<AnimationsControllerSetAnimation>();
    types.Add<SpineAnimationPlayWithRandomDelay>();
    types.Add<SoftBonesFollower>();
    types.Add<AnimationDataSavableComponent>();
}
