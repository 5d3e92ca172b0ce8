#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// A damped swing, e.g. for a bell, a sign or a lock.
class PendulumEffect final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(PendulumType, UseDuration = 0, UseSwingsAmount = 1)

    void PlayPendulumEffect();
    static float CalculatePendulumDuration(float swingsAmount, float speed);

    void Fields(engine::FieldVisitor& f) override;

private:
    /// The amplitude decays from `first` towards `last`, swing by swing.
    /// If `last` is 0, it falls linearly to zero.
    engine::Routine Swing(float seconds, float first, float last);

    engine::Ref<engine::Object> rotateObject;
    PendulumType type = PendulumType::UseDuration;
    float duration = 0;
    float swingsAmount = 0;
    float lastAmplitude = 1;
    float amplitude = 0; // degrees
    float speed = 0;     // radians per second; one swing to a side is pi radians
    engine::RoutineId pendulumCoroutine = 0;
};

} // namespace VidorudIvode
