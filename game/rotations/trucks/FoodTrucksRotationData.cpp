/*
 * Maps each day of the year to a truck and compares the days since the last visit with today's.
 * The table is filled once, then LoadData brings in the stored dates, and UpdateTimeFromServer
 * sets the base date from which the current date, day number and truck follow. Lookups use the day
 * number less one. UpdateCurrentTrucksIndex must run before TryToDetectTrucksRotation, which
 * measures against CurrentTruckIndex, and SaveLoginData closes the update by moving the last visit
 * to today.
 */
#include "game/rotations/trucks/FoodTrucksRotationData.h"

#include "engine/time/Time.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/SavedStats.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <optional>

namespace chrono = std::chrono;

namespace VidorudIvode {

namespace {

using Date = FoodTrucksRotationData::Date;

Date Today()
{
    return FoodTrucksRotationData::GetUniversalDate(
        chrono::floor<chrono::seconds>(ServerTimeWrapper::CurrentDateTime()));
}

int DaysBetween(Date from, Date to)
{
    // Both ends are cut to midnight, so calendar days are counted, not spans of 24 hours: from
    // 23:50 to 00:10 is 1. The result is negative if `to` lies on an earlier day.
    return static_cast<int>((chrono::floor<chrono::days>(to) - chrono::floor<chrono::days>(from)).count());
}

int DayOfYear(Date date)
{
    const chrono::year year = chrono::year_month_day(chrono::floor<chrono::days>(date)).year();
    // 1 January gives 0 + 1 = 1, and 31 December of a leap year 366.
    return DaysBetween(chrono::local_days(year / 1 / 1), date) + 1;
}

std::optional<Date> StoredDate(std::string_view key)
{
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    // All six numbers must be read; the closing "Z" is not looked at. An empty or damaged value
    // therefore gives no date.
    if (std::sscanf(RecordFiles::Value(key).c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute,
                    &second) != 6)
        return {};
    // Rejects days that the calendar lacks, such as 30 February.
    const chrono::year_month_day date = chrono::year(year) / month / day;
    if (!date.ok())
        return {};
    return chrono::local_days(date) + chrono::hours(hour) + chrono::minutes(minute) + chrono::seconds(second);
}

std::string RotationCountKey(std::string_view truckName) { return fmt::format("{}_rotations_count", truckName); }

} // namespace

void FoodTrucksRotationData::InitializeTruckIndexByDayArray(int daysBetweenRotations, int trucksCount)
{
    // The loop below writes up to and including entry 366.
    static_assert(kTableSize > MAX_DAYS_IN_A_YEAR);
    // With 3 days and 3 trucks, entries 1 to 3 get truck 0, 4 to 6 truck 1, 7 to 9 truck 2, and 10
    // starts again. Entry 0, 1 January, keeps its initial 0, which gives the first truck its extra
    // day. The lower bounds of 1 prevent a division by zero.
    for (int entry = FOOD_TRUCK_ROTATION_DAY_OFFSET; entry <= MAX_DAYS_IN_A_YEAR; ++entry)
        trucksIndexByDay[static_cast<size_t>(entry)] =
            (entry - FOOD_TRUCK_ROTATION_DAY_OFFSET) / std::max(daysBetweenRotations, 1) % std::max(trucksCount, 1);
}

// Dates

Date FoodTrucksRotationData::GetUniversalDate(chrono::sys_seconds utc)
{
    const chrono::milliseconds sinceEpoch = utc.time_since_epoch();
    // The offset is in minutes and is asked for this very moment, so daylight saving is that of
    // the date converted. At +120, 23:30 becomes 01:30 of the next day.
    return Date(utc.time_since_epoch() + chrono::minutes(engine::Time::ZoneOffset(sinceEpoch.count())));
}

std::string FoodTrucksRotationData::GetUniversalDateString(Date date)
{
    const auto midnight = chrono::floor<chrono::days>(date);
    const chrono::year_month_day day(midnight);
    const chrono::hh_mm_ss time(date - midnight);
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}Z", static_cast<int>(day.year()),
                       static_cast<unsigned>(day.month()), static_cast<unsigned>(day.day()), time.hours().count(),
                       time.minutes().count(), time.seconds().count());
}

void FoodTrucksRotationData::UpdateTimeFromServer()
{
    // The order matters: the dates are derived from baseDate, and the truck from the day number.
    baseDate = Today();
    IsServerTimeInitialized = true;
    InitializeDates();
    UpdateTruckIndex();
}

void FoodTrucksRotationData::InitializeDates()
{
    currentDate = baseDate;
    currentDayNumber = DayOfYear(currentDate);
}

// The schedule

