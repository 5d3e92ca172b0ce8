#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Scales up from zero with a spring ease whenever it is switched on. Ignores the time scale.
class Popup final : public engine::Component {
public:
    void ScaleUp();
    void ScaleDown();
    void CancelScale();
    float GetDelay() const { return delay; }
    void SetDelay(float seconds) { delay = seconds; }
    void SetScaleDuration(float seconds) { scaleDuration = seconds; }
    engine::Event<> OnFinishScale; // after both ScaleUp and ScaleDown

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void Started() override;
    void SwitchedOff() override;

private:
    void ScaleAfterDelay(engine::Vec3 target);

    float scaleDuration = 0.65f;
    float delay = 0;
    bool autoStart = true;
    bool setZeroScaleOnce = false; // zero the scale only in Started, so others can read it first
    engine::Vec3 initialScale;
    int tweenId = -1;
};

} // namespace VidorudIvode
