#pragma once

#include <cstdint>
#include <string>

namespace Kivorra::Utils {

class TimeUtils {
public:
    /// Unscaled delta time, never 0 and at most Time::kMaxDelta.
    static float CappedUnscaledDeltaTime();
    /// Real delta time, never 0 and capped by the remote configuration.
    static float UnscaledDeltaTime();

    /// Formats UTC milliseconds as the device's local time, with a strftime format.
    static std::string LocalTimeText(int64_t utc, const char* format);
    /// "2026-06-01 12:00:00.250"
    static std::string LocalTimeText(int64_t utc);
};

} // namespace Kivorra::Utils
