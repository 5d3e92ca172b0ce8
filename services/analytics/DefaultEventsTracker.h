#pragma once

#include "engine/scene/Component.h"

#include <optional>
#include <vector>

namespace Kivorra::RuvuDiverPackage {

/// Decides when the events of the app's life are tracked: first open, app open, session start, ping, gameplay time.
class DefaultEventsTracker final : public engine::Component {
public:
    /// Creates the tracker, which stays for the whole run.
    static void Init();

    double GameplayTimer() const { return timer; } // seconds played in this run

    void Started() override;
    void Update() override;
    void Paused(bool paused) override;

private:
    /// What the server's "session_start" rule asks of a run before it counts as a session.
    struct SessionRule {
        int minClicks;
        float minSessionLength;
    };
    /// Within this range of total play time, ping every `interval` seconds.
    struct PingRange {
        int lower;
        int upper;
        int interval;
    };

    void ReadRules();
    void CheckSessionStart();
    void CheckPing();
    int PingInterval(double totalPlayTime) const;

    double timer = 0;
    int clickCount = 0;
    bool sessionStartTracked = false;
    std::optional<SessionRule> sessionRule;
    std::vector<PingRange> pingRanges;
    double lastEventTime = 0; // total play time at the last ping
};

} // namespace Kivorra::RuvuDiverPackage
