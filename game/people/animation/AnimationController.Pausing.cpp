/*
 * Pauses an avatar's animations when it is picked up and brings them back once it has been put
 * down. Each track handler remembers its paused animation in its state, and the functions here
 * read and clear that memory. A drag pauses the pose tracks; OnItemPlaced then sets the new avatar
 * state and stops poses that do not suit it, and PlayPlacementAnimations starts the pose of the
 * place. When that pose completes, TryUnPauseAnimations offers the paused animations a return,
 * except on the track that the pose has taken.
 */
#include "game/people/animation/AnimationController.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/tracks/TrackHandlers.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/PlacementReactionData.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

// An adult's upper-body pose goes on during the drag, while a toddler's or baby's is paused like
// the other pose tracks. Animations that persist on drag are not touched at any age.
void AnimationController::OnDragStart()
{
    Events().EndSilence();
    const bool isAdult = Share(Avatar().GetAvatarAgeCategory(), AvatarAgeCategory::Adult);
    for (const TrackName track : TrackNameExtensions::POSE_TRACK_NAMES) {
        const AnimationData* active = GetActiveAnimationData(track);
        if (active && !active->PersistOnDrag() && !(isAdult && track == TrackName::PoseUpper))
            PauseAnimation(track);
    }
}

// Does nothing on a track without an active animation. That animation is looked up once at the
// start, because the handler is still told about it after the track has been cleared.
void AnimationController::PauseAnimation(TrackName track)
{
    AnimationData* active = GetActiveAnimationData(track);
    if (!active)
        return;
    Log::MessageFormat(LogArea::AvatarAnimations, "PAUSE: {0},  avatar: {1}, dataFound: {2}", track,
                       Avatar().OriginalID(), true);
    if (track == TrackName::Item)
        Outfit().AddItemSkin(AttachmentsHandler::kDefaultItemSkin, true, active->SkinNames());
    AnimationTrackHandlerBase& handler = GetTrackHandler(track);
    const Entry current = GetTrackEntry(track);
    // Ending means that the closing clip, named after the main clip plus the end suffix, is
    // playing with nothing queued behind it. If another clip follows, the animation counts as
    // still running and is remembered.
    const bool isEnding =
        current && !current->Next() && current->ClipName() == active->MainAnimationName() + ClipNames::kEnd;
    if (!isEnding) // else it was stopped just before, and must not come back
        handler.OnAnimationPaused(*active, true);
    RemoveAnimation(track);
    SpineExtensions::SetTrackEmpty(*skeAnim, track);
    handler.OnAnimationStopped(*active);
    TryPlayItemBigHoldAnimation(track);
}

bool AnimationController::TryPlayItemBigHoldAnimation(TrackName track)
{
    // Only the item track's handler has a big hold animation, so for other tracks this gives
    // false.
    auto* handler = dynamic_cast<ItemTrackHandler*>(&GetTrackHandler(track));
    return handler && handler->TryPlayBigHoldAnimation();
}

bool AnimationController::CanUnpause(const AnimationData& paused)
{
    const bool isPartOfPose =
        TrackNameExtensions::IsPoseTrack(paused.Track(), true) && paused.BodyPart() != AnimatedBodyPart::Full;
    // A paused full-body pose takes precedence over poses of single body parts: with both a full
    // and a lower pose paused, the lower one is refused here.
    if ((isPartOfPose && IsAnimationPaused(AnimatedBodyPart::Full)) || IsAnimationActive(paused))
        return false;
    if (!Hands().DisturbedPassengers(paused).empty())
        return false;
    // Paused and active both count, so the answer is the same whether the item animation has its
    // turn before or after this pose.
    const bool hasItemAnimation = IsAnimationPaused(TrackName::Item) || IsAnimationActive(TrackName::Item);
    return GetTrackHandler(paused.Track()).CanResumeAnimation(paused, hasItemAnimation);
}

bool AnimationController::TryUnpauseAnimation(AnimationData& paused)
{
    AnimationTrackHandlerBase& handler = GetTrackHandler(paused.Track());
    List allowed{Ref(paused)};
    if (const PlacementReactionData* place = Hands().TryGetPlacementReactionData())
        place->RemoveUnavailableAnimations(allowed); // whoever pushes a cart stands
    const bool resumes = !allowed.empty() && CanUnpause(paused);
    if (resumes)
        handler.SetAnimation(paused, false, true);
    // The paused mark is removed even if the animation was refused, so it gets one chance per
    // pause. This has to follow CanUnpause, which reads the marks.
    handler.OnAnimationPaused(paused, false);
    return resumes;
}

