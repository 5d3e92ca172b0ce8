/*
 * Two ways of floating about a start position, both in local space, on unscaled time and within
 * optional `DriftBounds`. `FloatingEffect` chains tweens, each picking a random goal when the last
 * completes. `FloatingEffectPerlin` has no goals and reads its place from `Noise` every frame.
 */
#include "game/effects/motion/FloatingEffect.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/effects/motion/Noise.h"

#include <algorithm>

using engine::Random;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float MAX_NOISE_STEP_VALUE = 0.017f; // avoids a jump after a long frame

// The lower limit is tested first, so it wins for small values even if the limits are swapped;
// `std::clamp` would not allow that.
float KeepIn(Vec2 range, float value) { return value < range.x ? range.x : std::min(value, range.y); }

} // namespace

// Visits the limits directly in the owner's list, so their names must differ from the owner's own.
void DriftBounds::Fields(engine::FieldVisitor& f)
{
    f("useXClamp", useXClamp);
    f("xClamp", xClamp);
    f("useYClamp", useYClamp);
    f("yClamp", yClamp);
}

Vec2 DriftBounds::Keep(Vec2 place) const
{
    return {useXClamp ? KeepIn(xClamp, place.x) : place.x, useYClamp ? KeepIn(yClamp, place.y) : place.y};
}

void FloatingEffect::Fields(engine::FieldVisitor& f)
{
    f("amplitude", amplitude);
    f("frequency", frequency);
    f("amplitudeRange", amplitudeRange);
    bounds.Fields(f);
}

void FloatingEffect::Created() { initial = GetTransform().LocalPosition().XY(); }

void FloatingEffect::Move()
{
    // With start 3, amplitude 1 and `amplitudeRange` 0.5, goals lie between 2.5 and 4.
    const float down = amplitude * amplitudeRange;
    const float x = Random::Number(initial.x - down, initial.x + amplitude);
    const float y = Random::Number(initial.y - down, initial.y + amplitude);
    movementTweenId = Tween::MoveLocal(*this, {bounds.Keep({x, y}), GetTransform().LocalPosition().z}, 2 / frequency)
                          .Ease(engine::Ease::InOutSine)
                          .Unscaled()
                          .OnComplete([this] { Move(); });
}

void FloatingEffect::SwitchedOff() { Tween::Cancel(movementTweenId); }

void FloatingEffectPerlin::Fields(engine::FieldVisitor& f)
{
    f("amplitude", amplitude);
    f("frequency", frequency);
    bounds.Fields(f);
}

void FloatingEffectPerlin::Created()
{
    initial = GetTransform().LocalPosition().XY();
    // `Noise` is never negative, so with a positive amplitude the drift goes upwards from the
    // lower limit.
    if (bounds.useYClamp)
        initial.y = bounds.yClamp.x;
    Adjust();
}

void FloatingEffectPerlin::Adjust()
{
    // Below about 59 frames a second the cap applies, and the drift slows down instead of skipping
    // ahead.
    noiseTime += std::min(engine::Time::UnscaledDelta(), MAX_NOISE_STEP_VALUE);
    const float place = noiseTime * frequency;
    // The two axes of the noise field give x and y different paths. Both start at 0.5, so the
    // object begins half an amplitude from `initial`.
    const Vec2 drifted = initial + Vec2{Noise(place, 0), Noise(0, place)} * amplitude;
    TransformExtensions::SetLocalPosition(GetTransform(), {bounds.Keep(drifted), GetTransform().LocalPosition().z});
}

} // namespace VidorudIvode
