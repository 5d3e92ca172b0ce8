/*
 * Makes a hand follow a dragged item by overriding a bone of the avatar's skeleton.
 * CanInteractWith settles whether this hand, the other or neither reaches. StartAction plays the
 * item's own seek animation or else takes over the bone, which Update moves towards the item and,
 * once the seek has ended, fades back to the animation. Both hands share the seek animation
 * through SeekItemsManager, and the last one to stop ends it. Init has to run before the first
 * action, because starting and stopping use the manager unchecked.
 */
#include "game/people/hands/SeekItemController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneHandle.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/SeekItemsManager.h"
#include "game/people/reactions/ItemMarkers.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::BoneHandleMode;
using engine::Vec2;

namespace VidorudIvode {

using Offers = ItemBaseAnimationsExtensions;

namespace {

constexpr float SEEK_DISTANCE_OFFSET = 0.75f; // further behind than this, no seek animation
// Used twice: ahead of the avatar it divides the work between the hands, and negated it is how far
// behind the left hand must be to keep its flipped pose.
constexpr float HAND_FLIP_OFFSET = 0.79f;
constexpr float SEEK_SPEED = 7;
constexpr float RETURN_ALPHA_DURATION = 0.55f;
constexpr float kReturnDuration = 0.3f;

/// Logs the reason and returns `accepts`.
bool Answer(bool accepts, const std::string& reason)
{
    Log::Message(reason, LogArea::AvatarHandPlacement);
    return accepts;
}

} // namespace

void SeekItemController::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("skeletonUtilityBone", skeletonUtilityBone);
    f("itemsContainer", itemsContainer);
    f("animationController", animationController);
    f("allowPet", allowPet);
    f("animatedBodyPart", animatedBodyPart);
    f("otherHandController", otherHandController);
    f("seekCollider", seekCollider);
    f("returnAlphaCurve", returnAlphaCurve);
    f("flippedHandAnimation", flippedHandAnimation);
}

void SeekItemController::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Fill(*this, animationController);
}

void SeekItemController::Init(SeekItemsManager& manager) { seekItemsManager = manager; }

// Whether to reach

ActivateTime SeekItemController::GetActivateTime() const
{
    // A hand that holds something waits for the end of the drag. One that is already seeking stays
    // with WhileDragging, even if its container fills meanwhile.
    return itemsContainer->HasItemsInside() && !isActionActive ? ActivateTime::OnDragFinish
                                                               : ActivateTime::WhileDragging;
}

// The first check that fails decides. Where the answer is isSought, the item already being sought
// is accepted on the spot, so the later checks, including the one for dragging, don't apply to it.
bool SeekItemController::CanInteractWith(ItemBase& other) const
{
    const bool isSought = item == &other; // some refusals let a running seek go on
    if (Share(animationController->Avatar().GetAvatarAgeCategory(), AvatarAgeCategory::Baby))
        return false;
    if (other.HasActionOfType<ActionBlockPlacementToHand>())
        return Answer(false, "Blocked by ActionBlockPlacementToHand");
    if (!IsAllowedItemType(other))
        return Answer(false, "Not allowed item type");
    if (AnimationControllerExtensions::IsBothHandAnimationActive(*animationController))
        return Answer(isSought, "Both hand animation active");
    if (CannotSeekWithBothHands(other))
        return Answer(isSought, "Cannot seek with both hands");
    if (IsLeftToOtherHand(other))
        return Answer(false, "Not facing item");
    if (itemsContainer->HasItemsInside())
        return Answer(false, "Items container is not empty");
    if (animationController->Hands().AvatarHandsAreBlocked())
        return Answer(isSought, "Avatar hands are blocked");
    if (other.HasActionOfType<ActionDisableItemSeekAnimation>())
        return Answer(false, "Blocked by ActionDisableItemSeekAnimation");
    if (animationController->IsHandBlockedByAnimation(animatedBodyPart))
        return Answer(false, "Hand placement blocked by animation");
    if (IsAvatarPlacedIn(other))
        return Answer(false, "Avatar placed in item container");
    return other.As<ItemDraggable>() && other.IsDragging();
}

bool SeekItemController::IsAllowedItemType(const ItemBase& other) const
{
    if (SavableItemExtensions::IsAdult(other.GetSavableItem()))
        return Answer(false, "Adult item cannot be placed in hand " + other.Name() + " in: " + selfItem->Name());
    // Only pets depend on the hand's settings: they need allowPet and an avatar that is not at the
    // checkout conveyer.
    return other.GetItemType() != ItemType::Pet ||
           (allowPet && animationController->GetAvatarState() != AvatarState::CheckoutConveyer);
}

