#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Turns about an axis through its own place: a disc, a mirror ball, a coin.
class RotateAroundSelfEffect final : public engine::Component {
public:
    void StartRotate();
    void StopRotate() { StopRoutine(rotateCoroutine); }
    void SetActiveEffectState(bool isActive);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Routine Rotate();

    bool rotateOnStart = false;
    float speed = 0;           // degrees a second
    bool useLocalSpace = true; // the axis turns with it
    engine::Vec3 rotateAxis{0, 0, 1};
    engine::RoutineId rotateCoroutine = 0;
};

} // namespace VidorudIvode
