/*
 * Turns a drop on the mouth into an action of the left hand. CanInteractWith asks the avatar, its
 * animations and the hand whether they are free, and whether the item has a mouth animation at
 * all. StartAction then empties the left arm and passes the item on to the hand placement, which
 * plays that animation.
 */
#include "game/people/hands/MouthPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/hands/HandPlacement.h"
#include "game/placement/MakingRoom.h"

namespace VidorudIvode {

void MouthPlacement::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("avatarItemsController", avatarItemsController);
    f("animationController", animationController);
    f("handPlacement", handPlacement);
}

void MouthPlacement::Validate()
{
    PlacementBase::Validate();
    AutoSerializerItems::Fill(*this, avatarItemsController, animationController);
}

bool MouthPlacement::CanInteractWith(ItemBase& item) const
{
    // The last term is a lookup used as a yes or no: an item without a mouth animation is refused
    // even when the hand is free.
    return !item.IsAvatar() && !avatarItemsController->HasPet() &&
           animationController->GetAvatarState() != AvatarState::CheckoutConveyer &&
           !AnimationControllerExtensions::IsBothHandAnimationActive(*animationController) &&
           !handPlacement->BlockInteraction && !MakingRoom::IsGoingOnAt(*handPlacement) && // it drops this very item
           !handPlacement->IsKeptFull() && !avatarItemsController->HoldsWorkOf(item) &&
           PlacementBase::CanInteractWith(item) &&
           avatarItemsController->GetAnimationDataWithSetting<AnimationSettingPlayOnPlacedInMouth>(item);
}

// Answers with the item's own position, so the mouth asks for no move.
engine::Vec2 MouthPlacement::GetPlacePos(ItemBase& item) const { return item.GetTransform().Position().XY(); }

void MouthPlacement::StartAction(ItemBase& item)
{
    // Stop the hand's animation too, or its events would reach the dropped item.
    const AnimationData* active = animationController->GetActiveAnimationData(TrackName::Item);
    if (active && active->BodyPart() == AnimatedBodyPart::LeftArm)
        animationController->TryStopActiveAnimation(*active, false);
    // Has to come before the next call, so that the old item is out of the hand when the new one's
    // animation starts.
    avatarItemsController->RemoveItemsFromHand(AnimatedBodyPart::LeftArm);
    handPlacement->PlayItemAnimationWithSetting<AnimationSettingPlayOnPlacedInMouth>(item);
}

} // namespace VidorudIvode
