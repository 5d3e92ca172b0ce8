#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/items/drag/InputHandler.h"

#include <deque>
#include <limits>

namespace VidorudIvode {

/// Moves the camera sideways: with a finger that swipes where nothing else takes it, for a while
/// after that finger has left, and while something is carried near the edge of the view. What it
/// shows never leaves the area.
class ScrollController final : public MonoSingleton<ScrollController>,
                               public engine::PointerTarget,
                               public engine::DragTarget {
public:
    using PointerEvent = engine::PointerEvent;
    using Vec2 = engine::Vec2;

    /// One finger at a time.
    void StartScrolling(const PointerEvent& event);
    void StopScrolling(bool allowInertia);
    /// The finger has gone. True when it was the one that scrolls.
    bool OnPointerDisable(int pointerId);
    bool BlockScrolling() const { return blockScrolling; }
    void SetBlockScrolling(bool block);
    /// With each move of something carried.
    void OnItemDragging(Vec2 itemPosition, float itemWidth);

    float GetCameraXPos() const;
    void SetCameraXPos(float x);
    void MoveToPosition(Vec2 position) { SetCameraXPos(position.x); }
    void ScrollToPosition(float x, float duration = 0.5f);
    void CancelScrollingTween();
    bool IsOutOfBounds(float x) const { return x < minCameraX || x > maxCameraX; }
    float GetCameraWidth() const;
    /// The area has another width than before.
    void UpdateXBounds();
    /// Something covers the right side of the view.
    void SetScrollSidebarLimit(bool on) { shouldLimitView = on; }

    // What the view shows, from bottom to top.
    float MinScreenYBound() const { return minScreenYBound; }
    float MaxScreenYBound() const { return maxScreenYBound; }

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Update() override;

private:
    /// One frame of a swipe.
    struct TrackedDelta {
        float time;
        float distance; // in pixels; to the left is positive
    };

    void FollowFinger();
    float CalculateInertia() const;
    void Glide(float inertia);
    void ChangePos(float x);
    void OnResized(Vec2 pixels);
    engine::Routine UpdateBoundsAfterFrame();
    void SetupBounds();

    float dragActivationCof = 0.2f; // of the view's width, at either edge
    float dragScrollSpeed = 100;
    float inertiaStrength = 1; // units for each pixel
    float trackDeltasFor = 0.15f;
    float resetSwipeAfter = 0.2f;
    float inertiaMinTweenDuration = 0.3f;
    float inertiaMaxTweenDuration = 1.35f;
    float inertiaTweenDuration = 1; // for a glide of one unit
    engine::Ease tweenType = engine::Ease::OutQuad;

    bool isScrolling = false;
    bool blockScrolling = false;
    bool shouldLimitView = false;
    int scrollTweenId = -1;
    int inertiaTweenId = -1;
    float stationaryDuration = 0;
    float minCameraX = -std::numeric_limits<float>::infinity(); // until the place is known
    float maxCameraX = std::numeric_limits<float>::infinity();
    float minScreenYBound = 0;
    float maxScreenYBound = 0;
    Vec2 prevPos;       // of the finger in the world, after the camera has followed
    Vec2 prevScreenPos; // of the finger on the screen
    InputHandler inputHandler;
    std::deque<TrackedDelta> deltas;
};

} // namespace VidorudIvode
