#pragma once

#include "engine/physics/TriggerListener.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Tracks.h"
#include "game/core/SpeedMeter.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/people/body/walking/WalkCycleOverrideManager.h"
#include "game/placement/Forward.h"

namespace engine {
class Body;
class BoxCollider;
} // namespace engine

namespace VidorudIvode {

/// Decides whether a dragged avatar walks or hangs from the finger, and plays its steps. Sits on a child
/// object with a Body and a box of its own, which detect obstacles only during a drag.
class CharacterWalkController final : public engine::Component, public engine::TriggerListener {
public:
    ENGINE_NESTED_ENUM(State, Idle, Walking, Dragging) // Dragging: lifted

    bool IsOnGround() const { return state != State::Dragging; }
    void SetState(State to);

    /// With a `mover`, dragging that item (a trolley, a skateboard) makes the avatar walk too.
    void SetCustomWalkCycles(WalkCycleOverrideSource source, const std::vector<AnimationCycle>& cycles,
                             DragController* mover, bool useDynamicAnimationSpeed);
    void UnsetCustomWalkCycles(WalkCycleOverrideSource source, DragController* mover);
    /// Makes the idle of the current cycles the custom idle again.
    void UpdateCustomIdle();

    SoundSystem::AudioClipName OverrideAudioClip{}; // of a footstep

    void TriggerEnter(engine::Collider& other) override;
    void TriggerExit(engine::Collider& other) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void SwitchedOff() override;
    void LateUpdate() override;

private:
    using Colliders = std::vector<engine::Ref<engine::Collider>>;

    void Follow(DragController& mover);
    void StopFollowing(DragController& mover);
    void OnDraggingStarted();
    void OnDraggingEnded();
    void OnWornItemChanged(const ItemBaseSO& item, bool isWorn);

    // Where it can stand.
    engine::Routine CheckGround();
    bool IsLifted() const;
    bool CanWalkPast(const engine::Collider& obstacle) const;
    bool ValidateState();
    engine::Vec2 FeetPosition() const;
    engine::Vec2 FloorPosition() const;
    void UpdateOrder();

    // Steps.
    const std::vector<AnimationCycle>& Cycles() const;
    int GetCycleIndex() const;
    void UpdateSpeed();
    void ResetWalkSpeed();
    void PlayNextAnimation();
    void ForgetStep();
    void OnStepCompleted(engine::TrackEntry& step);
    void PlayFootstep(engine::TrackEntry& step, const std::string& event);

    engine::Ref<engine::Body> rb;
    engine::Ref<DragController> dragController;
    engine::Ref<AnimationController> animationController;
    engine::Ref<GroundCollider> groundCollider;
    engine::Ref<engine::BoxCollider> boxCollider;
    engine::Ref<engine::BoxCollider> headBoundsCollider; // an obstacle lower than its bottom edge can be walked behind
    engine::Ref<OrderController> orderController;
    std::vector<AnimationCycle> walkCycles;
    engine::Ref<SavableAvatar> savableAvatar;
    engine::Ref<InteractionsController> interactionsController;
    SpeedMeter speedMeter;

    State state = State::Idle;
    bool isOverObstacle = false;
    bool isOnGround = true;      // result of the last floor grid check
    bool isOverReceiver = false; // a seat that would take the avatar, which stays in front of it
    double lastBlockedTime = 0;
    float headBoundsMinLocalY = 0;
    Colliders objectsInTrigger;
    Colliders walkableAreaObjectsInTrigger;
    engine::RoutineId groundCheckCoroutine = 0;

    WalkCycleOverrideManager walkCycleOverrideManager;
    int stepIndex = 0;
    int cycleIndex = 0;
    int lastCycleIndex = 0;
    float animationTimeScale = 1;
    engine::Tracks::Entry currentTrackEntry; // the step that plays
};

} // namespace VidorudIvode
