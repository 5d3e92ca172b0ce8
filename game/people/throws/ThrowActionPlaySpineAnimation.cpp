/*
 * Loops one clip on an item's animation track while it is thrown, then goes back to an idle clip.
 * EventThrowItem calls the start after the launch, and the end from the landing callback that it
 * gives to Flight::KeepInFront.
 */
#include "game/people/throws/ThrowActionPlaySpineAnimation.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"

namespace VidorudIvode {

void ThrowActionPlaySpineAnimation::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("trackIndex", trackIndex);
    f("animationsControl", animationsControl);
    f("throwedAnim", throwedAnim);
    f("idleAnim", idleAnim);
}

void ThrowActionPlaySpineAnimation::SetAnimationOnThrowStart()
{
    animationsControl->SetAnimation(throwedAnim, trackIndex).SetLoop(true);
}

void ThrowActionPlaySpineAnimation::StopAnimationOnThrowEnd()
{
    animationsControl->AddAnimation(trackIndex, idleAnim, true);
}

} // namespace VidorudIvode
