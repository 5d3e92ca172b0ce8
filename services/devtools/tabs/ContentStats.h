#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <array>

namespace Kivorra {

/// The "Stats" tab: the ad counters of this run, and the switch to test ads with short timers.
class ContentStats final : public ConsoleTab {
public:
    /// Shortens the timers and switches to test ads; the next call has the core read its configuration again.
    void SetInterstitialTimer();
    std::string Text() const;

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;
    void Draw() override;

private:
    std::array<std::string, 5> values; // as of the last frame in which the core was enabled
    bool shortenedTimers = false;
};

} // namespace Kivorra
