#include "game/lights/GlobalLightsData.h"

#include "engine/core/PerRun.h"
#include "services/base/SavedData.h"

using Kivorra::SavedData;

namespace LightsSystem {

namespace {

constexpr const char* DAY_CYCLE_SAVE_KEY = "day_cycle";

DayCycle StoredDayCycle() { return SavedData::GetInt(DAY_CYCLE_SAVE_KEY) == 1 ? DayCycle::Night : DayCycle::Day; }

struct State {
    DayCycle dayCycle = StoredDayCycle();
    engine::Event<DayCycle> OnDayCycleChanged;
};
engine::PerRun<State> state;

} // namespace

DayCycle GlobalLightsData::GetDayCycle() { return state->dayCycle; }

void GlobalLightsData::SetDayCycle(DayCycle value)
{
    state->dayCycle = value;
    SavedData::SetInt(DAY_CYCLE_SAVE_KEY, static_cast<int>(value));
    state->OnDayCycleChanged(value);
}

void GlobalLightsData::Reload()
{
    if (StoredDayCycle() != state->dayCycle)
        SetDayCycle(StoredDayCycle());
}

void GlobalLightsData::ChangeDayCycle()
{
    SetDayCycle(GetDayCycle() == DayCycle::Day ? DayCycle::Night : DayCycle::Day);
}

engine::Event<DayCycle>& GlobalLightsData::OnDayCycleChanged() { return state->OnDayCycleChanged; }

} // namespace LightsSystem
