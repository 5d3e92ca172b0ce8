/*
 * Sets its object active or inactive by the day cycle, and subscribes in Created because an object
 * it has deactivated must still hear the change that brings it back.
 */
#include "game/lights/DayCycleEnableGO.h"

#include "engine/reflection/Fields.h"

namespace LightsSystem {

void DayCycleEnableGO::Fields(engine::FieldVisitor& f) { f("enableOnCycle", enableOnCycle); }

void DayCycleEnableGO::Created()
{
    GlobalLightsData::OnDayCycleChanged().Add(this, &DayCycleEnableGO::Show); // even while switched off
    Show(GlobalLightsData::GetDayCycle());
}

void DayCycleEnableGO::Show(DayCycle dayCycle) { GetObject().SetActive(dayCycle == enableOnCycle); }

} // namespace LightsSystem
