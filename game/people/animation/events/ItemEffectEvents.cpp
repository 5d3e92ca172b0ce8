/*
 * Lets clip events act on the item in the avatar's hand, and on the avatar itself. Each item event
 * finds the item through its AnimationData, then asks ActionOf or ClickActionOf for the component
 * it needs; both give null for a missing item, so an event without a target simply does nothing.
 * Some lasting effects register their own undoing through AtInterruptOrFinish, while particles are
 * stopped by a separate event. The pan and balloon events also remember what they started, since
 * the item may leave the hand before the animation ends.
 */
#include "game/people/animation/events/ItemEffectEvents.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/core/log/Log.h"
#include "game/food/cooking/ActionPanItemsFlipHandler.h"
#include "game/items/clicks/ClickActionParticleStateChanger.h"
#include "game/items/clicks/ClickActionRotateStateChanger.h"
#include "game/items/clicks/feedback/ClickActionPlayParticles.h"
#include "game/items/clicks/feedback/ClickAnimations.h"
#include "game/items/drag/actions/DragActionEffects.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/hands/MusicInstrumentController.h"
#include "game/people/reactions/CharacterParticles.h"
#include "game/people/reactions/ItemMarkers.h"
#include "game/placement/effects/ActionBalloonBase.h"

namespace VidorudIvode {

namespace {

// The flag guards only the change to state 1; the item's clips play either way. A null item is
// fine, because each look-up then gives null.
void PlayOn(ItemBase* item, bool isSwitched)
{
    if (auto* dragClip = ActionOf<DragPlaySpineAnim>(item))
        dragClip->PlayAnimation();
    if (auto* clips = ActionOf<ActionPlaySpineAnimationFromEvent>(item))
        clips->PlayCustomAnimation(0);
    if (auto* states = ClickActionOf<ClickActionStateChanger>(item); states && isSwitched)
        states->SetClickState(1, true);
    if (auto* clip = ActionOf<ActionPlayItemSpineAnimation>(item))
        clip->PlayItemAnimation();
    if (auto* tapClip = ClickActionOf<ClickActionPlaySpineAnimationOnce>(item))
        tapClip->PlayItemAnimation();
}

// Counterpart of PlayOn: with the flag false, the item keeps the state it has and only its clips
// are dealt with.
void StopOn(ItemBase* item, bool isSwitched)
{
    if (auto* dragClip = ActionOf<DragPlaySpineAnim>(item))
        dragClip->StopAnimation();
    if (auto* states = ClickActionOf<ClickActionStateChanger>(item); states && isSwitched)
        states->SetClickState(0, true);
    if (auto* clips = ActionOf<ActionPlaySpineAnimationFromEvent>(item))
        clips->PlayCustomAnimation(0);
}

} // namespace

// The item's clips and states

/// Whoever was using the item when they were saved begins again, but leaves it on or off. What a loop switches goes on.
/// What burns or sprays never starts by itself.
bool EventPlayItemAnimation::Switches(const AnimationData& data, ItemBase* item) const
{
    // Silence is the special case; on a track that is not silent the item is switched without
    // further checks.
    if (!animationEventsController.IsSilent(data.Track()))
        return true;
    const auto entry = GetTrackEntry(data);
    const auto* saved = AvatarDataController::Of(Avatar());
    // All the conditions must hold. On a silent track, a saved avatar found in the start clip of
    // what it was saved doing does not switch the item; once the entry is a loop clip this is
    // false, and the item is switched unless it has a ClickActionParticleStateChanger.
    const bool isResumed =
        entry && ClipNames::Contains(entry->ClipName(), ClipNames::kStart) && saved && saved->WasSavedDoing(data);
    return !isResumed && !ClickActionOf<ClickActionParticleStateChanger>(item);
}

void EventPlayItemAnimation::PlayAnimation(AnimationData& data)
{
    AtInterruptOrFinish(data.Track(), {this, &EventPlayItemAnimation::StopAnimation});
    ItemBase* item = GetItemBase(data);
    PlayOn(item, Switches(data, item));
    if (data.HasSettingOfType<AnimationSettingPlayItemAnimOnlyInAnimatedHand>())
        return;
    // The other hand may be empty. Switches and PlayOn both accept the null that results.
    ItemBase* other = GetItemBaseFromOtherHand(item);
    PlayOn(other, Switches(data, other));
}

void EventPlayItemAnimation::StopAnimation(AnimationData& data)
{
    // A lantern goes into the avatar bar, and comes out of it, as it is.
    const bool isCarriedIntoBar =
        data.PersistOnDrag() && Avatar().StateController().State() == AvatarState::AvatarSelection;
    ItemBase* item = GetItemBase(data);
    StopOn(item, !isCarriedIntoBar);
    StopOn(GetItemBaseFromOtherHand(item), !isCarriedIntoBar);
}

void EventSwitchClickState::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    // ClickActionOf would give null for such an item anyway, so this return only keeps the last
    // log message from being written.
    if (!item || !item->As<ItemDraggable>())
        return;
    if (auto* states = ClickActionOf<ClickActionStateChanger>(item)) {
        Log::Message("ExecuteClickActionFromEvent", LogArea::AvatarAnimations);
        states->ExecuteClickActionFromEvent();
    }
    Log::Message("EventSwitchClickState", LogArea::AvatarAnimations);
}

