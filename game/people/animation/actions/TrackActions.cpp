/*
 * Turns an animation's side effects into calls on the avatar that plays it: pausing, stopping,
 * slowing or overriding its tracks, or switching its walking. The action assets are shared, so
 * ExecuteAction reads its settings but writes none of them, and takes its target from the avatar
 * argument. Each action's Fields visits the base class first, which adds the flag for repeated
 * runs.
 */
#include "game/people/animation/actions/TrackActions.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

void AnimationActionPauseAnimationTrack::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("trackName", trackName);
    f("pause", pause);
}

// Pausing takes the whole track in one call. Resuming goes animation by animation, so the paused
// list is filtered by track and those of other tracks are left alone.
void AnimationActionPauseAnimationTrack::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    AnimationController& controller = *avatar.GetAnimationController();
    if (pause)
        return controller.PauseAnimation(trackName);
    for (const engine::Ref<AnimationData>& paused : controller.GetPausedAnimations())
        if (paused->Track() == trackName)
            controller.TryUnpauseAnimation(*paused);
}

void AnimationActionSetTimeScaleByAvatarAlpha::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("multiplier", multiplier);
}

void AnimationActionSetTimeScaleByAvatarAlpha::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData& data)
{
    // Assigned, not multiplied in, so repeated runs do not add up. With multiplier 0.5, a height
    // value of 0.4 gives 1 - 0.2 = 0.8.
    if (const auto entry = avatar.GetAnimationController()->GetTrackEntry(data.Track()))
        entry->timeScale = 1 - avatar.AlphaValue() * multiplier;
}

void AnimationActionStopAnimation::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("animationData", animationData);
}

void AnimationActionStopAnimation::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    AnimationController& controller = *avatar.GetAnimationController();
    if (animationData && controller.IsAnimationActive(*animationData))
        controller.StopAnimation(*animationData, true);
}

void AnimationActionStopAnimationTrack::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("animationTrack", animationTrack);
}

void AnimationActionStopAnimationTrack::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    avatar.GetAnimationController()->StopAnimation(animationTrack, false);
}

void AnimationActionToggleCharacterWalkController::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("enable", enable);
}

void AnimationActionToggleCharacterWalkController::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    if (auto* walk = avatar.GetCharacterWalkController())
        walk->SetEnabled(enable);
}

void OverrideOffset::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("isAnyAnimationActive", isAnyAnimationActive);
    f("offsets", offsets);
    f("prefabNames", prefabNames);
}

void OverrideOffset::ExecuteAction(ItemBase*, SavableAvatar& avatar, AnimationData&)
{
    AnimationController& controller = *avatar.GetAnimationController();
    // Asked once before the loop, because the calls below start and stop animations and could
    // change the answer between two offsets.
    const bool applies = Applies(controller);
    std::vector<TrackName> stopped;
    for (const AnimationOffset& offset : offsets)
        if (applies && offset.Animation) {
            controller.TrySetAnimation(offset.track, offset.FullAnimationName(), true, false);
        } else if (!applies && std::ranges::count(stopped, offset.track) == 0) {
            // Offsets may share a track: those on A, A and B lead to two stops. An offset without
            // Animation is passed over when applying, but its track is still stopped here.
            stopped.push_back(offset.track);
            controller.StopAnimation(offset.track, false);
        }
}

bool OverrideOffset::Applies(const AnimationController& controller) const
{
    const ItemsContainer* seat = controller.Avatar().GetItemBase()->GetParentContainer();
    // Either reason is enough. A missing container or item leaves the decision to the animations;
    // with both lists empty the answer is false.
    return (seat && seat->SelfItem() && std::ranges::count(prefabNames, TemplateNameOf(*seat->SelfItem())) > 0) ||
           std::ranges::any_of(isAnyAnimationActive, [&](const engine::Ref<AnimationData>& animation) {
               return animation && controller.IsAnimationActive(*animation);
           });
}

void OverrideOffset::AnimationOffset::Fields(engine::FieldVisitor& f)
{
    f("Animation", Animation);
    f("TrackName", track);
    f("suffix", suffix);
}

} // namespace VidorudIvode
