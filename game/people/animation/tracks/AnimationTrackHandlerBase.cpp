/*
 * Turns a request for an animation into clips on one skeleton track, and keeps the active
 * animation and the controller's events in step with them. PlayAnimation filters the request and
 * settles conflicts between poses, SetAnimation clears the track, and PlayMainOrLoopAnimation
 * picks a looping sequence or a single clip. Clips reach the skeleton through TrySetAnimation,
 * which replaces the current one, or QueueClip, which appends; both report to NotifyStart, where
 * the state changes. Stopping goes through StopTrack and HandleTrackStop, which play an ending or
 * empty the track. Derived handlers override single steps of this.
 */
#include "game/people/animation/tracks/AnimationTrackHandlerBase.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/CollectionExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/hands/AvatarItemsController.h"

using engine::Ref;
using engine::TrackEntry;

namespace VidorudIvode {

using Entry = AnimationTrackHandlerBase::Entry;

namespace {

constexpr float kOneShotMix = 0.2f;  // into and out of a clip that plays once
constexpr float kBetweenUses = 0.2f; // from texting to a selfie

} // namespace

// Playing

Entry AnimationTrackHandlerBase::PlayAnimation(AnimationData& data, PlayOptions options)
{
    // A request can end as a stop: if the controller stops something here, nothing new plays and
    // the caller gets null. This and the age check come before the item is cached, so a refused
    // request does not get that far.
    if (options.tryStop && controller.TryStopActiveAnimation(data, true))
        return nullptr;
    if (!data.IsAgeCategoryCompatible(controller.Avatar().GetAvatarAgeCategory()))
        return nullptr;
    if (options.tryCacheItem)
        controller.Hands().TryCacheItem(data);
    if (TrackNameExtensions::IsPoseTrack(trackName, true)) {
        // The wait can outlast this call, so the lambda holds its own Ref to the data. It checks
        // the state again because the same animation may have become active in the meantime.
        const auto playAfterWait = [this, waiting = Ref(&data), options] {
            if (!stateManager.IsAnimationActive(*waiting))
                SetAnimation(*waiting, options.skipStart, true);
        };
        // Skipping the ending also means not waiting: incompatible animations are stopped now.
        // Otherwise a null result may mean that the animation is postponed, not refused.
        if (options.skipEnding)
            controller.StopIncompatibleAnimations(data);
        else if (controller.TryWaitForPreviousPoseAnimationComplete(data, playAfterWait))
            return nullptr;
    }
    // The emote track runs the ending step even with skipEnding, because EmoteTrackHandler stops
    // the old emote's particles there.
    return SetAnimation(data, options.skipStart, trackName == TrackName::Emote || !options.skipEnding);
}

Entry AnimationTrackHandlerBase::SetAnimation(AnimationData& data, bool skipStart, bool playEnding)
{
    if (data.HasSettingOfType<AnimationSettingRemoveItemsFromBothHandsBeforeAnimationStart>())
        for (const AnimatedBodyPart hand : {AnimatedBodyPart::LeftArm, AnimatedBodyPart::RightArm})
            controller.Hands().RemoveItemsFromHand(hand);
    controller.Hands().PutDownBefore(data);
    if (playEnding)
        TryPlayEndingAnimation();
    // Must come before the new clip. NotifyStart makes the new animation the active one, and the
    // old one would then miss its removal event.
    RemoveAnimation(&data);
    const Entry entry = PlayMainOrLoopAnimation(data, skipStart);
    SpineExtensions::ForceUpdateSkeleton(controller.GetSkeleton());
    return entry;
}

Entry AnimationTrackHandlerBase::PlayMainOrLoopAnimation(AnimationData& data, bool skipStart)
{
    // A loopable animation whose skeleton lacks the loop clip is logged and then treated as a
    // one-shot.
    if (data.IsLoopable()) {
        if (HasClip(data.MainAnimationName() + ClipNames::kLoop))
            return PlayLoopingSequence(data, skipStart);
        engine::LogWarning("Loopable animation not found: {}", data.MainAnimationName());
    }
    return PlayOnce(data);
}

Entry AnimationTrackHandlerBase::PlayLoopingSequence(AnimationData& data, bool skipStart)
{
    const std::string start = data.MainAnimationName() + ClipNames::kStart;
    const std::string loop = data.MainAnimationName() + ClipNames::kLoop;
    // Without a start clip the loop replaces the current clip directly. A loop that is already
    // current runs on untouched, except for PetHold, which restarts.
    if (skipStart || !HasClip(start)) {
        const bool allowReset = data.GetAnimationName() == AnimationName::PetHold;
        const bool followsOtherUse = data.HasSettingOfType<AnimationSettingSkipStartAnimationInAnimationSelection>();
        return TrySetAnimation(
            loop, {.loop = true, .allowReset = allowReset, .mix = followsOtherUse ? kBetweenUses : 0, .data = &data});
    }
    // Queued, so the clip now on the track is not cut off.
    if (data.SkipStartEndAnimation())
        return QueueClip(data, loop, true);
    // Item clips and those that disable mixing replace the current clip; others wait behind it.
    // Either way the loop is queued last and the start clip's entry is returned, so what a caller
    // changes on that entry does not apply to the loop.
    const bool cutsIn = trackName == TrackName::Item || data.HasSettingOfType<AnimationSettingDisableMixing>();
    const Entry first = cutsIn ? TrySetAnimation(start, {.mix = 0, .data = &data}) : QueueClip(data, start, false);
    QueueClip(data, loop, true);
    return first;
}

Entry AnimationTrackHandlerBase::PlayOnce(AnimationData& data)
{
    // A variant lends only its clip. State, events and the completion callback stay with the
    // requested animation.
    const Ref<AnimationData> variant = ListExtensions::GetRandomElement(data.RandomAnimations());
    const AnimationData& shown = variant ? *variant : data;
    std::string clip = SpineExtensions::GetAvailableAnimationName(controller.GetSkeleton(), shown);
    // The base name may still lead to a clip, since TrySetAnimation searches for a similar one.
    if (clip.empty())
        clip = shown.MainAnimationName();
    const float mix = trackName == TrackName::Emote ? 0 : kOneShotMix;
    const Entry entry = TrySetAnimation(clip, {.loop = data.IsEmoteLike(), .mix = mix, .data = &data});
    // Emote-like clips loop until something stops them, so they need no callback. A null entry
    // means that the clip was already current or that none was found; then no further callback is
    // added.
    if (entry && !data.IsEmoteLike())
        entry->OnCompleted.Add(this, [this, played = Ref(&data)](TrackEntry&) { OnNonLoopAnimationComplete(*played); });
    return entry;
}

// QueueClip makes an animation active when it is queued, not when it begins to play, so the one
// that completes here may no longer be the active one.
void AnimationTrackHandlerBase::OnNonLoopAnimationComplete(AnimationData& data)
{
    if (!stateManager.IsAnimationActive(data))
        return; // another animation is queued behind it, and owns the track
    RemoveAnimation();
    // Listeners to the removal may have put something new on the track. Only a track still without
    // an animation is blended out.
    if (!stateManager.ActiveAnimation())
        controller.AddEmptyAnimation(trackName, kOneShotMix);
}

Entry AnimationTrackHandlerBase::TrySetAnimation(std::string clipName, const ClipOptions& options)
{
    // Asking for the current clip again changes only its loop flag and gives null, with no new
    // start event, unless a reset is allowed.
    if (const Entry current = controller.GetTrackEntry(trackName); current && current->ClipName() == clipName) {
        current->loop = options.loop;
        if (!options.allowReset)
            return nullptr;
    }
    if (!HasClip(clipName))
        clipName = FindSimilarClip(clipName);
    if (clipName.empty())
        return nullptr;
    const int index = TrackNameIndexExtensions::Index(trackName);
    const Entry entry = controller.GetSkeleton().GetTracks().Play(index, clipName, options.loop);
    entry->mixSeconds = options.mix.value_or(entry->mixSeconds);
    Log::MessageFormat(TrackNameExtensions::GetLogArea(trackName, clipName),
                       "SET: {0},  track:{1}, {2} MixDuration:{3},  _loop:{4},  avatar:{5}", clipName, trackName, index,
                       entry->mixSeconds, options.loop, controller.Avatar().OriginalID());
    NotifyStart(*entry, options.data);
    return entry;
}

// Does not test whether the clip exists, as TrySetAnimation does, so callers check with HasClip
// first. The start is announced at once, even though the clip may have to wait its turn.
Entry AnimationTrackHandlerBase::QueueClip(AnimationData& data, const std::string& clipName, bool loop)
{
    const Entry entry =
        controller.GetSkeleton().GetTracks().Queue(TrackNameIndexExtensions::Index(trackName), clipName, loop);
    NotifyStart(*entry, &data);
    Log::MessageFormat(TrackNameExtensions::GetLogArea(trackName, clipName),
                       "ADD: {0}, MixDuration:{1},  _trackName {2}, loop:{3},  avatar:{4}", clipName, entry->mixSeconds,
                       trackName, loop, controller.Avatar().OriginalID());
    return entry;
}

/// A clip that belongs to no animation, such as a step, plays without state and without events.
void AnimationTrackHandlerBase::NotifyStart(TrackEntry& entry, AnimationData* data)
{
    if (!data)
        data = controller.GetAnimationsData().GetAnimationDataByNameAndTrack(entry.ClipName(), trackName);
    if (!data)
        return;
    // Event handling and state are set before the listeners are called, so they find this
    // animation already active.
    controller.Events().TryAddAnimationEventHandling(*data, entry, false, false);
    stateManager.SetActiveAnimation(*data);
    controller.OnAnimationStart.Invoke(*data, entry, false);
}

bool AnimationTrackHandlerBase::HasClip(const std::string& clipName) const
{
    return SpineExtensions::IsAnimationExist(controller.GetSkeleton(), clipName);
}

std::string AnimationTrackHandlerBase::FindSimilarClip(const std::string& clipName) const
{
    engine::LogError("Animation not found: {}", clipName);
    // The first match in the skeleton's order wins: a request for "wave" could end in "wave_full".
    // An empty result makes TrySetAnimation give up.
    for (const auto& clip : controller.GetSkeleton().Data()->Clips())
        if (ClipNames::Contains(clip->name, clipName)) {
            engine::LogInfo("Available animation: {}", clip->name);
            return clip->name;
        }
    return {};
}

// Without an item animation only the avatar's state can forbid resuming. With one, PoseLower may
// resume, PoseBody may not, and other tracks need an active item for the paused animation.
bool AnimationTrackHandlerBase::CanResumeAnimation(const AnimationData& paused, bool hasItemAnimation) const
{
    if (paused.IsIncompatibleWith(controller.GetAvatarState()))
        return false;
    // The legs are free whatever the hands do.
    return !hasItemAnimation || paused.Track() == TrackName::PoseLower ||
           (paused.Track() != TrackName::PoseBody && controller.Hands().GetActiveItem(paused));
}

// Stopping

void AnimationTrackHandlerBase::TryPlayEndingAnimation()
{
    AnimationData* active = stateManager.ActiveAnimation();
    if (!active)
        return;
    // With no ending wanted, the events are closed while the animation is still the active one,
    // and only then is it removed.
    if (!active->WantsEnding()) {
        controller.SetEmptyAnimation(trackName, 0);
        controller.Events().OnEventEnd(*active);
        RemoveAnimation();
    } else if (const Entry ending = controller.PlayEndingAnimation(trackName, *active)) {
        // The ending cuts in without a blend.
        ending->mixSeconds = 0;
    }
}

void AnimationTrackHandlerBase::StopTrack(bool playEnding, float mixDuration)
{
    // Read first, because the removal below can clear the state while OnAnimationStop still needs
    // the animation.
    AnimationData* active = stateManager.ActiveAnimation();
    // The setting can turn an ending on against the caller's wish, but never off.
    playEnding |= active && active->HasSettingOfType<AnimationSettingForcePlayEndAnimation>();
    if (const Entry current = controller.GetTrackEntry(trackName))
        Log::MessageFormat(trackName == TrackName::Blink ? LogArea::BlinkAnimations : LogArea::AvatarAnimations,
                           "STOP: {0},  track: {1},  avatar: {2} _playEndingAnimation: {3} _mixDuration {4}",
                           current->ClipName(), trackName, controller.Avatar().OriginalID(), playEnding, mixDuration);
    HandleTrackStop(active, playEnding, mixDuration);
    // When an ending was asked for, removal is left to the ending step.
    if (!playEnding)
        RemoveAnimation();
    if (active)
        controller.OnAnimationStop(*active);
}

// Ignores the mix duration and empties the track without a blend; ItemTrackHandler's override uses
// it.
void AnimationTrackHandlerBase::HandleTrackStop(AnimationData*, bool playEnding, float)
{
    if (playEnding)
        TryPlayEndingAnimation();
    else
        controller.SetEmptyAnimation(trackName, 0);
}

void AnimationTrackHandlerBase::TryStopAnimation()
{
    const AnimationData* active = stateManager.ActiveAnimation();
    if (!active || !active->VisibleInAnimationSelection())
        return;
    // Taken before the stop, since the name is needed after the animation may be gone.
    const AnimationName name = active->GetAnimationName();
    if (name == AnimationName::PoseSit && controller.GetAvatarState() == AvatarState::Sit)
        return;
    // The virtual call, not StopTrack, so that an emote also gets its own clean-up. A lying avatar
    // is then brought to sitting.
    StopAnimation(false, 0);
    if (name == AnimationName::PoseLaying)
        AnimationControllerExtensions::TryPlaySitAnimation(controller, false);
}

// Notifications

void AnimationTrackHandlerBase::OnAnimationPaused(AnimationData& data, bool paused)
{
    // Data of another track is ignored, so neither this track's state nor the listeners are
    // touched by it.
    if (data.Track() != trackName)
        return;
    data.ActivateActionOnPause(controller.Avatar());
    stateManager.OnAnimationPaused(data, paused);
    controller.OnAnimationPause(data, paused);
}

void AnimationTrackHandlerBase::OnAnimationStopped(AnimationData& data)
{
    controller.OnAnimationStop(data);
    controller.PlayIdleAnimation(true);
}

void AnimationTrackHandlerBase::OnAnimationRemoved(AnimationData& data)
{
    stateManager.OnAnimationRemoved(data);
    controller.OnAnimationRemove(data);
    controller.PlayIdleAnimation(true);
}

// Comparing base names lets an animation start again without a removal event. Without new data,
// whatever is active is removed.
void AnimationTrackHandlerBase::RemoveAnimation(const AnimationData* newData)
{
    AnimationData* active = stateManager.ActiveAnimation();
    if (!active || (newData && newData->MainAnimationName() == active->MainAnimationName()))
        return;
    stateManager.OnAnimationRemoved(*active);
    controller.OnAnimationRemove(*active);
}

} // namespace VidorudIvode
