#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Springs open from nothing whenever it appears, also while the game's time stands still.
class Popup final : public engine::Component {
public:
    void ScaleUp();
    void ScaleDown();
    void CancelScale();
    float GetDelay() const { return delay; }
    void SetDelay(float seconds) { delay = seconds; }
    void SetScaleDuration(float seconds) { scaleDuration = seconds; }
    engine::Event<> OnFinishScale; // after opening and after closing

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
    bool setZeroScaleOnce = false; // at its start only: others look at its size before
    engine::Vec3 initialScale;
    int tweenId = -1;
};

} // namespace VidorudIvode
