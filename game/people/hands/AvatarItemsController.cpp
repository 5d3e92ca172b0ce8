/*
 * Keeps what an avatar holds in three slots, for the left arm, the right arm and both together,
 * and holds the items at their proper offset. Init subscribes to the slot containers, whose events
 * then update the shared state: the pet, the toddler and two-hand flags, and the item skin. The
 * checks for blocked hands read that state. Changes to the slots, such as a flip or switched bone
 * followers, lead to a delayed routine that positions the items again. The cached placement
 * reaction is held here too, for its animations and for blocking its seat.
 */
#include "game/people/hands/AvatarItemsController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/shops/checkout/ConveyerManager.h"

#include <iterator>

using engine::Ref;

namespace VidorudIvode {

using enum AnimatedBodyPart;

namespace {

// The same order as in handComponents: Hand uses the position in this array as the index there.
constexpr AnimatedBodyPart kHands[] = {LeftArm, RightArm, BothArms};
constexpr float kPositionFixDelay = 0.1f;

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
    f("attachmentsHandler", attachmentsHandler);
    f("animationController", animationController);
    f("avatarPlaceholder", avatarPlaceholder);
    f("headPlacementSortingOrderController", headPlacementSortingOrderController);
    f("handComponents", handComponents);
    f("defaultItemSkinName", defaultItemSkinName);
    f("OnItemRemovedEvent", OnItemRemovedEvent);
    f("OnItemPlacedEvent", OnItemPlacedEvent);
    f("OnHandsSwitch", OnHandsSwitch);
}

/// Content is validated when it is built, so the rest of the class relies on the three slots.
void AvatarItemsController::Validate()
{
    AutoSerializerItems::Fill(*this, attachmentsHandler, animationController, avatarPlaceholder);
    if (handComponents.empty())
        engine::LogError("Left hand components are not set in the inspector {}", Name());
    else if (handComponents.size() != std::size(kHands))
        engine::LogError("{} needs three handComponents: left, right and both", Name());
}

void AvatarItemsController::Init()
{
    // Without exactly three slots no event is wired up, because Hand would throw for a missing one
    // or pick from a list of unknown order.
    if (handComponents.size() != std::size(kHands))
        return;
    // The left hand alone provides the default bounds, although SetCustomOverlapBounds overrides
    // those of every slot.
    defaultInteractionOverlapBounds = Hand(LeftArm).handPlacement->OverlapBounds();
    for (const AnimatedBodyPart hand : kHands) {
        ItemsContainer& container = *Hand(hand).handContainer;
        // Captures the hand by value and looks its slot up on each call, so the handler keeps no
        // reference into the handComponents vector.
        container.OnItemPlaced.Add(this, [this, hand](ItemBase& item) { OnItemPlaced(item, Hand(hand)); });
        container.OnItemRemoved.Add(this, &AvatarItemsController::OnItemRemoved);
    }
    animationController->OnAnimationStart.Subscribe({this, &AvatarItemsController::OnAnimationStart}, 0);
    attachmentsHandler->OnItemRemoved.Add(this, &AvatarItemsController::OnStylingItemRemoved);
    // The hands are not mirrored with the figure, so an offset to the side must change sides.
    if (auto* facing = Get<FlipOnDragController>())
        facing->OnFlip.Add(this, [this](bool) { RefixItemsSoon(); });
}

// Held items

bool AvatarItemsController::IsHand(AnimatedBodyPart part) { return std::ranges::count(kHands, part) > 0; }

const HandComponents& AvatarItemsController::Hand(AnimatedBodyPart hand) const
{
    // BothArms stands at position 2 and gives the third slot. A part that is not in kHands gives
    // 3, for which at throws when there are three slots, so a part that may be something else has
    // to pass IsHand or IsSingleHand first.
    return handComponents.at(static_cast<size_t>(std::ranges::find(kHands, hand) - kHands));
}

std::vector<ItemBase*> AvatarItemsController::ItemsIn(AnimatedBodyPart hand) const
{
    // A snapshot without nulls, so callers may move or remove items while they walk it. The
    // pointers do not own the items.
    std::vector<ItemBase*> items;
    for (const Ref<ItemBase>& item : Hand(hand).handContainer->GetItems())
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

bool AvatarItemsController::HoldsWorkOf(ItemBase& tool, AnimatedBodyPart hand) const
{
    const auto* draggable = tool.As<ItemDraggable>();
    // An empty hand answers no at once, whatever the others hold. A part that is not a hand never
    // counts as empty. Once past this test, a matching item in any of the three slots is enough,
    // not just one in the given hand.
    const bool isEmpty = IsHand(hand) && ItemsIn(hand).empty();
    return draggable && !isEmpty && std::ranges::any_of(GetHeldItems(), [&](const ItemBase* held) {
               return draggable->GetInteractionsController()->HasWorkedOn(*held);
           });
}

bool AvatarItemsController::HasItemInHand(AnimatedBodyPart hand) const
{
    return IsSingleHand(hand) && Hand(hand).handContainer->HasItemsInside();
}

bool AvatarItemsController::HasItem() const
{
    // Worn items that brought styling animations count as well, so this can be true with empty
    // hands.
    return HasItemInHand(LeftArm) || HasItemInHand(RightArm) || !stylingItemsAnimations.empty();
}

bool AvatarItemsController::HoldingItemWithTwoHands() const
{
    // The flag covers only items placed in a slot. A pet, or a worn item whose animations block
    // the hands, has the same effect without it.
    return holdingItemWithTwoHands || HasPet() ||
           std::ranges::any_of(stylingItemsAnimations, [](const StylingItemAnimations& worn) {
               return FindWithSetting<AnimationSettingBlockHandsPlacements>(worn.animations) != nullptr;
           });
}

bool AvatarItemsController::AvatarHandsAreBlocked() const
{
    // Logs the reason and returns true, so the first check that applies ends the method and is the
    // only one logged.
    const auto blocked = [](const char* reason) {
        Log::Message(reason, LogArea::AvatarHandPlacement);
        return true;
    };
    if (animationController->AvatarHandsAreBlocked())
        return blocked("Avatar hands are blocked by animation controller");
    if (TryGetSettingOfType<AnimationSettingBlockHandsPlacements>())
        return blocked("Avatar hands are blocked by animation setting");
    const ConveyerManager* checkout = ConveyerManager::Instance();
    if (animationController->GetAvatarState() == AvatarState::CheckoutConveyer && checkout &&
        checkout->IsConveyerActive())
        return blocked("Avatar hands are blocked by conveyer state");
    // Stands before the two-hand check, which is true for a pet as well and would log the less
    // exact reason.
    if (HasPet())
        return blocked("Avatar hands are blocked because avatar has pet");
    if (HoldingItemWithTwoHands())
        return blocked("Avatar hands are blocked because holding item with two hands");
    return false;
}

// Arriving

void AvatarItemsController::OnItemPlaced(ItemBase& item, const HandComponents& slot)
{
    // Listeners run before any state is updated here, so they still see the pet and the flags as
    // they were before this item arrived.
    OnItemPlacedEvent(item, slot.hand);
    if (item.GetParentContainer() != slot.handContainer.Get())
        return; // an animation that it started has moved it on
    // This handler only sets the pet and the two flags. Clearing them is left to OnItemRemoved and
    // OnItemRemovedSilently.
    if (item.GetItemType() == ItemType::Pet)
        pet = item;
    if (SavableItemExtensions::IsToddlerOrBaby(item.GetSavableItem()))
        hasToddler = true;
    if (ItemBaseAnimationsExtensions::HasAnimationWithSettingOfType<AnimationSettingHoldWithBothHands>(item))
        holdingItemWithTwoHands = true;
    // Comes off again in OnItemRemovedSilently, or in RemoveAnimationSkins once both single hands
    // are empty.
    attachmentsHandler->AddItemSkin(defaultItemSkinName, true);
    slot.handPlacement->FixItemScale(item);
    // The item may be destroyed within this 0.1 s. The Ref then gives null, which
    // FixItemPositionInHand ignores. Items that match the avatar's direction are left out, since
    // they set their own position.
    if (!item.HasActionOfType<ActionMatchAvatarDirection>())
        engine::Tween::Call(*this, kPositionFixDelay, [placed = Ref(&item)] { FixItemPositionInHand(placed.Get()); });
    item.ResetRotation();
}

void AvatarItemsController::AddItemToHand(ItemBase& item, AnimatedBodyPart hand)
{
    if (IsSingleHand(hand))
        Hand(hand).handContainer->AddItem(item);
    // For a part that is not a single hand nothing was added, and this has an effect only if some
    // hand already holds the item.
    FixItemPositionInHand(&item);
}

ItemDraggable& AvatarItemsController::InstantiateItemInHand(const ItemDraggable& original, AnimatedBodyPart hand)
{
    ItemDraggable& item = engine::Copy(original);
    // The copy comes with the saved data of the original, so its ID is reset to keep two items
    // from sharing one.
    if (SavableItem* savable = item.GetSavableItem())
        savable->TryResetItemIDToNull();
    if (IsSingleHand(hand))
        Hand(hand).handContainer->AddItemDuringPlacement(item, item.GetTransform().Position().XY());
    FixItemPositionInHand(&item);
    return item;
}

// Keeping items in their place

void AvatarItemsController::FixItemPositionInHand(ItemBase* item, HandPlacementPivot pivot)
{
    auto* draggable = item ? item->As<ItemDraggable>() : nullptr;
    // A dragged item is left where the drag has it, and an item that no hand holds has no offset
    // to take.
    const HandPlacementBase* hand = draggable && !draggable->IsDragging() ? HandPlacementBase::Holding(*item) : nullptr;
    if (!hand)
        return;
    engine::Transform& transform = item->GetTransform();
    // The depth is the container's: it decides whether a touch finds the item or the avatar.
    TransformExtensions::SetLocalPosition(transform,
                                          {hand->GetItemOffset(*draggable, pivot), transform.LocalPosition().z});
    // Follows the move, so that the corrected place is the one recorded as valid.
    draggable->UpdateLastValidPosition();
}

void AvatarItemsController::FixItemPositionInHand(ItemBase* item)
{
    if (const auto* draggable = item ? item->As<ItemDraggable>() : nullptr)
        FixItemPositionInHand(item, draggable->GetHandPlacementPivot());
}

void AvatarItemsController::RefixItemsSoon()
{
    // While the component is off the request is dropped, not kept for later.
    if (IsOn())
        StartRoutine(FixItemsPositionInHands());
}

engine::Routine AvatarItemsController::FixItemsPositionInHands()
{
    // Refs, not plain pointers, because an item may be destroyed during the two frames of waiting.
    // It then reads as null and is passed over.
    std::vector<Ref<ItemBase>> items;
    for (const AnimatedBodyPart hand : {LeftArm, RightArm})
        for (ItemBase* item : ItemsIn(hand))
            if (!item->HasActionOfType<ActionMatchAvatarDirection>()) // that item sets its own position
                items.emplace_back(item);
    if (items.empty())
        co_return;
    co_await engine::NextFrame();
    co_await engine::NextFrame();
    // The holding hand is looked up afresh after the wait, so an item that has changed hands
    // meanwhile gets the offset of its new hand, and one that has left them is not moved.
    for (const Ref<ItemBase>& item : items)
        FixItemPositionInHand(item.Get());
}

// The hands themselves

std::vector<ItemsContainer*> AvatarItemsController::HandContainers() const
{
    std::vector<ItemsContainer*> containers;
    for (const HandComponents& slot : handComponents)
        containers.push_back(slot.handContainer.Get());
    return containers;
}

HandPlacement* AvatarItemsController::GetHandPlacement(AnimatedBodyPart hand) const
{
    return IsSingleHand(hand) ? Hand(hand).handPlacement->As<HandPlacement>() : nullptr;
}

HandPlacementSortingOrderController* AvatarItemsController::LeftHandSortingGroup() const
{
    return Hand(LeftArm).sortingOrderController.Get();
}

HandPlacementSortingOrderController* AvatarItemsController::RightHandSortingGroup() const
{
    return Hand(RightArm).sortingOrderController.Get();
}

HandPlacementSortingOrderController* AvatarItemsController::BothHandSortingGroup() const
{
    return Hand(BothArms).sortingOrderController.Get();
}

HandPlacementSortingOrderController* AvatarItemsController::HeadPlacementSortingOrderController() const
{
    return headPlacementSortingOrderController.Get();
}

void AvatarItemsController::EnableBoneFollowers(bool on)
{
    for (const HandComponents& slot : handComponents)
        slot.boneFollower->SetEnabled(on);
    // Runs for switching on and for switching off alike, since either can change where the slots
    // are.
    RefixItemsSoon();
}

void AvatarItemsController::EnableRotationFollowing(bool on)
{
    for (const HandComponents& slot : handComponents) {
        slot.boneFollower->followsRotation = on;
        // The angles are cleared in both cases, so a slot that stops following does not keep the
        // last turn of its bone.
        slot.boneFollower->GetTransform().SetAngles({});
    }
}

void AvatarItemsController::BlockPlacements(bool block)
{
    // A plain switch without a count: the first call with false unblocks the slots, however many
    // calls blocked them before.
    for (const HandComponents& slot : handComponents)
        slot.handPlacement->BlockInteraction = block;
    if (reactingPlacement) // else a child who is put down takes over the seat
        reactingPlacement->SetTemporaryDisableAvatarPlacement(block);
}

void AvatarItemsController::SetCustomOverlapBounds(InteractionOverlapBounds bounds)
{
    for (const HandComponents& slot : handComponents)
        slot.handPlacement->OverrideInteractionBounds(bounds);
}

// The cached placement reaction

void AvatarItemsController::CachePlacementAnimationData(PlacementReactionData* reaction)
{
    // The placement and its animations are replaced together, so the offered list belongs to the
    // seat that BlockPlacements disables. A null reaction clears both, and listeners are then told
    // with an empty list.
    reactingPlacement = reaction ? reaction->TargetPlacement : nullptr;
    placementAnimationData = reaction ? reaction->GetAnimationsData() : AnimationData::List();
    OnPlacementAnimationChange(placementAnimationData);
}

PlacementReactionData* AvatarItemsController::TryGetPlacementReactionData() const
{
    return reactingPlacement ? &reactingPlacement->Reaction() : nullptr;
}

void AvatarItemsController::TryPlayFoodTruckAnimation()
{
    // Only the first cached animation is considered. The list may be empty or its first entry
    // null, and both cases end as null here.
    AnimationData* first = placementAnimationData.empty() ? nullptr : placementAnimationData.front().Get();
    if (first && first->GetAnimationName() == AnimationName::FoodTruckIdle &&
        !animationController->IsAnyPoseAnimationActive(true))
        animationController->PlayAnimation(*first, {.skipEnding = true});
}

} // namespace VidorudIvode
