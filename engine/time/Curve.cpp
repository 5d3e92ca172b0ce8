/*
 * Evaluates a curve as cubic Hermite segments between neighbouring keys, which must be sorted by
 * time.
 */
#include "engine/time/Curve.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace engine {

void Curve::Key::Fields(FieldVisitor& f)
{
    f("time", time);
    f("value", value);
    f("inTangent", inTangent);
    f("outTangent", outTangent);
}

void Curve::Fields(FieldVisitor& f) { f("keys", keys); }

Curve Curve::Line(float t0, float v0, float t1, float v1)
{
    // Equal slopes at both ends reduce the cubic to a straight line; the two times must differ.
    const float slope = (v1 - v0) / (t1 - t0);
    return Curve({{t0, v0, slope, slope}, {t1, v1, slope, slope}});
}

float Curve::At(float time) const
{
    if (keys.empty())
        return 0;
    // Finds the first key strictly after the time. Of two keys at the same time the later one
    // wins, which makes a step, and the span below is never zero.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key& a = *(next - 1);
    const Key& b = *next;
    const float span = b.time - a.time;
    const float t = (time - a.time) / span;
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.outTangent + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * span * b.inTangent;
}

} // namespace engine
