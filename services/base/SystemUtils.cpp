/*
 * Normalizes bundle ids, versions, dates and language codes into the forms that the services use.
 * Version codes give three decimal digits each to the minor and patch parts. Dates are read in the
 * device's order first and in the other order second, and DateTimeParse then uses the current
 * local time to catch a mix-up of day and month. Language tags are reduced to a fixed list of
 * codes.
 */
#include "services/base/SystemUtils.h"

#include "engine/core/PerRun.h"
#include "engine/time/Time.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/KivoLogger.h"
#include "services/base/MathUtils.h"
#include "services/base/tools/KivoTools.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <langinfo.h>
#include <locale.h>
#include <vector>

using namespace std::chrono;

namespace Kivorra {

std::string SystemUtils::GetBundleID(std::string_view identifier)
{
    std::string id(identifier.empty() ? GeneratorConstantsProxy::BUNDLE_ID : identifier);
    return id.starts_with("air.") ? id.substr(4) : id;
}

std::string SystemUtils::GetVersion() { return std::string(kAppVersion); }

int SystemUtils::ConvertVersionStringToCode(std::string_view version)
{
    const size_t firstDot = version.find('.');
    const size_t lastDot = version.rfind('.');
    const std::string_view major = version.substr(0, firstDot);
    constexpr int kLeastCode = 1'000'000; // above this, the text is already a code
    // This comes before the dot count because a plain code such as "12000003" has no dots and
    // would end there as 0.
    if (const int64_t code = MathUtils::ParseWhole(major).value_or(0); code > kLeastCode)
        return static_cast<int>(code);
    if (std::ranges::count(version, '.') != 2)
        return 0;
    const std::string_view minor = version.substr(firstDot + 1, lastDot - firstDot - 1);
    // Padding makes the digits line up: "12", "0" and "3" become "12000003". Minor and patch must
    // stay below 1000, or the code can't be split into the same parts again.
    const std::string digits = fmt::format("{}{:0>3}{:0>3}", major, minor, version.substr(lastDot + 1));
    return static_cast<int>(MathUtils::ParseWhole(digits).value_or(0));
}

std::string SystemUtils::ConvertVersionCodeToString(int code)
{
    return fmt::format("{}_{}_{}", code / 1'000'000, code / 1000 % 1000, code % 1000);
}

namespace {

enum class DateOrder { DayFirst, MonthFirst };

DateOrder DeviceOrder()
{
    // A locale object of its own gives the user's date format without changing the locale of the
    // whole process.
    const locale_t device = newlocale(LC_TIME_MASK, "", nullptr);
    if (!device)
        return DateOrder::MonthFirst;
    // The view points into the locale's data, so it must be searched before freelocale. "%m/%d/%y"
    // has 'm' at 1 and 'd' at 4, which means month first; a format with neither letter counts as
    // day first.
    const std::string_view format = nl_langinfo_l(D_FMT, device);
    const bool isMonthFirst = format.find('m') < format.find('d');
    freelocale(device);
    return isMonthFirst ? DateOrder::MonthFirst : DateOrder::DayFirst;
}

/// "2026-06-01 10:30", "1.6.2026", "6/1/2026 10:30:15"
std::optional<SystemUtils::DateTime> ReadDate(const std::string& text, DateOrder order)
{
    int days = 0, months = 0, years = 0, read = 0;
    // The separators and %n don't add to the result, so 3 means a complete date. %n then tells
    // where the time of day starts, after any blanks.
    if (std::sscanf(text.c_str(), " %4d%*1[-./]%2d%*1[-./]%4d %n", &days, &months, &years, &read) != 3)
        return {};
    int hour = 0, minute = 0, second = 0;
    const char* time = text.c_str() + read;
    // The first pattern needs a 'T' before the hour and the second takes the hour directly. Two
    // numbers are enough, as seconds are optional; with no text left, the time stays midnight.
    if (*time && std::sscanf(time, "%*[T]%2d:%2d:%2d", &hour, &minute, &second) < 2 &&
        std::sscanf(time, "%2d:%2d:%2d", &hour, &minute, &second) < 2)
        return {};
    // The first number is only called days until its size is known. "2026-06-01" is read as 2026,
    // 6, 1, and the swap makes it day 1 of year 2026. The device's order doesn't matter for this
    // form.
    if (days > 99)
        std::swap(days, years); // year-month-day
    else if (order == DateOrder::MonthFirst)
        std::swap(days, months);
    // The calendar check refuses days such as 31 April, and also a month above 12, which lets the
    // caller try the other order.
    const year_month_day date{year(years), month(unsigned(months)), day(unsigned(days))};
    if (!date.ok() || hour > 23 || minute > 59 || second > 59)
        return {};
    return local_days(date) + hours(hour) + minutes(minute) + seconds(second);
}

SystemUtils::DateTime LocalNow()
{
    // The clock is in milliseconds and the zone offset in minutes, so both are brought to seconds.
    const int64_t utc = engine::Time::Utc();
    return SystemUtils::DateTime(seconds(utc / 1000) + minutes(engine::Time::ZoneOffset(utc)));
}

/// The same time of day with day and month exchanged.
std::optional<SystemUtils::DateTime> Exchanged(SystemUtils::DateTime date)
{
    // Rounding down, not towards zero, keeps the time of day positive for dates before 1970 too.
    const auto midnight = floor<days>(date);
    const year_month_day read(midnight);
    const year_month_day other{read.year(), month(unsigned(read.day())), day(unsigned(read.month()))};
    if (!other.ok())
        return {};
    return local_days(other) + (date - midnight);
}

} // namespace

std::optional<SystemUtils::DateTime> SystemUtils::TryParseDateTime(std::string_view text)
{
    const std::string whole(text);
    const DateOrder usual = DeviceOrder();
    // "25/6/2026" fails as month 25 on a month-first device and succeeds in the second try.
    // "5/6/2026" is valid both ways, so the device's order decides.
    const auto date = ReadDate(whole, usual);
    return date ? date : ReadDate(whole, usual == DateOrder::DayFirst ? DateOrder::MonthFirst : DateOrder::DayFirst);
}

SystemUtils::DateTime SystemUtils::DateTimeParse(std::string_view text, std::optional<DateTime> fallback)
{
    const DateTime now = LocalNow();
    const DateTime otherwise = fallback.value_or(now);
    const auto date = TryParseDateTime(text);
    if (!date)
        return otherwise;

    // On 10 June 2026, a day-first device reads "6/12/2026" as 6 December, which is past the limit
    // of 17 June. Exchanged it is 12 June, which is accepted.
    const DateTime latest = now + days(7);
    if (*date < latest)
        return *date;
    const auto exchanged = Exchanged(*date);
    if (!exchanged)
        Logging::KivoLogger::Log(
            "GetValidatedDate failed to retrieve alternative date with error: there is no such day");
    // The exchanged date must pass the same limit. 8 August stays the same when exchanged, so if
    // it is too far ahead the fallback is returned.
    return exchanged && *exchanged < latest ? *exchanged : otherwise;
}

std::string SystemUtils::GetSystemLanguageBCPCode() { return KivoTools::GetDeviceLanguage(); }

std::string SystemUtils::GetSystemLanguageISOCode()
{
    // The blanks at both ends and at the join of the two literals matter: the search below puts a
    // blank on each side of the code, so that it matches whole entries only.
    static constexpr std::string_view known =
        " af ar eu be bg ca cs da nl en et fo fi fr de el he hu is id it ja ko lv lt "
        "no pl pt ro ru sr sk sl es sv th tr uk vi ";
    // Replacement happens before the search, so each second code here must also be in the list
    // above.
    static constexpr std::pair<std::string_view, std::string_view> others[] = {
        {"nb", "no"}, {"nn", "no"}, {"hr", "sr"}, {"bs", "sr"}, {"iw", "he"}, {"in", "id"}};
    const std::string tag = KivoTools::GetDeviceLanguage();
    if (tag == "zh") // script variants such as zh-Hant are unknown and fall back to "en"
        return tag;
    // "pt-BR" becomes "pt"; a tag without a hyphen is used whole. The view points into `tag`,
    // which must live until the result is built.
    std::string_view language = std::string_view(tag).substr(0, tag.find('-'));
    if (const auto* other = std::ranges::find(others, language, &std::pair<std::string_view, std::string_view>::first);
        other != std::end(others))
        language = other->second;
    return std::string(known.find(fmt::format(" {} ", language)) == known.npos ? "en" : language);
}

std::string SystemUtils::ConvertDoubleNullableToString(std::optional<double> value)
{
    // No value gives empty text, which keeps it distinct from a stored 0.
    return value ? MathUtils::ToText(*value) : std::string();
}

std::string SystemUtils::ConvertIntegerNullableToString(std::optional<int> value)
{
    return value ? std::to_string(*value) : std::string();
}

} // namespace Kivorra