bool SeekItemController::CannotSeekWithBothHands(ItemBase& other) const
{
    const AvatarAgeCategory age = animationController->Avatar().GetAvatarAgeCategory();
    if (!Offers::TryGetAnimationWithSetting<AnimationSettingHoldWithBothHands>(other, age))
        return false;
    // Such an item needs the other hand as well, so a full other hand rules it out. If both hands
    // are full this is false, and the caller's container check refuses the item instead.
    return (otherHandController->itemsContainer->HasItemsInside() && !itemsContainer->HasItemsInside()) ||
           (animationController->GetAvatarState() == AvatarState::Sit &&
            animationController->IsAnimationActive(AnimationName::BathingInTub));
}

/// The right hand takes what is far ahead, the left hand the rest, as long as that hand is free.
bool SeekItemController::IsLeftToOtherHand(ItemBase& other) const
{
    const float ahead = DistanceAhead(other.GetTransform());
    const bool suitsOtherHand =
        animatedBodyPart == AnimatedBodyPart::LeftArm ? ahead > HAND_FLIP_OFFSET : ahead < HAND_FLIP_OFFSET;
    // This asks the other hand's CanInteractWith, which comes back to this method, but the two
    // can't call each other forever. At 1.0 ahead the left hand asks the right one, for which 1.0
    // is not below 0.79, so it doesn't ask back. At exactly 0.79 neither asks.
    return suitsOtherHand && otherHandController->CanInteractWith(other);
}

bool SeekItemController::IsAvatarPlacedIn(const ItemBase& other) const
{
    // True if the avatar sits in a container of this very item, such as a chair dragged along with
    // its sitter. An avatar without a parent container gets false.
    const ItemsContainer* seat = selfItem->GetParentContainer();
    return seat && other.HasContainer(*seat);
}

/// Along the avatar's facing; negative behind it.
float SeekItemController::DistanceAhead(const engine::Transform& transform) const
{
    // With the avatar at x 4 and the item at x 3 this is -1: behind an avatar that is not flipped,
    // but 1 ahead of a flipped one.
    const float right = transform.Position().x - selfItem->GetTransform().Position().x;
    return animationController->Hands().GetAvatarPlaceholder().IsFlipped() ? -right : right;
}

// Starting and stopping

void SeekItemController::StartAction(ItemBase& other)
{
    // A repeated start for the same item must not play its animation or set the hand pose again. A
    // different item passes and takes the hand over.
    if (isActionActive && item == &other)
        return;
    item = other;
    // Breaks off a glide back that may still be running from the previous seek.
    isReturningToInitialPos = false;
    isActionActive = true;
    SetFrames(true);
    // The item's animation moves the arm itself, so the bone must follow it rather than be
    // overridden.
    if (TryPlayCustomSeekAnimation(other))
        return SetFollowBoneMode();
    if (!otherHandController->IsActionActive()) // else that hand's animation would never be stopped
        seekItemsManager->SetSeekAnimation(nullptr);
    TakeOverBone();
    if (!flippedHandAnimation.empty()) {
        animationController->TrySetAnimation(TrackName::OverrideHandAnimations, flippedHandAnimation, true, false);
        isHandAnimationActive = true;
    }
}

bool SeekItemController::TryPlayCustomSeekAnimation(ItemBase& other)
{
    const AvatarAgeCategory age = animationController->Avatar().GetAvatarAgeCategory();
    AnimationData* seek = Offers::TryGetAnimationWithSetting<AnimationControllerIsSeekAnimation>(other, age);
    // An item 1 unit behind the avatar is past the limit of 0.75, so the hand reaches for it by
    // its bone instead.
    if (!seek || IsAvatarPlacedIn(other) || DistanceAhead(other.GetTransform()) < -SEEK_DISTANCE_OFFSET ||
        animationController->GetAvatarState() == AvatarState::CheckoutConveyer)
        return false;
    seekItemsManager->SetSeekAnimation(seek);
    // An animation that is already playing is not restarted, and the false makes the caller move
    // the bone.
    if (animationController->IsAnimationActive(*seek))
        return false;
    // CanInteractWith looked only at this hand's container, so the other hand may still hold
    // something.
    animationController->Hands().RemoveAllHeldItems();
    animationController->PlayAnimation(*seek, {.tryStop = true, .skipEnding = true});
    AnimationControllerExtensions::TryPlaySitAnimation(*animationController, false);
    return true;
}

void SeekItemController::StopAction(ItemBase& other)
{
    if (item == &other) // else a second finger's item has taken the hand over
        StopSeeking();
}

void SeekItemController::StopSeeking()
{
    // Cleared before the manager is asked, so that HasActiveActions can only be true because of
    // the other hand. In that case the shared seek animation stays, and this hand just glides back
    // through Update.
    isActionActive = false;
    item = nullptr;
    if (seekItemsManager->HasActiveActions())
        return;
    ClearFlippedHandPose();
    // Copied before the manager forgets it, as it is still needed to stop the animation below.
    const AnimationData* seek = seekItemsManager->SeekAnimation();
    seekItemsManager->SetSeekAnimation(nullptr);
    // Unless it has become the hold of an item that arrived meanwhile.
    if (seek && animationController->IsAnimationActive(*seek) && !animationController->Hands().GetActiveItem(*seek))
        animationController->StopAnimation(*seek, true);
}

