#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace engine {

/// A curve through knots, parameterised by normalised arc length: 0 is its start, 1 its end.
class Spline {
public:
    Spline() = default;
    explicit Spline(std::vector<Vec3> knots) : knots(std::move(knots)) {}
    void Fields(FieldVisitor& f);

    const std::vector<Vec3>& Knots() const { return knots; }
    float Length() const;

    Vec3 PointAt(float place) const;
    /// Unit length; zero for a degenerate spline.
    Vec3 DirectionAt(float place) const;
    float NearestTo(Vec3 point) const;

private:
    struct Sample {
        Vec3 point;
        float length = 0; // arc length from the start
    };
    const std::vector<Sample>& Samples() const;
    Vec3 Between(size_t knot, float way) const; // interpolates from `knot` to the next

    std::vector<Vec3> knots;
    mutable std::vector<Sample> samples;
};

} // namespace engine
