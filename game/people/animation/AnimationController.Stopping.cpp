/*
 * Ends what an avatar's tracks play: at once, through a fade-out, or through an ending clip that
 * is set or queued. Stop requests go to the handler of a track, while the helpers further down
 * change the skeleton's tracks. Two things have to stay in step: the active animation in the
 * handler's state and the entry that the skeleton shows. They part on purpose while an ending
 * plays, so the order of removing the one and emptying the other matters in nearly every method.
 */
#include "game/people/animation/AnimationController.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/tracks/AnimationTrackHandlerBase.h"

using engine::Ref;
using engine::TrackEntry;

namespace VidorudIvode {

namespace {

// Replaces a mix of -1 in SetEmptyAnimation, and is the blend time between animations that skip
// their start clip.
constexpr float kDefaultEmptyMix = 0.2f;

int IndexOf(TrackName track) { return TrackNameIndexExtensions::Index(track); }

} // namespace

void AnimationController::StopAnimation(const AnimationData& data, bool playEndingAnimation, float mixDuration)
{
    // Only the track of `data` is passed on; the handler is not told which animation is meant. A
    // caller that means this very animation checks IsAnimationActive first.
    GetTrackHandler(data.Track()).StopAnimation(playEndingAnimation, mixDuration);
}

void AnimationController::StopAnimation(TrackName track, bool playEndingAnimation, float mixDuration)
{
    GetTrackHandler(track).StopTrack(playEndingAnimation, mixDuration);
}

bool AnimationController::TryStopActiveAnimation(const AnimationData& data, bool playEndingAnimation, float mixDuration)
{
    // Read before the stop, which may change the answer; both the sitting check and the result
    // need the state from before.
    const bool isActive = IsAnimationActive(data);
    if (isActive)
        StopAnimation(data, playEndingAnimation, mixDuration);
    // After a real stop any pose track can lead back to sitting; if nothing was active, only a
    // request for PoseUpper does. TryPlaySitAnimation itself refuses when the avatar is not seated
    // or PoseLower is taken.
    if (isActive ? TrackNameExtensions::IsPoseTrack(data.Track(), true) : data.Track() == TrackName::PoseUpper)
        AnimationControllerExtensions::TryPlaySitAnimation(*this, false);
    return isActive;
}

void AnimationController::StopAllAnimations(TrackName ignoredTrack)
{
    // Iterators would be invalid once the vector grows; the index stays good, and the size is read
    // anew on each round.
    for (size_t i = 0; i < trackHandlers.size(); ++i) // a stop's actions may add handlers
        if (trackHandlers[i]->Track() != ignoredTrack)
            trackHandlers[i]->TryStopAnimation();
}

void AnimationController::StopIncompatibleAnimations(const AnimationData& data)
{
    // One use of a phone blends into the next; the arm does not drop in between.
    const bool blends = data.HasSettingOfType<AnimationSettingSkipStartAnimationInAnimationSelection>();
    // The setting is read from the new animation, not from the one being stopped. No ending is
    // played either way: the mix is 0.2 with the setting and 0, a hard cut, without it.
    for (const TrackName track : TrackNameExtensions::GetIncompatibleTracks(data.Track()))
        if (const AnimationData* active = GetActiveAnimationData(track))
            StopAnimation(*active, false, blends ? kDefaultEmptyMix : 0);
}

void AnimationController::OnStylingItemAdded()
{
    // GetActiveAnimations builds a new list, so stopping an animation inside the loop does not
    // disturb the walk.
    for (const Ref<AnimationData>& active : GetActiveAnimations())
        if (!active->IsAnimationAvailableWithCurrentStylingItems(*this))
            StopAnimation(*active, true);
}

void AnimationController::ClearTracks(const std::vector<TrackName>& tracks)
{
    // Resetting the state directly, instead of calling OnAnimationRemoved, is what keeps this
    // silent. All states are reset before the first track is emptied, so none of these handlers
    // still reports an animation whose clip is gone.
    for (const TrackName track : tracks)
        GetTrackHandler(track).State().Reset();
    for (const TrackName track : tracks)
        SpineExtensions::SetTrackEmpty(*skeAnim, track);
    Events().ResetLayers(nullptr, true);
}

void AnimationController::ClearTracks()
{
    std::vector<TrackName> tracks;
    // This includes Idle, which SetEmptyAnimation would spare. To have the idle back, request it
    // again afterwards.
    for (const auto& handler : trackHandlers)
        tracks.push_back(handler->Track());
    ClearTracks(tracks);
}

// Ending, emptying and queuing clips

AnimationController::Entry AnimationController::PlayEndingAnimation(TrackName track, AnimationData& data)
{
    const std::string clip = data.MainAnimationName() + ClipNames::kEnd;
    // Without an ending clip the animation is removed now rather than on completion. The caller
    // gets the empty entry, which TryWaitForPreviousPoseAnimationComplete recognises by IsEmpty.
    if (!SpineExtensions::IsAnimationExist(*skeAnim, clip)) {
        GetTrackHandler(data.Track()).OnAnimationRemoved(data);
        return SetEmptyAnimation(track, 0);
    }
    // With the setting the ending is queued behind the running loop; otherwise it replaces the
    // loop at once.
    const bool finishesLoop = data.HasSettingOfType<AnimationSettingCompleteLoopAnimationBeforeEndAnimation>();
    const Entry entry = finishesLoop ? AddAnimation(track, clip, false) : TrySetAnimation(track, clip, false, false);
    // Also null when this ending is already current, because `allowReset` is false. It then plays
    // on, and no second completion listener is added.
    if (!entry)
        return nullptr;
    Events().TryAddAnimationEventHandling(data, *entry, false, true);
    // The callback runs after this call has returned, so it holds its own Ref instead of the
    // reference parameter.
    entry->OnCompleted.Add(
        this, [this, track, ended = Ref(&data)](TrackEntry& ending) { OnEndingCompleted(ending, track, *ended); });
    return entry;
}

void AnimationController::OnEndingCompleted(const TrackEntry& ending, TrackName track, AnimationData& data)
{
    // Three cases: nothing queued empties the track; a queued clip of the same animation keeps it
    // active; a clip of another animation plays on, and only the ended one is removed.
    if (!ending.Next())
        SetEmptyAnimation(track, 0);
    else if (ending.Next()->ClipName().starts_with(data.MainAnimationName()))
        return; // it was restarted in the meantime, and stays active
    GetTrackHandler(data.Track()).OnAnimationRemoved(data);
}

void AnimationController::AddEndingAnimation(TrackName track)
{
    AnimationData* active = GetActiveAnimationData(track);
    if (!active)
        return;
    // From here on the animation counts as inactive, although its clip and the queued ending still
    // show. PlayEndingAnimation, in contrast, removes it when the ending completes.
    RemoveAnimation(track);
    const std::string clip = active->MainAnimationName() + ClipNames::kEnd;
    if (SpineExtensions::IsAnimationExist(*skeAnim, clip))
        Events().TryAddAnimationEventHandling(*active, *AddAnimation(track, clip, false), false, false);
    AddEmptyAnimation(track, 0); // else the ending's last frame would cover the lower tracks
}

AnimationController::Entry AnimationController::SetEmptyAnimation(TrackName track, float mixDuration)
{
    // The result here is the running idle, not a fade-out.
    if (track == TrackName::Idle)
        return GetTrackEntry(track);
    const Entry entry =
        skeAnim->GetTracks().FadeOut(IndexOf(track), mixDuration == -1 ? kDefaultEmptyMix : mixDuration);
    if (track != TrackName::Blink)
        SpineExtensions::ForceUpdateSkeleton(*skeAnim);
    // Comes after the fade-out, so whatever reacts to the removal finds the track already emptied.
    // The entry was taken before, so the caller gets the fade-out even if a reaction sets another
    // clip.
    RemoveAnimation(track);
    return entry;
}

void AnimationController::AddEmptyAnimation(TrackName track, float mixDuration)
{
    Log::MessageFormat(LogArea::AvatarAnimations, "ADD EMPTY, avatar:{0} track: {1} _mixDuration: {2}",
                       Avatar().OriginalID(), track, mixDuration);
    // The mix goes through unchanged: -1 is not turned into 0.2 here, and Idle is not exempt.
    skeAnim->GetTracks().QueueFadeOut(IndexOf(track), mixDuration);
}

AnimationController::Entry AnimationController::AddAnimation(TrackName track, const std::string& clipName, bool loop)
{
    const Entry entry = skeAnim->GetTracks().Queue(IndexOf(track), clipName, loop);
    if (entry)
        Log::MessageFormat(LogArea::AvatarAnimations, "ADD: {0}, MixDuration:{1},  loop:{2},  avatar:{3}", clipName,
                           entry->mixSeconds, loop, Avatar().OriginalID());
    return entry;
}

/// Unlike the handler's RemoveAnimation, this also sets the idle again.
void AnimationController::RemoveAnimation(TrackName track, const AnimationData* newData)
{
    // With `newData` of the same main name the state is kept, so an animation that follows itself
    // is not reported as removed.
    AnimationData* active = GetActiveAnimationData(track);
    if (active && (!newData || newData->MainAnimationName() != active->MainAnimationName()))
        GetTrackHandler(track).OnAnimationRemoved(*active);
}

bool AnimationController::TryWaitForPreviousPoseAnimationComplete(const AnimationData& newData,
                                                                  std::function<void()> onAnimationEnd)
{
    std::vector<TrackName> withoutEnding;
    Entry longest;
    for (const TrackName track : TrackNameExtensions::GetIncompatibleTracks(newData.Track())) {
        AnimationData* active = GetActiveAnimationData(track);
        if (!active)
            continue;
        const Entry ending = active->WantsEnding() ? PlayEndingAnimation(track, *active) : nullptr;
        // An empty entry means that no ending clip was found, so there is nothing to wait for.
        if (ending && !ending->IsEmpty()) {
            // With endings of 0.5 and 0.9 seconds the one of 0.9 is kept; of two equal ones the
            // later track wins.
            if (!longest || ending->Duration() >= longest->Duration())
                longest = ending;
        } else {
            if (active->WantsEnding())
                Log::MessageFormat(LogArea::AvatarAnimations, "No ending animation found for: {0}",
                                   active->MainAnimationName());
            withoutEnding.push_back(track);
        }
        RemoveAnimation(track, &newData);
    }
    // Captures the list by value, because it may run long after this method has returned.
    const auto emptyOthers = [this, withoutEnding] {
        for (const TrackName track : withoutEnding)
            SetEmptyAnimation(track, 0);
    };
    // Nothing to wait for: the caller starts the new pose itself, and `onAnimationEnd` is not
    // called.
    if (!longest) {
        emptyOthers();
        return false;
    }
    // Animations that want no ending hold their clip until the longest ending is done, so the body
    // does not drop out of the old pose halfway.
    longest->OnCompleted.Add(this, [emptyOthers, onAnimationEnd](TrackEntry&) {
        emptyOthers();
        onAnimationEnd();
    });
    return true;
}

} // namespace VidorudIvode
