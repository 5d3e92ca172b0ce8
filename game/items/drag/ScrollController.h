#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/items/drag/InputHandler.h"

#include <deque>
#include <limits>

namespace VidorudIvode {

/// Scrolls the camera horizontally: during a swipe that nothing else
/// handles, with inertia after the swipe, and while an item is dragged
/// near the edge of the view. The view is clamped to the area's bounds.
class ScrollController final : public MonoSingleton<ScrollController>,
                               public engine::PointerTarget,
                               public engine::DragTarget {
public:
    using PointerEvent = engine::PointerEvent;
    using Vec2 = engine::Vec2;

    /// Ignored while another finger is scrolling.
    void StartScrolling(const PointerEvent& event);
    void StopScrolling(bool allowInertia);
    void StopGliding();
    /// Call when a finger lifts. True if it was the scrolling finger.
    bool OnPointerDisable(int pointerId);
    bool BlockScrolling() const { return blockScrolling; }
    void SetBlockScrolling(bool block);
    /// Call on every move of a dragged item; scrolls when the item is near an edge.
    void OnItemDragging(Vec2 itemPosition, float itemWidth);

    float GetCameraXPos() const;
    void SetCameraXPos(float x);
    void MoveToPosition(Vec2 position) { SetCameraXPos(position.x); }
    void ScrollToPosition(float x, float duration = 0.5f);
    void CancelScrollingTween();
    bool IsOutOfBounds(float x) const { return x < minCameraX || x > maxCameraX; }
    float GetCameraWidth() const;
    /// Call when the area's width has changed.
    void UpdateXBounds();
    /// Set while a sidebar covers the right side of the view: moves the right scroll zone inward.
    void SetScrollSidebarLimit(bool on) { shouldLimitView = on; }

    // The bottom and top of the view, in world units.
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
    float inertiaStrength = 1; // world units per pixel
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
    float minCameraX = -std::numeric_limits<float>::infinity(); // unbounded until SetupBounds
    float maxCameraX = std::numeric_limits<float>::infinity();
    float minScreenYBound = 0;
    float maxScreenYBound = 0;
    Vec2 prevPos;       // the finger's world position after the camera moved
    Vec2 prevScreenPos; // the finger's screen position
    InputHandler inputHandler;
    std::deque<TrackedDelta> deltas;
};

} // namespace VidorudIvode
