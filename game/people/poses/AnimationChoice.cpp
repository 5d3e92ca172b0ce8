/*
 * Carries out a choice in the pose panel: Toggle stops an animation that is active and otherwise
 * starts it, and ResetAll brings the avatar back to its resting state. A start may pass through up
 * to three stages, each handing on to the next: stopping incompatible animations, putting down a
 * toddler, and Play, which does the actual switch. The first two can wait for other animations to
 * finish, so the start may come well after the call and the animation is checked again by then.
 */
#include "game/people/poses/AnimationChoice.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/poses/AnalyticsAnimationSelection.h"
#include "game/placement/PlacementReactionData.h"
#include "game/shops/checkout/ConveyerManager.h"
#include "game/sound/Sounds.h"

using namespace VidorudIvode;
using engine::Ref;

namespace InfluencerMode {

namespace {

void Stop(AnimationController& controller, const AnimationData& animation)
{
    AvatarItemsController& hands = controller.Hands();
    // Null if there is no persistent hold, which then counts as no big item.
    const AnimationData* hold = hands.GetPersistentAnimationData();
    const bool holdsBigItem =
        hold && (hold->GetAnimationName() == AnimationName::ItemBigHold || hold->HoldWithBothHands());
    controller.TryStopActiveAnimation(animation, !holdsBigItem);

    if (hands.HasPet())
        hands.TryDropBigItem(animation);
    // A social animation that goes on after the emote gets its own mouth back.
    if (animation.Track() == TrackName::Emote && controller.IsSocialAnimationPlaying())
        controller.Outfit().TryEnableCustomMouth({controller.GetAnimationsData().SocialAnimationSkinName()});
    // Only the item track tries the big hold, and the fallback is skipped only if that hold
    // started. Any other track goes straight to the fallback.
    if (animation.Track() != TrackName::Item || !controller.TryPlayItemBigHoldAnimation(TrackName::Item))
        controller.TryPlayFallbackAnimation();
}

AnimationData& ChosenOrFallback(AnimationController& controller, AnimationData& chosen)
{
    if (!chosen.HasAnimationConditions())
        return chosen;
    // Conditions are judged against the item active for this animation, or else the first held
    // one. With empty hands the item is null.
    ItemBase* item = controller.Hands().GetActiveItem(chosen);
    if (const std::vector<ItemBase*> held = controller.Hands().GetHeldItems(); !item && !held.empty())
        item = held.front();
    // Without a fallback the chosen animation is returned even if it is not available.
    AnimationData* fallback = chosen.IsAnimationAvailable(item, controller) ? nullptr : chosen.GetFallbackAnimation();
    return fallback ? *fallback : chosen;
}

void Play(AnimationController& controller, AnimationData& chosen)
{
    SavableAvatar& avatar = controller.Avatar();
    AvatarItemsController& hands = controller.Hands();
    AnimationData& animation = ChosenOrFallback(controller, chosen);
    const Ref<ItemDraggable> selected = hands.SelectedItemDraggable(); // the steps below refresh the panel

    // Applies whatever track was chosen: a running emote loses its body animations and particles
    // before the new animation starts.
    if (const AnimationData* emote = controller.GetActiveAnimationData(TrackName::Emote)) {
        emote->TryStopEmoteBodyAnimations(avatar);
        avatar.ParticlesController()->StopParticle(emote->GetAnimationName());
    }
    AnimationControllerExtensions::TryStopSocialBodyAnimation(controller, false);
    hands.TryDropBigItem(animation);
    // At the checkout conveyor, anything but an emote empties the hands. The conveyor is told
    // first, while the items are still held.
    if (controller.GetAvatarState() == AvatarState::CheckoutConveyer && animation.Track() != TrackName::Emote) {
        if (auto* conveyor = ConveyerManager::Instance())
            conveyor->OnItemsRemovedFromHands();
        hands.RemoveAllHeldItems();
    }

    animation.SetItemBase(selected.Get(), avatar);
    // The start is skipped only if the track is already busy and the animation has the setting for
    // it. For the ending a single reason is enough: a pet, an item held in both hands, or the
    // setting.
    controller.PlayAnimation(
        animation, {.skipStart = controller.IsAnimationActive(animation.Track()) &&
                                 animation.HasSettingOfType<AnimationSettingSkipStartAnimationInAnimationSelection>(),
                    .tryStop = true,
                    .skipEnding = hands.HasPet() || hands.GetItemFromBothHandsContainer(AnimationName::None) ||
                                  animation.HasSettingOfType<AnimationSettingSkipPreviousAnimationEnd>(),
                    .tryCacheItem = false});
    SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::UI_CharActionWheelClick);
    // Tracks what was really played, which may be the fallback rather than the chosen animation.
    RuvuDiverAnalytics::AnalyticsAnimationSelection::TrackPlayedAnimation(animation);
}

void PutToddlerDownAndPlay(AnimationController& controller, AnimationData& animation)
{
    // Only a pose has to wait for the toddler to be put down; emotes and item animations play at
    // once.
    AnimationData* puttingDown = controller.GetAnimationsData().PuttingDownAnimation();
    if (!controller.Hands().HasToddler() || !puttingDown || !TrackNameExtensions::IsPoseTrack(animation.Track(), true))
        return Play(controller, animation);
    // The choice is played from the completion callback. It is held by a Ref until then and
    // dropped if it is gone.
    if (const auto entry = controller.ForcePlayAnimation(*puttingDown, false, true))
        entry->OnCompleted.Add(&controller, [&controller, chosen = Ref(animation)](engine::TrackEntry&) {
            if (chosen)
                Play(controller, *chosen);
        });
}

/// Runs on the controller, and so ends with it.
engine::Routine StopIncompatibleAndPlay(Ref<AnimationController> controller, Ref<AnimationData> animation)
{
    for (const Ref<AnimationData>& other : AnimationData::List(animation->IncompatibleAnimations())) {
        const TrackName track = other->Track();
        // Gives up the whole choice while an incompatible track is still ending, so choosing again
        // during that time does not start it a second time.
        if (controller->IsPlayingEndingAnimation(track))
            co_return;
        if (!controller->IsAnimationActive(*other))
            continue;
        controller->StopAnimation(*other, true);
        // Waits for each track in turn, so two incompatible animations end one after the other,
        // not together.
        co_await engine::Until([controller, track] { return controller->IsTrackClear(track); });
    }
    if (animation)
        PutToddlerDownAndPlay(*controller, *animation);
}

} // namespace

