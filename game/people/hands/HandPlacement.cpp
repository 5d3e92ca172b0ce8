/*
 * Decides whether a single hand takes an item, which other slot should take it instead, and how
 * the arm is posed meanwhile. CanInteractWith and StartAction both ask RedirectTarget, so an item
 * is accepted here only if the slot that would really get it accepts it too. The events joined in
 * Created update the drawing order and the arm as items come and go. PlaceAndPlay marks one item
 * as awaited, which exempts it from redirection in StartAction, and its arrival then starts the
 * animation that the finder picks.
 */
#include "game/people/hands/HandPlacement.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/animation/events/EventHandleLayerChange.h"
#include "game/people/body/CharacterDragAnimationsController.h"
#include "game/people/hands/BothHandsPlacement.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/hands/SeekItemsManager.h"
#include "game/placement/LettingGo.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

using Offers = ItemBaseAnimationsExtensions;

namespace {

constexpr double kSecondsAfterDrag = 0.5; // an avatar that was just put down takes nothing

/// Such as an umbrella: from a hand that hangs down, it would hide part of the face.
bool ReachesFace(ItemBase& held)
{
    constexpr float kFace = 2.2f; // above the hand
    const auto* item = held.As<ItemDraggable>();
    const HandPlacementPivot pivot = item ? item->GetHandPlacementPivot() : HandPlacementPivot::Top;
    // The share of the item's height that is above the hand: all of it for a bottom pivot, none
    // for a top one, half otherwise. Without an offset, an item 3 high reaches 3 when held by its
    // bottom and counts, but 1.5 when held by its middle and does not.
    const float above = pivot == HandPlacementPivot::Bottom ? 1 : pivot == HandPlacementPivot::Top ? 0 : 0.5f;
    return item && above * item->GetBoundsCollider()->GetSize(false).y + item->CustomHandPlacementOffset().y > kFace;
}

} // namespace

void HandPlacement::Fields(engine::FieldVisitor& f)
{
    HandPlacementBase::Fields(f);
    f("redirectHandPlacement", redirectHandPlacement);
    f("characterDragAnimationsController", characterDragAnimationsController);
    f("bothHandsPlacement", bothHandsPlacement);
    f("asideAnimation", asideAnimation);
    f("raisedAnimation", raisedAnimation);
}

void HandPlacement::Validate()
{
    HandPlacementBase::Validate();
    AutoSerializerItems::Fill(*this, characterDragAnimationsController, bothHandsPlacement);
}

void HandPlacement::Created()
{
    HandPlacementBase::Created();
    OnItemPlaced.Add(this, &HandPlacement::PlayAnimationOnItemPlaced);
    OnItemPlaced.Add(this, [this](ItemBase& item) {
        // The holder's own seat, if it has one. A container without an item of its own has nothing
        // to turn.
        const ItemsContainer* seat = selfItem->GetParentContainer();
        if (item.IsAvatar() && seat && seat->SelfItem())
            TurnToShowChildren(*seat->SelfItem());
    });
    GetItemsContainer()->OnItemPlaced.Add(this, &HandPlacement::BringPetToFront); // a restored pet has no flight
    // Joined to two events, so it may run twice for one removal, and the avatar's event also
    // reports items from the other hands. The comparison keeps those from ending a wait for a
    // different item.
    const auto letGo = [this](ItemBase& item) {
        if (awaitedItem == &item) // snatched in flight
            awaitedItem = nullptr;
        if (item.GetItemType() == ItemType::Pet)
            animationController->Hands().RightHandSortingGroup()->SetSortingOrder(
                AnimationEventsController::RIGHT_HAND_LAYER, false);
    };
    GetItemsContainer()->OnItemRemoved.Add(this, letGo);
    animationController->Hands().OnItemRemovedEvent.Add(this, letGo); // a dropped item leaves the container silently
    // These are the moments at which the arm's pose can change: an item comes or goes, the
    // avatar's placement offers other animations, or an animation ends and leaves its track free.
    // The events pass different arguments, so the lambda takes whatever comes and MoveArm reads
    // the state afresh.
    const auto moveArm = [this](auto&&...) { MoveArm(); };
    GetItemsContainer()->OnItemPlaced.Add(this, moveArm);
    animationController->Hands().OnItemRemovedEvent.Add(this, moveArm);
    animationController->Hands().OnPlacementAnimationChange.Add(this, moveArm);
    animationController->OnAnimationRemove.Add(this, moveArm);
}

ActionBlockPlacements::BlockedPlacements HandPlacement::GetPlacementType() const
{
    return ActionBlockPlacements::BlockedPlacements::HandPlacement;
}

