#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Text helpers of the service layer. None depends on the device's locale.
namespace Kivorra::TextUtils {

/// Keeps empty parts and trims nothing. The parts point into `text`.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text); // ASCII letters only
bool ContainsIgnoringCase(std::string_view text, std::string_view part);
std::string Replace(std::string text, std::string_view from, std::string_view to);
/// The first `count` UTF-8 characters.
std::string_view Left(std::string_view text, size_t count);

/// Empty unless the whole text is a 32-bit integer; surrounding blanks are allowed.
std::optional<int> ParseInt(std::string_view text);
/// Rounded to at most `decimals` decimals, without trailing zeros: 1.5, 2, 0.33.
std::string Decimal(double value, int decimals);
inline const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }

} // namespace Kivorra::TextUtils
