/*
 * Converts numbers to and from text independently of the locale. Parse first unifies the
 * separators, then trims blanks, and accepts the text only if from_chars reads all of it;
 * otherwise the caller gets the fallback. ToText picks a notation that fits its buffer.
 */
#include "services/base/MathUtils.h"

#include "engine/core/ParseNumber.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Kivorra {

namespace {

/// Normalises the decimal separator to ".". If both "." and "," occur, the last one is the decimal point and the other
/// groups digits.
std::string WithPoint(std::string_view text)
{
    std::string plain(text);
    const size_t point = plain.rfind('.');
    const size_t comma = plain.rfind(',');
    if (point != plain.npos && comma != plain.npos)
        std::erase(plain, point < comma ? '.' : ',');
    std::ranges::replace(plain, ',', '.');
    return plain;
}

template <class T>
T Parse(std::string_view text, T fallback)
{
    const std::string plain = WithPoint(text);
    const char* at = plain.data();
    const char* end = at + plain.size();
    const auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
    while (at < end && isBlank(*at))
        ++at;
    while (at < end && isBlank(end[-1]))
        --end;
    // from_chars rejects a leading plus, so it is skipped; "+-5" keeps it and fails.
    if (end - at > 1 && *at == '+' && at[1] != '-')
        ++at;
    T value;
    const auto [read, error] = std::from_chars(at, end, value);
    return error == std::errc() && read == end ? value : fallback;
}

} // namespace

double MathUtils::ParseDouble(std::string_view text, double fallback) { return Parse(text, fallback); }

float MathUtils::ParseFloat(std::string_view text, float fallback)
{
    const float value = Parse(text, fallback);
    // from_chars also reads "nan", which counts as unparsable here.
    return std::isnan(value) ? fallback : value;
}

std::optional<int64_t> MathUtils::ParseWhole(std::string_view text) { return engine::ParseNumber<int64_t>(text); }

std::string MathUtils::ToText(double value)
{
    const double size = std::abs(value);
    // Fixed notation of very large or small values would not fit the 32 characters: 1e300 alone
    // has 301 digits.
    const bool isPlain = size == 0 || (size >= 1e-5 && size < 1e15);
    char digits[32];
    const auto end = isPlain ? std::to_chars(digits, digits + sizeof digits, value, std::chars_format::fixed).ptr
                             : std::to_chars(digits, digits + sizeof digits, value).ptr;
    return {digits, end};
}

} // namespace Kivorra
