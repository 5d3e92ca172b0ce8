#pragma once

#include "engine/reflection/Enum.h"

namespace engine {

/// Easing functions, as content names them.
ENGINE_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
            InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
            InOutBounce, Spring, Punch)

/// The default overshoot of the back eases: about 10 %.
inline constexpr float kOvershoot = 1.70158f;

/// From 0 at t 0 to 1 at t 1 (Punch: back to 0), both exactly; between them it may overshoot.
float ApplyEase(Ease ease, float t, float overshoot = kOvershoot);
/// An ease-in function, for any t. The ease-out and in-out functions mirror it.
float EaseIn(Ease family, float t, float overshoot = kOvershoot);

} // namespace engine
