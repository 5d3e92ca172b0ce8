#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <cstdint>

namespace Kivorra::ServerTimePackage {

/// The "TimeServer" tab: overrides the time that ServerTime reports, in this launch or in later ones too.
class ServerTimeContentTabController final : public ConsoleTab {
public:
    /// A moment in UTC, as the drop-down lists show it.
    struct Selection {
        int year = 1970;
        int month = 1;
        int day = 1;
        int hour = 0;
        int minute = 0;
        bool operator==(const Selection&) const = default;
    };

    /// Adds the tab to the console, and applies an override that was made to persist.
    static void Init();

    const Selection& Selected() const { return selected; }
    /// Applies the moment at once. A day that the month does not have becomes its first.
    void Select(Selection moment);
    static bool IsPersistent();
    /// Whether the next launches apply the stored override. This launch keeps it either way.
    static void SetPersistent(bool on);
    static std::string CurrentValueText();

    void Started() override;
    void Draw() override;

private:
    Selection selected;
    int referenceYear = 1970; // the list of years is built around it
};

} // namespace Kivorra::ServerTimePackage
