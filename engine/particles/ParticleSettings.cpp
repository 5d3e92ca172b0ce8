/*
 * Holds the random choices behind a new particle: numbers from a range, a start colour, and a
 * place and direction from the emitter shape. Each Pick draws afresh and changes no settings.
 * StartColor can draw its colour through Gradient::At, which also serves for colours over a
 * particle's life.
 */
#include "engine/particles/ParticleSettings.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Degrees clockwise from straight up: 0 gives (0, 1) and 90 gives (1, 0).
Vec2 Upwards(float leaning) { return {std::sin(leaning * kRadians), std::cos(leaning * kRadians)}; }

// Turns counterclockwise, in degrees: (1, 0) by 90 becomes (0, 1).
Vec2 Turned(Vec2 v, float angle)
{
    const float s = std::sin(angle * kRadians), c = std::cos(angle * kRadians);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

} // namespace

void NumberRange::Fields(FieldVisitor& f)
{
    f("min", min);
    f("max", max);
}

float NumberRange::Pick() const { return min == max ? min : Random::Number(min, max); }

void Gradient::Key::Fields(FieldVisitor& f)
{
    f("time", time);
    f("color", color);
}

void Gradient::Fields(FieldVisitor& f) { f("keys", keys); }

Color Gradient::At(float time) const
{
    if (keys.empty())
        return kWhite;
    // Finds the first key later than `time`, which needs sorted keys. The divisor below is then
    // above zero even if keys share a time. With keys at 0.2 and 0.6, time 0.3 blends by 0.1 / 0.4
    // = 0.25.
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (after == keys.begin())
        return keys.front().color;
    if (after == keys.end())
        return keys.back().color;
    const Key& before = *(after - 1);
    return Lerp(before.color, after->color, (time - before.time) / (after->time - before.time));
}

void StartColor::Fields(FieldVisitor& f)
{
    f("choice", choice);
    f("first", first);
    f("second", second);
    f("gradient", gradient);
}

Color StartColor::Pick() const
{
    switch (choice) {
    case ColorChoice::BetweenTwo:
        return Lerp(first, second, Random::Number(0, 1));
    case ColorChoice::FromGradient:
        return gradient.At(Random::Number(0, 1));
    case ColorChoice::One:
        break;
    }
    return first;
}

void ParticleBurst::Fields(FieldVisitor& f)
{
    f("time", time);
    f("min", min);
    f("max", max);
}

void EmitterShape::Fields(FieldVisitor& f)
{
    f("kind", kind);
    f("angle", angle);
    f("rotation", rotation);
    f("scale", scale);
}

EmitterShape::Start EmitterShape::Pick() const
{
    Start start;
    switch (kind) {
    case EmitterKind::Point:
        start.direction = Upwards(Random::Number(0, 360));
        break;
    case EmitterKind::Circle:
        start.direction = Upwards(Random::Number(0, 360));
        // A draw of 0.25 gives radius 0.25, half of the full 0.5, and that inner disc holds a
        // quarter of the area.
        start.position = start.direction * (0.5f * std::sqrt(Random::Number(0, 1))); // uniform over the disc
        break;
    case EmitterKind::Cone:
        start.position.x = Random::Number(-0.5f, 0.5f);
        start.direction = Upwards(Random::Number(-angle, angle));
        break;
    case EmitterKind::Box:
        start.position = {Random::Number(-0.5f, 0.5f), Random::Number(-0.5f, 0.5f)};
        start.direction = {0, 1};
        break;
    }
    // Rotation comes first, so the scale stretches along the object's own axes, not the turned
    // ones.
    start.position = Turned(start.position, rotation) * scale.XY();
    // Only the signs of the scale count here, so the direction keeps length 1 and the speed does
    // not grow with the emitter.
    start.direction =
        Turned(start.direction, rotation) * Vec2{std::copysign(1.0f, scale.x), std::copysign(1.0f, scale.y)};
    return start;
}

} // namespace engine
