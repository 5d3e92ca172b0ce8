/*
 * Turns finger and dragged-item positions into horizontal camera movement. A press stores the
 * finger in inputHandler, Update then shifts the camera by that finger's movement and records it
 * in deltas, and lifting the finger turns the newest deltas into a glide. Swipes, glides, scroll
 * tweens and dragged items all end in ChangePos, which clamps to the limits that UpdateXBounds
 * computes. blockScrolling holds back swipes and dragged items, but not SetCameraXPos or
 * ScrollToPosition.
 */
#include "game/items/drag/ScrollController.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>
#include <cmath>

using engine::Camera;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr size_t MAX_DELTAS_COUNT = 200;
constexpr float kLeastInertia = 0.5f;
constexpr float kSidebarShare = 0.4f; // of the view's width

/// Colliders tagged BlockScroll stop a swipe from scrolling.
bool IsOverBlocker(const engine::PointerEvent& event)
{
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapPoint(colliders, Camera::Main()->ScreenToWorld(event.position).XY());
    return std::ranges::any_of(colliders,
                               [](const engine::Collider* c) { return c->GetObject().Tag() == "BlockScroll"; });
}

} // namespace

void ScrollController::Fields(engine::FieldVisitor& f)
{
    f("dragActivationCof", dragActivationCof);
    f("dragScrollSpeed", dragScrollSpeed);
    f("inertiaStrength", inertiaStrength);
    f("trackDeltasFor", trackDeltasFor);
    f("resetSwipeAfter", resetSwipeAfter);
    f("inertiaMinTweenDuration", inertiaMinTweenDuration);
    f("inertiaMaxTweenDuration", inertiaMaxTweenDuration);
    f("inertiaTweenDuration", inertiaTweenDuration);
    f("tweenType", tweenType);
    f.Shown("isScrolling", isScrolling);
    f.Getter("GetCameraXPos", this, &ScrollController::GetCameraXPos);
}

void ScrollController::Created()
{
    MonoSingleton::Created();
    SetupBounds(); // drops during the room's restore need the bounds
}

void ScrollController::Started() { SetFrames(isScrolling); }

void ScrollController::SwitchedOn() { engine::Screen::OnResized().Add(this, &ScrollController::OnResized); }

void ScrollController::SwitchedOff()
{
    StopScrolling(false); // the camera may be destroyed before the finger lifts
    engine::Screen::OnResized().Remove(this, &ScrollController::OnResized);
}

void ScrollController::OnResized(Vec2) { StartRoutine(UpdateBoundsAfterFrame()); }

engine::Routine ScrollController::UpdateBoundsAfterFrame()
{
    co_await engine::EndOfFrame();
    SetupBounds();
}

// Swipes

void ScrollController::PointerDown(const PointerEvent& event)
{
    if (!IsOverBlocker(event))
        StartScrolling(event);
}

void ScrollController::PointerUp(const PointerEvent& event) { OnPointerDisable(event.finger); }

// A swipe that runs onto a blocker ends as if the finger had lifted, and Drag does not resume it
// once the finger has moved off again.
void ScrollController::Drag(const PointerEvent& event)
{
    if (IsOverBlocker(event))
        OnPointerDisable(event.finger);
}

bool ScrollController::OnPointerDisable(int pointerId)
{
    if (!isScrolling || !inputHandler.HasSameId(pointerId))
        return false;
    StopScrolling(GetScene().IsLoaded()); // an unloading scene may have no camera
    return true;
}

void ScrollController::StartScrolling(const PointerEvent& event)
{
    if (isScrolling)
        return;
    isScrolling = true;
    SetFrames(true);
    inputHandler.SetTouchId(event);
    FollowFinger();
}

// Takes the finger's present position as the new starting point, so neither a running glide nor
// earlier deltas carry over into the swipe.
void ScrollController::FollowFinger()
{
    StopGliding();
    deltas.clear();
    prevPos = inputHandler.GetWorldPos();
    prevScreenPos = inputHandler.GetScreenPos();
}

void ScrollController::SetBlockScrolling(bool block)
{
    blockScrolling = block;
    // Update leaves prevPos alone while blocked. Without a fresh start, the first frame after
    // unblocking would move the camera by everything the finger covered meanwhile.
    if (!block)
        FollowFinger();
}

void ScrollController::Update()
{
    if (blockScrolling)
        return StopGliding();
    const float moved = prevScreenPos.x - inputHandler.GetScreenPos().x;
    prevScreenPos = inputHandler.GetScreenPos();
    stationaryDuration = moved != 0 ? 0 : stationaryDuration + engine::Time::Delta();
    // A finger held still for longer than resetSwipeAfter loses its recorded movement, so lifting
    // it then gives no glide. Only sideways movement counts.
    if (stationaryDuration > resetSwipeAfter) {
        deltas.clear();
    } else {
        if (deltas.size() > MAX_DELTAS_COUNT)
            deltas.pop_front();
        deltas.push_back({engine::Time::Delta(), moved});
        // The finger pulls the world along: with prevPos.x at 10 and the finger now over 8, the
        // camera moves 2 to the right and the finger is over 10 again, unless a limit stops the
        // camera.
        ChangePos(GetCameraXPos() + prevPos.x - inputHandler.GetWorldPos().x);
    }
    // Read again after ChangePos, because moving the camera changes the world position under a
    // still finger; an earlier reading would count that shift as finger movement next frame.
    prevPos = inputHandler.GetWorldPos();
}

