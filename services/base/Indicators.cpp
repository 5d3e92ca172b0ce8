/*
 * Keeps one controller per indicator type, each holding its flags as bits of a single saved
 * integer. SetFlag writes changes to SavedData, Reload takes them from there, and both raise
 * events only for flags that changed.
 */
#include "services/base/Indicators.h"

#include "engine/core/PerRun.h"
#include "services/base/SavedData.h"

#include <array>
#include <cassert>

namespace Kivorra::Indicators {

namespace {

struct Controllers {
    // GetController uses the enum value as index, so this order must match IndicatorType.
    std::array<IndicatorController, 4> all{IndicatorController(IndicatorType::Music),
                                           IndicatorController(IndicatorType::Sounds),
                                           IndicatorController(IndicatorType::Vibration, IndicatorController::kValue),
                                           IndicatorController(IndicatorType::Notifications)};
};
engine::PerRun<Controllers> controllers;

} // namespace

IndicatorController::IndicatorController(IndicatorType type, int defaultState)
    : savedDataKey("KivoIndicator_" + std::string(engine::NameOf(type))),
      defaultState(defaultState),
      state(SavedData::GetInt(savedDataKey, defaultState))
{
}

void IndicatorController::SetFlag(int flag, bool on, engine::Event<bool>& onChanged)
{
    if (on == bool(state & flag))
        return;
    // The flag is known to differ here, so XOR sets it as requested.
    state ^= flag;
    SavedData::SetInt(savedDataKey, state);
    onChanged(on);
}

void IndicatorController::Reload()
{
    // The XOR marks differing bits: state 3 and saved 1 give 2, and 3 ^ 2 is 1 again. State is
    // complete before the first event, so handlers see both new flags.
    const int changed = state ^ SavedData::GetInt(savedDataKey, defaultState);
    state ^= changed;
    if (changed & kEnabled)
        OnEnabledChanged(Enabled());
    if (changed & kValue)
        OnValueChanged(Value());
}

void IndicatorManager::Reload()
{
    for (IndicatorController& controller : controllers->all)
        controller.Reload();
}

IndicatorController& IndicatorManager::GetController(IndicatorType type)
{
    const auto index = static_cast<size_t>(type);
    assert(index < controllers->all.size() && "Indicator not added to list");
    return controllers->all[index];
}

} // namespace Kivorra::Indicators
