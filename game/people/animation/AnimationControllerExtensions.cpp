/*
 * Builds common behaviour from the controller's public methods: blinking, social gestures, the
 * return to sitting and the end of placement poses. Nothing is stored here; each function decides
 * from the handlers' state, the track entries and the avatar's state. Social clips form a chain in
 * which each completed clip sets a random next one, with a body clip beside it when no pose is in
 * the way.
 */
#include "game/people/animation/AnimationControllerExtensions.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/log/Log.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/CharacterDragAnimationsController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/PlacementReactionData.h"

#include <algorithm>

namespace VidorudIvode {

void AnimationControllerExtensions::SetBlinkAnimation(AnimationController& controller)
{
    // Checks the track's entry and not the active state, because the blink is played directly on
    // the skeleton, without its handler.
    if (const auto current = controller.GetTrackEntry(TrackName::Blink); current && !current->IsEmpty())
        return;
    const int index = TrackNameIndexExtensions::Index(TrackName::Blink);
    controller.GetSkeleton().GetTracks().Play(index, AnimationsData::BLINK_ANIMATION_NAME, true);
    Log::MessageFormat(LogArea::BlinkAnimations, "SET: Blink,  track:{0},  avatar:{1}", index,
                       controller.Avatar().OriginalID());
}

void AnimationControllerExtensions::TryPlaySocialAnimation(AnimationController& controller)
{
    // Works as a toggle: a second call ends the chain.
    if (controller.IsSocialAnimationPlaying())
        return StopSocialAnimation(controller);
    if (AnimationData* social = controller.GetAnimationsData().GetRandomSocialAnimationData())
        controller.PlayAnimation(*social, {.tryStop = true}); // the chain starts the body clip too
}

AnimationController::Entry AnimationControllerExtensions::SetSocialAnimation(AnimationController& controller,
                                                                             const std::string& clipName)
{
    // `allowReset` is true because the random choice may pick the same clip twice in a row; the
    // null given otherwise would end the chain.
    const auto entry = controller.TrySetAnimation(TrackName::Social, clipName, false, true);
    if (!entry)
        return nullptr;
    // Each new entry gets its own listener, which calls this function again. The chain ends when
    // the catalogue offers no clip or the clip cannot be set.
    entry->OnCompleted.Add(&controller, [&controller](engine::TrackEntry&) {
        if (const AnimationData* next = controller.GetAnimationsData().GetRandomSocialAnimationData())
            SetSocialAnimation(controller, next->MainAnimationName());
    });
    const auto* drag = controller.Avatar().GetCharacterDragAnimationsController();
    // An item animation counts as a pose here, but a social body clip does not, so the next one
    // may replace it.
    if (!controller.IsAnyPoseAnimationActive(true) && !(drag && drag->IsDragging()))
        if (const AnimationData* body = controller.GetAnimationsData().GetRandomSocialBodyAnimationData())
            controller.TrySetAnimation(TrackName::PoseBody, body->MainAnimationName(), false, true);
    return entry;
}

void AnimationControllerExtensions::StopSocialAnimation(AnimationController& controller)
{
    if (const AnimationData* social = controller.GetActiveAnimationData(TrackName::Social)) {
        controller.StopAnimation(*social, true);
        // Forced, because the stop above may already have made the social animation inactive, and
        // the check inside would then return early.
        TryStopSocialBodyAnimation(controller, true);
    }
}

void AnimationControllerExtensions::TryStopSocialBodyAnimation(AnimationController& controller, bool force)
{
    if (!force && !controller.IsSocialAnimationPlaying())
        return;
    const AnimationData* body = controller.GetActiveAnimationData(TrackName::PoseBody);
    // A body clip set by name may show without being active, so the track is cleared directly. If
    // an animation is active, it is stopped only when it is a social one; a real pose stays.
    if (!body)
        controller.GetSkeleton().GetTracks().Clear(TrackNameIndexExtensions::Index(TrackName::PoseBody));
    else if (AnimationNameExtensions::IsSocialBodyAnimation(body->GetAnimationName()))
        controller.StopAnimation(*body, true);
}

void AnimationControllerExtensions::TryPlaySitAnimation(AnimationController& controller, bool skipEnding)
{
    // A lower pose that is already active is left alone, so calling this after any stop does no
    // harm to it.
    if (!AvatarStateExtensions::IsSitState(controller.GetAvatarState()) ||
        controller.IsAnimationActive(TrackName::PoseLower))
        return;
    // The seat's own animation comes first; the catalogue's general one serves when there is no
    // seat or it offers none.
    PlacementReactionData* seat = controller.Hands().TryGetPlacementReactionData();
    AnimationData* sit = seat ? seat->GetPlacementAnimation(controller) : nullptr;
    if (!sit)
        sit = controller.GetAnimationsData().GetSitAnimation();
    // The avatar is seated already, so the start clip is skipped and the pose begins with its
    // loop.
    if (sit)
        controller.PlayAnimation(*sit, {.skipStart = true, .tryStop = true, .skipEnding = skipEnding});
}

void AnimationControllerExtensions::StopPlacementPoses(const engine::Component& item)
{
    // An item without an AnimationController is passed over.
    if (auto* controller = item.Get<AnimationController>())
        for (const TrackName track : {TrackName::PoseLower, TrackName::PoseBody})
            controller->StopAnimation(track, true);
}

bool AnimationControllerExtensions::IsPlacementAnimationCanBePlayed(const AnimationController& controller,
                                                                    const AnimationData::List& animations)
{
    // An empty list sets no condition and gives true. Null entries are skipped, so a list of
    // nothing but nulls gives false.
    return animations.empty() || std::ranges::any_of(animations, [&](const engine::Ref<AnimationData>& animation) {
               return animation && controller.Hands().HasItemWithAnimation(*animation);
           });
}

} // namespace VidorudIvode
