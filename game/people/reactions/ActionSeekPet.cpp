/*
 * Lets an avatar open its arms for a pet dragged near it, and close them when the pet goes
 * elsewhere. The pet's action finds the receiver on the avatar and hands it the start and the
 * stop. The receiver checks whether the avatar can hold a pet now, plays the hold clip and
 * remembers the pet in followingItem until the stop. Once the pet is placed, its own skeleton
 * plays the matching hold clips.
 */
#include "game/people/reactions/ActionSeekPet.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Tween.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/PlacementReactionData.h"

namespace VidorudIvode {

namespace {

constexpr float kFacingTolerance = 0.75f; // a pet further behind the avatar is not seen
constexpr float kPulledAwayMix = 0.2f;

} // namespace

void ActionSeekPet::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("animationData", animationData);
    f("skeletonAnimation", skeletonAnimation);
    f("animGettingPetted", animGettingPetted);
    f("animIdle", animIdle);
    f("animHoldStart", animHoldStart);
    f("animHoldIdle", animHoldIdle);
}

void ActionSeekPet::Created()
{
    ActionBase::Created();
    const auto* draggable = selfItem->As<ItemDraggable>();
    // Other items get neither listener, so dragging or placing them starts no clips here.
    if (!draggable || selfItem->GetItemType() != ItemType::Pet)
        return;
    selfItem->OnItemPlaced.Add(this, &ActionSeekPet::OnItemPlaced);
    draggable->GetDragController()->OnDraggingStarted.Add(this, [this] { PlayIdleAnimation(); });
}

void ActionSeekPet::Loop(const std::string& clip) const
{
    if (skeletonAnimation && !clip.empty())
        skeletonAnimation->GetTracks().Play(0, clip, true);
}

bool ActionSeekPet::CanInteractWith(ItemBase& avatar) const { return avatar.HasActionOfType<ActionSeekPetReceiver>(); }

void ActionSeekPet::StartAction(ItemBase& avatar)
{
    if (auto* receiver = avatar.GetActionOfType<ActionSeekPetReceiver>())
        receiver->TryStartSeekAnimation(*selfItem);
}

void ActionSeekPet::StopAction(ItemBase& avatar)
{
    if (auto* receiver = avatar.GetActionOfType<ActionSeekPetReceiver>())
        receiver->TryStopSeekAnimation();
}

/// The pet settles into the arms in step with the avatar's clip.
void ActionSeekPet::OnItemPlaced(PlacementReactionData& reaction)
{
    const auto hold =
        reaction.HasPlacementAnimations() && animationData ? reaction.TryPlayAnimation(*animationData) : nullptr;
    // Without an avatar clip to follow, the pet keeps the clip it has.
    if (!hold || !skeletonAnimation)
        return;
    engine::Tracks& tracks = skeletonAnimation->GetTracks();
    // The avatar may have started reaching earlier: if its clip is at 0.3 s, the pet's clip also
    // starts at 0.3 s.
    if (const auto start = tracks.Play(0, animHoldStart, false))
        start->SetTime(hold->Time());
    // The start clip does not loop, so the idle loop waits behind it on the same track.
    tracks.Queue(0, animHoldIdle, true);
}

// The avatar's side

void ActionSeekPetReceiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("animationController", animationController);
    f("animationData", animationData);
}

void ActionSeekPetReceiver::Validate()
{
    FlagAction::Validate();
    AutoSerializerItems::Fill(*this, animationController);
}

void ActionSeekPetReceiver::TryStartSeekAnimation(ItemBase& pet)
{
    AvatarItemsController& hands = animationController->Hands();
    const float right = pet.GetTransform().Position().x - selfItem->GetTransform().Position().x;
    // Positive means in front of the avatar. With the pet at x 2 and the avatar at x 3, an
    // unflipped avatar gets -1, beyond the tolerance, and ignores it; a flipped one gets 1 and
    // reaches.
    const float ahead = hands.GetAvatarPlaceholder().IsFlipped() ? -right : right;
    // All refusals come before the hands are emptied, so a refused pet costs the avatar nothing
    // that it holds. The check for the active clip keeps a repeated start from playing it again.
    if (animationController->GetAvatarState() == AvatarState::CheckoutConveyer || hands.HasPet() ||
        hands.HasToddler() || ahead < -kFacingTolerance || animationController->IsAnimationActive(*animationData) ||
        !animationData->IsAgeCategoryCompatible(animationController->Avatar().GetAvatarAgeCategory()))
        return;
    followingItem = pet;
    hands.RemoveAllHeldItems();
    animationController->PlayAnimation(*animationData);
}

void ActionSeekPetReceiver::TryStopSeekAnimation()
{
    // The pet has arrived in the arms, so the hold must go on.
    if (animationController->Hands().HasPet())
        return;
    // Still being dragged means it was pulled away, so the arms can close at once, with a short
    // blend.
    if (const auto pet = std::exchange(followingItem, nullptr); pet && pet->IsDragging())
        return StopSeekAnimation(kPulledAwayMix);
    engine::Tween::Call(*this, 0, [this] { // it was dropped, and may be on its way into the arms
        // An item that is active for this clip by now needs the arms to stay as they are.
        if (!animationController->Hands().GetActiveItem(*animationData))
            StopSeekAnimation(0);
    });
}

void ActionSeekPetReceiver::StopSeekAnimation(float mixDuration) const
{
    // Another clip may have taken over since the start, and must not be stopped in its place.
    if (animationController->IsAnimationActive(*animationData))
        animationController->StopAnimation(*animationData, true, mixDuration);
}

} // namespace VidorudIvode