void EventRotateItem::Execute(AnimationData& data)
{
    constexpr engine::Vec3 kDefaultRotation{0, 0, 1000};
    constexpr float kDefaultDuration = 10;
    // Registered before the look-up, so the stop also runs for an item that cannot rotate, where
    // it finds no component and does nothing.
    AtInterruptOrFinish(data.Track(), {this, &EventRotateItem::StopItemRotate});
    const auto* params = data.TryGetSettingOfType<AnimationParamsItemRotate>();
    // The setting replaces rotation and duration together. Without it the item gets {0, 0, 1000}
    // with a duration of 10.
    if (auto* rotor = ClickActionOf<ClickActionRotateStateChanger>(GetItemBase(data)))
        rotor->RotateObject(params ? params->rotation : kDefaultRotation, true,
                            params ? params->duration : kDefaultDuration);
}

void EventRotateItem::StopItemRotate(AnimationData& data)
{
    if (auto* rotor = ClickActionOf<ClickActionRotateStateChanger>(GetItemBase(data)))
        rotor->RotateObject({}, false, 0);
}

// Particles

void EventPlayParticles::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    // This call goes through the pointer itself and needs the check; the look-ups below test for
    // null on their own.
    if (item)
        item->PlayParticles();
    if (auto* states = ClickActionOf<ClickActionParticleStateChanger>(item))
        states->StartPlaying();
    if (auto* onTap = ClickActionOf<ClickActionPlayParticles>(item))
        onTap->StartPlayingFromOutside();
}

void EventStopParticles::Execute(AnimationData& data)
{
    ItemBase* item = GetItemBase(data);
    if (item)
        item->StopParticles();
    if (auto* states = ClickActionOf<ClickActionParticleStateChanger>(item))
        states->StopPlaying();
    if (auto* onTap = ClickActionOf<ClickActionPlayParticles>(item))
        onTap->StopPlayingFromOutside();
}

void EventPlayCharacterParticles::Execute(AnimationData& data)
{
    Avatar().ParticlesController()->PlayParticle(data.GetAnimationName());
    // Two items take part: the animation's item names the particle, and the avatar's own item must
    // be able to receive it. If either action is missing, only the avatar's particles play.
    const auto* source = ActionOf<ActionPlayCharacterParticle>(GetItemBase(data));
    if (auto* receiver = ActionOf<ActionCharacterParticleReceive>(Avatar().GetItemBase()); receiver && source)
        receiver->PlayParticle(source->particleName);
}

// Pans and balloons

void EventInitiatePanItemsFlip::Execute(AnimationData& data)
{
    auto* handler = ActionOf<ActionPanItemsFlipHandler>(GetHeldItem(data));
    if (!handler)
        return;
    // The undoing is tied to the Item track, whichever track raised the event.
    AtInterruptOrFinish(TrackName::Item, {this, &EventInitiatePanItemsFlip::StopAnimation});
    handler->PlayAnimation();
    // Kept so that StopAnimation can reach this pan even after it has left the hand.
    lastFlipHandler = handler;
}

void EventInitiatePanItemsFlip::StopAnimation(AnimationData& data)
{
    // The exchange empties the field, so a later stop cannot reach back to an old pan. The pan
    // held now is stopped as well, whether or not a flip was recorded.
    if (const auto last = std::exchange(lastFlipHandler, nullptr))
        last->StopAnimation();
    if (auto* handler = ActionOf<ActionPanItemsFlipHandler>(GetHeldItem(data)))
        handler->StopAnimation();
}

