#pragma once

#include "engine/core/Vec.h"
#include "engine/input/Pointer.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/items/drag/InputHandler.h"
#include "game/map/IntroManager.h"

#include <deque>

namespace VidorudIvode {

/// Rolls the town past the player. It lies on a wheel whose hub is below the view: at angle 0 the
/// map's root stands straight above the hub, and a positive angle takes it to the right. The wheel
/// follows a finger, and goes on for a while when that was quick.
class MapRotationController final : public MonoSingleton<MapRotationController>, public engine::PointerTarget {
public:
    using PointerEvent = engine::PointerEvent;
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    void SetAngle(float angle);
    float GetCurrentAngle() const { return currentAngle; }
    /// As the root stands, whoever has put it there.
    float GetCurrentTransformAngle() const;
    float CircleRadius() const { return circleRadius; }
    float MinAngle() const { return minAngle; }
    float MaxAngle() const { return maxAngle; }

    /// Over some seconds; in no time it goes there at its own speed.
    void RotateToAngle(float target, float duration);
    /// Where the town stands as the scene begins: minus the x of a place brings that to the middle.
    void SetStartingAngle(float x);
    float CalculateAngleForPosition(float x) const;
    /// The angle that shows a point of the town in the view, by a part of its width from its side.
    float CalculateAngleToShowPosition(Vec3 position, bool onLeftSide, float offsetFromEdge) const;
    /// The x that a point of the town has while the town stands upright.
    float GetUprightX(Vec3 position) const;

    bool BlockInput() const { return blockInput; }
    void SetBlockInput(bool block);
    /// The finger is lost. True when it was the one that turns the town.
    bool OnPointerDisable(int pointerId);

    // For fingers on itself, and for those that begin on a house and turn into a drag.
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    /// How far a finger has turned it in this frame, if that was more than a little.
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

    float inertiaStrength = 0.2f; // degrees for each degree a second
    float trackDeltasFor = 0.15f;
    float resetSwipeAfter = 0.1f;
    float maxInertia = 40;
    float minSwipeDistance = 0; // from the hub
    float inertiaThreshold = 0.5f;
    float inertiaTweenDuration = 10; // for a turn of one degree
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
    float initialMinAngle = 0; // as designed for the usual screen
    float initialMaxAngle = 0;
    float stationaryDuration = 0;
    Vec2 prevScreenPos;
    std::deque<TrackedDelta> deltas;
    InputHandler inputHandler;
    engine::RoutineId resetCoroutine = 0;
    int rotationTweenId = -1;
};

} // namespace VidorudIvode