PlacementReactionData& HandPlacement::GetPlacementReactionData(float fallDistance, bool isAvatar)
{
    Reaction().animationController = animationController;
    return HandPlacementBase::GetPlacementReactionData(fallDistance, isAvatar);
}

// Accepting

bool HandPlacement::CanInteractWith(ItemBase& item) const
{
    if (!SuitsAge(item))
        return false;
    if (bothHandsPlacement && bothHandsPlacement->HasItem())
        return Refuse("Both hands placement has item, cannot place item in single hand");
    // After a drag that ended at 10.0 seconds, the hand still refuses at 10.4 and takes things
    // again from 10.5.
    if (engine::Time::SinceStart() - characterDragAnimationsController->LastDragEndTime() < kSecondsAfterDrag)
        return Refuse("Too soon after drag action");
    if (Offers::HasAnimationWithSettingOfType<AnimationSettingHoldWithBothHands>(item))
        return Refuse("Item should be held with both hands, redirecting to both hands placement");
    if (IsPlacementBlocked(item))
        return Refuse("Item placement is blocked");
    if (SavableItemExtensions::IsAdult(item.GetSavableItem()))
        return Refuse("Adult item cannot be placed in hand ");
    if (animationController->Hands().AvatarHandsAreBlocked())
        return Refuse("Avatar hands are blocked for item " + item.Name());
    if (animationController->GetAvatarState() == AvatarState::AvatarSelection &&
        Offers::HasAnimationWithSettingOfType<AnimationSettingDropItemFromCharacterSelection>(item))
        return Refuse("Cannot place item in hand while in Avatar Selection state");
    // A handover that is not just making room. An arm that helps the other hand refuses what comes
    // from it, unless it comes out of this very hand.
    const bool isMadeOrUnpacked = HandingOver::IsGoingOn() && !MakingRoom::IsGoingOn();
    if (isMadeOrUnpacked && !HandingOver::IsFrom(*this) && animationController->Hands().IsBusy(BodyPart()))
        return Refuse("This hand helps to use what the other one holds");
    if (animationController->IsHandBlockedByAnimation(BodyPart()))
        return Refuse(BodyPart() == AnimatedBodyPart::RightArm
                          ? "Right hand placements are blocked by current animation"
                          : "Left hand placements are blocked by current animation");
    // Accepting an item that the needed hand refuses would leave it in the air.
    const HandPlacementBase* needed = RedirectTarget(item);
    if (needed && !needed->CanInteractWith(item))
        return Refuse("Redirect hand placement cannot interact with item " + item.Name());
    // This check and the next concern only an item that would stay in this hand. If another slot
    // is needed, that slot has just answered for itself.
    if (!needed && animationController->Hands().HoldsWorkOf(item, BodyPart()))
        return Refuse("This hand keeps what was filled from " + item.Name());
    if (!needed && !animationController->Hands().CanCarry(item, BodyPart()))
        return Refuse("The arm is busy and cannot carry " + item.Name());
    return HandPlacementBase::CanInteractWith(item);
}

/// A baby takes only what it has an animation for in this hand.
bool HandPlacement::SuitsAge(ItemBase& item) const
{
    // Anyone who is not a baby passes at once, without a look at the item's animations.
    return !Share(Age(), AvatarAgeCategory::Baby) ||
           std::ranges::any_of(Offers::GetAvailableAnimationsFromItem(item, *animationController, false),
                               [this](const Ref<AnimationData>& data) { return data->BodyPart() == BodyPart(); });
}

HandPlacementBase* HandPlacement::GetCorrectHandPlacement(const AnimationData& data) const
{
    if (data.BodyPart() == AnimatedBodyPart::BothArms)
        return bothHandsPlacement.Get();
    // Returned for any single hand, even if the animation names this one. RedirectTarget sorts
    // that out by comparing the body parts: for a left arm animation asked of the left hand, the
    // right hand comes back, does not match, and the item stays.
    return redirectHandPlacement.Get();
}

bool HandPlacement::ShouldRedirectToOtherHandPlacement(ItemBase& item) const
{
    return redirectHandPlacement &&
           std::ranges::any_of(item.InteractionAnimations(), [this](const Ref<AnimationData>& data) {
               // Held with both hands, yet belonging to a single arm that is not this one. Such an
               // item goes to the other hand before any other rule is looked at, even if that hand
               // is full.
               return data->HoldWithBothHands() && data->BodyPart() != BodyPart();
           });
}

