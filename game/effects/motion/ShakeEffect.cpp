/*
 * Shakes an object around its rest position with smooth noise. The rest position is stored once,
 * and the Shake routine places the object relative to it on each frame until the duration is over.
 * With the active state on, or a duration of 0, it goes on until it is stopped.
 */
#include "game/effects/motion/ShakeEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/effects/motion/Noise.h"

namespace VidorudIvode {

void ShakeEffect::Fields(engine::FieldVisitor& f)
{
    f("shakeObject", shakeObject);
    f("duration", duration);
    f("frequency", frequency);
    f("shakeMagnitude", shakeMagnitude);
    f.Method("PlayShakeEffect", this, &ShakeEffect::PlayShakeEffect);
    f.Method("StopShakeEffect", this, &ShakeEffect::StopShakeEffect);
}

void ShakeEffect::Initialize()
{
    if (initialized || !shakeObject)
        return;
    originalPos = shakeObject->GetTransform().LocalPosition();
    initialized = true;
}

void ShakeEffect::PlayShakeEffect()
{
    // Catches a shakeObject that was not yet set in Created. Once stored, the rest position is not
    // read again, so a restart in mid-shake cannot shift it.
    Initialize();
    StopShakeEffect();
    shakeCoroutine = StartRoutine(Shake());
}

void ShakeEffect::SetShakeActiveState(bool isActive)
{
    // Set before the routine starts, because its loop condition reads the flag.
    shakeActiveCondition = isActive;
    if (isActive)
        PlayShakeEffect();
    else
        StopShakeEffect();
}

engine::Routine ShakeEffect::Shake()
{
    for (float elapsed = 0; shakeObject && (shakeActiveCondition || duration == 0 || elapsed < duration);
         elapsed += engine::Time::Delta()) {
        const auto place = static_cast<float>(frequency * engine::Time::Now());
        // Maps the noise from 0..1 to -1..1: 0.75 becomes 0.5, which is 0.01 units at a magnitude
        // of 0.02. Sampling along two different axes keeps x and y from moving as one.
        const engine::Vec3 way{2 * Noise(place, 0) - 1, 2 * Noise(0, place) - 1};
        TransformExtensions::SetLocalPosition(shakeObject->GetTransform(), originalPos + way * shakeMagnitude);
        co_await engine::NextFrame();
    }
    if (shakeObject)
        TransformExtensions::SetLocalPosition(shakeObject->GetTransform(), originalPos);
}

} // namespace VidorudIvode
