/*
 * Keeps the slot for things that take both arms. When an item starts to be placed, both single
 * hands are emptied and the item's hold animation is forced onto its track, then handed to the
 * seek manager. Whether an item fits at all is read from its own animations, by the setting for
 * holding with both hands. When another animation of both arms ends, the hold is started again for
 * the item that is still in the container.
 */
#include "game/people/hands/BothHandsPlacement.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/SeekItemsManager.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

using Offers = ItemBaseAnimationsExtensions;

void BothHandsPlacement::Created()
{
    HandPlacementBase::Created();
    GetItemsContainer()->OnItemPlacementStart.Add(this, &BothHandsPlacement::OnItemPlacementStart);
    animationController->OnAnimationRemove.Add(this, &BothHandsPlacement::OnAnimationRemove);
}

bool BothHandsPlacement::CanInteractWith(ItemBase& item) const
{
    if (IsPlacementBlocked(item))
        return Refuse("Item placement is blocked");
    return !Share(Age(), AvatarAgeCategory::Baby) &&
           Offers::HasAnimationWithSettingOfType<AnimationSettingHoldWithBothHands>(item) &&
           HandPlacementBase::CanInteractWith(item);
}

bool BothHandsPlacement::IsAvatarPlacedInItemContainer(const ItemBase& item) const
{
    // True when the avatar itself is in a container that belongs to this item. It is then inside
    // the thing it would be holding, so no hold is played.
    const ItemsContainer* seat = selfItem->GetParentContainer();
    return seat && item.HasContainer(*seat);
}

AnimationData* BothHandsPlacement::HoldAnimationOf(ItemBase& item) const
{
    return Offers::TryGetAnimationWithSetting<AnimationSettingHoldWithBothHands>(item, Age());
}

void BothHandsPlacement::TryPlayBigHoldAnimation(ItemBase& item, bool skipStart)
{
    // Null is possible even for an accepted item: CanInteractWith looks for the setting alone,
    // while this lookup also passes the avatar's age.
    AnimationData* hold = HoldAnimationOf(item);
    if (!hold || IsAvatarPlacedInItemContainer(item))
        return;
    const AnimationData* active = animationController->GetActiveAnimationData(hold->Track());
    if (active && active->GetAnimationName() == AnimationName::BathingInTub &&
        animationController->GetAvatarState() == AvatarState::Sit)
        AnimationControllerExtensions::TryPlaySitAnimation(*animationController, true);
    // If the track is occupied, the start part is skipped whatever the caller asked for. This is
    // checked after the sit animation above, which may have changed the track.
    skipStart |= !animationController->IsTrackClear(hold->Track());
    if (const auto entry = animationController->ForcePlayAnimation(*hold, skipStart, true))
        entry->mixSeconds = 0;
    seekItemsManager->SetSeekAnimation(hold);
}

void BothHandsPlacement::OnItemPlacementStart(ItemBase& item, bool)
{
    AvatarItemsController& hands = animationController->Hands();
    // While SwitchItemsHands moves items between the slots, emptying the hands here could drop the
    // very things being moved.
    if (hands.IsSwitchingHands() || animationController->GetAvatarState() == AvatarState::CheckoutConveyer)
        return;
    // They were emptied when this item came near, but a second finger may have filled them again.
    for (const AnimatedBodyPart hand : {AnimatedBodyPart::LeftArm, AnimatedBodyPart::RightArm})
        hands.RemoveItemsFromHand(hand);
    TryPlayBigHoldAnimation(item, false);
}

/// After another animation of both arms, the hold comes back.
void BothHandsPlacement::OnAnimationRemove(AnimationData& removed)
{
    if (removed.BodyPart() != AnimatedBodyPart::BothArms || !HasItem())
        return;
    ItemBase* item = GetItemsContainer()->GetItems().back().Get();
    // The end of the hold itself must not start it again, hence the comparison with the removed
    // animation. If something else already plays on that track, it keeps it.
    if (item && HoldAnimationOf(*item) != &removed && !animationController->IsAnimationActive(removed.Track()))
        TryPlayBigHoldAnimation(*item, true);
}

} // namespace VidorudIvode
