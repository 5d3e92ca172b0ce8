/*
 * Adapts the general track handling to the idle, emote, item and social tracks, and chooses the
 * handler for a track. The overrides add side effects, such as stopping particles, around the base
 * class's steps or replace a step outright. Those that clean up read the active animation before
 * the track is stopped, because stopping can remove it from the state.
 */
#include "game/people/animation/tracks/TrackHandlers.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"

namespace VidorudIvode {

AnimationController::Entry IdleTrackHandler::TrySetAnimation(std::string clipName, const ClipOptions& options)
{
    // Recorded before the base call, which returns early if the clip is already current; the
    // custom idle is remembered even then.
    if (options.data && options.data->HasSettingOfType<AnimationSettingIsCustomIdle>())
        controller.SetCustomIdleAnimation(*options.data);
    return AnimationTrackHandlerBase::TrySetAnimation(std::move(clipName), options);
}

void EmoteTrackHandler::StopAnimation(bool playEnding, float mixDuration)
{
    // The body animations and particles belong to the active emote, so they are stopped while it
    // is still known.
    if (const AnimationData* active = State().ActiveAnimation()) {
        active->TryStopEmoteBodyAnimations(controller.Avatar());
        controller.Avatar().ParticlesController()->StopParticle(active->GetAnimationName());
    }
    StopTrack(playEnding, mixDuration);
}

void EmoteTrackHandler::TryPlayEndingAnimation()
{
    if (const AnimationData* active = State().ActiveAnimation()) // tears end when another emote takes over
        controller.Avatar().ParticlesController()->StopParticle(active->GetAnimationName());
    // Emotes have no ending clip: the track is emptied at once, and removing the old emote is left
    // to the caller.
    controller.SetEmptyAnimation(Track(), 0);
}

bool ItemTrackHandler::TryPlayBigHoldAnimation()
{
    constexpr float kMix = 0.2f;
    AnimationData* hold = controller.Hands().GetPersistentAnimationData();
    if (!hold || (hold->GetAnimationName() != AnimationName::ItemBigHold && !hold->HoldWithBothHands()))
        return false;
    // Skipping the start sets the loop directly, normally with no blend, so the mix is set
    // afterwards. True is returned even without an entry, as when the hold is already playing: it
    // tells that such a hold applies.
    if (const Entry entry = PlayAnimation(*hold, {.skipStart = true, .skipEnding = true}))
        entry->mixSeconds = kMix;
    return true;
}

void ItemTrackHandler::HandleTrackStop(AnimationData* active, bool playEnding, float mixDuration)
{
    if (active) {
        controller.Avatar().ParticlesController()->StopParticle(active->GetAnimationName());
        if (ItemBase* item = active->GetItemBase(controller.Avatar()))
            item->StopParticles();
        // Layers are reset only when no ending follows and no pet is in the hands.
        if (!playEnding && !controller.Hands().HasPet())
            controller.Events().ResetLayers(active, false);
    }
    if (playEnding)
        TryPlayEndingAnimation();
    else
        controller.SetEmptyAnimation(Track(), mixDuration);
}

AnimationController::Entry SocialTrackHandler::PlayMainOrLoopAnimation(AnimationData& data, bool)
{
    // The skipStart argument has no effect here; the whole choice of clip is left to
    // SetSocialAnimation.
    return AnimationControllerExtensions::SetSocialAnimation(controller, data.MainAnimationName());
}

std::unique_ptr<AnimationTrackHandlerBase> MakeTrackHandler(TrackName track, AnimationController& controller)
{
    switch (track) {
    case TrackName::Idle:
        return std::make_unique<IdleTrackHandler>(track, controller);
    case TrackName::Emote:
        return std::make_unique<EmoteTrackHandler>(track, controller);
    case TrackName::Item:
        return std::make_unique<ItemTrackHandler>(track, controller);
    case TrackName::Social:
        return std::make_unique<SocialTrackHandler>(track, controller);
    // Tracks without special needs get the base handler itself, so a new track works without a
    // class of its own.
    default:
        return std::make_unique<AnimationTrackHandlerBase>(track, controller);
    }
}

} // namespace VidorudIvode
