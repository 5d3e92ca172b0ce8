#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/ActionBase.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/hands/Forward.h"
#include "game/placement/Forward.h"

#include <algorithm>

namespace engine {
class BoneFollower;
class TrackEntry;
} // namespace engine

namespace VidorudIvode {

/// One of an avatar's three hand slots.
struct HandComponents {
    AnimatedBodyPart hand = AnimatedBodyPart::NotSet;
    engine::Ref<HandPlacementSortingOrderController> sortingOrderController;
    engine::Ref<HandPlacementBase> handPlacement;
    engine::Ref<ItemsContainer> handContainer;
    engine::Ref<engine::BoneFollower> boneFollower;

    void Fields(engine::FieldVisitor& f);
};

/// What an avatar holds in its left hand, its right hand and both arms, and which animations go with it.
/// See docs/hands.md.
class AvatarItemsController final : public engine::Component {
public:
    /// A worn catalogue item and the animations that it grants.
    struct StylingItemAnimations {
        std::string itemID;
        AnimationData::List animations;
    };

    /// Called by the SavableAvatar at its creation.
    void Init();
    void Reset() { holdingItemWithTwoHands = false; }

    // What is held.
    std::vector<ItemBase*> GetHeldItems() const;     // left hand, right hand, then both arms
    bool HasItemInHand(AnimatedBodyPart hand) const; // always false for BothArms
    /// Whether that hand holds something, and the tool has been used on what the avatar holds, in the drag that ends: a
    /// bottle that has filled a cup. What was made may be in either hand. A part that is no hand asks all of them.
    bool HoldsWorkOf(ItemBase& tool, AnimatedBodyPart hand = AnimatedBodyPart::NotSet) const;
    /// In a single hand, or worn with animations.
    bool HasItem() const;
    bool HasPet() const { return static_cast<bool>(pet); }
    ItemBase* Pet() const { return pet.Get(); }
    bool HasToddler() const { return hasToddler; }
    bool HoldingItemWithTwoHands() const;
    bool AvatarHandsAreBlocked() const;
    ItemDraggable* SelectedItemDraggable() const { return selectedItemDraggable.Get(); }
    void SetSelectedDraggableItem(ItemDraggable* item) { selectedItemDraggable = item; }
    const std::string& DefaultItemSkinName() const { return defaultItemSkinName; }

    // Putting into a single hand without a flight. Only the first raises the placed events.
    void AddItemToHand(ItemBase& item, AnimatedBodyPart hand);
    ItemDraggable& InstantiateItemInHand(const ItemDraggable& original, AnimatedBodyPart hand);
    /// Moves a held item to its offset in the hand. Does nothing for null, and for an item that no hand holds.
    static void FixItemPositionInHand(ItemBase* item, HandPlacementPivot pivot);
    static void FixItemPositionInHand(ItemBase* item); // by its own pivot

    // Held items and their animations (AvatarItemsController.Animations.cpp).
    ItemDraggable* GetItemFromHand(const AnimationData& data) const;
    /// A part that is no hand searches all of them; the name None accepts any item.
    ItemDraggable* GetItemFromHand(AnimatedBodyPart part, AnimationName name) const;
    ItemDraggable* GetItemFromBothHandsContainer(AnimationName name) const;
    /// The first held item that offers an animation of this base name.
    ItemBase* GetActiveItem(const AnimationData& data) const;
    AnimationData* GetPersistentAnimationData() const;
    /// False only for an animation that needs a specific item which is not held.
    bool HasItemWithAnimation(const AnimationData& data) const;
    void TryCacheItem(AnimationData& data) const;
    /// Moves the held items to the hand that the animation uses; single hands swap.
    void SwitchItemsHands(AnimationData& data);
    bool IsSwitchingHands() const { return isSwitchingHands; }

