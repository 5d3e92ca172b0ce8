#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra {

/// Locale-independent number parsing and formatting.
class MathUtils {
public:
    /// Accepts "." and "," as the decimal point: both "3,25" and "1,234.5" parse.
    static double ParseDouble(std::string_view text, double fallback = 0);
    static float ParseFloat(std::string_view text, float fallback = 0);
    /// Empty unless the whole text is an integer.
    static std::optional<int64_t> ParseWhole(std::string_view text);

    /// The shortest text that round-trips, always with "." as the decimal point.
    static std::string ToText(double value);
};

} // namespace Kivorra
