#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Shakes an object, e.g. a rattled door or a running machine.
class ShakeEffect final : public engine::Component {
public:
    /// Restarts the shake, even if it is already running.
    void PlayShakeEffect();
    void StopShakeEffect() { StopRoutine(shakeCoroutine); } // does not restore the position
    void SetShakeActiveState(bool isActive);                // shakes until turned off, ignoring `duration`
    void SetShakeDuration(float seconds) { duration = seconds; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { Initialize(); }

private:
    void Initialize();
    engine::Routine Shake();

    engine::Ref<engine::Object> shakeObject;
    float duration = 0; // 0: until stopped
    float frequency = 15;
    float shakeMagnitude = 0.02f; // units to each side
    bool initialized = false;
    bool shakeActiveCondition = false;
    engine::Vec3 originalPos; // rest position
    engine::RoutineId shakeCoroutine = 0;
};

} // namespace VidorudIvode
