/*
 * Starts and stops a spin and a particle system according to the number of a state. When told to
 * use a state changer, both components subscribe to it in Started and replay its current state
 * through the same handler. Otherwise they wait for other code to call them.
 */
#include "game/items/actions/StateEffects.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/items/clicks/ClickActionStateChanger.h"

using engine::Tween;

namespace VidorudIvode {

namespace {

/// Also applies the current state, which was restored before the start.
template <class Effect>
void FollowState(ClickActionStateChanger& changer, Effect& effect)
{
    changer.OnClickStateChanged.Add(&effect, &Effect::OnStateChangedAction);
    effect.OnStateChangedAction(changer.CurrentState(), false);
}

} // namespace

void ActionSpin::Fields(engine::FieldVisitor& f)
{
    f("shouldUseStateChanger", shouldUseStateChanger);
    f("stateChanger", stateChanger);
    f("spinDuration", spinDuration);
    f("shouldLoop", shouldLoop);
}

void ActionSpin::Started()
{
    if (shouldUseStateChanger && stateChanger)
        FollowState(*stateChanger, *this);
}

void ActionSpin::OnStateChangedAction(int state, bool)
{
    // Cancelling leaves the object at the angle it has reached, and the next spin starts from
    // there.
    if (state == INACTIVE_STATE)
        Tween::Cancel(spinTweenId);
    else if (!Tween::IsRunning(spinTweenId))
        StartSpinning();
}

void ActionSpin::StartSpinning()
{
    const float from = GetTransform().LocalAngles().z;
    // A start at 30 degrees runs to 390, a full turn that ends where it began.
    spinTweenId = Tween::Value(*this, from, from + 360, spinDuration, [this](float angle) {
                      TransformExtensions::SetLocalEulerAnglesZ(GetTransform(), angle);
                  }).Loops(shouldLoop ? 0 : 1);
}

void ActionSpin::ResetRotation(int state, bool)
{
    if (state != ACTIVE_STATE)
        return;
    // The tween goes first, since a running one would set the z angle again after the reset.
    Tween::Cancel(spinTweenId);
    GetTransform().SetLocalAngles({});
}

void ActionPlayParticles::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("shouldUseStateChanger", shouldUseStateChanger);
    f("stateChanger", stateChanger);
    f("particles", particles);
}

void ActionPlayParticles::Started()
{
    if (shouldUseStateChanger && stateChanger)
        FollowState(*stateChanger, *this);
}

void ActionPlayParticles::SetPlaying(bool playing)
{
    // Particles that already run are not started again when the state goes from 1 to 2.
    if (!particles || particles->IsPlaying() == playing)
        return;
    if (playing)
        particles->Play();
    else
        particles->Stop();
}

} // namespace VidorudIvode
