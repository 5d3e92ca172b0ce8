/*
 * Carries an item along with a finger for as long as a drag lasts. StartDragging fixes the grip
 * and starts the pickup tweens; Update then steps the item toward TargetPos, which is made up of
 * the finger, the grip offset, the remaining slip and the height. MoveTo passes a step through the
 * virtual UpdatePos, which limits it, and then through UpdateScrollPos, which may scroll the room.
 * The input handler must be there when a drag starts, from Initialize or at the latest from
 * TryToInitialize.
 */
#include "game/items/drag/DragControllerBase.h"

#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/GlobalParams.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/widgets/panels/CollapsableSidebar.h"

#include <algorithm>
#include <cmath>

using engine::Tween;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {
constexpr float kMoved = 0.2f; // less is the tremble of a resting finger
}

void DragControllerBase::Fields(engine::FieldVisitor& f)
{
    f("ignoreOffset", ignoreOffset);
    f("animateScale", animateScale);
    f("allowedDragDirection", allowedDragDirection);
    f("scaleMultiplier", scaleMultiplier);
    f("OnDraggingStarted", OnDraggingStarted);
    f("OnDraggingStopped", OnDraggingStopped);
    f.Getter("IsDragging", this, &DragControllerBase::IsDragging);
}

void DragControllerBase::Initialize(std::shared_ptr<InputHandler> input, BoundsCollider* bounds)
{
    if (inputHandler)
        return;
    inputHandler = std::move(input);
    boundsCollider = bounds;
}

// Passes on the current state rather than false, because StartDragging can run before this and its
// frames must go on.
void DragControllerBase::Started() { SetFrames(isDragging); }

void DragControllerBase::StartDragging()
{
    TryToInitialize(); // an item spawned under a finger has not started yet
    // Comes before the new grip is set: a tween left from an earlier drag would go on writing the
    // position or `slip`.
    CancelPositionTweens();
    fingerRestsAt.reset();
    hasFingerMoved = false;
    const GlobalParamsSO& params = GlobalParams::Params();
    if (params.centerAtPivotPoint) {
        GlideToFinger();
    } else {
        // With the item at 5, the touch at 4 and the finger now at 4.5, `offset` is 1 and `slip`
        // 0.5. GetInputPos then gives 4.5 + 1 - 0.5 = 5, where the item already is, and rises to
        // 5.5 as `slip` fades.
        offset = GetTransform().Position().XY() - inputHandler->GetFirstWorldPos();
        // The finger has moved before this counted as a drag. The item catches up without a leap.
        slip = inputHandler->GetWorldPos() - inputHandler->GetFirstWorldPos();
        slipTweenId = Tween::Value(*this, slip, Vec2(), params.pickupAnimDuration, [this](Vec2 left) {
                          slip = left;
                      }).Ease(params.pickupTweenType);
    }
    GrowForPickup();
    isDragging = true;
    SetFrames(true);
    // Comes last, so that listeners find the drag running and the tweens started.
    OnDraggingStarted();
}

void DragControllerBase::StopDragging()
{
    isDragging = false;
    SetFrames(false);
    // Also stops the pickup growth where it is; the scale is not set back here. Listeners are told
    // after that.
    CancelTweens();
    OnDraggingStopped();
}

// Call it after StartDragging, which clears this mark.
void DragControllerBase::WaitForFinger() { fingerRestsAt = inputHandler->GetWorldPos(); }

bool DragControllerBase::IsWaitingForFinger()
{
    // Once the finger has gone far enough the mark is gone, so coming back does not make the item
    // wait again.
    if (fingerRestsAt && Distance(*fingerRestsAt, inputHandler->GetWorldPos()) > kMoved)
        fingerRestsAt.reset();
    return fingerRestsAt.has_value();
}

void DragControllerBase::CancelTweens()
{
    CancelPositionTweens();
    Tween::Cancel(pickupScaleTweenId);
}

void DragControllerBase::CancelPositionTweens()
{
    Tween::Cancel(pickupTweenId);
    Tween::Cancel(slipTweenId);
    // A cancelled tween no longer brings this to zero, and the rest would stay in GetInputPos as a
    // lasting error.
    slip = {};
}

void DragControllerBase::PerformInstantPickup()
{
    // Must come before TargetPos is read, since it clears the slip that would hold the item back.
    CancelTweens();
    MoveTo(TargetPos());
    GrowForPickup();
}

void DragControllerBase::CatchUp()
{
    if (!IsOn() || !inputHandler || IsWaitingForFinger()) // a snap zone may hold it
        return;
    CancelPositionTweens();
    UpdatePos(TargetPos());
    engine::Physics::RefreshContacts(GetObject());
}

