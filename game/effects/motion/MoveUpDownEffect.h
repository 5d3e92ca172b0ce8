#pragma once

#include "engine/core/Vec.h"
#include "engine/render/SpriteRenderer.h"

namespace VidorudIvode {

/// Repeatedly slides a sprite down by its own height and back up.
class MoveUpDownEffect final : public engine::Component {
public:
    void StartMoveEffect();
    void StopMoveEffect();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOff() override { StopMoveEffect(); }

private:
    void Initialize();
    engine::Routine Move();

    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    float moveSpeed = 0; // units per second
    engine::Vec3 stopOffset;
    bool autoStart = false;
    bool initialized = false;
    engine::Vec3 initialPosition; // swapped with targetPosition at each end
    engine::Vec3 targetPosition;
    engine::RoutineId moveCoroutine = 0;
};

} // namespace VidorudIvode