void FoodTrucksRotationData::UpdateTruckIndex() { CurrentTruckIndex = TruckAt(currentDayNumber - 1); }

void FoodTrucksRotationData::UpdateCurrentTrucksIndex()
{
    UpdateTruckIndex();
    // Read back as LastTruckIndex, the truck to show on a later visit until server time arrives.
    RecordFiles::SetValue(LAST_FOOD_TRUCK_INDEX, std::to_string(CurrentTruckIndex));
}

bool FoodTrucksRotationData::TryToDetectTrucksRotation() const
{
    const int firstEntry = DayOfYear(lastLoginDate) - 1;
    // There are no days in between to walk through, so only the truck of the last visit is
    // compared.
    if (lastLoginDate > currentDate) // the clock has been set back
        return TruckAt(firstEntry) != CurrentTruckIndex;
    // One turn through the table meets every entry, so more steps add nothing. This also keeps a
    // first visit, counted from year 1, to 400 steps.
    const int daysAway = std::min(DaysBetween(lastLoginDate, currentDate), kTableSize);
    // With 3 days and 3 trucks, a visit on 4 January (entry 3, truck 0) followed by one on 11
    // January (entry 10, truck 0) is still a change, because entry 4 holds truck 1.
    for (int day = 0; day <= daysAway; ++day)
        if (TruckAt(firstEntry + day) != CurrentTruckIndex)
            return true;
    return false;
}

int FoodTrucksRotationData::GetDaysLeftToNextTruck() const
{
    // By dates, not table entries: the schedule restarts on 1 January.
    const auto truckIn = [this](int days) { return TruckAt(DayOfYear(currentDate + chrono::days(days)) - 1); };
    // On 2 January the first different truck comes on the 5th, giving 3. On 31 December of a
    // 365-day year, entry 364 holds truck 1 and the next day is entry 0 with truck 0, giving 1.
    // The result is 0 if the truck never changes.
    for (int days = 1; days <= MAX_DAYS_IN_A_YEAR; ++days)
        if (truckIn(days) != truckIn(0))
            return days;
    return 0;
}

bool FoodTrucksRotationData::IsNewTruckReady() const
{
    if (!ServerTimeWrapper::IsServerTimeReady())
        return false;
    // Reads the stored value, not the member, so LoadData need not have run. A missing or
    // unreadable date counts as ready.
    const auto lastRotation = StoredDate(LAST_FOOD_ROTATION_DATE);
    if (!lastRotation)
        return true;
    const int days = DaysBetween(*lastRotation, Today());
    return days >= DAYS_BETWEEN_ROTATIONS || days < 0; // negative after a change while the clock was ahead
}

// Stored state

void FoodTrucksRotationData::LoadData()
{
    if (RecordFiles::Value(LAST_LOGIN_DATE).empty())
        return; // the first visit: the earliest dates make it a change
    // When loading precedes server time, currentDate is still the earliest date, so an unreadable
    // value is treated like a first visit.
    lastLoginDate = StoredDate(LAST_LOGIN_DATE).value_or(currentDate);
    lastRotationDate = StoredDate(LAST_FOOD_ROTATION_DATE).value_or(currentDate);
    CurrentTruckIndex = RecordFiles::WholeValue(CURRENT_FOOD_TRUCK_INDEX);
    LastTruckIndex = RecordFiles::WholeValue(LAST_FOOD_TRUCK_INDEX);
}

void FoodTrucksRotationData::SaveData() const
{
    // LAST_FOOD_TRUCK_INDEX is left out here; UpdateCurrentTrucksIndex stores it.
    RecordFiles::SetValue(LAST_FOOD_ROTATION_DATE, GetUniversalDateString(lastRotationDate));
    RecordFiles::SetValue(CURRENT_FOOD_TRUCK_INDEX, std::to_string(CurrentTruckIndex));
}

void FoodTrucksRotationData::SaveLoginData()
{
    // Without server time currentDate may still be the earliest date, and storing that would make
    // the next visit look like the first.
    if (!IsServerTimeInitialized)
        return;
    lastLoginDate = currentDate; // or the next update of this visit would apply the change again
    RecordFiles::SetValue(LAST_LOGIN_DATE, GetUniversalDateString(currentDate));
}

int FoodTrucksRotationData::GetRotationCount(std::string_view truckName)
{
    return SavedStats::GetInt(RotationCountKey(truckName));
}

void FoodTrucksRotationData::SaveRotationCountData(std::string_view truckName)
{
    SavedStats::SetInt(RotationCountKey(truckName), GetRotationCount(truckName) + 1);
    // Must be in place before SaveStats, whose write it makes wait for the room's save.
    const SaveWithNext waiting;
    SavedStats::SaveStats();
}

} // namespace VidorudIvode
