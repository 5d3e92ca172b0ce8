/*
 * Float vectors in two and three dimensions with their arithmetic, and helpers for blending,
 * clamping and angles. The compound operators are built on the plain ones, and equality and length
 * on LengthSquared, so a change to one of these reaches the others. A Vec2 converts to a Vec3
 * implicitly with z = 0; the way back is XY, which drops z.
 */
#pragma once

#include <cmath>

namespace engine {

class FieldVisitor;

inline constexpr float kPi = 3.14159265358979f;
inline constexpr float kDegrees = 180.0f / kPi; // radians to degrees
inline constexpr float kRadians = kPi / 180.0f; // degrees to radians

/// Vectors whose squared distance is below this compare equal, to absorb
/// floating-point error.
inline constexpr float kSamePlace = 1e-10f;

struct Vec2 {
    float x = 0;
    float y = 0;

    void Fields(FieldVisitor& f);

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    // Multiplies part by part and is no dot product: (2, 3) * (4, 5) is (8, 15), while Dot gives
    // 23.
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator*(float s) const { return {x * s, y * s}; }
    constexpr Vec2 operator/(float s) const { return {x / s, y / s}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float s) { return *this = *this * s; }
    // The limit applies to the squared distance, so vectors less than about 0.00001 apart are
    // equal. This is not transitive: a can equal b and b equal c while a differs from c, so it
    // does not suit hashed or sorted keys. NaN equals nothing, not even itself.
    constexpr bool operator==(Vec2 o) const { return (*this - o).LengthSquared() < kSamePlace; }

    constexpr float LengthSquared() const { return x * x + y * y; }
    float Length() const { return std::sqrt(LengthSquared()); }
    Vec2 Normalized() const
    {
        // A length of up to 0.00001, or NaN, gives the zero vector instead of a huge or infinite
        // quotient, so callers must expect a result without direction. (3, 4) has length 5 and
        // becomes (0.6, 0.8).
        const float length = Length();
        return length > 1e-5f ? *this / length : Vec2{};
    }
};

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    void Fields(FieldVisitor& f);

    constexpr Vec2 XY() const { return {x, y}; }
    constexpr Vec3 WithX(float newX) const { return {newX, y, z}; }
    constexpr Vec3 WithY(float newY) const { return {x, newY, z}; }
    constexpr Vec3 WithZ(float newZ) const { return {x, y, newZ}; }

    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vec3 operator*(float s) const { return {x * s, y * s, z * s}; }
    constexpr Vec3 operator/(float s) const { return {x / s, y / s, z / s}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    constexpr Vec3& operator*=(float s) { return *this = *this * s; }
    constexpr bool operator==(Vec3 o) const { return (*this - o).LengthSquared() < kSamePlace; }

    constexpr float LengthSquared() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(LengthSquared()); }
    Vec3 Normalized() const
    {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vec3{};
    }
};

constexpr Vec2 operator*(float s, Vec2 v) { return v * s; }
constexpr Vec3 operator*(float s, Vec3 v) { return v * s; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }

constexpr float Clamp01(float t) { return t > 0 ? t < 1 ? t : 1 : 0; } // NaN gives 0

/// Unclamped, because eases overshoot on purpose.
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * t; }
// For finite input t = 0 gives exactly a, but t = 1 can miss b by a rounding error.
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }

/// The shortest difference from one angle to another, in degrees within (-180, 180].
inline float AngleStep(float from, float to)
{
    // Takes off the nearest whole number of turns: from 350 to 10 the difference is -340, which
    // becomes 20. Half a turn can come out negative, as from 180 to 0, and the next line makes
    // that 180.
    const float step = std::remainder(to - from, 360.0f);
    return step <= -180.0f ? step + 360.0f : step;
}

} // namespace engine
