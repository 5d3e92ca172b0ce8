/*
 * Converts keys with a way of interpolation into the tangents of a Curve. Slopes between
 * neighbours come first, and the tangents on both sides of each key are then chosen from them.
 */
#include "engine/time/KeyedCurve.h"

#include "engine/reflection/Fields.h"

namespace engine {

namespace {

/// Tangent at a key: the harmonic mean of the adjacent slopes, or 0 at a local extreme.
float Between(float left, float right) { return left * right <= 0 ? 0 : 2 * left * right / (left + right); }

} // namespace

void CurveKey::Fields(FieldVisitor& f)
{
    f("time", time);
    f("value", value);
    f("way", way);
}

Curve CurveThrough(const std::vector<CurveKey>& keys)
{
    const size_t count = keys.size();
    std::vector<float> slopes; // from each key to the next
    for (size_t i = 1; i < count; ++i) {
        const CurveKey &from = keys[i - 1], &to = keys[i];
        // A held segment counts as flat, which also flattens a smooth tangent beside it. Other
        // neighbours need different times.
        slopes.push_back(from.way == KeyWay::Hold ? 0 : (to.value - from.value) / (to.time - from.time));
    }
    const bool closed = count > 2 && keys.front().value == keys.back().value;

    // Slopes of 1 and 3 give 1.5. The ends of a closed curve share one tangent, made from the last
    // and first slopes.
    const auto smooth = [&](size_t i) {
        if (i > 0 && i + 1 < count)
            return Between(slopes[i - 1], slopes[i]);
        return closed ? Between(slopes.back(), slopes.front()) : 0.0f;
    };
    const auto tangent = [&](size_t i, size_t part) {
        // The last key has no segment after it, so its out tangent is 0.
        const KeyWay way = part < slopes.size() ? keys[part].way : KeyWay::Hold;
        return way == KeyWay::Smooth ? smooth(i) : way == KeyWay::Straight ? slopes[part] : 0.0f;
    };

    std::vector<Curve::Key> result;
    for (size_t i = 0; i < count; ++i) {
        // Ends the hold with a second key at the same time, so the value jumps there instead of
        // sliding.
        if (i > 0 && keys[i - 1].way == KeyWay::Hold)
            result.push_back({keys[i].time, keys[i - 1].value, 0, 0});
        result.push_back({keys[i].time, keys[i].value, i > 0 ? tangent(i, i - 1) : 0, tangent(i, i)});
    }
    return Curve(std::move(result));
}

} // namespace engine
