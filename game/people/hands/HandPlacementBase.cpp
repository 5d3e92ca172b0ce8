/*
 * Makes a hand, or both arms, react to its item container: the start of a placement, an arrival
 * and a removal each trigger a handler registered in Created. The start switches on frame updates,
 * which keep held items at the scale of the hand's bone until the hand is empty. An arrival poses
 * the arms and starts the animations tied to the item, and a removal undoes this and returns the
 * hand to its idle clip. The handlers read what the hand holds afresh at several points, because
 * an animation they start may already have taken the item away.
 */
#include "game/people/hands/HandPlacementBase.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/actions/ActionCustomHandPlacementRotation.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/actions/DragActionUnfold.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HeldItemActions.h"
#include "game/people/hands/SeekItemsManager.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/people/reactions/ItemMarkers.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/effects/ActionBalloonBase.h"

#include <algorithm>
#include <cmath>

using engine::Random;
using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

using Offers = ItemBaseAnimationsExtensions;

namespace {

constexpr float EPSILON = 1e-6f;
constexpr float DROP_OFFSET_MIN_RANGE = 2;
constexpr float DROP_OFFSET_MAX_RANGE = 6;
// Cannot be mistaken for a measured scale, since that is the length of an axis and so zero or
// more.
constexpr float kNoScale = -1;

// The item may be null or may have no animation controller; both count as not being in the
// selection.
bool IsInAvatarSelection(const ItemBase* item)
{
    const auto* controller = item ? item->Get<AnimationController>() : nullptr;
    return controller && controller->GetAvatarState() == AvatarState::AvatarSelection;
}

bool IsMirrored(const engine::Component& part) { return part.GetTransform().WorldScale().x < 0; }

/// Such as a skateboard with its rider, which a hand would pull away from under them.
bool IsRidden(const ItemBase& item)
{
    // An avatar is exempt even if one of its own containers holds another avatar. Empty references
    // to containers or items are skipped.
    const auto isPerson = [](const Ref<ItemBase>& each) { return each && each->IsAvatar(); };
    return !item.IsAvatar() && std::ranges::any_of(item.GetContainers(), [&](const Ref<ItemsContainer>& container) {
        return container && std::ranges::any_of(container->GetItems(), isPerson);
    });
}

} // namespace

void HandPlacementBase::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("animationController", animationController);
    f("animatedBodyPart", animatedBodyPart);
    f("boneFollower", boneFollower);
    f("idleAnimation", idleAnimation);
    f("idleAnimationWithItemR", idleAnimationWithItemR);
    f("avatarPlaceholder", avatarPlaceholder);
    f("seekItemsManager", seekItemsManager);
}

void HandPlacementBase::Validate()
{
    PlacementSpecificSpot::Validate();
    AutoSerializerItems::Fill(*this, animationController, avatarPlaceholder, seekItemsManager);
}

void HandPlacementBase::Created()
{
    PlacementSpecificSpot::Created();
    ItemsContainer& container = *GetItemsContainer();
    container.OnItemPlaced.Add(this, &HandPlacementBase::OnItemPlacedInHand);
    container.OnItemRemoved.Add(this, &HandPlacementBase::OnItemRemoved);
    // Without the reset to 0, an item entering a hand whose scale is still 1.2, as for the item
    // before it, would show Update a difference of 0 and would not be scaled. Frames are switched
    // on here because Update switches them off once the hand is empty.
    container.OnItemPlacementStart.Add(this, [this](ItemBase&, bool) {
        customScale = 0; // the newcomer has not been scaled yet
        isHandedOver = HandingOver::IsGoingOn();
        SetFrames(true);
    });
}

HandPlacementBase* HandPlacementBase::Holding(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    // While an item is leaving, it still names the container, but has already moved out of the hand's space.
    return container && container->ContainsItem(item) ? container->Get<HandPlacementBase>() : nullptr;
}

bool HandPlacementBase::HasItem() const { return GetItemsContainer()->HasItemsInside(); }

bool HandPlacementBase::IsKeptFull() const
{
    // For both arms, a kept item in either hand is enough; a single hand looks only for one that
    // it holds itself.
    return std::ranges::any_of(animationController->Hands().GetHeldItems(), [this](const ItemBase* held) {
        return HandingOver::Keeps(*held) && (animatedBodyPart == AnimatedBodyPart::BothArms || Holding(*held) == this);
    });
}

