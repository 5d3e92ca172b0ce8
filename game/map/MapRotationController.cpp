/*
 * Turns the town around its hub, with one pair of angles as the shared state: currentAngle is what
 * the transform shows, targetAngle is where it should end up. A touch passes through
 * StartRotation, FollowFinger in each Update, and StopRotation, which may hand over to an inertia
 * tween. RotateToAngle uses the same tween, or leaves the way to Settle. The flags isRotating,
 * isInertiaTweening and isResetting decide which of these may move the wheel, and the angle limits
 * are rescaled whenever the screen changes size.
 */
#include "game/map/MapRotationController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/map/reset/ResetDataController.h"

#include <algorithm>
#include <cfloat>
#include <cmath>
#include <tuple>
#include <utility>

using engine::AngleStep;
using engine::Camera;
using engine::Clamp01;
using engine::kDegrees;
using engine::kRadians;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr size_t MAX_DELTAS_COUNT = 200;
constexpr float RESET_DURATION = 0.5f;
constexpr float BASE_ASPECT_RATIO = 16.0f / 9;
constexpr float MIN_SCALED_ANGLE_PERC = 0.85f;
constexpr float MAX_SCALED_ANGLE_PERC = 1.1f;

float AngleOf(Vec2 way) { return std::atan2(way.y, way.x) * kDegrees; }

} // namespace

void MapRotationController::Fields(engine::FieldVisitor& f)
{
    f("inertiaStrength", inertiaStrength);
    f("trackDeltasFor", trackDeltasFor);
    f("resetSwipeAfter", resetSwipeAfter);
    f("maxInertia", maxInertia);
    f("minSwipeDistance", minSwipeDistance);
    f("inertiaThreshold", inertiaThreshold);
    f("inertiaTweenDuration", inertiaTweenDuration);
    f("inertiaMinTweenDuration", inertiaMinTweenDuration);
    f("inertiaMaxTweenDuration", inertiaMaxTweenDuration);
    f("tweenType", tweenType);
    f("mapRoot", mapRoot);
    f("pivot", pivot);
    f("minAngle", minAngle);
    f("maxAngle", maxAngle);
    f("circleRadius", circleRadius);
    f("mapRotationDeltaForAction", mapRotationDeltaForAction);
    f("rotationSpeed", rotationSpeed);
    f("OnMapRotated", OnMapRotated);
    f.Shown("isRotating", isRotating);
    f.Shown("currentAngle", currentAngle);
    f.Shown("targetAngle", targetAngle);
    f.Shown("BlockInput", blockInput);
}

void MapRotationController::Created()
{
    MonoSingleton::Created();
    // InitializeBounds overwrites minAngle and maxAngle, so it needs these untouched copies;
    // scaling the live values would compound with each resize.
    initialMinAngle = minAngle;
    initialMaxAngle = maxAngle;
    // Read from the scene before the bounds are applied, because InitializeBounds clamps
    // currentAngle, which SetAngle fills in here.
    initialAngle = GetCurrentTransformAngle();
    SetAngle(initialAngle);
    InitializeBounds(engine::Screen::Aspect());
}

void MapRotationController::Initialize()
{
    // Both Started and SetStartingAngle come here, in either order; the flag keeps the handlers
    // from being added twice.
    if (std::exchange(initialized, true))
        return;
    if (IntroManager* intro = IntroManager::Instance())
        intro->OnIntroStateChanged.Add(this, &MapRotationController::OnIntroStateChanged);
    engine::Screen::OnResized().Add(this, &MapRotationController::OnResized);
}

/// A wider view reaches the town's ends sooner, so it gets a smaller range.
void MapRotationController::InitializeBounds(float aspectRatio)
{
    // At 16:9 the scale is 1. A 4:3 screen gives about 1.09, so limits of 45 degrees become about
    // 49; a 2:1 screen gives about 0.97, or 43 degrees.
    const float scale =
        std::clamp(std::pow(aspectRatio / BASE_ASPECT_RATIO, -0.3f), MIN_SCALED_ANGLE_PERC, MAX_SCALED_ANGLE_PERC);
    // Sorted because std::clamp requires the lower bound first.
    std::tie(minAngle, maxAngle) = std::minmax({scale * initialMinAngle, scale * initialMaxAngle});
    SetAngle(Clamped(currentAngle));
}

float MapRotationController::Clamped(float angle) const { return std::clamp(angle, minAngle, maxAngle); }

// Angles

void MapRotationController::SetAngle(float angle)
{
    // Writing both angles leaves Settle nothing to do. Place alone changes only the visible angle
    // and keeps the target.
    targetAngle = angle;
    Place(angle);
}

