/*
 * Advances a time counted in passes and turns it into a position, and optionally an angle, on a
 * container's spline. Update() and Restart() go through SetTime(), which stores the time and calls
 * Show(). Place() folds start plus time into 0 to 1 as the loop mode asks.
 */
#include "engine/time/SplineFollower.h"

#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/Time.h"

#include <algorithm>

namespace engine {

void SplineFollower::Fields(FieldVisitor& f)
{
    f("container", container);
    f("spline", spline);
    f("seconds", seconds);
    f("start", start);
    f("loop", loop);
    f("alignment", alignment);
    f("isPlaying", isPlaying);
    f.Getter("Time", this, &SplineFollower::Time);
}

void SplineFollower::Play() { isPlaying = true; }
void SplineFollower::Pause() { isPlaying = false; }

void SplineFollower::Restart(bool plays)
{
    isPlaying = plays;
    SetTime(0);
}

void SplineFollower::SetTime(float newTime)
{
    time = newTime;
    Show();
}

float SplineFollower::Place() const
{
    const float all = start + time;
    switch (loop) {
    case SplineLoop::Repeat:
        // Floor also wraps negative values: -0.25 gives 0.75. A whole pass gives 0, not 1.
        return all - std::floor(all);
    case SplineLoop::PingPong:
        // 1.25 passes give 1 - |1 - 1.25| = 0.75, on the way back.
        return 1 - std::abs(1 - (all - 2 * std::floor(all / 2)));
    case SplineLoop::Once:
        break;
    }
    return Clamp01(all);
}

void SplineFollower::Started() { Show(); }

void SplineFollower::Update()
{
    if (!isPlaying || seconds <= 0)
        return;
    // With 4 seconds a pass, a frame of 0.02 s adds 0.005.
    SetTime(time + engine::Time::Delta() / seconds);
    if (loop == SplineLoop::Once && start + time >= 1)
        isPlaying = false;
}

void SplineFollower::Show()
{
    if (!container)
        return;
    const auto index = static_cast<size_t>(spline);
    Transform& own = GetTransform();
    const Vec3 point = container->PointAt(Place(), index);
    // Keeps its own z, so following the path does not change its depth.
    own.SetPosition({point.x, point.y, own.Position().z});
    if (alignment == SplineAlignment::None)
        return;
    Vec3 forward = container->DirectionAt(Place(), index);
    if (alignment == SplineAlignment::LeftEnd)
        forward = forward * -1;
    own.SetAngles({0, 0, std::atan2(forward.y, forward.x) * kDegrees});
}

} // namespace engine
