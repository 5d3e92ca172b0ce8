/*
 * Evaluates a Catmull-Rom curve and measures it, so that callers can address it by travelled
 * distance instead of by knot. Samples() lazily fills a table of points with their running length.
 * Length() triggers that, and PointAt() and NearestTo() call Length() before they read the table
 * directly. Fields() empties the table, so the next query measures again.
 */
#include "engine/time/Spline.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t kSteps = 16; // samples from one knot to the next

} // namespace

void Spline::Fields(FieldVisitor& f)
{
    samples.clear(); // the visitor may change the knots
    f("knots", knots);
}

Vec3 Spline::Between(size_t knot, float way) const
{
    const Vec3 a = knots[knot], b = knots[knot + 1];
    // At either end the missing neighbour is replaced by the end knot itself.
    const Vec3 before = knot > 0 ? knots[knot - 1] : a, after = knot + 2 < knots.size() ? knots[knot + 2] : b;
    const float way2 = way * way, way3 = way2 * way;
    return (a * 2 + (b - before) * way + (before * 2 - a * 5 + b * 4 - after) * way2 +
            (a * 3 - before - b * 3 + after) * way3) *
           0.5f;
}

const std::vector<Spline::Sample>& Spline::Samples() const
{
    if (!samples.empty() || knots.empty())
        return samples;
    samples.push_back({knots.front()});
    for (size_t i = 1; i <= (knots.size() - 1) * kSteps; ++i) {
        // Sample 16 is knot 0 with way 16/16 and sample 17 is knot 1 with way 1/16, so Between()
        // is never asked to start at the last knot.
        const Vec3 point = Between((i - 1) / kSteps, static_cast<float>((i - 1) % kSteps + 1) / kSteps);
        samples.push_back({point, samples.back().length + Distance(samples.back().point, point)});
    }
    return samples;
}

float Spline::Length() const { return Samples().empty() ? 0 : samples.back().length; }

Vec3 Spline::PointAt(float place) const
{
    const float length = Clamp01(place) * Length();
    if (samples.size() < 2)
        return knots.empty() ? Vec3{} : knots.front();
    auto next = std::ranges::lower_bound(samples, length, {}, &Sample::length);
    // Place 0 finds the first sample, which has none before it; the clamp moves on to the second.
    next = std::clamp(next, samples.begin() + 1, samples.end() - 1);
    const Sample &from = *(next - 1), &to = *next;
    // Coincident knots give samples of equal length, which would divide by zero.
    const float part = to.length > from.length ? (length - from.length) / (to.length - from.length) : 0;
    const auto index = static_cast<size_t>(next - samples.begin()) - 1;
    // With next at sample 20, index is 19: knot 1, way (3 + part) / 16. The result lies on the
    // curve, not on the chord between the samples.
    return Between(index / kSteps, (static_cast<float>(index % kSteps) + part) / kSteps);
}

Vec3 Spline::DirectionAt(float place) const
{
    constexpr float step = 1e-3f;
    return (PointAt(place + step) - PointAt(place - step)).Normalized();
}

float Spline::NearestTo(Vec3 point) const
{
    const float length = Length();
    float nearest = 0, least = INFINITY;
    for (size_t i = 1; i < samples.size() && length > 0; ++i) {
        const Sample &from = samples[i - 1], &to = samples[i];
        const Vec3 way = to.point - from.point;
        const float part = way.LengthSquared() > 0 ? Clamp01(Dot(point - from.point, way) / way.LengthSquared()) : 0;
        const float distance = (point - (from.point + way * part)).LengthSquared();
        if (distance < least) {
            least = distance;
            nearest = Lerp(from.length, to.length, part) / length;
        }
    }
    return nearest;
}

} // namespace engine