void MapRotationController::Place(float angle)
{
    currentAngle = angle;
    const float turned = angle * kRadians;
    engine::Transform& root = mapRoot->GetTransform();
    // With a radius of 10, an angle of 30 puts the root 5 to the right of the hub and 8.66 above
    // it. The negative z rotation tilts the town clockwise to match.
    root.SetPosition(Vec3{pivot.x + circleRadius * std::sin(turned), pivot.y + circleRadius * std::cos(turned), 0});
    root.SetAngles({0, 0, -angle});
}

float MapRotationController::GetCurrentTransformAngle() const
{
    const Vec2 way = (mapRoot->GetTransform().Position() - pivot).XY();
    // The arguments are x before y on purpose: this measures from straight up, clockwise, as Place
    // does. A root on the hub has no direction and counts as 0.
    return way.LengthSquared() > FLT_MIN ? std::atan2(way.x, way.y) * kDegrees : 0;
}

float MapRotationController::CalculateAngleForPosition(float x) const
{
    // The inverse of the x in Place, relative to the hub: x = 5 with a radius of 10 gives 30
    // degrees. The inner clamp keeps asin from returning NaN.
    return Clamped(std::asin(std::clamp(x / circleRadius, -1.0f, 1.0f)) * kDegrees);
}

void MapRotationController::SetStartingAngle(float x)
{
    Initialize();
    SetAngle(CalculateAngleForPosition(x));
}

float MapRotationController::CalculateAngleToShowPosition(Vec3 position, bool onLeftSide, float offsetFromEdge) const
{
    // The hub lies circleRadius below the root in the town's own space, so this is the position as
    // seen from the hub.
    const Vec2 fromHub = mapRoot->GetTransform().ToLocal(position).XY() + Vec2{0, circleRadius};
    const float distance = fromHub.Length();
    if (distance < 0.001f)
        return currentAngle;
    const float x = Camera::Main()->ViewportToWorld({onLeftSide ? offsetFromEdge : 1 - offsetFromEdge, 0.5f}).x;
    // The hub angle at which a point this far out reaches the wanted x. Subtracting the point's
    // own angle in the unrotated town leaves the turn of the wheel.
    const float goal = std::asin(std::clamp((x - pivot.x) / distance, -1.0f, 1.0f));
    return Clamped((goal - std::atan2(fromHub.x, fromHub.y)) * kDegrees);
}

float MapRotationController::GetUprightX(Vec3 position) const { return mapRoot->GetTransform().ToLocal(position).x; }

// Touch input

void MapRotationController::PointerDown(const PointerEvent& event)
{
    if (!blockInput)
        StartRotation(event);
}

void MapRotationController::PointerUp(const PointerEvent& event)
{
    if (inputHandler.HasSameId(event))
        StopRotation(true);
}

bool MapRotationController::OnPointerDisable(int pointerId)
{
    if (!isRotating || !inputHandler.HasSameId(pointerId))
        return false;
    StopRotation(false);
    return true;
}

void MapRotationController::SetBlockInput(bool block)
{
    blockInput = block;
    if (block)
        StopRotation(false);
}

void MapRotationController::StartRotation(const PointerEvent& event)
{
    // Comes before the checks, so even a touch that they reject halts a running turn.
    StopTurning(); // a touch stops the inertia
    const IntroManager* intro = IntroManager::Instance();
    if (!intro || intro->State() != IntroState::Map || isResetting || isRotating)
        return;
    if (Distance(Camera::Main()->ScreenToWorld(event.position).XY(), pivot.XY()) < minSwipeDistance)
        return;
    isRotating = true;
    inputHandler.SetTouchId(event);
    deltas.clear();
    stationaryDuration = 0;
    prevScreenPos = inputHandler.GetScreenPos();
}

void MapRotationController::StopRotation(bool allowInertia)
{
    // Clearing the flag first makes repeated calls harmless: only the one that really ends a drag
    // can start inertia.
    if (!std::exchange(isRotating, false) || !allowInertia)
        return;
    const float inertia = CalculateInertia();
    // Larger swings are quicker: 20 degrees take 10 / 20 = 0.5 seconds, while 5 degrees would take
    // 2 and are cut to 1.2.
    if (std::abs(inertia) >= inertiaThreshold)
        TurnTo(Clamped(currentAngle + inertia), std::clamp(inertiaTweenDuration / std::max(std::abs(inertia), 0.1f),
                                                           inertiaMinTweenDuration, inertiaMaxTweenDuration));
}

