#include "services/base/TimeUtils.h"

#include "engine/time/Time.h"
#include "services/base/config/AppConfig.h"

#include <algorithm>
#include <limits>

namespace Kivorra::Utils {

namespace {
constexpr float kShortest = std::numeric_limits<float>::denorm_min();
} // namespace

float TimeUtils::CappedUnscaledDeltaTime() { return std::max(engine::Time::UnscaledDelta(), kShortest); }
float TimeUtils::UnscaledDeltaTime()
{
    return std::max(std::min(engine::Time::RealDelta(), AppConfig::Settings().unscaled_delta_time_cap), kShortest);
}

} // namespace Kivorra::Utils
