/*
 * Implements the field lists, colour conversions and transform arithmetic declared in several core
 * headers. Affine::From builds axes from angles and scale, and Scale and Angles take them apart
 * again, so the three must agree on rotation order and on where a mirror's sign goes.
 */
#include "engine/core/Affine.h"
#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/reflection/Fields.h"

#include <charconv>

namespace engine {

void Vec2::Fields(FieldVisitor& f)
{
    f("x", x);
    f("y", y);
}

void Vec3::Fields(FieldVisitor& f)
{
    f("x", x);
    f("y", y);
    f("z", z);
}

void Color::Fields(FieldVisitor& f)
{
    f("r", r);
    f("g", g);
    f("b", b);
    f("a", a);
}

void Rect::Fields(FieldVisitor& f)
{
    f("min", min);
    f("max", max);
}

uint32_t Color::Packed() const
{
    // Adding 0.5 rounds to the nearest byte: 0.5 becomes 128.
    const auto part = [](float v) { return static_cast<uint32_t>(Clamp01(v) * 255.0f + 0.5f); };
    return part(r) | part(g) << 8 | part(b) << 16 | part(a) << 24;
}

bool Color::Parse(std::string_view text, Color& out)
{
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#')
        return false;
    uint32_t bits = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    // Parsing stops at the first character that is not a hex digit, so "#12G456" fails by not
    // reaching the end.
    if (error != std::errc() || end != text.data() + text.size())
        return false;
    // Appends an opaque alpha so that both lengths unpack alike: "#FF8000" becomes 0xFF8000FF.
    if (text.size() == 7)
        bits = bits << 8 | 0xFF;
    const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    out = {part(24), part(16), part(8), part(0)};
    return true;
}

namespace {

Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

} // namespace

Affine Affine::From(Vec3 position, Vec3 angles, Vec3 scale)
{
    Affine place;
    place.origin = position;
    const float cz = std::cos(angles.z * kRadians), sz = std::sin(angles.z * kRadians);
    if (angles.x == 0 && angles.y == 0) { // fast path: rotation about z only
        if (angles.z != 0) {
            place.xAxis = {cz, sz, 0};
            place.yAxis = {-sz, cz, 0};
        }
    } else {
        const float cx = std::cos(angles.x * kRadians), sx = std::sin(angles.x * kRadians);
        const float cy = std::cos(angles.y * kRadians), sy = std::sin(angles.y * kRadians);
        // The axes are the columns of Ry * Rx * Rz. Angles() reads its sines and cosines back from
        // these very terms.
        place.xAxis = {cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz};
        place.yAxis = {-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz};
        place.zAxis = {sy * cx, -sx, cy * cx};
    }
    place.xAxis *= scale.x;
    place.yAxis *= scale.y;
    return place;
}

Affine Affine::Inverse() const
{
    // The cross products divided by the volume are the rows of the inverse, stored below as axes.
    // With scales 2 and 4 the volume is 8, yz.x is 4, and x shrinks by 0.5. A volume near 0 makes
    // the whole inverse zero.
    const Vec3 yz = Cross(yAxis, zAxis), zx = Cross(zAxis, xAxis), xy = Cross(xAxis, yAxis);
    const float volume = Dot(xAxis, yz);
    const float scale = std::abs(volume) > 1e-20f ? 1.0f / volume : 0.0f;
    Affine inverse;
    inverse.xAxis = Vec3{yz.x, zx.x, xy.x} * scale;
    inverse.yAxis = Vec3{yz.y, zx.y, xy.y} * scale;
    inverse.zAxis = Vec3{yz.z, zx.z, xy.z} * scale;
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

Vec3 Affine::Scale() const
{
    // Axes alone cannot tell which one was flipped, so x takes the sign. A scale of (1, -1) reads
    // back as (-1, 1) with half a turn about z.
    const float mirrored = Dot(Cross(xAxis, yAxis), zAxis) < 0 ? -1.0f : 1.0f;
    return {xAxis.Length() * mirrored, yAxis.Length(), 1};
}

Vec3 Affine::Angles() const
{
    const Vec3 scale = Scale();
    const Vec3 x = std::abs(scale.x) > 1e-12f ? xAxis / scale.x : Vec3{1, 0, 0};
    // A collapsed y axis is replaced by x turned a quarter about z, so the angle can still be
    // found.
    const Vec3 y = scale.y > 1e-12f ? yAxis / scale.y : Vec3{-x.y, x.x, 0};
    const Vec3 z = Cross(x, y);
    const float sx = -z.y;
    if (std::abs(sx) > 0.99999f) // gimbal lock: y and z rotate about the same axis
        return {std::copysign(90.0f, sx), 0, std::atan2(-y.x, x.x) * kDegrees};
    return {std::asin(sx) * kDegrees, std::atan2(z.x, z.z) * kDegrees, std::atan2(x.y, y.y) * kDegrees};
}

} // namespace engine