/// The hand that must take the item instead of this one, or null.
HandPlacementBase* HandPlacement::RedirectTarget(ItemBase& item) const
{
    if (ShouldRedirectToOtherHandPlacement(item))
        return redirectHandPlacement.Get();
    const auto* bound = Offers::TryGetAnimationWithSetting<AnimationSettingCanOnlyBePlacedInAnimatedHand>(item, Age());
    const AvatarItemsController& hands = animationController->Hands();
    // If this hand holds what was filled from the item, such as a cup from a bottle, the item goes
    // to the empty hand and the cup stays where it is.
    if (redirectHandPlacement && !redirectHandPlacement->HasItem() && hands.HoldsWorkOf(item, BodyPart()))
        return redirectHandPlacement.Get();
    HandPlacementBase* other = bound ? GetCorrectHandPlacement(*bound) : nullptr;
    // Nothing to redirect if no animation binds the item to a hand, or if the slot found is not
    // the one that the animation names.
    if (!other || other->BodyPart() != bound->BodyPart())
        return nullptr;
    const bool isThing = !item.IsAvatar() && item.GetItemType() != ItemType::Pet;
    const bool carriesChild = bound->BodyPart() == AnimatedBodyPart::RightArm && hands.HasToddler();
    const bool isKept = other->IsKeptFull() || hands.HoldsWorkOf(item, bound->BodyPart());
    // A toddler blocks the right arm, and a hand that must keep its contents blocks itself. A
    // thing bound to the right arm but dropped on the left hand therefore stays in the left while
    // a toddler is carried. Avatars and pets are still sent to the arm that they are bound to, and
    // the slot for both arms is not held back by its own contents.
    const bool isArmTaken = carriesChild || (other == redirectHandPlacement.Get() && isKept);
    return isThing && isArmTaken ? nullptr : other; // who has one hand left uses it for everything
}

void HandPlacement::StartAction(ItemBase& item)
{
    // An awaited item stays with this hand, because PlaceAndPlay has chosen it on purpose.
    HandPlacementBase* other = awaitedItem == &item ? nullptr : RedirectTarget(item);
    if (!other)
        HandPlacementBase::StartAction(item);
    else if (other->CanInteractWith(item))
        item.StartInteractionFromOutside(*other); // registered, so that a pick-up ends the flight
}

/// A pet is cradled in front of the chest; other items in the right hand are drawn behind the body.
void HandPlacement::BringPetToFront(ItemBase& item)
{
    if (item.GetItemType() == ItemType::Pet)
        animationController->Hands().RightHandSortingGroup()->SetSortingOrder(
            EventHandleLayerChange::GetFrontLayerOrder(animationController->Events()), false);
}

engine::Routine HandPlacement::PlaceToAvailablePosCoroutine(Ref<ItemDraggable> item, Vec2 target)
{
    // Done before the flight, so that the pet is already in front while it moves towards the hand.
    BringPetToFront(*item);
    return HandPlacementBase::PlaceToAvailablePosCoroutine(item, target);
}

bool HandPlacement::IsBehindFurniture() const
{
    // Null when the avatar's placement neither plays nor forbids animations, and the hands then
    // count as visible.
    const PlacementReactionData* place = animationController->Hands().TryGetPlacementReactionData();
    return place && place->hidesHands;
}

bool HandPlacement::IsHeldAside(ItemBase& item) const
{
    // Without a clip for it, this hand holds nothing aside, not even what would reach the face.
    if (asideAnimation.empty())
        return false;
    return ReachesFace(item) ||
           std::ranges::any_of(animationController->Hands().TryGetPlacementAnimationData(),
                               [](const Ref<AnimationData>& data) {
                                   // On such a placement every item is held aside, whatever its
                                   // size.
                                   return data && data->HasSettingOfType<AnimationSettingHandsOnBar>();
                               });
}

Vec2 HandPlacement::GetMiddleOf(ItemBase& item) const
{
    const bool isAside = IsHeldAside(item);
    // With the arm in its usual pose, the base class knows the middle. The estimate below is for
    // an arm that MoveArm poses.
    if (!isAside && !IsBehindFurniture())
        return HandPlacementBase::GetMiddleOf(item);
    const Vec2 hand = isAside ? Vec2{0.3f, 0.4f} : Vec2{0.3f, 0.45f}; // of the height
    const bool isFlipped = animationController->Hands().GetAvatarPlaceholder().IsFlipped();
    // The side on which this arm appears: the right arm is at plus x and the left at minus x, and
    // a flipped avatar swaps them. For an avatar 4 high and not flipped, an item held aside in the
    // right hand is 1.2 to the side and 1.6 above the avatar's position.
    const float side = isFlipped == (BodyPart() == AnimatedBodyPart::LeftArm) ? 1.0f : -1.0f;
    const float height = selfItem->GetBoundsCollider()->GetSize(false).y;
    return selfItem->GetTransform().Position().XY() + Vec2{side * hand.x, hand.y} * height;
}

