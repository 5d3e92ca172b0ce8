/*
 * Splits, trims, compares and formats text byte by byte, with ASCII rules for blanks and letter
 * case. Split, Trim and Left return views into their input, which must outlive them; the others
 * build new strings. Number parsing is left to MathUtils, with trimming and a range check added
 * here.
 */
#include "services/base/TextUtils.h"

#include "services/base/MathUtils.h"

#include <fmt/format.h>

#include <utility>

namespace Kivorra::TextUtils {

std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    // The rest after the last separator is added even if empty, so "a,,b" gives three parts and an
    // empty text gives one.
    parts.push_back(text);
    return parts;
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view kBlanks = " \t\n\v\f\r";
    const size_t first = text.find_first_not_of(kBlanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::string ToLower(std::string_view text)
{
    std::string lower(text);
    // Bytes outside A to Z stay untouched, which keeps multi-byte UTF-8 characters whole.
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z')
            c += 'a' - 'A';
    return lower;
}

bool ContainsIgnoringCase(std::string_view text, std::string_view part)
{
    return ToLower(text).find(ToLower(part)) != std::string::npos;
}

std::string Replace(std::string text, std::string_view from, std::string_view to)
{
    // The search resumes after the inserted text, so replacing "a" with "aa" ends. `from` must not
    // be empty.
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string_view Left(std::string_view text, size_t count)
{
    if (text.size() <= count)
        return text;
    for (size_t i = 0; i < text.size(); ++i) {
        // UTF-8 continuation bytes have the form 10xxxxxx, so only other bytes count and the cut
        // never splits a character. "é1" with a count of 1 keeps the two bytes of "é".
        const bool startsCharacter = (text[i] & 0xC0) != 0x80;
        if (startsCharacter && count-- == 0)
            return text.substr(0, i);
    }
    return text;
}

std::optional<int> ParseInt(std::string_view text)
{
    const auto number = MathUtils::ParseWhole(Trim(text));
    // The range is checked before narrowing, so 3000000000 gives no value instead of a wrapped
    // one.
    return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

std::string Decimal(double value, int decimals)
{
    std::string text = fmt::format("{}", value); // the shortest exact form shows no binary noise
    const size_t point = text.find('.');
    // Text is formatted again only if it has an exponent or too many decimals: with 2 decimals,
    // 0.1 stays "0.1" and 1.0 / 3 becomes "0.33".
    if (text.find('e') != text.npos || (point != text.npos && text.size() - point - 1 > size_t(decimals)))
        text = fmt::format("{:.{}f}", value, decimals);
    if (text.find('.') != text.npos) {
        // Zeros are cut only behind a point, so 100 keeps its own. "2.00" becomes "2." and then
        // "2".
        text.erase(text.find_last_not_of('0') + 1);
        if (text.ends_with('.'))
            text.pop_back();
    }
    // A small negative value such as -0.001 rounds to "-0.00" and is trimmed to "-0".
    return text == "-0" ? "0" : text;
}

} // namespace Kivorra::TextUtils