void AnimationChoice::Toggle(SavableAvatar& avatar, AnimationData& animation)
{
    // The avatar must have a controller. The order of the cases matters: an animation that only
    // calls start actions is never treated as active, and an active one is stopped before its
    // incompatible ones are considered.
    AnimationController& controller = *avatar.GetAnimationController();
    if (animation.HasSettingOfType<AnimationSettingCallStartActionsOnly>())
        animation.ActivateActionsOnStart(nullptr, avatar, false); // with its linked animations
    else if (controller.IsAnimationActive(animation))
        Stop(controller, animation);
    else if (animation.HasSettingOfType<AnimationSettingStopIncompatibleAnimations>())
        controller.StartRoutine(StopIncompatibleAndPlay(controller, animation));
    else
        PutToddlerDownAndPlay(controller, animation);
}

void AnimationChoice::ResetAll(SavableAvatar& avatar)
{
    AnimationController& controller = *avatar.GetAnimationController();
    AnimationControllerExtensions::StopSocialAnimation(controller);
    PlacementReactionData* seat = controller.Hands().TryGetPlacementReactionData();
    // Stays null both without a seat and for a seat that has no placement animation.
    AnimationData* seated = seat ? seat->GetPlacementAnimation(controller) : nullptr;
    if (seated && !controller.IsAnimationActive(*seated))
        controller.PlayAnimation(*seated, {.tryStop = true});
    controller.StopAllAnimations(seated ? seated->Track() : TrackName::None);
    // Tried only once the other animations have been told to stop, and only if neither an item nor
    // a lower-body animation is active.
    if (!controller.IsAnimationActive(TrackName::Item) && !controller.IsAnimationActive(TrackName::PoseLower))
        AnimationControllerExtensions::TryPlaySitAnimation(controller, false);
    controller.TryPlayItemBigHoldAnimation(TrackName::Item);
    controller.Hands().TryPlayFoodTruckAnimation();
}

} // namespace InfluencerMode