void DragControllerBase::GlideToFinger()
{
    // Without an offset the item's pivot, not the gripped spot, goes to the finger.
    offset = {};
    const GlobalParamsSO& params = GlobalParams::Params();
    const Vec2 from = GetTransform().Position().XY();
    pickupTweenId = Tween::Value(*this, 0.0f, 1.0f, params.pickupAnimDuration, [this, from](float way) {
                        // The target is read anew at each step, so the glide ends where the finger
                        // is by then. The clamp stops an overshooting ease at the target.
                        MoveTo(Lerp(from, TargetPos(), engine::Clamp01(way)));
                    }).Ease(params.pickupTweenType);
}

void DragControllerBase::GrowForPickup()
{
    if (!animateScale)
        return;
    Tween::Cancel(pickupScaleTweenId);
    const GlobalParamsSO& params = GlobalParams::Params();
    const Vec3 scale = GetTransform().LocalScale();
    GetTransform().SetLocalScale({std::abs(scale.x), std::abs(scale.y), scale.z}); // dragging removes mirroring
    // A fixed target, not a factor on the current scale, so repeated pickups do not add up: 1.2
    // and a multiplier of 0.5 give 0.6.
    const float size = params.pickupScaleMult * scaleMultiplier;
    Log::MessageFormat(LogArea::ScaleChange, "[{0}] AnimateScale from {1} to {2} scale", Name(), scale.x, size);
    pickupScaleTweenId = Tween::Scale(*this, {size, size, 1}, params.pickupAnimDuration).Ease(params.pickupTweenType);
}

Vec2 DragControllerBase::GetInputPos() const { return inputHandler->GetWorldPos() + offset - slip; }

Vec2 DragControllerBase::TargetPos() const { return GetInputPos() + Vec2{0, HeightOffset()}; }

float DragControllerBase::HeightOffset() const
{
    const GlobalParamsSO& params = GlobalParams::Params();
    const Vec2 size = boundsCollider ? boundsCollider->GetSize(false) : Vec2();
    // Items with a large area stay level with the finger.
    if (ignoreOffset || size.x * size.y > params.maxAreaForOffset)
        return 0;
    if (!params.useDynamicHeightOffset)
        return params.dragHeightOffset;
    // Taller items are raised less. With an offset of 1 and a strength of 0.5, a height of 4 gives
    // 0.5, while a height of 1 gives 2, which is clamped to 1.
    const float forHeight = params.dragHeightOffset / (size.y * params.dynamicHeightOffsetStrength);
    return std::clamp(forHeight, 0.0f, params.dragHeightOffset);
}

void DragControllerBase::Update()
{
    // During the pickup glide the tween moves the item itself, and a step from here would compete
    // with it.
    if (!inputHandler || Tween::IsRunning(pickupTweenId) || IsWaitingForFinger())
        return;
    const Vec2 from = GetTransform().Position().XY(), target = TargetPos();
    const float speed = GlobalParams::Params().FollowSpeed(Distance(from, target));
    // The step is scaled by the frame time, so the pace does not depend on the frame rate: a speed
    // of 10 over 0.02 seconds allows 0.2.
    MoveTo(MathHelper::MoveTowards(from, target, speed * engine::Time::Delta()));
}

void DragControllerBase::MoveTo(Vec2 target)
{
    UpdatePos(target);
    // Reads the position back after UpdatePos, because limits may have kept the item short of
    // `target`.
    UpdateScrollPos(GetTransform().LocalPosition().XY());
}

void DragControllerBase::UpdatePos(Vec2 target)
{
    const Vec3 position = GetTransform().LocalPosition();
    // The locked axis keeps its current value. The view limits below come later and can still
    // shift x in a vertical drag.
    if (allowedDragDirection == AllowedDragDirection::Vertical)
        target.x = position.x;
    if (allowedDragDirection == AllowedDragDirection::Horizontal)
        target.y = position.y;
    if (const engine::Camera* camera = engine::Camera::Main(); camera && boundsCollider) {
        engine::Rect view = camera->View();
        if (const CollapsableSidebar* sidebar = CollapsableSidebar::Instance())
            view.max.x -= sidebar->WidthBeyondRoom();
        // A view from -8 to 8 with 2 taken by the sidebar and a half width of 1 lets x run from -7
        // to 5.
        const float halfWidth = boundsCollider->GetHalfWidth(true);
        const float left = view.min.x + halfWidth, right = view.max.x - halfWidth;
        target.x = target.x < left ? left : std::min(target.x, right); // safe when left > right
    }
    TransformExtensions::SetLocalPosition(GetTransform(), {target, position.z}, TransformActionTag::OnDrag);
}

/// The room keeps still under what is lifted, until the finger moves.
void DragControllerBase::UpdateScrollPos(Vec2)
{
    // Both points go through the current camera, so scrolling alone does not count as a move. Once
    // set, the flag holds until the next StartDragging.
    hasFingerMoved |= Distance(inputHandler->GetWorldPos(), inputHandler->GetFirstWorldPos()) > kMoved;
    if (!hasFingerMoved)
        return;
    if (ScrollController* scroll = ScrollController::Instance(); scroll && boundsCollider)
        scroll->OnItemDragging(GetTransform().Position().XY(), boundsCollider->GetWidth(true));
}

} // namespace VidorudIvode