AvatarAgeCategory HandPlacementBase::Age() const { return animationController->Avatar().GetAvatarAgeCategory(); }

bool HandPlacementBase::Refuse(const std::string& reason)
{
    Log::Message(reason, LogArea::AvatarHandPlacement);
    return false;
}

// True means blocked. Refuse logs and returns false, so each negated call reports the reason and
// answers yes. The first rule that applies decides.
bool HandPlacementBase::IsPlacementBlocked(const ItemBase& item) const
{
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    if (blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::HandPlacement))
        return !Refuse("Item has ActionBlockPlacements blocking hand placements");
    if (item.HasActionOfType<ActionBlockPlacementToHand>())
        return !Refuse("Item has ActionBlockPlacementToHand action ");
    if (IsRidden(item))
        return !Refuse("Somebody rides on the item");
    if (animationController->IsPlayingAnimationOfType<AnimationSettingBlockHandsPlacements>())
        return !Refuse("Active animation has Setting BlockHandsPlacements");
    if (IsKeptFull())
        return !Refuse("Nothing makes way for what is handed over");
    // The selection state may belong to the hand's owner or to the object in whose container the
    // owner sits, so both are asked. This last rule blocks without logging.
    const ItemsContainer* seat = selfItem->GetParentContainer();
    return item.HasActionOfType<ActionBlockHandPlacementInSelection>() &&
           (IsInAvatarSelection(selfItem.Get()) || (seat && IsInAvatarSelection(seat->SelfItem())));
}

// Scale and position

float HandPlacementBase::GetCustomScale() const
{
    // A hand without a follower is a valid setup and gets no log entry, unlike a follower whose
    // skeleton or bone cannot be found.
    if (!boneFollower)
        return kNoScale;
    engine::Skeleton* skeleton = boneFollower->skeleton.Get();
    const int bone = skeleton && skeleton->Data() ? skeleton->Data()->FindBone(boneFollower->bone) : -1;
    // The length of the axis ignores the bone's rotation: an axis of (0.6, 0.8) still gives a
    // scale of 1.
    if (bone >= 0)
        return skeleton->BonePlace(bone).yAxis.Length();
    engine::LogError("BoneFollower bone is null!{}", selfItem->Name());
    return kNoScale;
}

void HandPlacementBase::FixItemScale(ItemBase& item)
{
    const auto* balloon = item.GetActionOfType<ActionBalloonBase>();
    // People keep scale 1 whatever the bone does. Without a bone, or while a balloon is being
    // blown up, the item's present scale is left alone.
    const float scale = item.IsAvatar() ? 1 : GetCustomScale();
    if (scale == kNoScale || (balloon && balloon->IsBeingBlownUp()))
        return;
    // A scale tween that is still running would overwrite the value set below.
    TryStopScaleTween(item);
    // An item that faces the avatar's way keeps its mirror image.
    const bool isMirrored =
        item.HasActionOfType<ActionMatchAvatarDirection>() && item.GetTransform().LocalScale().x < 0;
    // With a bone scale of 1.2, a mirrored item gets (-1.2, 1.2, 1) and any other item (1.2, 1.2,
    // 1).
    TransformExtensions::SetScale(item.GetTransform(), {isMirrored ? -scale : scale, scale, 1});
}

void HandPlacementBase::Update()
{
    if (!HasItem())
        return SetFrames(false);
    const float scale = GetCustomScale();
    // Animations can change the bone's scale at any time, so it is compared every frame, but the
    // items are touched only when it differs from the one last applied. A missing bone gives -1
    // each time and settles after one pass.
    if (std::abs(scale - customScale) <= EPSILON)
        return;
    customScale = scale;
    for (const Ref<ItemBase>& item : GetItemsContainer()->GetItems())
        if (item && !IsPlacementStillActive(*item)) // the flight scales it
            FixItemScale(*item);
}

// The item must be an ItemDraggable, as the cast is used unchecked. GetMiddleOf gives the same
// spot without the item's own offset.
Vec2 HandPlacementBase::GetPlacePos(ItemBase& item) const
{
    ItemDraggable& draggable = *item.As<ItemDraggable>();
    return PlacementSpecificSpot::GetPlacePos(item) + GetItemOffset(draggable, draggable.GetHandPlacementPivot());
}

