#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"

#include <vector>

namespace engine {

/// A range to pick random values from.
struct NumberRange {
    float min = 0;
    float max = 0;
    void Fields(FieldVisitor& f);
    float Pick() const;
    bool operator==(const NumberRange&) const = default;
};

/// A colour gradient over 0 to 1.
struct Gradient {
    struct Key {
        float time = 0;
        Color color;
        void Fields(FieldVisitor& f);
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys; // sorted by time

    void Fields(FieldVisitor& f);
    Color At(float time) const; // white without keys
    bool operator==(const Gradient&) const = default;
};

ENGINE_ENUM(ColorChoice, One = 0, BetweenTwo = 1, FromGradient = 2)

/// The initial colour of a particle.
struct StartColor {
    ColorChoice choice = ColorChoice::One;
    Color first;
    Color second;
    Gradient gradient;

    void Fields(FieldVisitor& f);
    Color Pick() const;
    bool operator==(const StartColor&) const = default;
};

/// Emits `min` to `max` particles at once, `time` seconds into each loop.
struct ParticleBurst {
    float time = 0;
    int min = 1;
    int max = 1;
    void Fields(FieldVisitor& f);
};

/// Point and circle send particles outwards, cone and box upwards.
ENGINE_ENUM(EmitterKind, Point = 0, Circle = 1, Cone = 2, Box = 3)

/// Start positions and directions of particles.
/// Circle, cone and box are one unit wide before scaling.
struct EmitterShape {
    EmitterKind kind = EmitterKind::Point;
    float angle = 25; // half-angle of the cone, in degrees
    float rotation = 0;
    Vec3 scale{1, 1, 1}; // a negative scale also mirrors the directions

    struct Start {
        Vec2 position;
        Vec2 direction;
    };
    void Fields(FieldVisitor& f);
    Start Pick() const;
};

} // namespace engine