    // Animations on offer.
    AnimationData::List GetAvailableAnimationsFromHand(AnimatedBodyPart part) const;
    bool IsItemInHandHasAnimations(AnimatedBodyPart part) const;
    bool IsItemsCategoryAvailable() const { return !GetAvailableItemsAnimations().empty(); }
    /// Whether a single hand's item, the seat or something worn offers an animation with the setting.
    template <class Setting>
    bool TryGetSettingOfType() const
    {
        return FindWithSetting<Setting>(GetAvailableItemsAnimations());
    }
    /// The first with the setting that this avatar can play with the item now.
    template <class Setting>
    AnimationData* GetAnimationDataWithSetting(ItemBase& item) const
    {
        return FindWithSetting<Setting>(GetAnimationsOf(item, false));
    }

    // Worn items that grant animations.
    void AddStylingItemData(const ItemBaseSO& item, const AnimationData::List& animations);
    const std::vector<StylingItemAnimations>& StylingItemsAnimations() const { return stylingItemsAnimations; }
    AnimationData::List GetStylingItemsAnimations() const; // of those that are worn now
    void RemoveStylingItemsWithIncompatibleAnimations(const std::vector<TrackName>& tracks);

    // Dropping (AvatarItemsController.Dropping.cpp). Only the first also drops a carried toddler.
    void RemoveItemFromHand(ItemBase& item);
    void RemoveItemsFromHand(AnimatedBodyPart hand, const ItemBase* excluded = nullptr);
    void RemoveAllHeldItems() { RemoveItems(GetHeldItems()); }
    /// Also stops their animation.
    void DropHeldItems();
    void TryDropBigItem(const AnimationData& chosen);
    void TryDropBigItems();
    /// The clean-up after an item has left a hand without a removal event.
    void OnItemRemovedSilently(ItemBase& item);
    /// Meanwhile the avatar drops nothing, whatever it begins, and begins nothing that would disturb a passenger.
    void HoldTight(bool on) { isHoldingTight = on; }
    bool IsHoldingTight() const { return isHoldingTight; }
    /// Call before moving or destroying a held item by other means: its next removal then leaves the
    /// skins and bone followers alone.
    void IgnoreRemovalOf(ItemBase& item);
    const std::vector<engine::Ref<ItemBase>>& IgnoreRemovedItems() const { return ignoreRemovedItems; }

    // Passengers: a person, a pet or a cart, for which an arm keeps still (AvatarItemsController.Passengers.cpp).
    /// Those whom the animation would swing, turn over or lift off the floor.
    std::vector<ItemBase*> DisturbedPassengers(const AnimationData& animation) const;
    /// Call before the animation starts: puts them down beside the avatar.
    void PutDownBefore(const AnimationData& animation);
    /// False while the avatar lies down, or needs that arm for its seat or for a cart.
    bool CanCarry(ItemBase& item, AnimatedBodyPart arm) const;
    /// Stops what would disturb the passenger who has just come onto that arm.
    void KeepStill(ItemBase& passenger, AnimatedBodyPart arm);
    /// The arm takes part in a use that goes on, such as writing on the pad in the other hand.
    bool IsBusy(AnimatedBodyPart arm) const;

    // The hands themselves.
    ItemsContainer& LeftHandContainer() const { return *Hand(AnimatedBodyPart::LeftArm).handContainer; }
    ItemsContainer& RightHandContainer() const { return *Hand(AnimatedBodyPart::RightArm).handContainer; }
    std::vector<ItemsContainer*> HandContainers() const;
    HandPlacement* GetHandPlacement(AnimatedBodyPart hand) const; // null unless it is a single hand
    HandPlacementSortingOrderController* LeftHandSortingGroup() const;
    HandPlacementSortingOrderController* RightHandSortingGroup() const;
    HandPlacementSortingOrderController* BothHandSortingGroup() const;
    HandPlacementSortingOrderController* HeadPlacementSortingOrderController() const;
    AvatarPlaceholder& GetAvatarPlaceholder() const { return *avatarPlaceholder; }
    void EnableBoneFollowers(bool on);
    void EnableRotationFollowing(bool on);
    void BlockPlacements(bool block);
    void SetCustomOverlapBounds(InteractionOverlapBounds bounds);
    void ResetOverlapBounds() { SetCustomOverlapBounds(defaultInteractionOverlapBounds); }

