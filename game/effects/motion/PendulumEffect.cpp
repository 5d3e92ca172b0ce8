/*
 * Swings an object about its z axis on a sine wave whose reach shrinks until the object rests at
 * zero angles. PlayPendulumEffect picks the running time and the kind of decay, then hands both to
 * the Swing routine, which sets the angles once per frame. A new play stops the running routine
 * first, so two of them never fight over the angles.
 */
#include "game/effects/motion/PendulumEffect.h"

#include "engine/core/Vec.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"

#include <cmath>

namespace VidorudIvode {

void PendulumEffect::Fields(engine::FieldVisitor& f)
{
    f("rotateObject", rotateObject);
    f("type", type);
    f("duration", duration);
    f("swingsAmount", swingsAmount);
    f("lastAmplitude", lastAmplitude);
    f("amplitude", amplitude);
    f("speed", speed);
    f.Method("PlayPendulumEffect", this, &PendulumEffect::PlayPendulumEffect);
}

float PendulumEffect::CalculatePendulumDuration(float swingsAmount, float speed)
{
    // The sine crosses zero every pi radians. At a speed of 2 pi, 4 swings take pi / (2 pi) * 4 =
    // 2 seconds.
    return engine::kPi / speed * swingsAmount;
}

void PendulumEffect::PlayPendulumEffect()
{
    StopRoutine(pendulumCoroutine);
    const bool bySwings = type == PendulumType::UseSwingsAmount;
    const float seconds = bySwings ? CalculatePendulumDuration(swingsAmount, speed) : duration;
    pendulumCoroutine = StartRoutine(Swing(seconds, amplitude, bySwings ? lastAmplitude : 0));
}

engine::Routine PendulumEffect::Swing(float seconds, float first, float last)
{
    if (rotateObject)
        rotateObject->GetTransform().SetAngles({});
    for (float t = 0; t < seconds && rotateObject; co_await engine::NextFrame()) {
        t += engine::Time::Delta();
        const float part = t / seconds, swings = std::floor(part * swingsAmount);
        // Whole swings end where the sine is zero, so the reach changes without a visible jump.
        // From 20 to 5 degrees over 4 swings, it is 20 * 0.25^(2/4) = 10 after two.
        const float reach = last != 0 && first != 0 ? first * std::pow(std::abs(last / first), swings / swingsAmount)
                                                    : first * (1 - engine::Clamp01(part));
        rotateObject->GetTransform().SetAngles({0, 0, reach * std::sin(speed * t)});
    }
    if (rotateObject)
        rotateObject->GetTransform().SetAngles({});
}

} // namespace VidorudIvode
