/*
 * Decides whether a date falls within an event. Holiday events take the signed distance in days
 * from the holiday of the same year and compare it with both ends of their window. Month ranges
 * replace that test and look at the month alone.
 */
#include "game/seasons/SeasonalEventSO.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

#include <algorithm>

namespace VidorudIvode {

void SeasonalEventSO::Fields(engine::FieldVisitor& f)
{
    f("eventType", eventType);
    f("daysBefore", daysBefore);
    f("daysAfter", daysAfter);
}

bool SeasonalEventSO::IsEventActive(Date currentDate) const
{
    using std::chrono::sys_days;
    const auto daysSinceHoliday = (sys_days(currentDate) - sys_days(GetHolidayDate(currentDate.year()))).count();
    // Both ends count. For Christmas with daysBefore 10 and daysAfter 5, 15 December gives -10 and
    // is in, while 31 December gives 6 and is out.
    return daysSinceHoliday >= -daysBefore && daysSinceHoliday <= daysAfter;
}

/// The anonymous Gregorian algorithm, with its usual letters.
SeasonalEventSO::Date SeasonalEventSOEaster::GetHolidayDate(std::chrono::year year) const
{
    const int y = static_cast<int>(year);
    const int a = y % 19, b = y / 100, c = y % 100, d = b / 4, e = b % 4;
    const int f = (b + 8) / 25, g = (b - f + 1) / 3;
    const int h = (19 * a + b - d - g + 15) % 30;
    const int i = c / 4, k = c % 4;
    const int l = (32 + 2 * e + 2 * i - h - k) % 7;
    const int m = (a + 11 * h + 22 * l) / 451;
    const int n = h + l - 7 * m + 114;
    // For 2025, n is 143: 143 / 31 = 4 and 143 % 31 + 1 = 20, so 20 April.
    return year / (n / 31) / (n % 31 + 1);
}

void SeasonalEventSOMonthRange::Fields(engine::FieldVisitor& f)
{
    SeasonalEventSO::Fields(f);
    f("startMonth", startMonth);
    f("endMonth", endMonth);
}

bool SeasonalEventSOMonthRange::IsEventActive(Date currentDate) const
{
    const auto month = static_cast<int>(static_cast<unsigned>(currentDate.month()));
    // A range from 12 to 2 wraps: January passes by the second test, June fails both. Equal ends
    // mean one month.
    return endMonth < startMonth ? month >= startMonth || month <= endMonth : month >= startMonth && month <= endMonth;
}

void SeasonalEventSOMonthRange::Validate() const
{
    if (std::min(startMonth, endMonth) < 1 || std::max(startMonth, endMonth) > 12)
        engine::LogError("{}: Month values must be between 1 and 12.", Name());
}

} // namespace VidorudIvode
