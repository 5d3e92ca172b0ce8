/*
 * Holds the current day cycle in per-run state, first read from the saved data. Changes go through
 * SetDayCycle, which updates the state and the save before it notifies the listeners.
 */
#include "game/lights/GlobalLightsData.h"

#include "engine/core/PerRun.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace LightsSystem {

namespace {

constexpr const char* DAY_CYCLE_SAVE_KEY = "day_cycle";

DayCycle StoredDayCycle() { return static_cast<DayCycle>(SavedData::GetInt(DAY_CYCLE_SAVE_KEY)); }

struct LightsState {
    DayCycle dayCycle = StoredDayCycle();
    engine::Event<DayCycle> OnDayCycleChanged;
};
engine::PerRun<LightsState> lightsState;

} // namespace

DayCycle GlobalLightsData::GetDayCycle() { return lightsState->dayCycle; }

void GlobalLightsData::SetDayCycle(DayCycle value)
{
    lightsState->dayCycle = value;
    SavedData::SetInt(DAY_CYCLE_SAVE_KEY, static_cast<int>(value));
    lightsState->OnDayCycleChanged(value);
}

void GlobalLightsData::Reload()
{
    // Compares first so that listeners hear nothing when the replaced data hold the same cycle.
    if (StoredDayCycle() != lightsState->dayCycle)
        SetDayCycle(StoredDayCycle());
}

void GlobalLightsData::ChangeDayCycle()
{
    // Any value other than Day becomes Day, so an unknown one is replaced here.
    SetDayCycle(GetDayCycle() == DayCycle::Day ? DayCycle::Night : DayCycle::Day);
}

engine::Event<DayCycle>& GlobalLightsData::OnDayCycleChanged() { return lightsState->OnDayCycleChanged; }

} // namespace LightsSystem