void ScrollController::StopScrolling(bool allowInertia)
{
    if (!isScrolling)
        return;
    isScrolling = false;
    SetFrames(false);
    if (allowInertia)
        Glide(CalculateInertia());
}

void ScrollController::StopGliding() { Tween::Cancel(inertiaTweenId); }

float ScrollController::CalculateInertia() const
{
    float time = 0, distance = 0;
    // Walks back from the newest frame and includes the one that crosses trackDeltasFor. With the
    // defaults and frames of 0.04 s, four frames count (0.16 s); at 10 pixels each the inertia is
    // 40 units.
    for (auto delta = deltas.rbegin(); delta != deltas.rend() && time < trackDeltasFor; ++delta) {
        time += delta->time;
        distance += delta->distance;
    }
    return distance * inertiaStrength;
}

void ScrollController::Glide(float inertia)
{
    // Also keeps zero out of the division below.
    if (std::abs(inertia) < kLeastInertia)
        return;
    const float from = GetCameraXPos(), to = std::clamp(from + inertia, minCameraX, maxCameraX);
    // A stronger swipe gets a shorter glide: with the defaults, inertia 2 takes 0.5 s, 10 is
    // raised from 0.1 to 0.3 s, and 0.5 is cut from 2 to 1.35 s.
    const float duration =
        std::clamp(inertiaTweenDuration / std::abs(inertia), inertiaMinTweenDuration, inertiaMaxTweenDuration);
    inertiaTweenId = Tween::Value(*this, 0.0f, 1.0f, duration, [this, from, to](float way) {
                         ChangePos(engine::Lerp(from, to, engine::Clamp01(way)));
                     }).Ease(tweenType);
}

// Dragged items

void ScrollController::OnItemDragging(Vec2 itemPosition, float itemWidth)
{
    if (blockScrolling)
        return;
    StopGliding();
    const engine::Rect view = Camera::Main()->View();
    // With a view from 0 to 20 and the default 0.2, the left zone ends at 4 and the right one
    // starts at 16; with a sidebar the right zone runs from 8 to 12. An item whose left side is at
    // 2 has depth -0.5 and scrolls left at half of dragScrollSpeed. The left zone wins if the item
    // reaches into both.
    const float zone = view.Width() * dragActivationCof, covered = shouldLimitView ? kSidebarShare * view.Width() : 0;
    const float left = view.min.x, leftZone = left + zone;
    const float right = view.max.x - covered, rightZone = right - zone;
    const float leftSide = itemPosition.x - itemWidth / 2, rightSide = itemPosition.x + itemWidth / 2;

    float depth = 0; // into a scroll zone: -1 at the left edge, 1 at the right edge
    if (zone > 0 && leftSide < leftZone)
        depth = -engine::Clamp01((leftSide - leftZone) / (left - leftZone));
    else if (zone > 0 && rightSide > rightZone)
        depth = engine::Clamp01((rightSide - rightZone) / (right - rightZone));
    if (depth != 0)
        ChangePos(GetCameraXPos() + depth * dragScrollSpeed * engine::Time::Delta());
}

// The camera

float ScrollController::GetCameraXPos() const { return Camera::Main()->GetTransform().Position().x; }
float ScrollController::GetCameraWidth() const { return Camera::Main()->View().Width(); }
void ScrollController::SetCameraXPos(float x) { ChangePos(x); }

void ScrollController::ChangePos(float x)
{
    engine::Transform& camera = Camera::Main()->GetTransform();
    TransformExtensions::SetPosition(camera, camera.Position().WithX(std::clamp(x, minCameraX, maxCameraX)),
                                     TransformActionTag::CameraScroll);
}

void ScrollController::ScrollToPosition(float x, float duration)
{
    CancelScrollingTween();
    // Only x: the avatar bar may move the camera up or down meanwhile.
    scrollTweenId =
        Tween::Value(*this, GetCameraXPos(), std::clamp(x, minCameraX, maxCameraX), duration, [this](float now) {
            SetCameraXPos(now);
        }).Ease(engine::Ease::OutCubic);
}

void ScrollController::CancelScrollingTween() { Tween::Cancel(scrollTweenId); }

void ScrollController::SetupBounds()
{
    // The vertical bounds are a snapshot, refreshed only here; UpdateXBounds leaves them alone.
    const engine::Rect view = Camera::Main()->View();
    minScreenYBound = view.min.y;
    maxScreenYBound = view.max.y;
    UpdateXBounds();
}

void ScrollController::UpdateXBounds()
{
    const Vec2 bounds = AreaBoundsManager::Instance()->ScrollBounds();
    const float width = GetCameraWidth();
    // An area narrower than the view gets one allowed position, its middle. Bounds 0 to 10 with
    // width 16 would otherwise give a minimum of 8 and a maximum of 2, which std::clamp does not
    // allow. Bounds 0 to 50 give 8 to 42.
    const bool isNarrow = bounds.y - bounds.x < width;
    minCameraX = isNarrow ? (bounds.x + bounds.y) / 2 : bounds.x + width / 2;
    maxCameraX = isNarrow ? minCameraX : bounds.y - width / 2;
    ChangePos(GetCameraXPos());
}

} // namespace VidorudIvode