    // The reaction of the placement that the avatar is on.
    void CachePlacementAnimationData(PlacementReactionData* reaction);
    const AnimationData::List& TryGetPlacementAnimationData() const { return placementAnimationData; }
    /// Null unless it plays or forbids animations.
    PlacementReactionData* TryGetPlacementReactionData() const;
    void TryPlayFoodTruckAnimation();

    engine::Event<ItemBase&, AnimatedBodyPart> OnItemPlacedEvent;
    engine::Event<ItemBase&> OnItemRemovedEvent;
    engine::Event<AnimationData&> OnHandsSwitch;
    engine::Event<const AnimationData::List&> OnPlacementAnimationChange;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override { RefixItemsSoon(); }

private:
    template <class Setting>
    static AnimationData* FindWithSetting(const AnimationData::List& animations)
    {
        const auto found = std::ranges::find_if(animations, [](const engine::Ref<AnimationData>& animation) {
            return animation && animation->HasSettingOfType<Setting>();
        });
        return found == animations.end() ? nullptr : found->Get();
    }

    static bool IsHand(AnimatedBodyPart part);
    static bool IsSingleHand(AnimatedBodyPart part) { return IsHand(part) && part != AnimatedBodyPart::BothArms; }
    const HandComponents& Hand(AnimatedBodyPart hand) const;
    std::vector<ItemBase*> ItemsIn(AnimatedBodyPart hand) const;

    void OnItemPlaced(ItemBase& item, const HandComponents& slot);
    void RefixItemsSoon();
    engine::Routine FixItemsPositionInHands();

    void OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart);
    bool IsItemInCorrectHand(const AnimationData& data);
    void MoveItems(const std::vector<ItemBase*>& items, AnimatedBodyPart to);
    AnimationData::List GetAnimationsOf(ItemBase& item, bool removeHidden) const;
    AnimationData::List GetAvailableItemsAnimations() const;
    void OnStylingItemRemoved(ItemBaseSO& item);

    bool Disturbs(const AnimationData& animation, ItemBase& passenger, AnimatedBodyPart arm) const;
    bool MovesArm(const AnimationData& animation, const char* suffix, AnimatedBodyPart arm) const;

    void RemoveItems(const std::vector<ItemBase*>& items);
    void OnItemRemoved(ItemBase& item);
    void RemoveAnimationSkins(ItemBase& removed);

    engine::Ref<AttachmentsHandler> attachmentsHandler;
    engine::Ref<AnimationController> animationController;
    engine::Ref<AvatarPlaceholder> avatarPlaceholder;
    engine::Ref<HandPlacementSortingOrderController> headPlacementSortingOrderController;
    std::vector<HandComponents> handComponents; // left, right, both
    std::string defaultItemSkinName = "items/item_default";

    engine::Ref<PlacementBase> reactingPlacement; // owns the cached reaction
    AnimationData::List placementAnimationData;
    engine::Ref<ItemBase> pet;
    bool hasToddler = false;
    bool holdingItemWithTwoHands = false;
    bool isSwitchingHands = false;
    bool isHoldingTight = false;
    std::vector<StylingItemAnimations> stylingItemsAnimations;
    engine::Ref<ItemDraggable> selectedItemDraggable;
    std::vector<engine::Ref<ItemBase>> ignoreRemovedItems;
    InteractionOverlapBounds defaultInteractionOverlapBounds = InteractionOverlapBounds::FullBounds;
};

/// What an item must contain for an animation to use it.
class ItemsAnimationsConditions {
public:
    /// Drinking needs a liquid, and drinking from an empty cup needs none.
    static bool IsItemInCorrectHandConditions(AnimationName name, const ItemBase& item);
};

} // namespace VidorudIvode
