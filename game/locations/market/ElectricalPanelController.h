/*
 * Declares the switch that drives the freezer's objects, propellers, shaking units and fades from
 * one click state.
 */
#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

class ClickActionObjectChanger;
class FadeEffect;
class RotateAroundSelfEffect;
class ShakeEffect;

/// The freezer's main switch: its machinery runs in state 1.
class ElectricalPanelController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

private:
    void OnStateChanged(int state, bool playerClicked);

    // The source of the state; the component keeps no copy of it.
    engine::Ref<ClickActionObjectChanger> objectChanger;
    std::vector<engine::Ref<engine::Object>> onObjects;
    // Shown exactly when onObjects are hidden, so an object listed in both would end up following
    // this list, which is applied last.
    std::vector<engine::Ref<engine::Object>> offObjects;
    std::vector<engine::Ref<RotateAroundSelfEffect>> propellersRotate;
    std::vector<engine::Ref<ShakeEffect>> shakeEffects;
    std::vector<engine::Ref<FadeEffect>> fadeOnEffects;
    std::vector<engine::Ref<FadeEffect>> fadeOffEffects;
};

} // namespace VidorudIvode
