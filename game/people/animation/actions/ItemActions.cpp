/*
 * Animation actions that carry an animation over to the item it is about: its state, direction,
 * clips, particles or visibility. Those that need a helper on the item look it up on each run and
 * skip that step when there is none. The ending and looping actions share a lookup that falls back
 * to the avatar's seat, while the persistent one goes back to the avatar's own animation
 * controller.
 */
#include "game/people/animation/actions/ItemActions.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/actions/StateEffects.h"
#include "game/items/clicks/ClickActionRandomStateToggle.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/feedback/ClickActionPlayParticles.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/ItemParts.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HeldItemActions.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/placement/PlacementBase.h"

#include <cmath>

namespace VidorudIvode {

namespace {

// Finds the clip player of the given item; the seat counts only when there is no item. In that
// case the item that owns the seat's target placement is used, for example the chair under the
// avatar. If neither exists, the error is logged and the lookup still runs with null, so callers
// test the result before using it.
ActionPlayItemAnimation* ClipsOfItemOrSeat(const ItemBase* item, const SavableAvatar& avatar)
{
    const PlacementReactionData* seat = avatar.ItemController()->TryGetPlacementReactionData();
    if (!item && seat && seat->TargetPlacement)
        item = seat->TargetPlacement->SelfItem();
    if (!item)
        engine::LogError("ExecuteAction   currentItem == null: _currentItem == null");
    return ActionOf<ActionPlayItemAnimation>(item);
}

} // namespace

void AnimationActionChangeState::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("state", state);
}

void AnimationActionChangeState::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    if (auto* states = ClickActionOf<ClickActionStateChanger>(item))
        states->SetClickState(state, false);
}

void AnimationActionInvertDirection::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    // A direction action on the item takes precedence. Otherwise the item is mirrored through its
    // X scale, made negative from the absolute value: 1.5 and -1.5 both give -1.5, so running this
    // branch twice equals running it once.
    if (auto* direction = ActionOf<ActionMatchAvatarDirection>(item))
        direction->ChangeDirection();
    else if (item)
        TransformExtensions::SetScaleX(item->GetTransform(), -std::abs(item->GetTransform().LocalScale().x));
}

void AnimationActionPlayAnimationOnPlacedInHand::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    if (!item)
        engine::LogError("AnimationActionPlayAnimationOnPlacedInHand: current item is null");
    else if (auto* clip = item->GetActionOfType<ActionPlayAnimationOnPlacedInHand>())
        clip->TryPlayPlacedInHandAnimation();
}

void AnimationActionPlayItemEndingAnimation::ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData&)
{
    if (auto* clips = ClipsOfItemOrSeat(item, avatar))
        clips->StartEndingAnimation();
}

void AnimationActionPlayItemLoopingAnimation::ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData&)
{
    if (auto* clips = ClipsOfItemOrSeat(item, avatar))
        clips->StartLoopingAnimation();
}

void AnimationActionPlayItemPersistentAnimation::ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData&)
{
    // The animation comes from the item's own animations, picked by its
    // AnimationSettingPersistOnDrag setting and not by name.
    AnimationData* persistent =
        item ? ItemBaseAnimationsExtensions::TryGetAnimationWithSetting<AnimationSettingPersistOnDrag>(*item) : nullptr;
    // The warning covers two cases: no item at all, or an item without such an animation, whose
    // name is then printed. The start clip is skipped because the avatar returns to this animation
    // rather than beginning it.
    if (!persistent)
        engine::LogWarning("ExecuteAction   currentItem == null: {}", item ? item->Name() : "_currentItem == null");
    else if (avatar.ItemController()->GetActiveItem(*persistent)) // taking the item away also ends an animation
        avatar.GetAnimationController()->PlayAnimation(*persistent, {.skipStart = true});
}

void AnimationActionPlayParticles::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    // Particles can hang on an item action, on a click action or on both, so the two lookups are
    // independent and neither rules out the other.
    if (auto* particles = ActionOf<ActionPlayParticles>(item))
        particles->StartAction(*item);
    if (auto* onTap = ClickActionOf<ClickActionPlayParticles>(item))
        onTap->StartPlayingFromOutside();
}

// Goes through the same two places as the starting action; keep the pair in step, or particles
// begun by one would not be reached by the other.
void AnimationActionStopParticles::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    if (auto* particles = ActionOf<ActionPlayParticles>(item))
        particles->StopAction(*item);
    if (auto* onTap = ClickActionOf<ClickActionPlayParticles>(item))
        onTap->StopPlayingFromOutside();
}

void AnimationActionSetItemActive::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("setActive", setActive);
}

// Acts on the item's whole object. setActive starts out false, so hiding is the default and
// showing has to be configured.
void AnimationActionSetItemActive::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    if (item)
        item->GetObject().SetActive(setActive);
}

void AnimationActionSetRandomStateToggle::Fields(engine::FieldVisitor& f)
{
    AnimationActionBase::Fields(f);
    f("shouldReset", shouldReset);
}

// The choice is fixed for each configured action, so switching a toggle on and later off takes two
// actions, one with shouldReset and one without.
void AnimationActionSetRandomStateToggle::ExecuteAction(ItemBase* item, SavableAvatar&, AnimationData&)
{
    if (auto* toggle = ClickActionOf<ClickActionRandomStateToggle>(item))
        shouldReset ? toggle->ResetStates() : toggle->ExecuteRandomState();
}

} // namespace VidorudIvode
