#pragma once

#include <deque>
#include <optional>
#include <string>

namespace VidorudIvode {

class AnalyticsTimeStampsRangeSO;

/// The play-time milestones that are still to be reported. The last one reported is stored, so that each is reported
/// once per install.
class Milestones {
public:
    Milestones() = default;
    /// Without an asset there are none.
    Milestones(const AnalyticsTimeStampsRangeSO* timeStamps, std::string lastSentKey);

    bool IsEmpty() const { return timeStampsQueue.empty(); }
    /// Takes the next milestone if `seconds` has reached it; at most one per call.
    std::optional<int> TakeReached(int seconds);

    /// "1:02:05"
    static std::string GetTimeFormat(int seconds);

private:
    std::string lastSentKey;
    std::deque<int> timeStampsQueue;
};

/// Seconds of play under one stored key, counted for as long as milestones are left.
class PlayTimeCounter {
public:
    PlayTimeCounter() = default;
    PlayTimeCounter(const AnalyticsTimeStampsRangeSO* timeStamps, std::string playTimeKey, std::string lastSentKey);

    bool IsFinished() const { return milestones.IsEmpty(); }
    /// Counts this frame. Gives the label of the time played when that reaches a milestone.
    std::optional<std::string> CountFrame();

private:
    Milestones milestones;
    std::string playTimeKey;
    double uncountedTime = 0; // the whole seconds live only in the store, which a snapshot may replace
};

} // namespace VidorudIvode
