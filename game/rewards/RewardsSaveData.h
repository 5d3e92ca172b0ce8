#pragma once

#include "engine/reflection/Fields.h"

#include <string>
#include <vector>

namespace RewardsStation {

/// What the gift station remembers.
struct RewardsSaveData {
    static constexpr int INITIAL_GIFTS_AMOUNT = 1;
    static constexpr int REPEAT_GIFTS_FROM_INDEX = 1;   // the first gift comes only once
    static constexpr float DEFAULT_TIMER_VALUE = 72000; // 20 hours
    /// A start time further in the future than this, in seconds, was stored in local time by an older version.
    static constexpr double GTM_OFFSET_DRIFT_EPSILON = 1200;

    bool GoldenShotAvailable = true;
    int GiftsLeft = INITIAL_GIFTS_AMOUNT; // event gifts are not counted here
    int RepeatedGiftIndex = REPEAT_GIFTS_FROM_INDEX;
    float TimerFullDuration = DEFAULT_TIMER_VALUE;
    std::string TimerStartTime; // UTC, "MM/dd/yyyy HH:mm:ss"
    std::vector<std::string> ClaimedRewardsIds;

    /// By the server's clock, or by the device's until that is known.
    void MarkTimerStartTime();
    /// A start that cannot be read, or that a wrong clock has put far into the future, becomes now. True if so.
    bool MendTimerStartTime();
    /// In seconds; negative once the timer has run out. Without server time, nothing counts as elapsed.
    float CalculateTimeLeft() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace RewardsStation