void AnimationController::TryUnPauseAnimations(const AnimationData* placementAnimation)
{
    if (const AvatarState state = GetAvatarState();
        state == AvatarState::AvatarSelection || state == AvatarState::CheckoutConveyer)
        return;
    // The list is a copy, so handlers can change their paused state during the loop. Animations
    // skipped here are not unmarked and stay paused for a later call. With a null placement
    // animation, no track counts as taken.
    for (const Ref<AnimationData>& paused : GetPausedAnimations()) {
        const bool isTrackTaken = placementAnimation && placementAnimation->Track() == paused->Track();
        if (!isTrackTaken && paused->GetAnimationName() != AnimationName::SwingOnSpringRideLower)
            TryUnpauseAnimation(*paused);
    }
}

void AnimationController::ForgetPausedAnimation(AnimationData& data)
{
    AnimationTrackHandlerBase& handler = GetTrackHandler(data.Track());
    // The track may by now hold a different paused animation, which must survive.
    if (const AnimationData* paused = handler.State().PausedAnimation();
        paused && TrackStateManager::IsSameAnimation(*paused, data))
        handler.OnAnimationPaused(data, false);
}

AnimationController::List AnimationController::GetPausedAnimations() const
{
    // At most one entry per handler, in the order of the handlers.
    List paused;
    for (const auto& handler : trackHandlers)
        if (AnimationData* data = handler->State().PausedAnimation())
            paused.emplace_back(data);
    return paused;
}

bool AnimationController::IsAnimationPaused(TrackName track) const
{
    // A track without a handler counts as not paused.
    const AnimationTrackHandlerBase* handler = FindTrackHandler(track);
    return handler && handler->State().PausedAnimation();
}

bool AnimationController::IsAnimationPaused(AnimatedBodyPart part) const
{
    return std::ranges::any_of(GetPausedAnimations(),
                               [part](const Ref<AnimationData>& paused) { return paused->BodyPart() == part; });
}

// Placements

void AnimationController::SetPlacementAnimationState(PlacementReactionData& reaction)
{
    Avatar().StateController().SetAvatarState(reaction.avatarState);
    Hands().CachePlacementAnimationData(reaction.DecidesPoses() ? &reaction : nullptr);
}

void AnimationController::OnItemPlaced(PlacementReactionData& reaction)
{
    // Comes first, because both checks below read the avatar state that it sets.
    SetPlacementAnimationState(reaction);
    if (GetAvatarState() == AvatarState::AvatarSelection) {
        // Paused animations are dropped as well as active ones, so that no pose from the scene
        // comes back in the avatar bar.
        for (const auto& handler : trackHandlers)
            handler->State().ClearPausedAnimations();
        StopAllAnimations();
    }
    // An avatar that another one pushes off its seat was never picked up, so nothing has paused its pose.
    for (const Ref<AnimationData>& active : GetActiveAnimations())
        if (active->IsIncompatibleWith(GetAvatarState()))
            StopAnimation(*active, false);
}

// Returns true if the place has a pose for the avatar, even if that pose was already playing on
// its track and is not restarted. Returns false if one of the place's animations is active or none
// could be picked. The avatar is turned to face the right way in every case.
bool AnimationController::PlayPlacementAnimations(PlacementReactionData& reaction, AnimationData* chosen)
{
    reaction.TrySetAvatarDirection(*Avatar().GetItemBase());
    if (reaction.IsAnyPlacementAnimationActive(*this))
        return false;
    const Ref<AnimationData> picked = chosen ? chosen : reaction.GetPlacementAnimation(*this);
    const bool isIdle = picked && picked->Track() == TrackName::Idle;
    // Idle is started even when nothing is picked, so the avatar is not left without an animation.
    // It is skipped if the pick is itself on the idle track, where it would be replaced at once.
    if (!isIdle)
        PlayIdleAnimation(true);
    if (!picked)
        return false;
    // Whoever is pushed from seat to seat was never picked up, and the new pose would wait for the end of the old loop.
    if (const AnimationData* old = GetActiveAnimationData(picked->Track()); !isIdle && old && old != picked)
        StopAnimation(*old, false);
    // The callback holds its own reference to the picked animation, since it runs long after this
    // function has returned. If no entry comes back, nothing is resumed from here.
    if (isIdle || !IsAnimationActive(*picked))
        if (const Entry entry = PlayAnimation(*picked, {.tryStop = true, .skipEnding = true}))
            entry->OnCompleted.Add(this, [this, picked](engine::TrackEntry&) { TryUnPauseAnimations(picked.Get()); });
    // Dropping comes before the hold animation is considered: a pose that empties the hands must
    // not start a hold again.
    if (picked->HasSettingOfType<AnimationSettingDropHeldItems>())
        Hands().DropHeldItems();
    else if (AnimationData* hold = Hands().GetPersistentAnimationData(); hold && picked->IsSittingAnimation())
        PlayAnimation(*hold, {.skipStart = true, .skipEnding = true}); // sitting down has stopped it
    return true;
}

} // namespace VidorudIvode
