#include "services/servertime/ServerTimeContentTabController.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/Widgets.h"
#include "services/servertime/ServerTime.h"

#include <fmt/chrono.h>
#include <imgui/imgui.h>

#include <chrono>
#include <optional>

using namespace std::chrono;

namespace Kivorra::ServerTimePackage {

namespace {

constexpr const char* SAVED_DATA_KEY_PERSIST = "debug_server_time_persist_per_session";
constexpr const char* SAVED_DATA_KEY_VALUE = "debug_server_time_value"; // a start-up timestamp
constexpr int kYearsBack = 3;
constexpr int kYearsAhead = 6;

/// None also when the toggle was switched on without a time being chosen: that must not mean 1970.
std::optional<int64_t> PersistentOverride()
{
    if (!ServerTimeContentTabController::IsPersistent())
        return {};
    return MathUtils::ParseWhole(SavedData::GetString(SAVED_DATA_KEY_VALUE));
}

int DaysInMonth(const ServerTimeContentTabController::Selection& moment)
{
    return int(unsigned((year(moment.year) / moment.month / last).day()));
}

} // namespace

void ServerTimeContentTabController::Init()
{
    const auto* tab = engine::Assets::Find<engine::Template>("Servertime/DebugConsole_ContentServerTime");
    if (tab && DebugConsole::Instance())
        DebugConsole::AddTab("TimeServer", tab->Root());
    if (const auto stored = PersistentOverride())
        ServerTime::SetDebugStartTimestamp(stored);
}

bool ServerTimeContentTabController::IsPersistent() { return SavedData::GetInt(SAVED_DATA_KEY_PERSIST) == 1; }
void ServerTimeContentTabController::SetPersistent(bool on) { SavedData::SetInt(SAVED_DATA_KEY_PERSIST, on); }

void ServerTimeContentTabController::Started()
{
    const sys_time<milliseconds> reference{milliseconds(PersistentOverride().value_or(ServerTime::CurrentTimestamp()))};
    const sys_days midnight = floor<days>(reference);
    const year_month_day date(midnight);
    const hh_mm_ss time(reference - midnight);
    referenceYear = int(date.year());
    selected = {referenceYear, int(unsigned(date.month())), int(unsigned(date.day())), int(time.hours().count()),
                int(time.minutes().count())};
}

void ServerTimeContentTabController::Select(Selection moment)
{
    if (moment.day > DaysInMonth(moment))
        moment.day = 1;
    selected = moment;
    const auto chosen =
        sys_days(year(moment.year) / moment.month / moment.day) + hours(moment.hour) + minutes(moment.minute);
    const int64_t start = milliseconds(chosen.time_since_epoch()).count() - ServerTime::RealtimeSinceStartup();
    ServerTime::SetDebugStartTimestamp(start);
    SavedData::SetString(SAVED_DATA_KEY_VALUE, std::to_string(start));
}

std::string ServerTimeContentTabController::CurrentValueText()
{
    const int64_t now = ServerTime::CurrentTimestamp();
    return fmt::format("{}: {}\nUTC: {:%Y-%m-%d %H:%M:%S}\nLocal: {}", engine::NameOf(ServerTime::GetTimeSource()), now,
                       fmt::gmtime(std::time_t(now / 1000)), Utils::TimeUtils::LocalTimeText(now, "%Y-%m-%d %H:%M:%S"));
}

void ServerTimeContentTabController::Draw()
{
    Selection moment = selected;
    Widgets::NumberDropDown("Year", moment.year, referenceYear - kYearsBack, referenceYear + kYearsAhead);
    ImGui::SameLine();
    Widgets::NumberDropDown("Month", moment.month, 1, 12);
    ImGui::SameLine();
    Widgets::NumberDropDown("Day", moment.day, 1, DaysInMonth(selected));
    Widgets::NumberDropDown("Hour", moment.hour, 0, 23);
    ImGui::SameLine();
    Widgets::NumberDropDown("Minute", moment.minute, 0, 59);
    if (moment != selected)
        Select(moment);

    if (bool on = IsPersistent(); ImGui::Checkbox("Keep in later launches", &on))
        SetPersistent(on);
    ImGui::Separator();
    Widgets::Label(CurrentValueText());
}

} // namespace Kivorra::ServerTimePackage
