#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Pulses an object at random intervals, and squashes it while it is pressed.
class PulseEffect final : public engine::Component {
public:
    void PressDown();
    /// The squash always finishes before the object springs back.
    void PressUp();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    using Vec3 = engine::Vec3;

    void StartBreath();
    void CancelBreath();
    void SpringBack();
    float NextPause() const;

    float idleScaleSpeed = 0.6f; // seconds for each half of a pulse
    Vec3 idleTargetScale{1, 1, 1};
    float minTime = 2;
    float maxTime = 6;
    float pressScaleSpeed = 0.1f;
    float pressSquishFactor = 0.8f;
    float pressStretchFactor = 1.2f;

    Vec3 originalScale{1, 1, 1};
    float timer = 0; // seconds until the next pulse
    bool isIdleAnimating = false;
    bool isPressed = false;
    bool pendingPressUp = false;
    int idleTweenId = -1;
    int pressTweenId = -1;
};

} // namespace VidorudIvode
