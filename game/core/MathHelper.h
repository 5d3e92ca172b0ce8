#pragma once

#include "engine/core/Vec.h"
#include "engine/render/Image.h"

#include <string>
#include <string_view>

namespace VidorudIvode {

/// For easing functions see engine/time/Ease.h.
class MathHelper {
public:
    /// Moves at most `step` towards `to`, without overshooting.
    template <class Vec>
    static Vec MoveTowards(Vec from, Vec to, float step)
    {
        const float distance = Distance(from, to);
        return distance <= step ? to : from + (to - from) * (step / distance);
    }

    /// A point on a parabolic arc that is offset from the straight line by `rise` at t = 0.5.
    static engine::Vec3 Parabola(engine::Vec3 start, engine::Vec3 end, engine::Vec2 rise, float t);
    /// An arc whose rise of `height` is turned counter-clockwise from straight up by `rotation` degrees.
    static engine::Vec3 ParabolaRotated(engine::Vec3 start, engine::Vec3 end, float height, float rotation, float t);

    /// From the first direction to the second, in degrees; counter-clockwise is positive.
    static float AngleBetween(engine::Vec2 from, engine::Vec2 to);
};

class HelperUtils {
public:
    /// "VerurEvezMain" becomes "verur_evez_main".
    static std::string ConvertToSnakeCase(std::string_view name);
    /// The mean red, green and blue of all pixels, rounded down, with alpha 0. The image must not be empty.
    static engine::Pixel AverageColorFromTexture(const engine::Image& image);

    /// Remaining time at `current` of a move that takes `fullDuration` from start to end.
    static float GetRemainingPathDuration(engine::Vec3 current, engine::Vec3 start, engine::Vec3 end,
                                          float fullDuration);
    /// The same for a rotation, taking the shortest way on each axis.
    static float GetRemainingTurnDuration(engine::Vec3 current, engine::Vec3 start, engine::Vec3 end,
                                          float fullDuration);
};

class TweenHelper {
public:
    /// Logs a warning and returns true if so many tweens are running that it must be a leak.
    static bool IsTweenLimitReached();
};

} // namespace VidorudIvode
