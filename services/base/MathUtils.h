#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Kivorra {

/// Numbers as texts, whatever the language of the device.
class MathUtils {
public:
    /// Takes "." and "," as decimal point: "3,25" and "1,234.5" are numbers everywhere.
    static double ParseDouble(std::string_view text, double fallback = 0);
    static float ParseFloat(std::string_view text, float fallback = 0);
    /// None when the text is anything but a whole number.
    static std::optional<int64_t> ParseWhole(std::string_view text);

    /// As short as it can be to read back the same, always with ".".
    static std::string ToText(double value);
};

} // namespace Kivorra
