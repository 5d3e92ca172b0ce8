#pragma once

#include "engine/core/Vec.h"

namespace engine {

/// An affine transform: three axes and an origin. Depth (z) is translated but never scaled.
struct Affine {
    Vec3 xAxis{1, 0, 0};
    Vec3 yAxis{0, 1, 0};
    Vec3 zAxis{0, 0, 1};
    Vec3 origin;

    /// Euler angles in degrees, applied about z, then x, then y. The z of `scale` is ignored.
    static Affine From(Vec3 position, Vec3 angles, Vec3 scale);

    constexpr Vec3 Direction(Vec3 v) const { return xAxis * v.x + yAxis * v.y + zAxis * v.z; }
    constexpr Vec3 Point(Vec3 p) const { return Direction(p) + origin; }
    constexpr Vec2 Point(Vec2 p) const
    {
        return {xAxis.x * p.x + yAxis.x * p.y + origin.x, xAxis.y * p.x + yAxis.y * p.y + origin.y};
    }
    constexpr Affine operator*(const Affine& inner) const
    {
        return {Direction(inner.xAxis), Direction(inner.yAxis), Direction(inner.zAxis), Point(inner.origin)};
    }

    /// Axes with a scale of 0 come back as zero vectors.
    Affine Inverse() const;

    /// The length of each axis; x is negative when the transform is mirrored.
    Vec3 Scale() const;
    /// The angles that From() would take.
    Vec3 Angles() const;
};

} // namespace engine
