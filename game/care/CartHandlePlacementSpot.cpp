/*
 * Lets an avatar dropped on a cart handle travel to a standing place and then take the cart in
 * hand. StartAction notes the avatar in interactingItems, sets the side and the facing, subscribes
 * to two of the avatar's events and starts the placement. Landing leads to HandOver, while a new
 * drag leads to StopWaitingFor, which undoes the subscriptions and the note. The list is shared by
 * all handles, so an avatar on its way to one is refused by the others.
 */
#include "game/care/CartHandlePlacementSpot.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

namespace {

const std::vector<TrackName> incompatibleAnimationTracks = {TrackName::PoseUpper, TrackName::PoseBody, TrackName::Item};

} // namespace

void CartHandlePlacementSpot::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placeSpot", placeSpot);
    f("visualFlipTransform", visualFlipTransform);
    f("actionMatchAvatarDirection", actionMatchAvatarDirection);
}

void CartHandlePlacementSpot::Created()
{
    PlacementBase::Created();
    if (ItemsContainer* container = GetItemsContainer()) // the handle keeps nothing
        container->OnItemPlaced.Add(this, [container](ItemBase& item) { container->RemoveItem(item); });
}

// The list outlives this handle. An entry left behind would keep its avatar counted as on its way,
// and every handle would go on refusing it.
void CartHandlePlacementSpot::Destroyed()
{
    std::erase_if(*interactingItems, [this](const Approach& way) { return !way.handle || way.handle == this; });
}

engine::Vec2 CartHandlePlacementSpot::GetPlacePos(ItemBase&) const { return placeSpot->GetTransform().Position().XY(); }

bool CartHandlePlacementSpot::CanInteractWith(ItemBase& item) const
{
    const auto* avatar = item.Get<SavableAvatar>();
    const bool isOnItsWay = std::ranges::count(*interactingItems, engine::Ref(item), &Approach::avatar) > 0;
    return avatar && !isOnItsWay && PlacementBase::CanInteractWith(item) && !selfItem->IsInsideContainer() &&
           !avatar->ItemController()->HasToddler();
}

// Two reversals cancel out: with an x scale of -1 and an inverted direction, true != true gives
// false, so the cart counts as not flipped. A missing reference counts as no reversal.
bool CartHandlePlacementSpot::IsCartFlipped() const
{
    const bool isMirrored = visualFlipTransform && visualFlipTransform->GetTransform().LocalScale().x < 0;
    return isMirrored != (actionMatchAvatarDirection && actionMatchAvatarDirection->InvertedDirection());
}

void CartHandlePlacementSpot::StartAction(ItemBase& item)
{
    if (!CanInteractWith(item))
        return;
    ItemDraggable& avatar = *item.As<ItemDraggable>();
    interactingItems->push_back({item, this});
    const bool isFlipped = IsCartFlipped();
    if (engine::Transform& spot = placeSpot->GetTransform(); visualFlipTransform)
        TransformExtensions::SetLocalPositionX(spot, std::copysign(spot.LocalPosition().x, isFlipped ? 1.0f : -1.0f));
    avatar.Get<FlipOnDragController>()->SetOrientation(!isFlipped);

    // The avatar owns these events, so it exists whenever they are raised.
    avatar.OnItemPlaced.Add(this, [this, &avatar](PlacementReactionData&) { HandOver(avatar); });
    avatar.GetDragController()->OnDraggingStarted.Add(this, [this, &avatar] { StopWaitingFor(avatar); });
    // GetPlacePos must be read after the spot has changed sides. The handlers are already added,
    // so a placement reported during this call would still reach HandOver.
    avatar.FindPlacementAtTargetPos(avatar.GetTransform().Position().XY(), GetPlacePos(avatar));
}

// Serves both endings of an approach. Entries whose avatar no longer exists are dropped along the
// way.
void CartHandlePlacementSpot::StopWaitingFor(ItemDraggable& avatar)
{
    avatar.OnItemPlaced.RemoveAll(this);
    avatar.GetDragController()->OnDraggingStarted.RemoveAll(this);
    std::erase_if(*interactingItems, [&](const Approach& way) { return !way.avatar || way.avatar == &avatar; });
}

void CartHandlePlacementSpot::HandOver(ItemDraggable& avatar)
{
    // Done before any check, so the avatar is free to approach a handle again even if the cart
    // cannot be handed over.
    StopWaitingFor(avatar);
    const SavableAvatar& person = *avatar.Get<SavableAvatar>();
    AvatarItemsController& hands = *person.ItemController();
    if (hands.HasToddler() || selfItem->IsDragging() || selfItem->IsInsideContainer()) // another finger was quicker
        return;
    // The hands are emptied before the cart is added, since doing it afterwards would take the
    // cart away again.
    hands.RemoveAllHeldItems();
    hands.RemoveStylingItemsWithIncompatibleAnimations(incompatibleAnimationTracks);
    person.GetAnimationController()->StopAnimation(TrackName::Item, false);
    selfItem->As<ItemDraggable>()->StopActivePlacementInteraction();
    hands.AddItemToHand(*selfItem, AnimatedBodyPart::LeftArm);
}

} // namespace VidorudIvode
