#pragma once

#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ClickActionStateChanger;
class CookingContainer;
class FadeEffect;

/// A knob that switches a cooking container: off in one state, on in every other.
class CookerController : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    virtual void ShowHeat(bool /*isOn*/, bool /*animated*/) {}

private:
    void OnKnobStateChanged(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> clickStateChanger;
    engine::Ref<CookingContainer> cookingContainer;
    int offState = 0;
};

/// Only switches the heat; the state changer shows the fire.
class FireStoveController final : public CookerController {};

/// Also fades a glow in and out.
class OvenHobController final : public CookerController {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ShowHeat(bool isOn, bool animated) override;

private:
    bool useFadeEffect = true;
    engine::Ref<FadeEffect> hobFadeEffect;
};

/// Also lights a fire and turns the knob's pointer.
class OvenController final : public CookerController {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ShowHeat(bool isOn, bool animated) override;

private:
    engine::Ref<engine::ParticleSystem> fireParticles;
    engine::Ref<engine::Object> arrow;
    float ovenOnZRotation = 0;
    float ovenOffZRotation = 0;
    float ovenOnAnimDuration = 0;
    float ovenOffAnimDuration = 0;

    int arrowRotationTweenId = -1;
};

} // namespace VidorudIvode
