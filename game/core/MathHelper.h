#pragma once

#include "engine/core/Vec.h"

#include <string>
#include <string_view>

namespace VidorudIvode {

/// Eases are the engine's (engine/time/Ease.h).
class MathHelper {
public:
    /// At most `step` nearer to `to`; exactly there once it is within reach.
    template <class Vec>
    static Vec MoveTowards(Vec from, Vec to, float step)
    {
        const float distance = Distance(from, to);
        return distance <= step ? to : from + (to - from) * (step / distance);
    }

    /// A point on the arc that rises by `rise` halfway: a height, or any other way off the straight line.
    static engine::Vec3 Parabola(engine::Vec3 start, engine::Vec3 end, engine::Vec2 rise, float t);

    /// From the first direction to the second, in degrees; counter-clockwise is positive.
    static float AngleBetween(engine::Vec2 from, engine::Vec2 to);
};

class HelperUtils {
public:
    /// "VerurEvezMain" becomes "verur_evez_main".
    static std::string ConvertToSnakeCase(std::string_view name);

    /// How long a move that takes `fullDuration` from start to end goes on from where it stands now.
    static float GetRemainingPathDuration(engine::Vec3 current, engine::Vec3 start, engine::Vec3 end,
                                          float fullDuration);
    /// The same for a turn between angles, each axis the short way round.
    static float GetRemainingTurnDuration(engine::Vec3 current, engine::Vec3 start, engine::Vec3 end,
                                          float fullDuration);
};

class TweenHelper {
public:
    /// So many at once can only be a fault: a line in the log tells of it.
    static bool IsTweenLimitReached();
};

} // namespace VidorudIvode