float MapRotationController::CalculateInertia() const
{
    float time = 0, distance = 0;
    // Walks back from the newest frame until trackDeltasFor is covered, so only the end of the
    // swipe counts. 12 degrees in 0.15 seconds are 80 per second, which a strength of 0.2 turns
    // into 16 degrees.
    for (auto delta = deltas.rbegin(); delta != deltas.rend() && time < trackDeltasFor; ++delta) {
        time += delta->time;
        distance += delta->distance;
    }
    if (deltas.empty())
        return 0;
    const float magnitude =
        std::clamp(inertiaStrength * std::abs(distance) / std::max(time, FLT_MIN), 0.0f, maxInertia);
    // Limited to the room left on that side, so a swipe at the end of the range yields no inertia.
    return distance >= 0 ? std::min(magnitude, maxAngle - currentAngle) : -std::min(magnitude, currentAngle - minAngle);
}

void MapRotationController::Update()
{
    const ResetDataController* reset = ResetDataController::Instance();
    if ((reset && reset->IsPopupActive()) || isResetting || isInertiaTweening)
        return;
    if (isRotating)
        FollowFinger();
    else if (currentAngle != targetAngle)
        Settle();
}

void MapRotationController::FollowFinger()
{
    const Vec2 hub = Camera::Main()->WorldToScreen(pivot), finger = inputHandler.GetScreenPos();
    const float screenDelta = AngleStep(AngleOf(prevScreenPos - hub), AngleOf(finger - hub));
    stationaryDuration = screenDelta == 0 ? stationaryDuration + engine::Time::Delta() : 0;
    // A finger that rests this long forgets its swipe, so letting go afterwards doesn't fling the
    // town.
    if (stationaryDuration > resetSwipeAfter)
        return deltas.clear();

    // Screen angles grow counterclockwise and wheel angles clockwise, hence the sign change: a
    // finger going from 90 to 80 degrees turns the wheel by +10.
    const float angleDelta = ScreenDeltaToAngleDelta(screenDelta);
    if (deltas.size() > MAX_DELTAS_COUNT)
        deltas.pop_front();
    deltas.push_back({engine::Time::Delta(), angleDelta});
    const float target = Clamped(targetAngle + angleDelta);
    // Listeners run before SetAngle, so they still read the previous angle, and they get the
    // unclamped delta even at a limit.
    if (std::abs(angleDelta) > mapRotationDeltaForAction)
        OnMapRotated(angleDelta);
    prevScreenPos = finger;
    SetAngle(target);
}

// Automatic rotation

void MapRotationController::Settle()
{
    const float way = AngleStep(currentAngle, targetAngle), most = rotationSpeed * engine::Time::Delta();
    // At 90 degrees per second a frame of 1/60 second moves at most 1.5 degrees. The last step
    // copies the target exactly, which ends the comparison in Update.
    Place(std::abs(way) <= most ? targetAngle : currentAngle + std::copysign(most, way));
}

void MapRotationController::RotateToAngle(float target, float duration)
{
    StopRotation(false);
    // Must precede the new target, since StopTurning resets targetAngle to the present angle.
    StopTurning();
    if (duration > 0)
        TurnTo(Clamped(target), duration);
    else
        targetAngle = Clamped(target);
}

void MapRotationController::TurnTo(float target, float duration)
{
    Tween::Cancel(rotationTweenId);
    // Also set for RotateToAngle, not just for inertia; Update stands back while it is true.
    isInertiaTweening = true;
    rotationTweenId = Tween::Value(*this, currentAngle, target, duration, [this](float angle) { SetAngle(angle); })
                          .Ease(tweenType)
                          .OnComplete([this] { isInertiaTweening = false; });
}

void MapRotationController::StopTurning()
{
    if (!std::exchange(isInertiaTweening, false))
        return;
    Tween::Cancel(rotationTweenId);
    SetAngle(GetCurrentTransformAngle());
    deltas.clear();
}

/// Returns to the initial angle, which the title screen needs.
void MapRotationController::OnIntroStateChanged(IntroState state)
{
    if (state != IntroState::Transition)
        return;
    StopRotation(false);
    StopTurning();
    StopRoutine(resetCoroutine);
    resetCoroutine = StartRoutine(Reset());
}

engine::Routine MapRotationController::Reset()
{
    // Keeps touches and Update from moving the wheel until the coroutine ends.
    isResetting = true;
    const float way = AngleStep(currentAngle, initialAngle), start = currentAngle;
    for (float elapsed = 0; elapsed < RESET_DURATION; co_await engine::NextFrame()) {
        elapsed += engine::Time::Delta();
        SetAngle(start + way * Clamp01(elapsed / RESET_DURATION));
    }
    SetAngle(initialAngle);
    deltas.clear();
    isResetting = false;
}

} // namespace VidorudIvode
