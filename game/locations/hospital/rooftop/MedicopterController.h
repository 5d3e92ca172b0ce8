/*
 * Declares a helicopter that moves between landed, flying and off screen, and the record that
 * saves it. Requests come in through TryFlyAway and TryReturn, and onStateChanged carries the
 * state to listeners such as the button and the walkable ground. The record is built from
 * GetSaveState, not from the live state. The savable component at the end hands that record over
 * through StartRecordComponent, which also holds a loaded one until it is asked for.
 */
#pragma once

#include "engine/reflection/Enum.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Curve.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"
#include "game/locations/hospital/rooftop/StartRecordComponent.h"

#include <string>

namespace VidorudIvode {

class ClickActionStateChanger;
class HelicopterRotorController;
class MedicopterFerretSpawner;
class MedicopterLandingPlacement;
class MedicopterStateSavableComponent;
class PlacementFuelPump;

ENGINE_ENUM(MedicopterState, Landed = 0, Flying = 1, OffScreen = 2)

struct MedicopterSaveData {
    // A record that was never filled reads as Landed. StartRecordComponent::State returns such a
    // record when it has no controller.
    MedicopterState savedState = MedicopterState::Landed;

    void Fields(engine::FieldVisitor& f) { f("savedState", savedState); }
};

/// The rescue helicopter: flies from its pad into the distance, and back.
class MedicopterController final : public MonoSingleton<MedicopterController> {
public:
    void TryFlyAway(); // only when it has landed
    void TryReturn();  // only when it is away

    MedicopterState GetCurrentState() const { return state; }
    void SetState(MedicopterState newState);
    /// Never Flying: a flight is saved as its outcome.
    MedicopterState GetSaveState() const;
    // StartRecordComponent::State calls this to build the record, so a save in mid-flight goes
    // through GetSaveState as well.
    MedicopterSaveData GetSaveData() const { return {GetSaveState()}; }

    // A listener hears only the changes after it subscribes. Those in MedicopterParts.cpp
    // therefore apply GetCurrentState once before they add themselves.
    engine::Event<MedicopterState> onStateChanged;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    void Restore();
    void DisconnectPump() const;
    void BeginFlight(bool away);
    void FlyAway();
    void Descend();
    void HoverAndLand();
    void PuffSmoke();
    engine::Vec3 AwayPosition() const;
    engine::Object& Body() const { return *helicopterTransform; }

    engine::Ref<MedicopterStateSavableComponent> savableComponent;
    engine::Ref<engine::Object> helicopterTransform;
    engine::Ref<HelicopterRotorController> helicopterRotorController;
    engine::Ref<PlacementFuelPump> placementFuelPump;
    engine::Ref<ClickActionStateChanger> clickActionStateChanger; // the tank flap
    engine::Ref<MedicopterFerretSpawner> medicopterFerretSpawner;
    engine::Ref<MedicopterLandingPlacement> underMedicopterPlacement;
    engine::Ref<engine::Object> landedPositionTransform;
    engine::Ref<engine::Object> awayPositionTransform;
    engine::Ref<engine::Object> shadowTransform;
    engine::Ref<engine::SpriteRenderer> shadowRenderer;
    engine::Ref<engine::Skeleton> smokeSkeletonDataPath;
    std::string smokeOnAnimation;
    std::string smokeOffAnimation;
    float flyAwayDuration = 3;
    float returnDuration = 3;
    float hoverHeight = 0.35f;
    engine::Curve flyAwayCurve{{{0, 0, 0, 0}, {1, 1, 0, 0}}};
    // Members are initialised in the order of their declaration, so this copy needs flyAwayCurve
    // to stay above it.
    engine::Curve returnCurve = flyAwayCurve;
    float shadowFadeHeight = 4.5f;
    float shadowMaxAlpha = 1;
    SoundSystem::AudioClipName takeOffSound{};
    SoundSystem::AudioClipName returnSound{};
    bool updateShadow = true;

    MedicopterState state = MedicopterState::Landed;
    bool flyingToAway = false;
    float groundY = 0;
};

class MedicopterStateSavableComponent final : public StartRecordComponent<MedicopterController, MedicopterSaveData> {
public:
    // The reference lives in the StartRecordComponent base, which names no fields itself, so each
    // derived class has to name it. Without it State would give the default record.
    void Fields(engine::FieldVisitor& f) override { f("controller", controller); }
};

} // namespace VidorudIvode
