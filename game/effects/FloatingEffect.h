#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// The bounds that a drifting thing keeps to in its parent, sideways, upwards or both.
struct DriftBounds {
    bool useXClamp = false;
    engine::Vec2 xClamp; // lowest and highest
    bool useYClamp = false;
    engine::Vec2 yClamp;

    void Fields(engine::FieldVisitor& f);
    engine::Vec2 Keep(engine::Vec2 place) const;
};

/// Drifts from one place near its own to the next: a balloon, a cloud.
class FloatingEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override { Move(); }
    void SwitchedOff() override;

private:
    void Move();

    float amplitude = 1;
    float frequency = 1;      // a move takes two of these parts of a second
    float amplitudeRange = 1; // the share of the amplitude that it goes down and to the left as well
    DriftBounds bounds;
    int movementTweenId = -1;
    engine::Vec2 initial;
};

/// The same without a halt between the moves.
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
