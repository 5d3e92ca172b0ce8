/*
 * Subscribes to day cycle changes while switched on, and catches up without animation on a change
 * missed while off.
 */
#include "game/lights/DayCycleComponent.h"

#include <utility>

namespace LightsSystem {

void DayCycleComponent::SwitchedOn()
{
    GlobalLightsData::OnDayCycleChanged().Add(this, &DayCycleComponent::OnDayCycleChanged);
    Follow(GlobalLightsData::GetDayCycle(), false);
}

void DayCycleComponent::SwitchedOff()
{
    GlobalLightsData::OnDayCycleChanged().Remove(this, &DayCycleComponent::OnDayCycleChanged);
}

void DayCycleComponent::Follow(DayCycle dayCycle, bool animate)
{
    // currentDayCycle starts out empty, so the first call shows either cycle. It outlasts
    // SwitchedOff, so an unchanged cycle is not shown again.
    if (std::exchange(currentDayCycle, dayCycle) != dayCycle)
        Show(dayCycle, animate);
}

} // namespace LightsSystem
