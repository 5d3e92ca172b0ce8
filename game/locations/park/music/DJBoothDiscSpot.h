#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

class ClickActionStateChanger;

/// A turntable that speeds up and runs down.
class DJBoothDiscSpot final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(State, Empty = 0, Starting = 1, Playing = 2, Stopping = 3)

    State CurrentState() const { return currentState; }
    void StartSpinning(bool immediate);
    void StopSpinning(bool immediate);
    void ResetRotation();

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    float spinSpeed = 0;        // degrees a second, counter-clockwise
    float spinAcceleration = 0; // degrees a second, each second
    engine::Ref<engine::Object> rotationTransform;

    State currentState = State::Empty;
    float currentSpinSpeed = 0;
};

/// Spins a turntable while a record player is switched on.
class GramophoneController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnClickStateChanged(int state, bool playerClicked);

    engine::Ref<DJBoothDiscSpot> discSpot;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger;
};

} // namespace VidorudIvode
