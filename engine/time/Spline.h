#pragma once

#include "engine/core/Vec.h"

#include <vector>

namespace engine {

/// A line through knots. A place on it is a part of its length: 0 its beginning, 1 its end.
class Spline {
public:
    Spline() = default;
    explicit Spline(std::vector<Vec3> knots) : knots(std::move(knots)) {}
    void Fields(FieldVisitor& f);

    const std::vector<Vec3>& Knots() const { return knots; }
    float Length() const;

    Vec3 PointAt(float place) const;
    /// Of length 1; none where there is no line.
    Vec3 DirectionAt(float place) const;
    float NearestTo(Vec3 point) const;

private:
    struct Sample {
        Vec3 point;
        float length = 0; // from the beginning to here
    };
    const std::vector<Sample>& Samples() const;
    Vec3 Between(size_t knot, float way) const; // that knot and the next

    std::vector<Vec3> knots;
    bool isStraight = false; // between the knots
    mutable std::vector<Sample> samples;
};

} // namespace engine