Vec2 HandPlacementBase::GetItemOffset(ItemDraggable& item, HandPlacementPivot pivot) const
{
    if (auto* unfold = item.GetActionOfType<DragActionUnfold>())
        unfold->OnGetHooked();
    // A custom rotation takes precedence: an item that has both actions gets only that one.
    if (auto* pose = item.GetActionOfType<ActionCustomHandPlacementRotation>())
        pose->OnHandPlacementAction();
    else if (auto* turning = item.GetActionOfType<ActionFullyRotate>())
        turning->OnHandPlacementAction();

    // Without a bone the scale is -1, which becomes 1 here and leaves the offset and height
    // unscaled.
    const float handScale = std::abs(GetCustomScale());
    Vec2 offset = item.CustomHandPlacementOffset() * handScale;
    // Only a difference counts: if the placeholder and the hand are both mirrored, or neither is,
    // the offset keeps its sign.
    if (IsMirrored(*avatarPlaceholder) != IsMirrored(*this)) // on mirrored furniture, the whole person may be
        offset.x = -offset.x;
    if (pivot != HandPlacementPivot::Bottom) {
        // At the scale that it will have in the hand: a carried item is enlarged.
        const float height = item.GetBoundsCollider()->GetSize(false).y * (item.IsAvatar() ? 1 : handScale);
        // An item 2 high in a hand of scale 1.5 measures 3. Held by its top, its origin moves down
        // by 3; held by its middle, by 1.5; held by its bottom, not at all.
        offset.y -= pivot == HandPlacementPivot::Top ? height : height / 2;
    }
    // Brings the offset to the avatar's own size: at a placeholder scale of 0.5, a drop of 3
    // becomes 1.5.
    return offset * avatarPlaceholder->GetTransform().LocalScale().y;
}

engine::Routine HandPlacementBase::PlaceToAvailablePosCoroutine(Ref<ItemDraggable> item, Vec2 target)
{
    // Matches FixItemScale, which keeps people at 1. It is set anew for each item, before the base
    // routine is started.
    ModifyScale = !item->IsAvatar();
    return PlacementSpecificSpot::PlaceToAvailablePosCoroutine(item, target);
}

// Arriving

void HandPlacementBase::OnItemPlacedInHand(ItemBase& item)
{
    animationController->Hands().KeepStill(item, animatedBodyPart);
    TryPlayPlacedInHandAnimation(item);
    if (Holding(item) != this)
        return; // the animation has moved or dropped it
    if (auto* handLoop = item.GetActionOfType<ActionHandPlacementSpineAnimation>())
        handLoop->StartAnimation();
    if (auto* direction = item.GetActionOfType<ActionMatchAvatarDirection>())
        direction->SetAvatarPlaceholder(avatarPlaceholder.Get(), animatedBodyPart);
    // The field serves only as a switch here; the controller picks the clip to play.
    if (idleAnimationWithItemR)
        animationController->PlayIdleAnimation(false);
    DropRiders(item);
}

void HandPlacementBase::TryPlayPlacedInHandAnimation(ItemBase& item)
{
    using Setting = AnimationSettingSetAnimationOnPlacedInHand;
    const auto* saved = AvatarDataController::Of(animationController->Avatar());
    // An item that changes hands or comes back from a save has not newly arrived, so its arrival
    // animation is not played again.
    if (animationController->Hands().IsSwitchingHands() || (saved && saved->IsRestoring()))
        return;
    AnimationData* animation = Offers::TryGetAnimationWithSetting<Setting>(item, Age());
    // The item may offer an animation for the other hand or for both arms, which is not for this
    // placement to start. One already running on the same track is not interrupted.
    if (!animation || animation->BodyPart() != animatedBodyPart ||
        animationController->IsAnimationActive(animation->Track()))
        return;
    if (isHandedOver && !animationController->Hands().DisturbedPassengers(*animation).empty())
        return;
    seekItemsManager->DisableHandOverriding();
    animation->TryGetSettingOfType<Setting>()->TrySetAnimation(*animationController, *animation);
}

