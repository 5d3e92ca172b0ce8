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

/// How much light a kind of lamp gives at most.
class LightSourceStrengthSO final : public engine::Asset {
public:
    float MaxStrength() const { return maxStrength; }
    void Fields(engine::FieldVisitor& f) override;

private:
    float maxStrength = 0.5f;
};

/// What share of it is left on the way from the lamp (0) to the end of its reach (1).
class LightSourceFalloffSO final : public engine::Asset {
public:
    const engine::Curve& FalloffCurve() const { return falloffCurve; }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Curve falloffCurve = engine::Curve::Line(0, 1, 1, 0);
};

/// A lamp, or whatever else glows. It lights the receivers that its colliders meet, the nearer the
/// more, and the whole place a little.
class LightSource final : public engine::Component, public engine::TriggerListener {
public:
    bool EmitsLight() const;
    void SetEmitsLight(bool on);
    /// What the place gets its share of.
    float GlobalLight() const;
    float Radius() const { return radius; }
    /// On in one of the states of a thing that is tapped, and off in the others.
    VidorudIvode::ClickActionStateChanger* ActivateClickActionState() const { return activateClickActionState.Get(); }
    int ClickStateToActivate() const { return clickStateToActivate; }

    /// With the next frame: a receiver has moved.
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
        std::vector<engine::Ref<engine::Collider>> colliders; // those in reach
    };
    void OnClickStateChanged(int state, bool playerClicked);
    float MaxStrength() const;
    float LightFor(const ReceiverData& receiver) const;
    void ApplyCurrentEmission();

    engine::Ref<LightSourceStrengthSO> strengthSO;
    engine::Ref<LightSourceFalloffSO> falloffSO;
    float radius = 0; // where the falloff ends; 0: there is none
    engine::Vec2 centerOffset;
    float extraGlobalLight = 0;
    std::vector<ManualReceiverData> manualReceivers; // lit alike, wherever they are
    engine::Ref<VidorudIvode::ClickActionStateChanger> activateClickActionState;
    int clickStateToActivate = 0;
    bool provideEmissionWhenDisabled = false;

    bool emitState = true;
    std::vector<ReceiverData> receiversInRange;
};

/// The light that something gets when it begins to glow.
class LightPrefabData final : public engine::Asset {
public:
    engine::Template* LightPrefab() const { return lightPrefab.Get(); }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Template> lightPrefab;
};

} // namespace LightsSystem
