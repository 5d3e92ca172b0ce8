#include "services/base/TimeUtils.h"

#include "engine/time/Time.h"

#include <algorithm>
#include <limits>

namespace Kivorra::Utils {

namespace {
constexpr float kShortest = std::numeric_limits<float>::denorm_min();
constexpr float kDefaultCap = 5;
} // namespace

float TimeUtils::CappedUnscaledDeltaTime() { return std::max(engine::Time::UnscaledDelta(), kShortest); }
float TimeUtils::UnscaledDeltaTime() { return std::clamp(engine::Time::RealDelta(), kShortest, kDefaultCap); }

} // namespace Kivorra::Utils
