/*
 * Computes 2D gradient noise without tables or stored state: each lattice corner's gradient is
 * hashed from its coordinates, and the four contributions are blended.
 */
#include "game/effects/motion/Noise.h"

#include "engine/core/Vec.h"

#include <cmath>
#include <cstdint>

using engine::Vec2;

namespace VidorudIvode {

namespace {

/// The noise gradient at a lattice point.
Vec2 SlopeAt(int x, int y)
{
    // Unsigned arithmetic lets negative coordinates and overflow wrap in a defined way.
    uint32_t hash = static_cast<uint32_t>(x) * 0x9E3779B1u ^ static_cast<uint32_t>(y) * 0x85EBCA77u;
    hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
    // Sixteen bits of the hash become a fraction of a turn: 0x4000 gives a quarter, 90 degrees.
    const float angle = static_cast<float>(hash >> 8 & 0xFFFF) / 0x10000 * 2 * engine::kPi;
    return {std::cos(angle), std::sin(angle)};
}

// Flat at 0 and 1, so neighbouring cells join without a crease.
float Fade(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

} // namespace

float Noise(float x, float y)
{
    // `floor` rounds down below zero too: -0.25 lies in cell -1, at 0.75.
    const Vec2 corner{std::floor(x), std::floor(y)}, inside = Vec2{x, y} - corner;
    const auto reach = [&](int right, int up) { // contribution of one corner's gradient
        const Vec2 way = inside - Vec2{static_cast<float>(right), static_cast<float>(up)};
        return Dot(SlopeAt(static_cast<int>(corner.x) + right, static_cast<int>(corner.y) + up), way);
    };
    const float low = engine::Lerp(reach(0, 0), reach(1, 0), Fade(inside.x));
    const float high = engine::Lerp(reach(0, 1), reach(1, 1), Fade(inside.x));
    constexpr float kFurthest = 0.7071068f; // maximum magnitude of 2D Perlin noise: sqrt(0.5)
    // Maps the range around 0 to 0..1, with lattice points at exactly 0.5; the clamp catches
    // rounding.
    return engine::Clamp01(0.5f + engine::Lerp(low, high, Fade(inside.y)) / (2 * kFurthest));
}

} // namespace VidorudIvode
