/*
 * Exposes the transition timing to reflection and supplies the delay, either fixed or drawn from a
 * range.
 */
#include "game/lights/DayCycleTransitionDataSO.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"

namespace LightsSystem {

void DayCycleTransitionDataSO::Fields(engine::FieldVisitor& f)
{
    f("duration", duration);
    f("curve", curve);
    f("delay", delay);
    f("randomizeDelay", randomizeDelay);
    f("delayRange", delayRange);
}

float DayCycleTransitionDataSO::Delay() const
{
    // While randomizeDelay is set, the fixed delay has no effect.
    return randomizeDelay ? engine::Random::Number(delayRange.x, delayRange.y) : delay;
}

} // namespace LightsSystem
