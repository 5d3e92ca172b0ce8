#pragma once

#include "engine/core/Vec.h"
#include "engine/input/Pointer.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/items/drag/InputHandler.h"
#include "game/map/IntroManager.h"

#include <deque>

namespace VidorudIvode {

/// Rotates the town, which sits on a wheel whose hub is below the view.
/// At angle 0 the map's root is straight above the hub; a positive angle moves it to the right.
/// The wheel follows a finger and has inertia.
class MapRotationController final : public MonoSingleton<MapRotationController>, public engine::PointerTarget {
public:
    using PointerEvent = engine::PointerEvent;
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    void SetAngle(float angle);
    float GetCurrentAngle() const { return currentAngle; }
    /// The angle computed from the root's actual transform.
    float GetCurrentTransformAngle() const;
    float CircleRadius() const { return circleRadius; }
    float MinAngle() const { return minAngle; }
    float MaxAngle() const { return maxAngle; }

    /// Tweens to the angle. With a duration of 0 it moves there at `rotationSpeed`.
    void RotateToAngle(float target, float duration);
    /// Sets the initial rotation. Pass the negated x of a location to centre it.
    void SetStartingAngle(float x);
    float CalculateAngleForPosition(float x) const;
    /// The angle that brings a town position to `offsetFromEdge`, a fraction of the view's width, from that side.
    float CalculateAngleToShowPosition(Vec3 position, bool onLeftSide, float offsetFromEdge) const;
    /// The x of a world position in the unrotated town.
    float GetUprightX(Vec3 position) const;

    bool BlockInput() const { return blockInput; }
    void SetBlockInput(bool block);
    /// Call when a finger is lost. Returns true if it was the one rotating the town.
    bool OnPointerDisable(int pointerId);

    // Also called by MapPointerEvents for drags that begin on a building.
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    /// Raised with this frame's drag angle if it exceeds mapRotationDeltaForAction.
    engine::Event<float> OnMapRotated;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { Initialize(); }
    void Update() override;

private:
    /// One frame of a swipe.
    struct TrackedDelta {
        float time;
        float distance; // in degrees
    };

    void Initialize();
    void InitializeBounds(float aspectRatio);
    void OnResized(Vec2 pixels) { InitializeBounds(pixels.x / pixels.y); }
    void OnIntroStateChanged(IntroState state);

    void StartRotation(const PointerEvent& event);
    void StopRotation(bool allowInertia);
    void FollowFinger();
    static float ScreenDeltaToAngleDelta(float screenDelta) { return -screenDelta; }
    float CalculateInertia() const;

    void TurnTo(float target, float duration);
    void StopTurning();
    void Settle();
    engine::Routine Reset();
    void Place(float angle);
    float Clamped(float angle) const;

    float inertiaStrength = 0.2f; // seconds: inertia angle per degree per second
    float trackDeltasFor = 0.15f;
    float resetSwipeAfter = 0.1f;
    float maxInertia = 40;
    float minSwipeDistance = 0; // minimum distance of the touch from the hub
    float inertiaThreshold = 0.5f;
    float inertiaTweenDuration = 10; // divided by the inertia angle
    float inertiaMinTweenDuration = 0.4f;
    float inertiaMaxTweenDuration = 1.2f;
    engine::Ease tweenType = engine::Ease::OutQuad;
    engine::Ref<engine::Object> mapRoot;
    Vec3 pivot; // the hub
    float minAngle = -45;
    float maxAngle = 45;
    float circleRadius = 10;
    float mapRotationDeltaForAction = 0.1f;
    float rotationSpeed = 90;

    bool initialized = false;
    bool blockInput = false;
    bool isRotating = false;
    bool isResetting = false;
    bool isInertiaTweening = false;
    float currentAngle = 0;
    float targetAngle = 0;
    float initialAngle = 0;
    float initialMinAngle = 0; // as authored, for 16:9
    float initialMaxAngle = 0;
    float stationaryDuration = 0;
    Vec2 prevScreenPos;
    std::deque<TrackedDelta> deltas;
    InputHandler inputHandler;
    engine::RoutineId resetCoroutine = 0;
    int rotationTweenId = -1;
};

} // namespace VidorudIvode
