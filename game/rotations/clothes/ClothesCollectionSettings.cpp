/*
 * Works out from server time which collection is due and for how long. Now splits the time since
 * the start date into whole periods and the seconds into the current one, and the index, the time
 * left, the progress and the next change are all derived from that pair. Validate only logs bad
 * settings, so Period and IndexAfter raise the stay and the count to at least 1 themselves, which
 * rules out a division by zero.
 */
#include "game/rotations/clothes/ClothesCollectionSettings.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/ServerTimeWrapper.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace chrono = std::chrono;

namespace VidorudIvode {

namespace {

constexpr double kGraceSeconds = 60; // so that a countdown on game time ends safely after the change

double SecondsOf(chrono::duration<double> span) { return span.count(); }

} // namespace

CountdownTime CountdownTime::FromSeconds(float seconds)
{
    // 61 seconds count as 2 minutes, and 90061 as 1502, which gives 1 day, 1 hour and 2 minutes.
    // Negative spans show as zero.
    const int minutes = static_cast<int>(std::ceil(std::max(seconds, 0.0f) / 60.0));
    return {minutes / (24 * 60), minutes / 60 % 24, minutes % 60};
}

void ClothesCollectionSettings::Fields(engine::FieldVisitor& f)
{
    f("stayDuration", stayDuration);
    f("startYear", startYear);
    f("startMonth", startMonth);
    f("startDay", startDay);
    f("collectionsCount", collectionsCount);
}

void ClothesCollectionSettings::Validate() const
{
    if (startYear < 2000 || startYear > 2100)
        engine::LogError("Start year should be between 2000 and 2100.");
    // The whole date is tested only once day and month are in range. 30 February passes both range
    // checks and is caught by `ok()`.
    const bool isMonthValid = startMonth >= 1 && startMonth <= 12;
    if (!isMonthValid)
        engine::LogError("Start month should be between 1 and 12.");
    if (startDay < 1 || startDay > 31)
        engine::LogError("Start day should be between 1 and 31.");
    else if (isMonthValid && !(chrono::year(startYear) / startMonth / startDay).ok())
        engine::LogError("Invalid day {} for {}/{}.", startDay, startYear, startMonth);
    if (stayDuration < 1)
        engine::LogError("Stay duration must be greater than 0.");
    if (collectionsCount < 1)
        engine::LogError("Collections count must be greater than 0.");
}

chrono::sys_days ClothesCollectionSettings::StartDate() const
{
    return chrono::year(startYear) / startMonth / startDay;
}

chrono::days ClothesCollectionSettings::Period() const { return chrono::days(std::max(stayDuration, 1)); }

ClothesCollectionSettings::Position ClothesCollectionSettings::Now() const
{
    if (!ServerTimeWrapper::IsServerTimeReady())
        return {};
    const double sinceStart = SecondsOf(ServerTimeWrapper::CurrentDateTime() - StartDate());
    // Rounds down rather than towards zero, so that the seconds never turn negative. With a stay
    // of 7 days, one day before the start is period -1 with 518400 seconds gone, that is six days
    // into it.
    const double period = std::floor(sinceStart / SecondsOf(Period()));
    return {static_cast<int>(period), sinceStart - period * SecondsOf(Period())};
}

int ClothesCollectionSettings::IndexAfter(int periods) const
{
    const int count = std::max(collectionsCount, 1);
    // A remainder keeps the sign of its left side, hence the second step: for period -1 of 3
    // collections, -1 becomes 2, the last index.
    return ((Now().period + periods) % count + count) % count;
}

float ClothesCollectionSettings::TimeLeftInSeconds() const
{
    if (!ServerTimeWrapper::IsServerTimeReady())
        return 0;
    // Just after a change this exceeds the period itself: 604860 seconds for a stay of 7 days.
    return static_cast<float>(SecondsOf(Period()) + kGraceSeconds - Now().secondsInto);
}

std::string ClothesCollectionSettings::FormattedTimeLeft() const
{
    const auto [days, hours, minutes] = CountdownTime::FromSeconds(TimeLeftInSeconds());
    return fmt::format("{}:{:02}:{:02}", days, hours, minutes);
}

float ClothesCollectionSettings::GetProgressInCurrentCycle() const
{
    return static_cast<float>(Now().secondsInto / SecondsOf(Period()));
}

chrono::sys_days ClothesCollectionSettings::GetNextRotationTime() const
{
    if (!ServerTimeWrapper::IsServerTimeReady())
        return chrono::sys_days::min();
    // The change itself, without the extra minute of the countdown. In period 1 of 7-day stays
    // from 12 June this is 26 June.
    return StartDate() + Period() * (Now().period + 1);
}

} // namespace VidorudIvode
