#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// A locked door that is rattled, a machine at work.
class ShakeEffect final : public engine::Component {
public:
    /// From rest and from the start, also while it shakes.
    void PlayShakeEffect();
    void StopShakeEffect() { StopRoutine(shakeCoroutine); } // where it is
    void SetShakeActiveState(bool isActive);                // until told otherwise, whatever the duration
    void SetShakeDuration(float seconds) { duration = seconds; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { Initialize(); }

private:
    void Initialize();
    engine::Routine Shake();

    engine::Ref<engine::Object> shakeObject;
    float duration = 0; // 0: until it is stopped
    float frequency = 15;
    float shakeMagnitude = 0.02f; // units to each side
    bool initialized = false;
    bool shakeActiveCondition = false;
    engine::Vec3 originalPos; // at rest
    engine::RoutineId shakeCoroutine = 0;
};

} // namespace VidorudIvode
