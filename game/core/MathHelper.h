#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/render/Image.h"

#include <string>
#include <string_view>

namespace VidorudIvode {

class MathHelper {
public:
    static constexpr float DEFAULT_FLOAT_PRECISION = 0.001f;

    ENGINE_NESTED_ENUM(EasingFunction, Linear, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic,
                       EaseInOutCubic, EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint,
                       EaseInOutQuint, EaseInSine, EaseOutSine, EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo,
                       EaseInCirc, EaseOutCirc, EaseInOutCirc, EaseInBack, EaseOutBack, EaseInOutBack, EaseInBounce,
                       EaseOutBounce, EaseInOutBounce)
    /// From 0 at x = 0 to 1 at x = 1. Unlike engine::ApplyEase, which tweens use, it also continues beyond them.
    static float Ease(EasingFunction easing, float x);
    static float EaseInQuad(float x) { return Ease(EasingFunction::EaseInQuad, x); }
    static float EaseOutQuad(float x) { return Ease(EasingFunction::EaseOutQuad, x); }
    static float EaseInOutQuad(float x) { return Ease(EasingFunction::EaseInOutQuad, x); }
    static float EaseInCubic(float x) { return Ease(EasingFunction::EaseInCubic, x); }
    static float EaseOutCubic(float x) { return Ease(EasingFunction::EaseOutCubic, x); }
    static float EaseInOutCubic(float x) { return Ease(EasingFunction::EaseInOutCubic, x); }
    static float EaseInQuart(float x) { return Ease(EasingFunction::EaseInQuart, x); }
    static float EaseOutQuart(float x) { return Ease(EasingFunction::EaseOutQuart, x); }
    static float EaseInOutQuart(float x) { return Ease(EasingFunction::EaseInOutQuart, x); }
    static float EaseInQuint(float x) { return Ease(EasingFunction::EaseInQuint, x); }
    static float EaseOutQuint(float x) { return Ease(EasingFunction::EaseOutQuint, x); }
    static float EaseInOutQuint(float x) { return Ease(EasingFunction::EaseInOutQuint, x); }
    static float EaseInSine(float x) { return Ease(EasingFunction::EaseInSine, x); }
    static float EaseOutSine(float x) { return Ease(EasingFunction::EaseOutSine, x); }
    static float EaseInOutSine(float x) { return Ease(EasingFunction::EaseInOutSine, x); }
    static float EaseInExpo(float x) { return Ease(EasingFunction::EaseInExpo, x); }
    static float EaseOutExpo(float x) { return Ease(EasingFunction::EaseOutExpo, x); }
    static float EaseInOutExpo(float x) { return Ease(EasingFunction::EaseInOutExpo, x); }
    static float EaseInCirc(float x) { return Ease(EasingFunction::EaseInCirc, x); }
    static float EaseOutCirc(float x) { return Ease(EasingFunction::EaseOutCirc, x); }
    static float EaseInOutCirc(float x) { return Ease(EasingFunction::EaseInOutCirc, x); }
    static float EaseInBack(float x) { return Ease(EasingFunction::EaseInBack, x); }
    static float EaseOutBack(float x) { return Ease(EasingFunction::EaseOutBack, x); }
    static float EaseInOutBack(float x) { return Ease(EasingFunction::EaseInOutBack, x); }
    static float EaseInBounce(float x) { return Ease(EasingFunction::EaseInBounce, x); }
    static float EaseOutBounce(float x) { return Ease(EasingFunction::EaseOutBounce, x); }
    static float EaseInOutBounce(float x) { return Ease(EasingFunction::EaseInOutBounce, x); }

    /// Moves at most `step` towards `to`, without overshooting.
    template <class Vec>
    static Vec MoveTowards(Vec from, Vec to, float step)
    {
        const float distance = Distance(from, to);
        return distance <= step ? to : from + (to - from) * (step / distance);
    }

    /// The rise of a parabolic arc at x: 0 at 0 and 1, `height` at 0.5.
    static float ParabolaHelper(float x, float height) { return 4 * height * x - 4 * height * x * x; }
    /// A point on a parabolic arc over the straight line.
    static engine::Vec3 Parabola(engine::Vec3 start, engine::Vec3 end, float height, float t)
    {
        return Parabola(start, end, 0, height, t);
    }
    /// An arc that is offset from the straight line by (xOffset, yOffset) at t = 0.5.
    static engine::Vec3 Parabola(engine::Vec3 start, engine::Vec3 end, float xOffset, float yOffset, float t);
    /// An arc whose rise of `height` is turned counter-clockwise from straight up by `rotation` degrees.
    static engine::Vec3 ParabolaRotated(engine::Vec3 start, engine::Vec3 end, float height, float rotation, float t);

    /// From the first direction to the second, in degrees; counter-clockwise is positive.
    static float AngleBetween(engine::Vec2 from, engine::Vec2 to);
    /// `areaBounds` is (lowest, highest), both inclusive.
    static bool IsInAreaBounds(engine::Vec2 areaBounds, float pos)
    {
        return areaBounds.x <= pos && pos <= areaBounds.y;
    }
};

class HelperUtils {
public:
    /// "VerurEvezMain" becomes "verur_evez_main".
    static std::string ConvertToSnakeCase(std::string_view name);
    /// Angles from 0 to 360 as angles from -180 to 180.
    static engine::Vec3 NormalizedEulerAngles(engine::Vec3 eulerAngles);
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
    static constexpr int DEFAULT_MAX_TWEENS = 1000;

    /// Sets the limit. Call before the first scene.
    static void InitTweens();
    /// Logs a warning and returns true if so many tweens are running that it must be a leak.
    static bool IsTweenLimitReached();
};

} // namespace VidorudIvode
