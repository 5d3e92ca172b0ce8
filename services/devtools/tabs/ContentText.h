#pragma once

#include "services/devtools/console/ConsoleTab.h"
#include "services/devtools/console/DebugLog.h"
#include "services/devtools/console/Widgets.h"
#include "services/devtools/tabs/LogEntry.h"

#include <deque>
#include <memory>

namespace Kivorra {

/// A scrolling list of text rows: the tabs "Versions", "Logs" and "SDK Debugging Logs".
class ContentText final : public ConsoleTab {
public:
    using Rows = std::deque<std::shared_ptr<LogEntry>>;

    /// `color` is an index into the template's `logColors`.
    LogEntry& AddLog(std::string text, size_t color, std::optional<SDKDebug::ServiceName> filter = {});
    /// A repeat of the last captured message raises that row's counter instead.
    void AddLog(const DebugLog& log);
    const Rows& GetRows() const { return rows; } // oldest first

    void ChangePauseState();
    void ClearWarningIndicator();
    // The SDK list takes its own rows; the others take the rows of all lists but that one.
    void SaveLogs();
    void CopyLogs();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void Update() override;
    void Draw() override;

private:
    void Trim(size_t limit);
    std::string CollectText() const;
    std::vector<std::string> Texts() const;

    std::vector<engine::Color> logColors;
    size_t rowsLimit = 50; // while visible
    bool isSDKLogs = false;
    bool hasLogControls = false; // the buttons that pause the log and clear its mark

    Rows rows;
    DebugLog lastDebugLog;
    std::weak_ptr<LogEntry> lastLogEntry;
    uint64_t newestDrawn = 0; // serial of the last row in the previous frame
    Widgets::FollowingList view;
};

} // namespace Kivorra