// Moving the hand

void SeekItemController::TakeOverBone()
{
    // Still overridden means that a glide back was interrupted. The rest position recorded earlier
    // remains right, while reading it now would store a point on the way.
    if (skeletonUtilityBone->mode == BoneHandleMode::Override)
        return;
    // Where the hand rests depends on the avatar's height and pose.
    skeletonUtilityBone->SetEnabled(true);
    // The skeleton is updated before the switch to Override, so the position read next comes from
    // the current pose and not from an old one.
    SpineExtensions::ForceUpdateSkeleton(animationController->GetSkeleton());
    initialBoneLocalPosition = skeletonUtilityBone->GetTransform().LocalPosition();
    skeletonUtilityBone->mode = BoneHandleMode::Override;
}

// Leaves item and isActionActive as they are: a seek that plays its own animation goes on while
// the bone follows.
void SeekItemController::SetFollowBoneMode()
{
    skeletonUtilityBone->mode = BoneHandleMode::Follow;
    skeletonUtilityBone->SetEnabled(false);
    isReturningToInitialPos = false;
    ClearFlippedHandPose();
}

void SeekItemController::Update()
{
    if (isActionActive && !item)
        StopSeeking(); // it was destroyed under the finger
    // After a seek the bone stays overridden until the glide back is done, so frames are switched
    // off only when it follows again and no action is active.
    if (skeletonUtilityBone->mode == BoneHandleMode::Override)
        item ? MoveTowardsItem() : ReturnStep();
    else if (!isActionActive)
        SetFrames(false);
}

void SeekItemController::MoveTowardsItem()
{
    // A new seek can begin while the last return has half faded the bone, so the full weight is
    // restored.
    skeletonUtilityBone->weight = 1;
    engine::Transform& hand = skeletonUtilityBone->GetTransform();
    const Vec2 next = MathHelper::MoveTowards(hand.Position().XY(), item->GetTransform().Position().XY(),
                                              SEEK_SPEED * engine::Time::Delta());
    const engine::Rect reach = seekCollider->Bounds();
    // With a reach from x 0 to 2 and an item at x 5, the hand stops at 2 and still follows the
    // item up and down.
    const Vec2 inReach{std::clamp(next.x, reach.min.x, reach.max.x), std::clamp(next.y, reach.min.y, reach.max.y)};
    TransformExtensions::SetPosition(hand, {inReach, hand.Position().z}, TransformActionTag::SeekItem);
    UpdateFlippedHandPose();
}

void SeekItemController::ReturnStep()
{
    engine::Transform& hand = skeletonUtilityBone->GetTransform();
    // The exchange makes this block run only in the first frame of a return.
    if (!std::exchange(isReturningToInitialPos, true)) {
        returnAlphaTime = 0;
        ClearFlippedHandPose();
        // The speed follows from the distance, so each return takes the same time: 1.5 units give
        // 5 units per second, which is 0.3 seconds.
        returnSpeed = Distance(hand.LocalPosition().XY(), initialBoneLocalPosition.XY()) / kReturnDuration;
    }
    returnAlphaTime += engine::Time::Delta();
    const float progress = engine::Clamp01(returnAlphaTime / RETURN_ALPHA_DURATION);
    // At 0.275 seconds progress is 0.5; a curve value of 0.4 there leaves a weight of 0.6. The
    // clamp keeps a curve that overshoots from pushing the weight out of 0 to 1.
    skeletonUtilityBone->weight = 1 - engine::Clamp01(returnAlphaCurve.At(progress));
    TransformExtensions::SetLocalPosition(
        hand,
        MathHelper::MoveTowards(hand.LocalPosition(), initialBoneLocalPosition, returnSpeed * engine::Time::Delta()),
        TransformActionTag::SeekItem);
    // The exact comparison works because the clamp gives 1 for any time past the duration.
    if (progress == 1) // the weight fades for longer than the hand moves
        SetFollowBoneMode();
}

void SeekItemController::UpdateFlippedHandPose()
{
    if (!isHandAnimationActive || animatedBodyPart != AnimatedBodyPart::LeftArm)
        return;
    if (DistanceAhead(skeletonUtilityBone->GetTransform()) >= -HAND_FLIP_OFFSET)
        return ClearFlippedHandPose();
    if (const auto entry = animationController->GetTrackEntry(TrackName::OverrideHandAnimations))
        entry->mixSeconds = 0;
}

void SeekItemController::ClearFlippedHandPose()
{
    // The flag makes repeated calls harmless, and keeps a hand that set no pose from emptying the
    // track.
    if (std::exchange(isHandAnimationActive, false)) // slots return to their setup pose by themselves
        SpineExtensions::SetTrackEmpty(animationController->GetSkeleton(), TrackName::OverrideHandAnimations);
}

} // namespace VidorudIvode
