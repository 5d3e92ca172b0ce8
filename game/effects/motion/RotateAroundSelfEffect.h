#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Spins the object about an axis through its position, e.g. a disc, a mirror ball or a coin.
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
    float speed = 0;           // degrees per second
    bool useLocalSpace = true; // rotateAxis is local rather than in world space
    engine::Vec3 rotateAxis{0, 0, 1};
    engine::RoutineId rotateCoroutine = 0;
};

} // namespace VidorudIvode
