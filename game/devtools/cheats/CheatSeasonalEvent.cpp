/*
 * Lets a developer pick a month and a day and passes them, with the device's current year, to the
 * seasonal events as a test date. The day list depends on the month, so it is rebuilt whenever the
 * month changes.
 */
#include "game/devtools/cheats/CheatSeasonalEvent.h"

#include "engine/time/Time.h"
#include "game/seasons/SeasonalEventManager.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

#include <chrono>

namespace VidorudIvode {

namespace {

constexpr unsigned kMonths = 12;

// Gives two-digit texts from `first` down to 1: for 3 they are "03", "02" and "01".
std::vector<std::string> CountDownFrom(unsigned first)
{
    std::vector<std::string> options;
    for (unsigned number = first; number > 0; --number)
        options.push_back(fmt::format("{:02}", number));
    return options;
}

int DeviceYear() { return std::stoi(Kivorra::Utils::TimeUtils::LocalTimeText(engine::Time::Utc(), "%Y")); }

} // namespace

void CheatSeasonalEvent::Created()
{
    months = CountDownFrom(kMonths);
    SelectMonth(0);
}

void CheatSeasonalEvent::SelectMonth(size_t option)
{
    month = option;
    // Option 0 is month 12 and option 10 is month 2, whose list starts at 28 or 29 depending on
    // the year.
    const auto lastDay = std::chrono::year(DeviceYear()) / static_cast<int>(kMonths - option) / std::chrono::last;
    days = CountDownFrom(static_cast<unsigned>(lastDay.day()));
    // An index kept from a longer month could lie past the end of the new list.
    day = 0;
}

void CheatSeasonalEvent::OnButtonClick()
{
    if (auto* seasons = SeasonalEventManager::Instance())
        seasons->SetTestDate(fmt::format("{}-{}-{}", DeviceYear(), months[month], days[day]));
}

void CheatSeasonalEvent::Draw()
{
    // The list has already written the new index to `month`; SelectMonth then renews the days
    // before their own list is drawn.
    if (Kivorra::Widgets::DropDown("month", months, month))
        SelectMonth(month);
    ImGui::SameLine();
    Kivorra::Widgets::DropDown("day", days, day);
    ImGui::SameLine();
    CheatButton::Draw();
}

} // namespace VidorudIvode
