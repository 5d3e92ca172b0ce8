/*
 * Derives speed from a queue of recent positions, comparing the oldest one kept with the newest,
 * and eases the smoothed speed towards the result. Reset must come between separate drags, or old
 * positions would count in the new one.
 */
#include "game/core/SpeedMeter.h"

#include "engine/core/Vec.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

void SpeedMeter::Fields(engine::FieldVisitor& f)
{
    f("smoothingSpeed", smoothingSpeed);
    f("averagingPeriod", averagingPeriod);
    f.Shown("currentSmoothedSpeed", currentSmoothedSpeed);
    f.Shown("clampSpeed", clampSpeed);
}

void SpeedMeter::Measure(float positionX)
{
    constexpr float kMaxSpeed = 30;
    const double now = engine::Time::Now();
    positionHistory.push_back({positionX, now});
    // The newest record always stays, so front() is valid even after a long gap between calls.
    while (positionHistory.size() > 1 && now - positionHistory.front().time > averagingPeriod)
        positionHistory.pop_front();

    const PositionRecord& oldest = positionHistory.front();
    const auto elapsed = static_cast<float>(now - oldest.time);
    // Moving 4 units in 0.5 seconds gives 8; 20 units would give 40, cut to 30. A lone record has
    // no elapsed time and gives 0.
    clampSpeed = elapsed > 0 ? std::min(std::abs(positionX - oldest.positionX) / elapsed, kMaxSpeed) : 0;
    currentSmoothedSpeed =
        engine::Lerp(currentSmoothedSpeed, clampSpeed, engine::Clamp01(engine::Time::Delta() * smoothingSpeed));
}

void SpeedMeter::Reset()
{
    currentSmoothedSpeed = clampSpeed = 0;
    positionHistory.clear();
}

} // namespace VidorudIvode
