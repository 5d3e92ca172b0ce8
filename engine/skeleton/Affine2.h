#pragma once

#include "engine/core/Vec.h"

namespace engine {

/// A place in a skeleton's plane: two axes and an origin.
struct Affine2 {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin;

    static Affine2 From(Vec2 position, float degrees, Vec2 scale)
    {
        const float sine = std::sin(degrees * kRadians), cosine = std::cos(degrees * kRadians);
        return {Vec2{cosine, sine} * scale.x, Vec2{-sine, cosine} * scale.y, position};
    }

    constexpr Vec2 Direction(Vec2 v) const { return xAxis * v.x + yAxis * v.y; }
    constexpr Vec2 Point(Vec2 p) const { return Direction(p) + origin; }
    constexpr Affine2 operator*(const Affine2& inner) const
    {
        return {Direction(inner.xAxis), Direction(inner.yAxis), Point(inner.origin)};
    }

    constexpr float Determinant() const { return xAxis.x * yAxis.y - xAxis.y * yAxis.x; }
    /// Where a point lies when seen from here; the origin, if the place is squashed flat.
    constexpr Vec2 Inside(Vec2 point) const
    {
        const float determinant = Determinant();
        if (determinant == 0)
            return {};
        const Vec2 way = point - origin;
        return Vec2{way.x * yAxis.y - way.y * yAxis.x, way.y * xAxis.x - way.x * xAxis.y} / determinant;
    }

    /// Of the x axis, in degrees.
    float Angle() const { return std::atan2(xAxis.y, xAxis.x) * kDegrees; }
    /// The length of each axis, y negative where the place is mirrored.
    Vec2 Scale() const { return {xAxis.Length(), Determinant() < 0 ? -yAxis.Length() : yAxis.Length()}; }
};

} // namespace engine
