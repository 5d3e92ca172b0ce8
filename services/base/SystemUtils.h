#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra {

/// App identity, version, date and language helpers.
class SystemUtils {
public:
    using DateTime = std::chrono::local_seconds;

    /// This app's bundle id, or `identifier` if given, without an "air." prefix.
    static std::string GetBundleID(std::string_view identifier = {});
    /// "12.0.3"
    static std::string GetVersion();
    /// 12000003 for "12.0.3"; 0 for any other format.
    static int ConvertVersionStringToCode(std::string_view version);
    /// "12_0_3" for 12000003.
    static std::string ConvertVersionCodeToString(int code);

    /// Year first, or day and month in the device's order; the time of day is optional, and a zone is ignored.
    static std::optional<DateTime> TryParseDateTime(std::string_view text);
    /// A date that lies more than a week ahead must have its day and month exchanged, or is none.
    static DateTime DateTimeParse(std::string_view text, std::optional<DateTime> fallback = {}); // without one: now

    /// Two letters; "en" for languages that the services do not know.
    static std::string GetSystemLanguageISOCode();
    static std::string GetSystemLanguageBCPCode();

    static std::string ConvertDoubleNullableToString(std::optional<double> value);
    static double ConvertDoubleNullableToDouble(std::optional<double> value) { return value.value_or(0); }
    static std::string ConvertIntegerNullableToString(std::optional<int> value);
    static int ConvertIntegerNullableToInteger(std::optional<int> value) { return value.value_or(0); }
};

} // namespace Kivorra
