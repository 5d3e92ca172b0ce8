/*
 * Keeps the game in step with an avatar's animation clips. Each clip handed over gets its events
 * and its end subscribed and, unless it is an ending clip, goes through OnStart. An end raised by
 * a clip is queued, and LateUpdate then decides whether the animation goes on, was cut off or has
 * stopped. Stopping cleans up first, then runs the end actions, then returns the avatar to rest.
 * The per-track record of unfinished animations lets a new start clean up after the one it
 * replaced. After a reset of the draw layers, the lower pose's layers are put back.
 */
#include "game/people/animation/events/AnimationEventsController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/events/EventHandleLayerChange.h"
#include "game/people/animation/events/HandItemEvents.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/body/SkeletonLayerMapper.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"

#include <algorithm>
#include <utility>

using engine::Ref;
using engine::SortingGroup;
using engine::TrackEntry;

namespace VidorudIvode {

namespace {

// These words, found in a clip's name, tell its role. A clip with neither counts as the last of
// its animation, so its end stops the animation in full.
constexpr std::string_view ANIMATION_START = "start";
constexpr std::string_view ANIMATION_LOOP = "loop";
constexpr int kStartPriority = 10; // after the skins and the hands

bool Shows(const TrackEntry& entry, const AnimationData& data)
{
    return ClipNames::Contains(entry.ClipName(), data.MainAnimationName());
}

/// Whoever lies in bed goes on lying while using things, and what they hold stays on top of the blanket.
bool HasLayersOfItsOwn(const AnimationData& pose)
{
    return pose.Track() == TrackName::PoseLower &&
           pose.HasSettingOfType<AnimationSettingHandleLayerChangeEventOnStart>();
}

/// After the layers of another animation.
void RestoreLayersOf(TrackName track, AnimationEventsController& events, const AnimationData* other)
{
    AnimationData* active = events.Controller().GetActiveAnimationData(track);
    // The animation passed as other is left out, so one that is starting or being cleaned up does
    // not get its own layers applied from here. Null leaves out nobody.
    if (active && active != other && active->HasSettingOfType<AnimationSettingHandleLayerChangeEventOnStart>())
        events.GetAction<EventHandleLayerChange>().HandleLayerChangeEvent(*active, 0);
}

} // namespace

void AnimationEventsController::Fields(engine::FieldVisitor& f)
{
    f("destroyParticle", destroyParticle);
    f("avatar", avatar);
    f("skeletonRenderSeparator", skeletonRenderSeparator);
    f("skeletonLayerMapper", skeletonLayerMapper);
}

void AnimationEventsController::Validate()
{
    AutoSerializerItems::Fill(*this, avatar, skeletonRenderSeparator, skeletonLayerMapper);
}

void AnimationEventsController::Created()
{
    Controller().OnAnimationStop.Add(this, &AnimationEventsController::OnAnimationInterruptOrFinish);
    Controller().OnAnimationStart.Subscribe({this, &AnimationEventsController::OnAnimationStart}, kStartPriority);
    SetFrames(false);
}

AnimationController& AnimationEventsController::Controller() const { return *avatar->GetAnimationController(); }
AvatarItemsController& AnimationEventsController::Hands() const { return *avatar->ItemController(); }

bool AnimationEventsController::IsInClosedBar() const
{
    return Controller().GetAvatarState() == AvatarState::AvatarSelection &&
           !SelectionBarController::IsAvatarSelectionActive();
}

void AnimationEventsController::SetSpawnedDestroyableItem(ItemDraggable* item) { spawnedDestroyableItem = item; }

ItemBase* AnimationEventsController::GetItemBase(const AnimationData& data) const
{
    if (ItemBase* recorded = data.GetItemBase(*avatar))
        return recorded;
    ItemBase* selected = Hands().SelectedItemDraggable();
    return selected ? selected : Hands().GetActiveItem(data);
}

// Starts

void AnimationEventsController::OnAnimationStart(AnimationData& data, TrackEntry&, bool)
{
    // Silence is kept by track: a new animation ends the silence of its own track, while the other
    // tracks keep theirs.
    silentTracks.erase(data.Track());
    ItemBase* item = data.GetItemBase(*avatar);
    // Uses the recorded item without falling back to the hands. The cleanup in
    // OnAnimationInterruptOrFinish looks it up the same way and removes the state with the same
    // type and owner, so the two calls must be kept matching.
    if (item && data.HasSettingOfType<AnimationSettingDisableItemInteractions>())
        item->AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    if (data.HasSettingOfType<AnimationSettingRestartOnItemReceived>())
        ExecuteEventAction<EventRestartOnItemReceived>(data);
}

void AnimationEventsController::SilenceActiveAnimations()
{
    for (const Ref<AnimationData>& active : Controller().GetActiveAnimations())
        silentTracks.insert(active->Track());
}

void AnimationEventsController::TryAddAnimationEventHandling(AnimationData& data, TrackEntry& entry,
                                                             bool callStartEvents, bool endingAnimation)
{
    // Subscribed first: a start action may refresh the skeleton, which raises the events at time 0.
    SubscribeToEnd(entry, data);
    // Removed before adding, or an entry followed twice would run each handler twice. The lambda
    // keeps its own Ref to the animation because events arrive after this call has returned.
    entry.OnEvent.RemoveAll(this);
    entry.OnEvent.Add(
        this, [this, played = Ref(&data)](TrackEntry&, const std::string& name) { OnEventCalled(name, *played); });
    if (!endingAnimation && !entry.ClipName().ends_with(ClipNames::kEnd))
        OnStart(data, entry);
    if (callStartEvents)
        StartRoutine(TryCallStartEvents(data));
}

void AnimationEventsController::OnStart(AnimationData& data, const TrackEntry& entry)
{
    // A replaced animation raises no stop event, so its sounds, layers and particles are cleaned up here.
    if (AnimationData* replaced = unfinished[data.Track()].Get(); replaced && replaced != &data) {
        OnAnimationInterruptOrFinish(*replaced);
        avatar->ParticlesController()->StopParticle(replaced->GetAnimationName());
    }
    if (data.Track() != TrackName::Idle)
        unfinished[data.Track()] = data;

    ItemBase* item = GetItemBase(data);
    if (data.HasSettingOfType<AnimationSettingHandleLayerChangeEventOnStart>()) // also when the start clip is skipped
        GetAction<EventHandleLayerChange>().HandleLayerChangeEvent(data, 0);
    // Applied after this animation's own layers, so a pose that sets layers has the last word. If
    // the animation is that pose, it is skipped and not applied twice.
    RestoreLayersOf(TrackName::PoseLower, *this, &data);
    // If the skeleton has a start clip, that clip runs the start actions with false and the loop
    // clip runs them with true; a clip that is neither runs none. If there is no start clip,
    // whichever clip begins runs them with false.
    if (ClipNames::Contains(entry.ClipName(), ANIMATION_START) || !HasStartAnimation(data)) {
        if (data.GetAnimationName() == AnimationName::PetPetting)
            PetHeldPet();
        data.ActivateActionsOnStart(item, *avatar, false);
    } else if (ClipNames::Contains(entry.ClipName(), ANIMATION_LOOP)) {
        data.ActivateActionsOnStart(item, *avatar, true);
    }
}

bool AnimationEventsController::HasStartAnimation(const AnimationData& data) const
{
    return data.GetAnimationName() != AnimationName::None &&
           SpineExtensions::IsAnimationExist(Controller().GetSkeleton(), data.MainAnimationName() + ClipNames::kStart);
}

/// Raises all events of a start clip that was skipped.
engine::Routine AnimationEventsController::TryCallStartEvents(Ref<AnimationData> data)
{
    co_await engine::NextFrame();
    const auto start = Controller().GetSkeleton().Data()->FindClip(data->MainAnimationName() + ClipNames::kStart);
    if (!start)
        co_return;
    // Reset before the replay, as the events may set layers of their own that a later reset would
    // wipe out. The events then run at once in list order, whatever their times in the clip.
    ResetLayers(nullptr, true);
    for (const engine::Clip::Event& event : start->events)
        OnEventCalled(event.value, *data);
}

// Ends

void AnimationEventsController::SubscribeToEnd(TrackEntry& entry, AnimationData& data)
{
    UnsubscribeFromEnd(entry);
    const auto onEnd = [this, played = Ref(&data)](TrackEntry& ended) {
        if (PassEndToNextClip(ended, *played))
            return;
        endedClips.push_back({played, ended.ClipName()});
        SetFrames(true);
    };
    entry.OnEnded.Add(this, onEnd);
    // For a clip that does not loop, whichever of the two signals comes first removes both
    // subscriptions, so the end is queued once. A looping clip listens to OnEnded alone, since
    // completing a pass does not end it.
    if (!data.CanLoop() && !entry.loop)
        entry.OnCompleted.Add(this, onEnd);
}

void AnimationEventsController::UnsubscribeFromEnd(TrackEntry& entry)
{
    entry.OnEnded.RemoveAll(this);
    entry.OnCompleted.RemoveAll(this);
}

/// Stops following the entry. True when a clip is queued behind it, so that the animation has not ended.
bool AnimationEventsController::PassEndToNextClip(TrackEntry& entry, AnimationData& data)
{
    UnsubscribeFromEnd(entry);
    const auto& next = entry.Next();
    if (!next || next->IsEmpty())
        return false;
    if (Shows(*next, data)) // another animation's clip has its own handler
        SubscribeToEnd(*next, data);
    return true;
}

void AnimationEventsController::LateUpdate()
{
    // Frames go off and the queue is emptied before any end is handled. If handling one leads to
    // another end being queued, that one goes into the fresh list and switches frames on again.
    SetFrames(false);
    for (const EndedClip& ended : std::exchange(endedClips, {}))
        OnClipEnded(*ended.data, ended.name);
}

void AnimationEventsController::OnEventEnd(AnimationData& data)
{
    // Ends already queued for this animation are dropped, or LateUpdate would handle them a second
    // time.
    std::erase_if(endedClips, [&](const EndedClip& ended) { return ended.data == &data; });
    if (const auto entry = Controller().GetTrackEntry(data.Track()); entry && !PassEndToNextClip(*entry, data))
        OnClipEnded(data, entry->ClipName());
}

void AnimationEventsController::OnClipEnded(AnimationData& data, const std::string& clipName)
{
    const auto current = Controller().GetTrackEntry(data.Track());
    // True, for example, when a start clip has given way to the loop of the same animation: the
    // track shows a clip with the same main name, so nothing has ended.
    const bool goesOn = Controller().IsAnimationActive(data) && current && Shows(*current, data);
    if (goesOn)
        return;
    if (!ClipNames::Contains(clipName, ANIMATION_START) && !ClipNames::Contains(clipName, ANIMATION_LOOP))
        OnAnimationStopped(data);
    else if (data.Track() == TrackName::Item && (!current || current->IsEmpty()))
        OnUseCutOff(data);
}

/// The thing was taken away, or the avatar was picked up and may go on later.
void AnimationEventsController::OnUseCutOff(const AnimationData& data)
{
    if (Controller().IsAnimationPaused(TrackName::Item))
        Hands().EnableRotationFollowing(false);
    else
        ReturnToRest(data);
}

void AnimationEventsController::OnAnimationStopped(AnimationData& data)
{
    AnimationController& controller = Controller();
    const auto current = controller.GetTrackEntry(data.Track());
    const bool showsClip = current && !current->IsEmpty();
    if (showsClip && !Shows(*current, data))
        return; // another animation owns the track
    if (current)
        UnsubscribeFromEnd(*current);
    // The cleanup comes before the end actions and the return to rest, so anything these set up is
    // not reset by it.
    OnAnimationInterruptOrFinish(data);
    if (showsClip)
        Log::MessageFormat(LogArea::AvatarAnimations, "Animation stopped: {0}, {1} avatar:{2} {3}",
                           data.GetAnimationName(), current->ClipName(), avatar->OriginalID(), data.Track());

    data.ActivateActionsOnEnd(GetItemBase(data), *avatar);
    avatar->ParticlesController()->StopParticle(data.GetAnimationName());
    ReturnToRest(data);
}

/// What the avatar did before the animation goes on, unless another one has begun.
void AnimationEventsController::ReturnToRest(const AnimationData& data)
{
    AnimationController& controller = Controller();
    AnimationControllerExtensions::SetBlinkAnimation(controller);
    controller.TryPlayIdleAnimation();
    if (data.Track() == TrackName::Item && !controller.IsAnimationActive(TrackName::Item))
        Hands().EnableRotationFollowing(false);
    Hands().TryPlayFoodTruckAnimation();
    if (const AnimationData* emote = controller.GetActiveAnimationData(TrackName::Emote); emote && !data.IsEmoteLike())
        emote->TryPlayLinkedAnimations(*avatar);
}

void AnimationEventsController::OnAnimationInterruptOrFinish(AnimationData& data)
{
    // Compared first because a newer animation may already be recorded on this track, and its
    // record must stay.
    if (unfinished[data.Track()] == &data)
        unfinished[data.Track()] = nullptr;
    for (std::vector<Listener>& waiting = onAnimationInterruptionOrFinishActions[data.Track()]; !waiting.empty();) {
        // Copied out and erased before the call, so the listener may change the list. One that a
        // listener adds for this same track is still called in this pass.
        const Listener listener = waiting.front();
        waiting.erase(waiting.begin());
        listener(data);
    }
    ItemBase* recorded = data.GetItemBase(*avatar);
    if (recorded && data.HasSettingOfType<AnimationSettingDisableItemInteractions>())
        recorded->RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    // Held from here to the end, because the actions and layer changes in between could alter what
    // the lookup returns.
    const Ref<ItemBase> item = GetItemBase(data);
    if (item)
        item->StopParticles();
    data.ActivateActionsOnInterrupt(nullptr, *avatar);
    // A lower pose with its own layers forces the reset, so it happens even with a pet held or no
    // part order data.
    if (!data.HasSettingOfType<AnimationSettingDoNotResetLayersOnAnimationInterrupOrFinish>())
        ResetLayers(&data, HasLayersOfItsOwn(data));
    if (HasLayersOfItsOwn(data)) // a guitar is still played after getting up
        RestoreLayersOf(TrackName::Item, *this, &data);
    AvatarItemsController::FixItemPositionInHand(item.Get());
}

bool AnimationEventsController::TryAddAnimationInterruptOrFinishOneTimeListener(const Listener& listener,
                                                                                TrackName track)
{
    std::vector<Listener>& waiting = onAnimationInterruptionOrFinishActions[track];
    if (std::ranges::find(waiting, listener) != waiting.end())
        return false;
    waiting.push_back(listener);
    return true;
}

void AnimationEventsController::DisableLoopForItemAnimation()
{
    if (const auto entry = Controller().GetTrackEntry(TrackName::Item)) {
        entry->loop = false;
        Controller().AddEndingAnimation(TrackName::Item);
    }
}

// Draw layers

const std::vector<Ref<SortingGroup>>& AnimationEventsController::SkeletonPartsSortingGroups()
{
    // Built once on first use. Parts added to the separator later are not picked up, as the list
    // is filled only while empty.
    if (skeletonPartsSortingGroups.empty() && skeletonRenderSeparator)
        for (const Ref<engine::SkeletonPart>& part : skeletonRenderSeparator->Parts()) {
            auto& group = part->GetObject().GetOrAdd<SortingGroup>();
            group.SetOrder(part->Order());
            skeletonPartsSortingGroups.emplace_back(group);
        }
    return skeletonPartsSortingGroups;
}

void AnimationEventsController::ResetLayers(const AnimationData* data, bool force)
{
    if (!force && (!data || data->SkeletonPartOrderData().empty() || Hands().HasPet()))
        return;
    GetAction<EventHandleLayerChange>().StopFollowingParent();
    // With four parts the orders are 0, 5, 10 and 15, and order ends at 20. The left hand then
    // gets 21, above them all. The right hand gets 11, between the third and fourth part, or 21
    // while a pet is held.
    int order = 0;
    for (const Ref<SortingGroup>& group : SkeletonPartsSortingGroups()) {
        group->SetSortAtRoot(false);
        group->SetOrder(order);
        order += LAYER_STEP;
    }
    if (auto* left = Hands().LeftHandSortingGroup())
        left->SetSortingOrder(order + 1, false);
    if (auto* right = Hands().RightHandSortingGroup())
        right->SetSortingOrder(Hands().HasPet() ? order + 1 : RIGHT_HAND_LAYER, false);
    for (auto* group : {Hands().BothHandSortingGroup(), Hands().HeadPlacementSortingOrderController()})
        if (group)
            group->ResetValues();
    // Last, because the loop above has just overwritten the layers of the lower pose.
    RestoreLayersOf(TrackName::PoseLower, *this, data);
}

} // namespace VidorudIvode
