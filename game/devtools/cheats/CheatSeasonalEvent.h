#pragma once

#include "game/devtools/CheatControls.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Lists of months and days, and a button that makes that day of this year the date of the seasonal events.
class CheatSeasonalEvent final : public CheatButton {
public:
    /// Both lists count down: option 0 is December, and a month's last day. Also selects that day.
    void SelectMonth(size_t option);
    const std::vector<std::string>& Days() const { return days; }

    void OnButtonClick() override;
    void Draw() override;
    void Created() override;

private:
    std::vector<std::string> months;
    std::vector<std::string> days;
    size_t month = 0;
    size_t day = 0;
};

/// Has no effect.
class AdvanceDayCheat final : public CheatButton {};

} // namespace VidorudIvode
