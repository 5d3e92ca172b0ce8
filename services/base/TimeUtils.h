#pragma once

#include <cstdint>
#include <string>

namespace Kivorra::Utils {

class TimeUtils {
public:
    /// How long the frame took for a player: never 0, and at most the engine's longest frame.
    static float CappedUnscaledDeltaTime();
    /// The same, at most what the remote configuration allows.
    static float UnscaledDeltaTime();

    /// A moment in UTC milliseconds as the device's local time, in a format of strftime.
    static std::string LocalTimeText(int64_t utc, const char* format);
    /// "2026-06-01 12:00:00.250"
    static std::string LocalTimeText(int64_t utc);
};

} // namespace Kivorra::Utils
