/*
 * Turns a press into a timed pulse that switches on the container's effect, the shaking and the
 * particles together. A nonzero click state starts the pulse and a timer; the timer sets the state
 * back to 0, and that change ends the pulse.
 */
#include "game/placement/effects/PulseContainerBase.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void PulseContainerBase::Fields(engine::FieldVisitor& f)
{
    ContainerActionBase::Fields(f);
    f("clickStateChanger", clickStateChanger);
    f("particles", particles);
    f("shakeEffects", shakeEffects);
    f("BlockFill", BlockFill);
}

void PulseContainerBase::Started()
{
    ContainerActionBase::Started();
    if (clickStateChanger) {
        clickStateChanger->OnClickStateChanged.Add(this, &PulseContainerBase::OnClickStateChanged);
        // Brings the effect in line with the current state. In state 0 this also switches off a
        // container that the base class has just enabled.
        OnClickStateChanged(clickStateChanger->CurrentState(), false);
    }
    for (const Ref<ShakeEffect>& shake : shakeEffects)
        shake->SetShakeDuration(FILL_DURATION);
}

void PulseContainerBase::OnClickStateChanged(int state, bool)
{
    // An old timer would cut a new pulse short: after presses at 0 and 0.6 seconds, the pulse
    // would end at 1.0 instead of 1.6.
    Tween::Cancel(switchOffTweenId);
    if (state == 0)
        return StopPulse();
    if (!BlockFill)
        StartPulse();
    switchOffTweenId = Tween::Call(*this, ACTIVE_DURATION, [this] { clickStateChanger->SetClickState(0, true); });
}

void PulseContainerBase::StartPulse()
{
    EnableContainer();
    for (const Ref<ShakeEffect>& shake : shakeEffects)
        shake->PlayShakeEffect();
    if (particles)
        particles->Play();
}

void PulseContainerBase::StopPulse()
{
    DisableContainer();
    for (const Ref<ShakeEffect>& shake : shakeEffects)
        shake->StopShakeEffect();
    if (particles)
        particles->StopAndClear();
}

} // namespace VidorudIvode
