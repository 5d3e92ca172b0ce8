/*
 * Keeps animation controllers and particles in step with a ClickActionStateChanger. Created
 * subscribes to its changes and applies the state it is already in. From then on,
 * OnClickStateChanged sends each controller to Run or Rest, and plays or stops the particles. The
 * derived classes only supply the controllers and say whether the loop may start at a random
 * point. All clips share track 0, so a new clip takes the place of the previous one.
 */
#include "game/items/clicks/ClickActionSpineAnimationToggle.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickActionStateChanger.h"

using engine::Ref;
using engine::TrackEntry;

namespace VidorudIvode {

void AnimationToggleBase::Fields(engine::FieldVisitor& f)
{
    f("particles", particles);
    f("animationReference", animationReference);
    f("clickActionStateChanger", clickActionStateChanger);
    f("hasIdleAnim", hasIdleAnim);
    f("idleAnim", idleAnim);
    f("hasStartAnim", hasStartAnim);
    f("startAnim", startAnim);
    f("endAnim", endAnim);
}

void AnimationToggleBase::Created()
{
    if (!clickActionStateChanger)
        return;
    clickActionStateChanger->OnClickStateChanged.Add(this, &AnimationToggleBase::OnClickStateChanged);
    // The subscription reports later changes only, so the present state is applied here by hand.
    // Passing false makes a running machine begin in its loop, without the start clip.
    OnClickStateChanged(clickActionStateChanger->CurrentState(), false);
}

void AnimationToggleBase::OnClickStateChanged(int state, bool playerClicked)
{
    const bool on = state != 0;
    for (const Ref<AnimationsController>& controller : Controllers())
        if (controller && on)
            Run(*controller, playerClicked);
        else if (controller)
            Rest(*controller, playerClicked);
    for (const Ref<engine::ParticleSystem>& effect : particles)
        if (effect && on)
            effect->Play();
        else if (effect)
            effect->Stop();
}

void AnimationToggleBase::Run(AnimationsController& controller, bool playerClicked)
{
    controller.SetEmptyAnimation(0, 0);
    // The start clip hands over to the loop when it completes. Without it the loop starts
    // directly, and its start time is randomized only if the player did not cause the change, so
    // that a machine just switched on is seen from the beginning.
    if (playerClicked && hasStartAnim)
        controller.SetAnimation(startAnim, 0).SetOnComplete(this, [this, &controller](TrackEntry&) {
            controller.SetAnimation(animationReference, 0).SetLoop(true);
        });
    else
        controller.SetAnimation(animationReference, 0)
            .RandomizeStartTime(BeginsAnywhere() && !playerClicked)
            .SetLoop(true);
}

void AnimationToggleBase::Rest(AnimationsController& controller, bool playerClicked)
{
    // The end clip needs a change by the player, hasStartAnim and no idle clip. With both flags
    // set, endAnim is not played and the machine goes straight to idleAnim.
    if (playerClicked && hasStartAnim && !hasIdleAnim) {
        controller.SetAnimation(endAnim, 0).SetOnComplete(this, [&controller](TrackEntry&) {
            controller.SetEmptyAnimation(0, 0);
        });
        return;
    }
    controller.SetEmptyAnimation(0, 0);
    if (hasIdleAnim)
        controller.SetAnimation(idleAnim, 0).SetLoop(true);
}

void ClickActionSpineAnimationToggle::Fields(engine::FieldVisitor& f)
{
    f("animationsController", animationsController);
    AnimationToggleBase::Fields(f);
    f("randomizeStartTime", randomizeStartTime);
}

// BeginsAnywhere is not overridden for this class, so its loops do not get a random start.
void ClickActionMultipleSpineAnimationToggle::Fields(engine::FieldVisitor& f)
{
    f("animationsControllers", animationsControllers);
    AnimationToggleBase::Fields(f);
}

} // namespace VidorudIvode
