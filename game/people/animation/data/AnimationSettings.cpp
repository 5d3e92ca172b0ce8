/*
 * Implements the settings that carry data or start an animation; those that play something act on
 * the controller they are handed and change nothing in themselves.
 */
#include "game/people/animation/data/AnimationSettings.h"

#include "engine/reflection/Fields.h"
#include "game/people/animation/AnimationController.h"

namespace VidorudIvode {

void AnimationParamsItemRotate::Fields(engine::FieldVisitor& f)
{
    f("duration", duration);
    f("rotation", rotation);
}

void AnimationSettingEnableEmotion::Fields(engine::FieldVisitor& f) { f("animationData", animationData); }

void AnimationSettingEnableEmotion::PlayAnimation(AnimationController& controller) const
{
    if (animationData)
        controller.ForcePlayAnimation(*animationData, 0.0f);
}

void AnimationSettingSetAnimationOnPlacedInHand::TrySetAnimation(AnimationController& controller,
                                                                 AnimationData& data) const
{
    const AvatarState state = controller.GetAvatarState();
    // Tested before anything is stopped, so an incompatible state leaves the current upper pose
    // running. Otherwise that track is cleared without an ending before the new animation plays.
    if (data.IsIncompatibleWith(state))
        return;
    controller.StopAnimation(TrackName::PoseUpper, false);
    controller.PlayAnimation(data, {.skipStart = state == AvatarState::AvatarSelection});
}

} // namespace VidorudIvode
