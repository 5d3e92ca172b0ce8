/*
 * Moves an object between two stored local poses, either at once or with three parallel tweens for
 * position, angles and scale. The animated calls first work out how much of the full duration is
 * left, then AnimateTo cancels the old tweens and starts new ones. The second component passes the
 * same requests on to a list of recorders and joins their callbacks into one. Its shared counter
 * connects the separate arrivals.
 */
#include "game/effects/motion/PositionRecorder.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"

#include <algorithm>
#include <memory>

using engine::AngleStep;
using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

namespace {

// Compares the steps between the angles on x, y and z instead of the raw numbers. The angles count
// as the same when AngleStep gives zero on all three.
bool IsSameTurn(Vec3 a, Vec3 b)
{
    return Vec3(AngleStep(a.x, b.x), AngleStep(a.y, b.y), AngleStep(a.z, b.z)) == Vec3();
}

} // namespace

void PositionRecorder::Fields(engine::FieldVisitor& f)
{
    f("animationDuration", animationDuration);
    f("tweenType", TweenType);
    f("ignoreTimeAdjustments", ignoreTimeAdjustments);
    f("initialPos", initial.position);
    f("initialRot", initial.angles);
    f("initialScale", initial.scale);
    f("targetPos", target.position);
    f("targetRot", target.angles);
    f("targetScale", target.scale);
    f.Getter("IsAnimating", this, &PositionRecorder::IsAnimating);
    f.Getter("HasReachedTarget", this, &PositionRecorder::HasReachedTarget);
}

void PositionRecorder::SetTo(const Pose& pose)
{
    TransformExtensions::SetLocalPosition(GetTransform(), pose.position);
    GetTransform().SetLocalAngles(pose.angles);
    TransformExtensions::SetScale(GetTransform(), pose.scale);
}

void PositionRecorder::AnimateToTarget(float duration, Callback onFinish)
{
    // The path is measured from the opposite stored pose, not from where the object is now;
    // RemainingDuration looks up the current place itself.
    AnimateTo(target, RemainingDuration(initial, target, duration), std::move(onFinish));
}

void PositionRecorder::AnimateToInitial(float duration, Callback onFinish)
{
    AnimateTo(initial, RemainingDuration(target, initial, duration), std::move(onFinish));
}

void PositionRecorder::MoveTo(bool toTarget, bool animate, Callback onFinish)
{
    if (animate)
        return toTarget ? AnimateToTarget(std::move(onFinish)) : AnimateToInitial(std::move(onFinish));
    // Without this, a running tween would move the object off the pose again on a later frame.
    CancelPositionAnimation();
    SetTo(toTarget ? target : initial);
    if (onFinish)
        onFinish();
}

/// Only properties that differ between the poses count; an unchanged position would always look finished.
float PositionRecorder::RemainingDuration(const Pose& from, const Pose& to, float fullDuration) const
{
    const bool moves = from.position != to.position, turns = !IsSameTurn(from.angles, to.angles);
    // Poses that differ in nothing but scale also take the full duration, since the scale is not
    // used to measure progress.
    if (!AdjustDuration || ignoreTimeAdjustments || (!moves && !turns))
        return fullDuration;
    const engine::Transform& now = GetTransform();
    const float move =
        moves ? HelperUtils::GetRemainingPathDuration(now.LocalPosition(), from.position, to.position, fullDuration)
              : 0;
    const float turn =
        turns ? HelperUtils::GetRemainingTurnDuration(now.LocalAngles(), from.angles, to.angles, fullDuration) : 0;
    // One duration serves all three tweens, so the slower part decides. With 0.3 seconds left to
    // move and 0.5 to turn, everything takes 0.5.
    return std::max(move, turn);
}

void PositionRecorder::AnimateTo(const Pose& pose, float duration, Callback onFinish)
{
    // The ids are overwritten below. Tweens left running here could no longer be cancelled and
    // would pull against the new ones.
    CancelPositionAnimation();
    posTweenId = Tween::MoveLocal(*this, pose.position, duration).Ease(TweenType);
    rotTweenId = Tween::Rotate(*this, pose.angles, duration).Ease(TweenType);
    // The last of the three calls back: after that, none may undo what the callback sets.
    scaleTweenId = Tween::Scale(*this, pose.scale, duration).Ease(TweenType).OnComplete(std::move(onFinish));
}

void PositionRecorder::CancelPositionAnimation()
{
    for (const int id : {posTweenId, rotTweenId, scaleTweenId})
        Tween::Cancel(id);
}

// The position tween can stand for all three, because AnimateTo starts them together with the same
// duration.
bool PositionRecorder::IsAnimating() const { return Tween::IsRunning(posTweenId); }
// Compares the position exactly and ignores angles and scale. If both poses share a position, this
// is true at either end.
bool PositionRecorder::HasReachedTarget() const { return GetTransform().LocalPosition() == target.position; }

void MultiplePositionRecorderControl::Fields(engine::FieldVisitor& f) { f("positionRecorders", positionRecorders); }

template <class F>
void MultiplePositionRecorderControl::ForEach(F&& call) const
{
    // Empty references are skipped, so in Animate they are not counted as moves to wait for.
    for (const engine::Ref<PositionRecorder>& recorder : positionRecorders)
        if (recorder)
            call(*recorder);
}

template <class F>
void MultiplePositionRecorderControl::Animate(Callback onFinish, F&& start) const
{
    // Kept on the heap because the callbacks run after this function has returned. Each recorder
    // gets its own copy of onArrived, but the copies share this one counter.
    const auto moving = std::make_shared<int>(0);
    const Callback onArrived = [moving, onFinish = std::move(onFinish)] {
        // With three recorders the counter goes from 3 to 2, 1 and 0, and the last to arrive calls
        // onFinish. A cancelled move does not call back and so does not count down.
        if (--*moving == 0 && onFinish)
            onFinish();
    };
    ForEach([&](PositionRecorder& recorder) {
        // Counted before the move starts, so that its callback finds itself included.
        ++*moving;
        start(recorder, onArrived);
    });
}

void MultiplePositionRecorderControl::SetToInitial()
{
    ForEach([](PositionRecorder& recorder) { recorder.SetToInitial(); });
}
void MultiplePositionRecorderControl::SetToTarget()
{
    ForEach([](PositionRecorder& recorder) { recorder.SetToTarget(); });
}

void MultiplePositionRecorderControl::AnimateToTarget(Callback onFinish)
{
    Animate(std::move(onFinish), [](PositionRecorder& r, const Callback& after) { r.AnimateToTarget(after); });
}
void MultiplePositionRecorderControl::AnimateToTarget(float duration, Callback onFinish)
{
    // This is the duration of the full path. Each recorder may still shorten it by its own
    // progress, so they can arrive at different times.
    Animate(std::move(onFinish),
            [=](PositionRecorder& r, const Callback& after) { r.AnimateToTarget(duration, after); });
}
void MultiplePositionRecorderControl::AnimateToInitial(Callback onFinish)
{
    Animate(std::move(onFinish), [](PositionRecorder& r, const Callback& after) { r.AnimateToInitial(after); });
}
void MultiplePositionRecorderControl::AnimateToInitial(float duration, Callback onFinish)
{
    Animate(std::move(onFinish),
            [=](PositionRecorder& r, const Callback& after) { r.AnimateToInitial(duration, after); });
}

} // namespace VidorudIvode
