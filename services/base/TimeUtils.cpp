/*
 * Bounds the engine's frame times from below so that they are never zero, and formats UTC
 * milliseconds as local time.
 */
#include "services/base/TimeUtils.h"

#include "engine/time/Time.h"
#include "services/base/config/AppConfig.h"

#include <fmt/format.h>

#include <algorithm>
#include <ctime>
#include <limits>

namespace Kivorra::Utils {

namespace {
constexpr float kShortest = std::numeric_limits<float>::denorm_min();
} // namespace

float TimeUtils::CappedUnscaledDeltaTime() { return std::max(engine::Time::UnscaledDelta(), kShortest); }
float TimeUtils::UnscaledDeltaTime()
{
    // The lower bound is applied last, so the result is positive even if the configured cap is 0.
    return std::max(std::min(engine::Time::RealDelta(), AppConfig::Settings().unscaled_delta_time_cap), kShortest);
}

std::string TimeUtils::LocalTimeText(int64_t utc, const char* format)
{
    // The zone offset is added here, and gmtime_r then splits the shifted time without applying a
    // zone again.
    const std::time_t seconds = utc / 1000 + engine::Time::ZoneOffset(utc) * 60;
    std::tm local{};
    gmtime_r(&seconds, &local);
    char text[64];
    // strftime returns 0 if the text doesn't fit the buffer, which gives an empty string.
    return {text, std::strftime(text, sizeof text, format, &local)};
}

std::string TimeUtils::LocalTimeText(int64_t utc)
{
    return fmt::format("{}.{:03}", LocalTimeText(utc, "%Y-%m-%d %H:%M:%S"), utc % 1000);
}

} // namespace Kivorra::Utils
