#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Vec.h"
#include "engine/physics/Collider.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/Component.h"
#include "engine/time/Curve.h"

#include <vector>

namespace engine {
class Template;
}

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace LightsSystem {

class LightReceiver;

/// Maximum strength of one kind of lamp.
class LightSourceStrengthSO final : public engine::Asset {
public:
    float MaxStrength() const { return maxStrength; }
    void Fields(engine::FieldVisitor& f) override;

private:
    float maxStrength = 0.5f;
};

/// Fraction of the strength by normalised distance: 0 at the lamp, 1 at its radius.
class LightSourceFalloffSO final : public engine::Asset {
public:
    const engine::Curve& FalloffCurve() const { return falloffCurve; }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Curve falloffCurve = engine::Curve::Line(0, 1, 1, 0);
};

/// A lamp or other light. It lights the receivers that overlap its colliders, more strongly when near, and adds a
/// little to the scene's ambient light.
class LightSource final : public engine::Component, public engine::TriggerListener {
public:
    bool EmitsLight() const;
    void SetEmitsLight(bool on);
    /// Its contribution to the ambient light, before the scene's multiplier.
    float GlobalLight() const;
    float Radius() const { return radius; }
    /// Optional switch: the light is on only in that click state.
    VidorudIvode::ClickActionStateChanger* ActivateClickActionState() const { return activateClickActionState.Get(); }
    int ClickStateToActivate() const { return clickStateToActivate; }

    /// Recomputes the receivers' light in the next Update, e.g. after one has moved.
    void LightAgain() { SetFrames(true); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Destroyed() override;
    void Moved() override { LightAgain(); }
    void Update() override;
    void TriggerEnter(engine::Collider& other) override;
    void TriggerExit(engine::Collider& other) override;

private:
    struct ManualReceiverData {
        engine::Ref<LightReceiver> lightReceiver;
        float brightness = 0.1f;
        void Fields(engine::FieldVisitor& f);
    };
    struct ReceiverData {
        engine::Ref<LightReceiver> lightReceiver;
        std::vector<engine::Ref<engine::Collider>> colliders; // those overlapping the light
    };
    void OnClickStateChanged(int state, bool playerClicked);
    float MaxStrength() const;
    float LightFor(const ReceiverData& receiver) const;
    void ApplyCurrentEmission();

    engine::Ref<LightSourceStrengthSO> strengthSO;
    engine::Ref<LightSourceFalloffSO> falloffSO;
    float radius = 0; // end of the falloff; 0: no falloff
    engine::Vec2 centerOffset;
    float extraGlobalLight = 0;
    std::vector<ManualReceiverData> manualReceivers; // lit with a fixed brightness at any distance
    engine::Ref<VidorudIvode::ClickActionStateChanger> activateClickActionState;
    int clickStateToActivate = 0;
    bool provideEmissionWhenDisabled = false;

    bool emitState = true;
    std::vector<ReceiverData> receiversInRange;
};

/// The light template to attach to something that starts to glow.
class LightPrefabData final : public engine::Asset {
public:
    engine::Template* LightPrefab() const { return lightPrefab.Get(); }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Template> lightPrefab;
};

} // namespace LightsSystem
