// Passengers: people and pets on an arm, and carts that a hand pulls. No animation may move that arm meanwhile.
#include "game/people/hands/AvatarItemsController.h"

#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/names/AnimationName.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

using enum AnimatedBodyPart;

namespace {

constexpr float kPutDownMix = 0.2f;

// A cart is recognised by its ground sorting action, not by its item type.
bool IsCart(const ItemBase& item) { return item.HasActionOfType<DragActionGroundSortingOrder>(); }

bool IsPassenger(const ItemBase& item)
{
    return item.IsAvatar() || item.GetItemType() == ItemType::Pet || IsCart(item);
}

/// The track of the animation with which the arm carries the passenger.
TrackName HoldTrack(const ItemBase& passenger) { return passenger.IsAvatar() ? TrackName::BabyHold : TrackName::Item; }

/// Whether the clip moves the bone, or one between it and the torso.
bool MovesLimb(const engine::SkeletonData& skeleton, const engine::Clip& clip, std::string_view bone)
{
    const std::vector<engine::Bone>& bones = skeleton.Bones();
    // Climbs from the bone through its parents and stops before "body". For a chain of hand,
    // forearm, body it checks the hand and the forearm. An index below zero ends the walk too, so
    // a bone that is not found counts as not moved.
    for (int i = skeleton.FindBone(bone); i >= 0 && bones[static_cast<size_t>(i)].name != "body";
         i = bones[static_cast<size_t>(i)].parent)
        if (std::ranges::count(clip.bones, i, &engine::Clip::BoneCurve::bone) > 0)
            return true;
    return false;
}

} // namespace

// The order of the tests matters. The passenger's own animations are let through first, even if
// they move the arm; then come the two cases that disturb it regardless of bones, and the clips
// are searched last.
bool AvatarItemsController::Disturbs(const AnimationData& animation, ItemBase& passenger, AnimatedBodyPart arm) const
{
    const bool isScanned = animation.GetAnimationName() == AnimationName::ItemCheckoutConveyor && !passenger.IsAvatar();
    if (isScanned || ItemBaseAnimationsExtensions::HasAnimationWithClipsOf(passenger, animation))
        return false; // scanning, holding or stroking it
    if (animation.HasSettingOfType<AnimationSettingHorizontalRotation>())
        return true;
    if (IsCart(passenger) && animation.Track() == TrackName::PoseLower)
        return true; // it stays on the floor
    constexpr auto index = TrackNameIndexExtensions::Index;
    // Only a lower index is exempt. An animation on the same track as the hold still goes through
    // the arm test below.
    if (index(animation.Track()) < index(HoldTrack(passenger)))
        return false; // the hold covers it
    return MovesArm(animation, ClipNames::kLoop, arm) || MovesArm(animation, ClipNames::kFull, arm);
}

bool AvatarItemsController::MovesArm(const AnimationData& animation, const char* suffix, AnimatedBodyPart arm) const
{
    const engine::SkeletonData& skeleton = *animationController->GetSkeleton().Data();
    // A clip that the skeleton does not have counts as not moving the arm.
    const auto clip = skeleton.FindClip(animation.MainAnimationName() + suffix);
    return clip && MovesLimb(skeleton, *clip, Hand(arm).boneFollower->bone);
}

bool AvatarItemsController::IsBusy(AnimatedBodyPart arm) const
{
    // Only the Item track and its loop clip count, so an arm that moves merely in the start of an
    // animation is not busy.
    const AnimationData* use = animationController->GetActiveAnimationData(TrackName::Item);
    return use && MovesArm(*use, ClipNames::kLoop, arm);
}

std::vector<ItemBase*> AvatarItemsController::DisturbedPassengers(const AnimationData& animation) const
{
    // Collected before anything is put down, so PutDownBefore can empty the hands while it walks
    // this list.
    std::vector<ItemBase*> disturbed;
    for (const AnimatedBodyPart arm : {LeftArm, RightArm})
        for (ItemBase* item : ItemsIn(arm))
            if (IsPassenger(*item) && Disturbs(animation, *item, arm))
                disturbed.push_back(item);
    return disturbed;
}

void AvatarItemsController::PutDownBefore(const AnimationData& animation)
{
    if (&animation == animationController->GetAnimationsData().PuttingDownAnimation())
        return; // it does so at its own pace
    for (ItemBase* passenger : DisturbedPassengers(animation)) {
        // The arm is emptied before the hold stops, in the same order as in TryDropBigItem.
        RemoveItemFromHand(*passenger);
        animationController->StopAnimation(HoldTrack(*passenger), false, kPutDownMix);
    }
}

bool AvatarItemsController::CanCarry(ItemBase& item, AnimatedBodyPart arm) const
{
    return !IsPassenger(item) ||
           std::ranges::none_of(animationController->GetActiveAnimations(), [&](const auto& active) {
               // Only a lower-body pose or an animation that persists on drag can refuse a
               // passenger. Other disturbing animations do not count here, because KeepStill can
               // stop them for the passenger's sake.
               const bool isNeeded = active->Track() == TrackName::PoseLower || active->PersistOnDrag();
               return isNeeded && Disturbs(*active, item, arm);
           });
}

void AvatarItemsController::KeepStill(ItemBase& passenger, AnimatedBodyPart arm)
{
    if (!IsPassenger(passenger))
        return;
    // The counterpart of PutDownBefore: here the passenger stays and the animations that disturb
    // it give way, by the same Disturbs test.
    for (const engine::Ref<AnimationData>& active : animationController->GetActiveAnimations())
        if (active && Disturbs(*active, passenger, arm))
            animationController->StopAnimation(*active, false, kPutDownMix);
}

} // namespace VidorudIvode