bool HandPlacement::Reaches(ItemDraggable& item, Vec2 at) const
{
    constexpr float kBelow = 0.3f;
    // Where the item's middle would be if the item stood at that point. Its position need not be
    // its centre, so the present distance between the two is added.
    const Vec2 middle = at + item.GetBoundsCollider()->GetCenterPos() - item.GetTransform().Position().XY();
    // Only behind furniture is there a lower limit, and avatars are exempt from it. If the raised
    // hand is at height 5, the item's middle must be above 4.7.
    return item.IsAvatar() || !IsBehindFurniture() || middle.y > GetMiddleOf(item).y - kBelow;
}

/// Both tracks lie under what is done with things. BabyHold also lies over the pose of a handlebar, but a child on the
/// right arm takes it over, which happens behind a counter too.
void HandPlacement::MoveArm()
{
    const bool isHidden = IsBehindFurniture(), isLeft = BodyPart() == AnimatedBodyPart::LeftArm;
    const bool isAside = std::ranges::any_of(GetItemsContainer()->GetItems(),
                                             [this](const Ref<ItemBase>& item) { return item && IsHeldAside(*item); });
    // At most one of the three conditions holds at a time. An item held aside takes precedence
    // over the raised arm, and being hidden decides its track. An empty hand is not raised. All
    // three calls are made each time, because a condition that has become false is what ends its
    // clip.
    PlayWhile(isAside && !isHidden, asideAnimation, TrackName::BabyHold);
    PlayWhile(isAside && isHidden, asideAnimation, TrackName::RampAnimations);
    PlayWhile(!isAside && isHidden && HasItem(), raisedAnimation,
              isLeft ? TrackName::RampAnimations : TrackName::BabyHold);
}

void HandPlacement::PlayWhile(bool isWanted, const std::string& clip, TrackName track)
{
    constexpr float kMix = 0.2f;
    const auto current = animationController->GetTrackEntry(track);
    if (isWanted && !animationController->IsAnimationActive(track))
        animationController->TrySetAnimation(track, clip, true, false);
    else if (current && !current->IsEmpty() && current->ClipName() == clip)
        animationController->SetEmptyAnimation(track, kMix);
}

// Taking an item to use it at once

void HandPlacement::PlaceAndPlay(ItemBase& item, AnimationFinder finder)
{
    // Both fields must be set before the interaction starts, since StartAction compares the item
    // with the awaited one and the placed event calls the finder.
    awaitedItem = item; // never redirected: the animation moves it to the hand that it needs
    findAwaitedAnimation = finder;
    item.StartInteractionFromOutside(*this);
}

void HandPlacement::PlayAnimationOnItemPlaced(ItemBase& item)
{
    if (awaitedItem != &item)
        return;
    // Cleared before anything else, so that one request plays at most once, even if no animation
    // is found.
    awaitedItem = nullptr;
    // The finder is a method of AvatarItemsController, called here on this avatar's hands. It must
    // get the item as it arrived, before Unwrap replaces it.
    AnimationData* animation = (animationController->Hands().*findAwaitedAnimation)(item);
    if (!animation)
        return;
    // Unpacking can leave the hand empty. The animation then keeps the item that it already had.
    if (ItemBase* used = Unwrap(item))
        animation->SetItemBase(used, animationController->Avatar());
    seekItemsManager->DisableHandOverriding();
    animationController->PlayAnimation(*animation);
}

/// A packed item is replaced by what is in it. Returns what the hand holds afterwards.
ItemBase* HandPlacement::Unwrap(ItemBase& item) const
{
    auto* replace = item.As<ItemDraggable>()->GetClickActionOfType<ClickActionReplace>();
    if (!replace)
        return &item;
    replace->ExecuteActionFromOutside();
    // The action does not return what it made, so the hand is searched for it, and the name None
    // accepts any item. Null is passed on: the position fix ignores it and the caller checks for
    // it.
    ItemBase* unpacked = animationController->Hands().GetItemFromHand(BodyPart(), AnimationName::None);
    AvatarItemsController::FixItemPositionInHand(unpacked);
    return unpacked;
}

} // namespace VidorudIvode
