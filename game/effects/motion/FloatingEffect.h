#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Optional limits for the local x and y of a floating object.
struct DriftBounds {
    bool useXClamp = false;
    engine::Vec2 xClamp; // min and max
    bool useYClamp = false;
    engine::Vec2 yClamp;

    void Fields(engine::FieldVisitor& f);
    engine::Vec2 Keep(engine::Vec2 place) const;
};

/// Drifts between random points near its start position, like a balloon or a cloud.
class FloatingEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override { Move(); }
    void SwitchedOff() override;

private:
    void Move();

    float amplitude = 1;
    float frequency = 1;      // one move takes 2 / frequency seconds
    float amplitudeRange = 1; // fraction of the amplitude used for moves down and left
    DriftBounds bounds;
    int movementTweenId = -1;
    engine::Vec2 initial;
};

/// Continuous floating, driven by Perlin noise.
class FloatingEffectPerlin final : public engine::Component {
public:
    void SetActiveEffect(bool value) { SetFrames(value); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override { Adjust(); }

private:
    void Adjust();

    float amplitude = 1;
    float frequency = 1;
    DriftBounds bounds;
    engine::Vec2 initial;
    float noiseTime = 0;
};

} // namespace VidorudIvode
