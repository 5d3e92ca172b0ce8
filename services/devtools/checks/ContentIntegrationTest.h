#pragma once

#include "services/devtools/checks/IntegrationTest.h"
#include "services/devtools/console/ConsoleTab.h"
#include "services/devtools/console/Widgets.h"

#include <map>

namespace Kivorra {

class ConsoleButton;

/// The newest output of one check. Shows its first line until it is clicked.
struct IntegrationTestEntry {
    IntegrationTest::Results rows;
    bool showFull = false;

    std::string_view TestName() const;
    void Draw();
};

/// The "Integration tests" tab: the results of the self-checks, and the time until the next attempt.
class ContentIntegrationTest final : public ConsoleTab {
public:
    static constexpr std::string_view kName = "Integration tests";
    static constexpr float kPassed = -1; // as a timer

    /// Replaces the entry of the check with this number, and marks the tab's button for a warning or a failure.
    void UpdateTestResult(size_t check, IntegrationTest::Results results);
    void UpdateTimer(float secondsLeft);
    /// While the tab is paused it ignores updates, and the controller's countdown stands still.
    void TogglePause() { UpdateTestResult_State = !UpdateTestResult_State; }
    bool IsLive() const { return UpdateTestResult_State; }
    void ClearWarningIndicator();

    std::string Status() const;
    const std::map<size_t, IntegrationTestEntry>& Entries() const { return integration_test_entries; }

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override { list.ScrollToEnd(); }
    void Draw() override;

private:
    ConsoleButton& TabButton() const;

    std::map<size_t, IntegrationTestEntry> integration_test_entries;
    bool UpdateTestResult_State = true;
    bool hasError = false; // later warnings must not replace the red mark
    float timer = 0;
    Widgets::FollowingList list;
    bool hasNewResults = false; // since the last Draw
};

} // namespace Kivorra
