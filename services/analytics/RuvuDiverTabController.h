#pragma once

#include "services/devtools/console/ConsoleTab.h"
#include "services/devtools/tabs/LogEntry.h"

#include <vector>

namespace Kivorra::RuvuDiverPackage {

/// The console's "RuvuDiver" tab: the user id, this install's sampling percentage, and the server's rules.
class RuvuDiverTabController final : public ConsoleTab {
public:
    void OnClickUserId();
    /// Takes the typed percentage; text that is not a number counts as 0.
    void SetCurrentValue();
    const std::vector<LogEntry>& Entries() const { return entries; } // one per rule

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Draw() override;

private:
    void Refresh();

    std::string percentageInput;
    std::vector<LogEntry> entries;
    double copiedUntil = 0; // real time
};

} // namespace Kivorra::RuvuDiverPackage
