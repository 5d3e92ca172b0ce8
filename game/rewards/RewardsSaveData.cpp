/*
 * Stores the start of the gift timer as text and works out the time left from it on demand.
 * MarkTimerStartTime writes the text through Format, and CalculateTimeLeft reads it back through
 * Parse and subtracts. MendTimerStartTime uses both to replace a start that makes no sense. The
 * device's clock may set a start, but only the server's clock counts time down.
 */
#include "game/rewards/RewardsSaveData.h"

#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/ScenesManagement.h"

#include <chrono>
#include <cstdio>
#include <optional>

using namespace std::chrono;
using namespace VidorudIvode;

namespace RewardsStation {
namespace {

using Moment = sys_time<milliseconds>;

Moment DeviceNow() { return Moment(milliseconds(engine::Time::Utc())); }

// Asked for a given moment, because a zone's offset can change with daylight saving.
minutes ZoneOffsetAt(Moment moment) { return minutes(engine::Time::ZoneOffset(moment.time_since_epoch().count())); }

int64_t WholeSeconds(milliseconds span) { return duration_cast<seconds>(span).count(); }

std::string Format(Moment moment)
{
    // Rounds down instead of towards zero, so that a moment before 1970 also gets the right day
    // and a positive time of day.
    const year_month_day date = floor<days>(moment);
    const hh_mm_ss time(moment - floor<days>(moment));
    return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", static_cast<unsigned>(date.month()),
                       static_cast<unsigned>(date.day()), static_cast<int>(date.year()), time.hours().count(),
                       time.minutes().count(), time.seconds().count());
}

// Accepts only text that Format would write. "1/2/2024 3:04:05" scans well but formats as
// "01/02/2024 03:04:05", so it is refused; trailing characters are refused in the same way.
std::optional<Moment> Parse(const std::string& text)
{
    int month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0;
    if (std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d", &month, &day, &year, &hour, &minute, &second) != 6)
        return {};
    const Moment moment =
        sys_days(std::chrono::year(year) / month / day) + hours(hour) + minutes(minute) + seconds(second);
    return Format(moment) == text ? std::optional(moment) : std::nullopt; // rejects 02/30 and 25:00
}

void LogLocalTimeRecord(Moment start, Moment now)
{
    const minutes offset = ZoneOffsetAt(start);
    // The expected figure comes from the device's clock shifted to local time, which gives a check
    // on the adjusted figure from the server's clock.
    engine::LogInfo(
        "Legacy local-time data detected.\nStart time: {}\nCurrent time: {}\nGTM Offset: {} min"
        "\nTime passed (without adjusting): {}\nExpected time passed: {}\nTime passed (after adjusting): {}",
        Format(start), Format(now), offset.count(), WholeSeconds(now - start),
        WholeSeconds(DeviceNow() + ZoneOffsetAt(DeviceNow()) - start), WholeSeconds(now - start + offset));
}

} // namespace

void RewardsSaveData::Fields(engine::FieldVisitor& f)
{
    f({"GoldenShotAvailable", "<GoldenShotAvailable>k__BackingField"}, GoldenShotAvailable);
    f({"GiftsLeft", "<GiftsLeft>k__BackingField"}, GiftsLeft);
    f({"RepeatedGiftIndex", "<RepeatedGiftIndex>k__BackingField"}, RepeatedGiftIndex);
    f({"TimerFullDuration", "<TimerFullDuration>k__BackingField"}, TimerFullDuration);
    f({"TimerStartTime", "<TimerStartTime>k__BackingField"}, TimerStartTime);
    f({"ClaimedRewardsIds", "<ClaimedRewardsIds>k__BackingField"}, ClaimedRewardsIds);
}

void RewardsSaveData::MarkTimerStartTime()
{
    TimerStartTime =
        Format(ServerTimeWrapper::IsServerTimeReady() ? ServerTimeWrapper::CurrentDateTime() : DeviceNow());
}

bool RewardsSaveData::MendTimerStartTime()
{
    // A start in the future leaves more than the full duration. With 72000 seconds, a start that
    // still lies 7200 seconds ahead after any zone correction leaves 79200, above the limit of
    // 73200, and is replaced. Without server time the result is exactly the full duration, so a
    // readable start is kept.
    if (Parse(TimerStartTime) && CalculateTimeLeft() <= TimerFullDuration + GTM_OFFSET_DRIFT_EPSILON)
        return false;
    MarkTimerStartTime();
    return true;
}

float RewardsSaveData::CalculateTimeLeft() const
{
    const auto start = Parse(TimerStartTime);
    if (!start || !ServerTimeWrapper::IsServerTimeReady())
        return TimerFullDuration;

    const Moment now = ServerTimeWrapper::CurrentDateTime();
    int64_t elapsed = WholeSeconds(now - *start);
    // A start up to 20 minutes ahead counts as clock drift and merely leaves slightly more than
    // the full duration.
    if (static_cast<double>(elapsed) + GTM_OFFSET_DRIFT_EPSILON < 0) {
        // A start at 12:00 UTC stored as 15:00 in a UTC+3 zone gives -7200 seconds at 13:00 UTC;
        // adding 10800 gives the true 3600.
        elapsed = WholeSeconds(now - *start + ZoneOffsetAt(*start));
        if (ScenesManagement::GetActiveSceneNameEnum() == SceneNames::GlimmosGifts)
            LogLocalTimeRecord(*start, now);
    }
    return TimerFullDuration - static_cast<float>(elapsed);
}

} // namespace RewardsStation
