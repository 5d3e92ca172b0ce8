/*
 * Computes easing values. ApplyEase handles the ends and the special eases, then derives each
 * ease-out and in-out from its ease-in in EaseIn by mirroring.
 */
#include "engine/time/Ease.h"

#include "engine/core/Vec.h"

#include <cmath>

namespace engine {

namespace {

float OutBounce(float t)
{
    constexpr float pull = 7.5625f, span = 2.75f;
    // Picks the arc's centre and lowest value. At t 0.5 these are 1.5 / 2.75 and 0.75, giving
    // about 0.766; neighbouring arcs meet at 1.
    const float before = t < 1 / span ? 0 : t < 2 / span ? 1.5f : t < 2.5f / span ? 2.25f : 2.625f;
    const float low = t < 1 / span ? 0 : t < 2 / span ? 0.75f : t < 2.5f / span ? 0.9375f : 0.984375f;
    t -= before / span;
    return pull * t * t + low;
}

float OutElastic(float t)
{
    constexpr float period = 0.3f;
    return std::pow(2.0f, -10 * t) * std::sin((t - period / 4) * 2 * kPi / period) + 1;
}

} // namespace

float EaseIn(Ease family, float t, float overshoot)
{
    switch (family) {
    case Ease::InSine:
        return 1 - std::cos(t * kPi / 2);
    case Ease::InQuad:
        return t * t;
    case Ease::InCubic:
        return t * t * t;
    case Ease::InQuart:
        return t * t * t * t;
    case Ease::InQuint:
        return t * t * t * t * t;
    case Ease::InExpo:
        // The power alone would start at 2^-10 instead of 0.
        return t == 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
    case Ease::InCirc:
        return 1 - std::sqrt(1 - t * t);
    case Ease::InBack:
        return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::InElastic:
        return 1 - OutElastic(1 - t);
    case Ease::InBounce:
        return 1 - OutBounce(1 - t);
    default:
        return t;
    }
}

float ApplyEase(Ease ease, float t, float overshoot)
{
    // The ends are set here because some formulas miss them slightly: OutElastic gives about
    // 1.0005 at 1.
    if (t <= 0)
        return 0;
    if (t >= 1)
        return ease == Ease::Punch ? 0 : 1;
    if (ease == Ease::Linear)
        return t;
    if (ease == Ease::Spring)
        return (std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
    if (ease == Ease::Punch) // a damped oscillation
        return std::pow(2.0f, -10 * t) * std::sin(t * 2 * kPi / 0.3f);

    // Relies on the enum listing In, Out and InOut of each family in turn from InSine on. OutQuad
    // has place 4, remainder 1 and family InQuad, so t 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const auto family = static_cast<Ease>(static_cast<int>(ease) - place % 3);
    switch (place % 3) {
    case 0:
        return EaseIn(family, t, overshoot);
    case 1:
        return 1 - EaseIn(family, 1 - t, overshoot);
    default:
        overshoot *= 1.525f; // keeps the same overshoot in half the time
        return t < 0.5f ? EaseIn(family, 2 * t, overshoot) / 2 : 1 - EaseIn(family, 2 - 2 * t, overshoot) / 2;
    }
}

} // namespace engine