/// Drops any avatar that sits or lies on the item.
void HandPlacementBase::DropRiders(ItemBase& item) const
{
    for (const Ref<ItemsContainer>& container : item.GetContainers()) {
        if (!container->DropAvatarsOnPlacedInOtherAvatarContainer())
            continue;
        for (ItemBase* rider : container->GetAllItemsInside(false)) {
            // The seat is looked up from the rider, since it need not be the container being
            // searched. A rider without one is passed over.
            const ItemsContainer* seat = rider->GetParentContainer();
            if (!rider->IsAvatar() || !seat || !seat->SelfItem())
                continue;
            // The sideways distance is drawn first and its sign after, so a rider lands 2 to 6
            // units to either side and not close to the item: 4 with a fraction of 0.3 gives -4.
            const float aside = Random::Number(DROP_OFFSET_MIN_RANGE, DROP_OFFSET_MAX_RANGE);
            const float sign = Random::Fraction() > 0.5 ? 1 : -1;
            seat->SelfItem()->DropStackedItemsWithOffset(
                {sign * aside, Random::Number(DROP_OFFSET_MIN_RANGE, DROP_OFFSET_MAX_RANGE)});
            AnimationControllerExtensions::StopPlacementPoses(*rider);
        }
    }
}

// Leaving

void HandPlacementBase::OnItemRemoved(ItemBase& item)
{
    if (auto* direction = item.GetActionOfType<ActionMatchAvatarDirection>())
        direction->SetAvatarPlaceholder(nullptr, AnimatedBodyPart::LeftArm);
    if (boneFollower)
        boneFollower->GetTransform().SetAngles({});
    // The layers are reset only if the running item animation uses this body part and is one that
    // the leaving item offers, so an animation of another item goes on.
    const AnimationData* active = animationController->GetActiveAnimationData(TrackName::Item);
    if (!item.IsBeingDestroyed() && active && active->BodyPart() == animatedBodyPart &&
        Offers::HasAnimation(item, active->GetAnimationName()))
        animationController->Events().ResetLayers(nullptr, true);
    if (auto* handLoop = item.GetActionOfType<ActionHandPlacementSpineAnimation>())
        handLoop->StopAnimation();
    TryResetIdleAnimation();
    if (!item.IsBeingDestroyed()) // else the animation goes on: it is eating or replacing the item
        for (const TrackName track : {TrackName::Item, TrackName::BabyHold})
            TryStopItemAnimation(item, track);
    animationController->Hands().TryPlayFoodTruckAnimation(); // the arm has kept still for a passenger
}

// Goes straight to the looping clip, whose name is that of the main clip plus the loop suffix.
void HandPlacementBase::TryResetIdleAnimation()
{
    // A custom idle (skates, being carried) and the hold idle of a hand that is full again stay.
    if (idleAnimation && !HasItem() && !animationController->HasCustomIdleAnimation())
        animationController->TrySetAnimation(idleAnimation->Track(),
                                             idleAnimation->MainAnimationName() + ClipNames::kLoop, true, false);
}

void HandPlacementBase::TryStopItemAnimation(ItemBase& item, TrackName track)
{
    const AnimationData* active = animationController->GetActiveAnimationData(track);
    if (active && EndsWithItem(*active, item))
        animationController->TryStopActiveAnimation(*active, false);
}

bool HandPlacementBase::EndsWithItem(const AnimationData& active, ItemBase& item) const
{
    const AnimationName name = active.GetAnimationName();
    // Relies on the order of the enumerators: every name between these two is treated as gum, so a
    // new one must not be put between them unless it is gum too.
    if (name >= AnimationName::ItemBubbleGumBlueFull && name <= AnimationName::ItemBubbleGumRedFull)
        return false; // the gum is in the mouth by now
    if (name == AnimationName::ItemToothpaste)
        return true;
    // Holding a pet is matched by item type, so any pet ends it. Every other animation ends only
    // with an item that offers it.
    if (name == AnimationName::PetHold ? item.GetItemType() != ItemType::Pet : !Offers::HasAnimation(item, name))
        return false;
    // An animation of one arm ends with its item. One that uses other parts goes on while the
    // controller still finds an active item for it, such as one in the other hand.
    const AnimatedBodyPart part = active.BodyPart();
    return part == AnimatedBodyPart::LeftArm || part == AnimatedBodyPart::RightArm ||
           !animationController->Hands().GetActiveItem(active);
}

} // namespace VidorudIvode
