/*
 * Moves a target object along a spline with the rider hanging from it, turns it with the slope and
 * fires the events that the step has passed. SetData binds a rider and picks the direction,
 * StartInteraction begins the ride, and UpdateSplinePosition then does one step per call. Time is
 * the state that drives the rest: elapsedTime goes through the speed curve to a progress, and the
 * progress gives the position and the events. At the end ahead a looping ride turns round, while
 * another one stops, reports and unbinds.
 */
#include "game/locations/park/skating/SkateRampInteractionInstance.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampUtility.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/walking/CharacterWalkController.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Vec3;

namespace VidorudIvode {

namespace {

/// The share of the way that a critically damped spring covers in one step, starting at rest.
float DampedShare(float smoothTime, float delta)
{
    // With a smooth time of 0.05 and a frame of 1/60 s, x is about 0.67 and the share about 0.14.
    // The lower bound avoids a division by zero; a smooth time of 0 then gives a share of
    // practically 1, so the angle snaps.
    const float x = 2 / std::max(smoothTime, 0.0001f) * delta;
    return 1 - (1 + x) * std::exp(-x);
}

} // namespace

SkateRampInteractionInstance::SkateRampInteractionInstance(engine::SplineContainer* spline, engine::Object* target,
                                                           bool loop, bool alwaysUpward, Settings settings)
    : splineContainer(spline),
      target(target),
      loopInteraction(loop),
      alwaysUpwardRotation(alwaysUpward),
      settings(std::move(settings))
{
}

void SkateRampInteractionInstance::ModifyInitialData(SkateRampAnimationType type, Settings newSettings)
{
    // A new duration has to be in place before SetData, which reads it to put a rider at the far
    // end.
    animationType = type;
    settings = std::move(newSettings);
}

engine::Object* SkateRampInteractionInstance::InteractingTransform() const { return interactingTransform.Get(); }

SavableAvatar* SkateRampInteractionInstance::Avatar() const { return avatar.Get(); }

bool SkateRampInteractionInstance::CanRun() const
{
    // UpdateSplinePosition divides by the duration, so it must be above zero.
    return splineContainer && target && interactingTransform && avatar && settings.duration > 0;
}

// Starting

void SkateRampInteractionInstance::SetData(engine::Object& moved, SavableAvatar& rider, SkateRampAnimationType type)
{
    interactingTransform = moved;
    avatar = rider;
    animationType = type;
    inUse = false;
    updateRotation = true;
    if (!splineContainer || !target)
        return;
    // The first slope is measured from where the target stands now.
    lastPos = target->GetTransform().Position();

    const float t = SkateRampUtility::GetNearestPointOnSpline(*splineContainer, moved.GetTransform().Position().XY()).t;
    // A looping ramp may be entered from either end, whichever is nearer. A rider at t = 0.7
    // starts backwards: the time begins at the full duration, the last progress at 1, and the
    // facing is mirrored.
    movingForward = !loopInteraction || t <= 0.5f;
    elapsedTime = movingForward ? 0 : settings.duration;
    lastProgress = movingForward ? 0 : 1;
    targetFlipXSign = movingForward ? 1 : -1;
    // The parent comes first, because a local position of zero means the target's own place only
    // once the rider hangs from it.
    moved.SetParent(target.Get());
    moved.GetTransform().SetLocalPosition({});
    KeepFacing();
}

void SkateRampInteractionInstance::StartInteraction(float initialProgress)
{
    if (!CanRun())
        return;
    // At 0 the time set by SetData stays, which for a backward rider is the full duration.
    // lastProgress is left alone as well, so the first step sees the whole stretch up to the
    // initial progress as passed.
    if (initialProgress != 0)
        elapsedTime = settings.duration * engine::Clamp01(TimeShareAt(initialProgress));
    ReturnToDefaultAfter(avatar->GetAnimationController()->GetTrackEntry(TrackName::RampAnimations));
    // Must be set before the first step, which returns at once for an instance not in use.
    inUse = true;
    UpdateSplinePosition();
}

/// The inverse of the speed curve, by bisection.
float SkateRampInteractionInstance::TimeShareAt(float progress) const
{
    constexpr float kTolerance = 0.0001f;
    const engine::Curve& curve = settings.movementSpeedCurve;
    float middle = 0;
    // Relies on a rising curve. Over times from 0 to 1 the range is halved 14 times before it is
    // narrower than the tolerance. On a straight curve, 0.25 is tried at 0.5, 0.25, 0.125 and so
    // on, closing in on 0.25.
    for (float low = curve.FirstTime(), high = curve.LastTime(); high - low > kTolerance;) {
        middle = (low + high) / 2;
        (curve.At(middle) < progress ? low : high) = middle;
    }
    return middle;
}

// One step

void SkateRampInteractionInstance::UpdateSplinePosition()
{
    if (!inUse || !CanRun())
        return;
    elapsedTime += movingForward ? engine::Time::Delta() : -engine::Time::Delta();
    // The last step usually overshoots. With a duration of 2, a time of 2.01 still gives a share
    // of 1 and a backward time of -0.01 gives 0.
    const float timeShare = engine::Clamp01(elapsedTime / settings.duration);
    const float progress = settings.movementSpeedCurve.At(timeShare);
    // The move precedes the rotation, which reads the slope from the difference to lastPos.
    target->GetTransform().SetPosition(splineContainer->PointAt(progress));
    if (updateRotation)
        UpdateRotation();
    KeepFacing();
    // Runs before the check for the end, so that events at the very end still find a bound rider.
    FirePassedEvents(progress);
    // Saved last, since the rotation and the events above compare this step with the previous one.
    lastPos = target->GetTransform().Position();
    lastProgress = progress;

    // Only the end ahead counts: a frame without time must not end a ride at its start.
    if (movingForward ? timeShare >= 1 : timeShare <= 0)
        loopInteraction ? Reverse() : Complete();
}

void SkateRampInteractionInstance::UpdateRotation()
{
    engine::Transform& transform = target->GetTransform();
    float wanted = manualTargetRotation;
    if (!useManualTargetRotation) {
        const Vec3 step = transform.Position() - lastPos;
        wanted = std::atan2(step.y, step.x) * engine::kDegrees;
        // Turns a leftward direction by half a circle, so that the rider is not upside down: 135
        // degrees become -45, and -135 become 45.
        if (alwaysUpwardRotation && std::abs(wanted) > 90)
            wanted -= std::copysign(180.0f, wanted);
    }
    const float angle = transform.Angles().z;
    // In a frame without time the step is zero and the wanted angle 0, but the share is 0 too, so
    // the target keeps its angle.
    const float share = DampedShare(settings.rotationSmoothTime, engine::Time::Delta());
    transform.SetAngles({0, 0, angle + engine::AngleStep(angle, wanted) * share});
}

/// A tap's bounce or a placement's scale tween may have turned the rider round.
void SkateRampInteractionInstance::KeepFacing()
{
    engine::Transform& transform = interactingTransform->GetTransform();
    // Only the sign is replaced: a scale of 0.8 becomes -0.8 for a mirrored rider and keeps its
    // size.
    TransformExtensions::SetScaleX(transform, std::copysign(transform.LocalScale().x, targetFlipXSign));
}

void SkateRampInteractionInstance::Reverse()
{
    // Drops the overshoot, so the way back starts exactly at the end. This reads the old direction
    // and therefore precedes the flip.
    elapsedTime = movingForward ? settings.duration : 0;
    movingForward = !movingForward;
    targetFlipXSign = -targetFlipXSign;
    KeepFacing();
}

// Progress events

void SkateRampInteractionInstance::FirePassedEvents(float progress)
{
    const bool hasOwnList = !movingForward && settings.progressEventsBackwards;
    for (const SkateRampProgressEvent& event :
         hasOwnList ? *settings.progressEventsBackwards : settings.progressEvents) {
        // Event positions count from the start of the run, so they are mirrored on the way back.
        // An event at 0.3 fires when the progress falls from 0.72 to 0.69, past 0.7. One bound
        // includes equality and the other does not, so landing exactly on an event does not fire
        // it again in the next step.
        const bool isPassed = movingForward ? progress >= event.progress && lastProgress < event.progress
                                            : progress <= 1 - event.progress && lastProgress > 1 - event.progress;
        if (isPassed && event.eventAction)
            Fire(*event.eventAction);
    }
}

void SkateRampInteractionInstance::Fire(SkateRampEvent& event)
{
    switch (event.actionType) {
    case SkateRampProgressEventType::None:
        break;
    case SkateRampProgressEventType::Animation:
        if (AnimationData* animation = event.GetAnimation(animationType))
            PlayEventAnimation(*animation);
        break;
    case SkateRampProgressEventType::ToggleRotation:
        // When this is off, the target stays at the angle it has, and a fixed target angle has no
        // effect either.
        updateRotation = event.toggleRotation;
        break;
    case SkateRampProgressEventType::TargetRotation:
        useManualTargetRotation = event.useTargetRotation;
        manualTargetRotation = event.targetRotation;
        break;
    case SkateRampProgressEventType::DropKey:
        // The cast guards against another kind of event that carries this action type. Once the
        // key has dropped, the link is gone and later passes do nothing.
        if (auto* drop = dynamic_cast<SkateRampProgressEventDropKey*>(&event); drop && drop->KeyDraggable()) {
            drop->KeyDraggable()->GetTransform().SetPosition(target->GetTransform().Position());
            drop->PerformCustomEventAction();
        }
        break;
    }
}

void SkateRampInteractionInstance::PlayEventAnimation(AnimationData& animation)
{
    AnimationController& controller = *avatar->GetAnimationController();
    controller.UnsetCustomIdleAnimation();
    if (auto entry = controller.ForcePlayAnimation(animation, MIX_DURATION)) // null: it still plays, and is watched
        ReturnToDefaultAfter(std::move(entry));
}

void SkateRampInteractionInstance::ReturnToDefaultAfter(std::shared_ptr<engine::TrackEntry> entry)
{
    // One entry at most is watched. Without the removal, the end of an interrupted trick would
    // start the default animation over its successor. Passing null just ends the watching.
    if (lastEventEntry)
        lastEventEntry->OnCompleted.RemoveAll(this);
    lastEventEntry = std::move(entry);
    if (lastEventEntry)
        lastEventEntry->OnCompleted.Add(this, &SkateRampInteractionInstance::PlayDefaultAnimation);
}

void SkateRampInteractionInstance::PlayDefaultAnimation(engine::TrackEntry&)
{
    if (inUse && avatar)
        SkateRampUtility::PlayDefaultRideAnimation(*avatar, animationType, MIX_DURATION);
}

// Ending

void SkateRampInteractionInstance::Complete()
{
    // A skateboarder switches to idle at once, while a rollerblader blends over MIX_DURATION.
    Stop(animationType == SkateRampAnimationType::Skateboard);
    // Listeners can still read the avatar and the moved object here. ClearData has to follow, as
    // it unbinds both and removes the listeners.
    OnInteractionComplete(*this);
    ClearData();
}

void SkateRampInteractionInstance::StopInteraction()
{
    Stop(true);
    ClearData();
}

void SkateRampInteractionInstance::Stop(bool instant)
{
    // Cleared before the tracks change, so that an animation completing meanwhile does not bring
    // back the ride animation.
    inUse = false;
    if (interactingTransform) {
        interactingTransform->GetTransform().SetAngles({});
        if (auto* gear = interactingTransform->Get<RideableGearController>())
            gear->RefreshCustomIdleOverride();
    }
    // The moved object has been straightened by now, even if the avatar is gone.
    if (!avatar)
        return;
    AnimationController& controller = *avatar->GetAnimationController();
    if (animationType == SkateRampAnimationType::Rollerblades)
        avatar->GetCharacterWalkController()->UpdateCustomIdle(); // the tricks have cleared the rollerblades' idle clip
    controller.SetEmptyAnimation(TrackName::RampAnimations, instant ? 0 : MIX_DURATION);
    controller.PlayIdleAnimation(true);
    if (instant)
        controller.GetSkeleton().Advance(0);
}

void SkateRampInteractionInstance::ClearData()
{
    interactingTransform = nullptr;
    avatar = nullptr;
    // The spline, target and settings survive, so the instance can take another rider through
    // SetData. Listeners must be added anew for that ride.
    elapsedTime = lastProgress = 0;
    ReturnToDefaultAfter(nullptr);
    OnInteractionComplete.Clear();
    if (target)
        target->GetTransform().SetAngles({});
}

} // namespace VidorudIvode
