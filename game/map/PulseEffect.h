#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Lets a thing breathe now and then, and squashes it under a finger.
class PulseEffect final : public engine::Component {
public:
    void PressDown();
    /// However short the press was, the thing is squashed in full first.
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

    float idleScaleSpeed = 0.6f; // seconds in, and again out
    Vec3 idleTargetScale{1, 1, 1};
    float minTime = 2;
    float maxTime = 6;
    float pressScaleSpeed = 0.1f;
    float pressSquishFactor = 0.8f;
    float pressStretchFactor = 1.2f;

    Vec3 originalScale{1, 1, 1};
    float timer = 0; // until the next breath
    bool isIdleAnimating = false;
    bool isPressed = false;
    bool pendingPressUp = false;
    int idleTweenId = -1;
    int pressTweenId = -1;
};

} // namespace VidorudIvode
