#include "game/people/hands/AvatarItemsController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

using enum AnimatedBodyPart;

namespace {

constexpr AnimatedBodyPart kHands[] = {LeftArm, RightArm, BothArms};

template <class Test>
AnimationData* FindAnimation(ItemBase& item, Test isWanted)
{
    for (const Ref<AnimationData>& animation : item.InteractionAnimations())
        if (animation && isWanted(*animation))
            return animation.Get();
    return nullptr;
}

bool Offers(ItemBase& item, AnimationName name)
{
    return FindAnimation(item, [name](const AnimationData& offered) { return offered.GetAnimationName() == name; });
}

} // namespace

void HandComponents::Fields(engine::FieldVisitor& f)
{
    f("hand", hand);
    f("sortingOrderController", sortingOrderController);
    f("handPlacement", handPlacement);
    f("handContainer", handContainer);
    f("boneFollower", boneFollower);
}

void AvatarItemsController::Fields(engine::FieldVisitor& f)
{
    f("animationController", animationController);
    f("handComponents", handComponents);
    f("defaultItemSkinName", defaultItemSkinName);
}

void AvatarItemsController::Validate() { AutoSerializerItems::Fill(*this, animationController); }

void AvatarItemsController::Created()
{
    if (const HandComponents* left = Hand(LeftArm); left && left->handPlacement)
        defaultInteractionOverlapBounds = left->handPlacement->OverlapBounds();
}

const HandComponents* AvatarItemsController::Hand(AnimatedBodyPart hand) const
{
    const auto index = static_cast<size_t>(std::ranges::find(kHands, hand) - kHands);
    return index < handComponents.size() ? &handComponents[index] : nullptr;
}

// What is held

std::vector<ItemBase*> AvatarItemsController::ItemsIn(AnimatedBodyPart hand) const
{
    std::vector<ItemBase*> items;
    if (const HandComponents* slot = Hand(hand); slot && slot->handContainer)
        for (const Ref<ItemBase>& item : slot->handContainer->GetItems())
            if (item)
                items.push_back(item.Get());
    return items;
}

std::vector<ItemBase*> AvatarItemsController::GetHeldItems() const
{
    std::vector<ItemBase*> held;
    for (const AnimatedBodyPart hand : kHands)
        std::ranges::copy(ItemsIn(hand), std::back_inserter(held));
    return held;
}

bool AvatarItemsController::HasItemInHand(AnimatedBodyPart hand) const
{
    return hand != BothArms && !ItemsIn(hand).empty();
}

ItemDraggable* AvatarItemsController::GetItemFromHand(const AnimationData& data) const
{
    return GetItemFromHand(data.HoldWithBothHands() ? BothArms : data.BodyPart(), data.GetAnimationName());
}

ItemDraggable* AvatarItemsController::GetItemFromHand(AnimatedBodyPart part, AnimationName name) const
{
    for (ItemBase* item : std::ranges::count(kHands, part) > 0 ? ItemsIn(part) : GetHeldItems())
        if ((name == AnimationName::None || Offers(*item, name)) && !item->IsBeingDestroyed())
            if (auto* draggable = item->As<ItemDraggable>())
                return draggable;
    return nullptr;
}

ItemBase* AvatarItemsController::GetActiveItem(const AnimationData& data) const
{
    const auto isSame = [&](const AnimationData& other) {
        return other.MainAnimationName() == data.MainAnimationName();
    };
    for (ItemBase* item : GetHeldItems())
        if (FindAnimation(*item, isSame))
            return item;
    return nullptr;
}

AnimationData* AvatarItemsController::GetPersistentAnimationData() const
{
    for (ItemBase* item : GetHeldItems())
        if (AnimationData* found = FindAnimation(*item, [](const AnimationData& a) { return a.PersistOnDrag(); }))
            return found;
    return nullptr;
}

bool AvatarItemsController::HasItemWithAnimation(const AnimationData& data) const
{
    return !data.HasSettingOfType<AnimationSettingRequireSpecificItemInHand>() ||
           std::ranges::any_of(GetHeldItems(), [&](ItemBase* item) { return Offers(*item, data.GetAnimationName()); });
}

void AvatarItemsController::TryCacheItem(AnimationData& data) const
{
    if (ItemDraggable* item = GetItemFromHand(data))
        data.SetItemBase(item, animationController->Avatar().InstanceID());
}

void AvatarItemsController::RemoveItemsFromHand(AnimatedBodyPart, const ItemBase*)
{
    // TODO(hands): drop the items of that hand.
}

void AvatarItemsController::DropHeldItems()
{
    // TODO(hands): drop everything that is held, and stop its animations.
}

// The hands themselves

HandPlacementSortingOrderController* AvatarItemsController::LeftHandSortingGroup() const
{
    return Hand(LeftArm) ? Hand(LeftArm)->sortingOrderController.Get() : nullptr;
}

HandPlacementSortingOrderController* AvatarItemsController::RightHandSortingGroup() const
{
    return Hand(RightArm) ? Hand(RightArm)->sortingOrderController.Get() : nullptr;
}

void AvatarItemsController::EnableRotationFollowing(bool on)
{
    for (const HandComponents& slot : handComponents)
        if (slot.boneFollower) {
            slot.boneFollower->followsRotation = on;
            slot.boneFollower->GetTransform().SetAngles({});
        }
}

void AvatarItemsController::SetCustomOverlapBounds(InteractionOverlapBounds bounds)
{
    for (const HandComponents& slot : handComponents)
        if (slot.handPlacement)
            slot.handPlacement->OverrideInteractionBounds(bounds);
}

// The cached placement reaction

void AvatarItemsController::CachePlacementAnimationData(PlacementReactionData* reaction)
{
    reactingPlacement = reaction ? reaction->TargetPlacement : nullptr;
    placementAnimationData = reaction ? reaction->GetAnimationsData() : AnimationData::List();
    OnPlacementAnimationChange(placementAnimationData);
}

PlacementReactionData* AvatarItemsController::TryGetPlacementReactionData() const
{
    return reactingPlacement && !placementAnimationData.empty() ? &reactingPlacement->Reaction() : nullptr;
}

void AvatarItemsController::TryPlayFoodTruckAnimation()
{
    AnimationData* first = placementAnimationData.empty() ? nullptr : placementAnimationData.front().Get();
    if (first && first->GetAnimationName() == AnimationName::FoodTruckIdle &&
        !animationController->IsAnyPoseAnimationActive(true))
        animationController->PlayAnimation(*first, {.skipEnding = true});
}

} // namespace VidorudIvode
