#pragma once

#include "engine/core/Affine.h"

namespace engine {

/// A 2D affine transform: two axes and an origin.
struct Affine2 {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin;

    /// Projects a 3D transform onto the screen plane.
    static constexpr Affine2 Of(const Affine& place) { return {place.xAxis.XY(), place.yAxis.XY(), place.origin.XY()}; }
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
    /// Inverse transforms of a direction, a point or a transform. Zero if this transform is singular.
    constexpr Vec2 DirectionInside(Vec2 v) const
    {
        const float determinant = Determinant();
        if (determinant == 0)
            return {};
        return Vec2{v.x * yAxis.y - v.y * yAxis.x, v.y * xAxis.x - v.x * xAxis.y} / determinant;
    }
    constexpr Vec2 PointInside(Vec2 point) const { return DirectionInside(point - origin); }
    constexpr Affine2 Inside(const Affine2& other) const
    {
        return {DirectionInside(other.xAxis), DirectionInside(other.yAxis), PointInside(other.origin)};
    }

    /// In degrees. For a mirrored transform, the rotation is applied after the mirroring.
    float Angle() const { return std::atan2(-yAxis.x, yAxis.y) * kDegrees; }
    /// The length of each axis; x is negative if the transform is mirrored.
    Vec2 Scale() const { return {Determinant() < 0 ? -xAxis.Length() : xAxis.Length(), yAxis.Length()}; }
};

} // namespace engine
