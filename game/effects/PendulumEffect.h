#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Swings a bell, a sign or a lock until it rests.
class PendulumEffect final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(PendulumType, UseDuration = 0, UseSwingsAmount = 1)

    void PlayPendulumEffect();
    static float CalculatePendulumDuration(float swingsAmount, float speed);

    void Fields(engine::FieldVisitor& f) override;

private:
    /// From the first amplitude to the last, which then is that of the last swing; with none to the
    /// last, evenly down to rest.
    engine::Routine Swing(float seconds, float first, float last);

    engine::Ref<engine::Object> rotateObject;
    PendulumType type = PendulumType::UseDuration;
    float duration = 0;
    float swingsAmount = 0;
    float lastAmplitude = 1;
    float amplitude = 0; // degrees
    float speed = 0;     // radians a second: a swing to one side takes pi of them
    engine::RoutineId pendulumCoroutine = 0;
};

} // namespace VidorudIvode
