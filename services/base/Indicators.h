#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

#include <string>

namespace Kivorra::Indicators {

ENGINE_ENUM(IndicatorType, Music = 0, Sounds = 1, Vibration = 2, Notifications = 3)

/// A saved player setting: its on/off value, and whether it is offered at all.
class IndicatorController {
public:
    // Bit flags of the stored state.
    static constexpr int kEnabled = 1;
    static constexpr int kValue = 2;

    explicit IndicatorController(IndicatorType type, int defaultState = kEnabled | kValue);

    bool Value() const { return state & kValue; }
    void SetValue(bool on) { SetFlag(kValue, on, OnValueChanged); }
    bool Enabled() const { return state & kEnabled; }
    void SetEnabled(bool on) { SetFlag(kEnabled, on, OnEnabledChanged); }

    /// Takes what the store now holds, and raises the events for what differs.
    void Reload();

    engine::Event<bool> OnValueChanged;
    engine::Event<bool> OnEnabledChanged;

private:
    void SetFlag(int flag, bool on, engine::Event<bool>& onChanged);

    std::string savedDataKey;
    int defaultState;
    int state;
};

class IndicatorManager {
public:
    /// The first call reads all settings from SavedData.
    static IndicatorController& GetController(IndicatorType type);
    /// For when the store has been cleared or replaced.
    static void Reload();
};

} // namespace Kivorra::Indicators