void EventBalloonInflate::Execute(AnimationData& data)
{
    ItemDraggable* item = GetHeldItem(data);
    deflated = ActionOf<ActionBalloonBase>(item);
    if (!deflated)
        return;
    // The item cannot be null here: ActionOf gives null for a null item, and the return above has
    // caught that.
    item->AddDisableState(ItemDisableType::DisableInteractions, item->GetObject());
    AtInterruptOrFinish(TrackName::Item, {this, &EventBalloonInflate::AutoInflateAction});
    deflated->SetToDeflated();
}

// If the balloon or the hand placement is missing, the field stays set, which is how
// AutoInflateAction knows that it must still finish the job.
void EventBalloonInflate::InflateBalloon(const AnimationData& data, float seconds)
{
    auto* balloon = ActionOf<ActionBalloonBase>(GetHeldItem(data));
    const HandPlacement* hand = Hands().GetHandPlacement(data.BodyPart());
    if (!balloon || !hand)
        return;
    // Only the size of the hand's scale counts, not its sign: a custom scale of -0.8 inflates the
    // balloon to {0.8, 0.8}.
    const float scale = std::abs(hand->GetCustomScale());
    balloon->Inflate(seconds, {scale, scale});
    deflated = nullptr;
}

// Tries the held balloon first, to get the hand's scale. If the field is still set afterwards, the
// remembered balloon is inflated at scale 1 instead. After a normal inflation the field is null
// and neither step runs.
void EventBalloonInflate::AutoInflateAction(AnimationData& data)
{
    if (deflated)
        InflateBalloon(data, BALLOON_AUTO_INFLATE_TIME);
    if (const auto takenAway = std::exchange(deflated, nullptr))
        takenAway->Inflate(BALLOON_AUTO_INFLATE_TIME, {1, 1});
}

// The avatar

void EventEnableEmotion::Execute(AnimationData& data)
{
    if (const auto* emotion = data.TryGetSettingOfType<AnimationSettingEnableEmotion>())
        emotion->PlayAnimation(animationEventsController.Controller());
}

void EventResetTimeScale::Execute(AnimationData& data)
{
    if (const auto entry = GetTrackEntry(data))
        entry->timeScale = 1;
}

void EventSetAnimationTimeScaleByAlpha::Execute(AnimationData& data)
{
    // An alpha of 0 keeps full speed, 0.5 gives 0.85 and 1 gives 0.7.
    constexpr float MULTIPLIER = 0.3f;
    if (const auto entry = GetTrackEntry(data))
        entry->timeScale = 1 - MULTIPLIER * Avatar().AlphaValue();
}

/// Clips raise this event in every pass.
void EventStartPlayingMusicInstrument::Execute(AnimationData& data)
{
    // In a closed bar the event silences the instrument instead, so a clip that keeps looping
    // there does not start it again.
    if (animationEventsController.IsInClosedBar())
        return MusicInstrumentController::StopPlayingInstrument(Avatar().OriginalID());
    MusicInstrumentController::StartPlayingInstrument(Avatar().OriginalID(), data.GetAnimationName(),
                                                      Avatar().GetObject());
    // As the event returns with every pass, the listener is added only when the registration
    // reports true, not each time.
    if (AtInterruptOrFinish(data.Track(), {this, &EventStartPlayingMusicInstrument::OnAnimationEnded}))
        Avatar().GetItemBase()->OnDestroyItem.Add(this, &EventStartPlayingMusicInstrument::StopPlayingInstrument);
}

void EventStartPlayingMusicInstrument::StopPlayingInstrument()
{
    // Reached from the animation's end and from the item's destruction, so it drops the listener
    // whichever came first.
    Avatar().GetItemBase()->OnDestroyItem.RemoveAll(this);
    MusicInstrumentController::StopPlayingInstrument(Avatar().OriginalID());
}

void EventStopPlayingMusicInstrument::Execute(AnimationData&)
{
    // The avatar's ID is enough to find the sound, so this needs no link to the event that started
    // it.
    MusicInstrumentController::StopPlayingInstrument(Avatar().OriginalID());
}

} // namespace VidorudIvode
