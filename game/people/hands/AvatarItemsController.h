#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/actions/ActionBase.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/Forward.h"

namespace engine {
class BoneFollower;
}

namespace VidorudIvode {

class HandPlacementSortingOrderController;

/// One of an avatar's three hand slots.
struct HandComponents {
    AnimatedBodyPart hand = AnimatedBodyPart::NotSet;
    engine::Ref<HandPlacementSortingOrderController> sortingOrderController;
    engine::Ref<PlacementBase> handPlacement; // TODO(hands): a HandPlacementBase
    engine::Ref<ItemsContainer> handContainer;
    engine::Ref<engine::BoneFollower> boneFollower;

    void Fields(engine::FieldVisitor& f);
};

/// What an avatar holds in its left hand, its right hand and both arms, and which animations go with it.
class AvatarItemsController final : public engine::Component {
public:
    // TODO(hands): reacting to items that land and leave, switching hands, dropping, worn items' animations.

    /// Left hand, right hand, then both arms.
    std::vector<ItemBase*> GetHeldItems() const;
    bool HasItemInHand(AnimatedBodyPart hand) const;
    bool HasPet() const { return static_cast<bool>(pet); }
    ItemDraggable* SelectedItemDraggable() const { return selectedItemDraggable.Get(); }
    const std::string& DefaultItemSkinName() const { return defaultItemSkinName; }

    // Held items and their animations.
    ItemDraggable* GetItemFromHand(const AnimationData& data) const;
    /// A part that is no hand searches all of them; the name None accepts any item.
    ItemDraggable* GetItemFromHand(AnimatedBodyPart part, AnimationName name) const;
    /// The first held item that offers an animation of this base name.
    ItemBase* GetActiveItem(const AnimationData& data) const;
    AnimationData* GetPersistentAnimationData() const;
    /// False only for an animation that needs a specific item which is not held.
    bool HasItemWithAnimation(const AnimationData& data) const;
    void TryCacheItem(AnimationData& data) const;

    void RemoveItemsFromHand(AnimatedBodyPart hand, const ItemBase* excluded = nullptr);
    void DropHeldItems();

    // The hands themselves.
    HandPlacementSortingOrderController* LeftHandSortingGroup() const;
    HandPlacementSortingOrderController* RightHandSortingGroup() const;
    void EnableRotationFollowing(bool on);
    void SetCustomOverlapBounds(InteractionOverlapBounds bounds);
    void ResetOverlapBounds() { SetCustomOverlapBounds(defaultInteractionOverlapBounds); }

    // The reaction of the placement that the avatar sits in.
    void CachePlacementAnimationData(PlacementReactionData* reaction);
    /// Null unless it has animations.
    PlacementReactionData* TryGetPlacementReactionData() const;
    void TryPlayFoodTruckAnimation();
    engine::Event<const AnimationData::List&> OnPlacementAnimationChange;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    const HandComponents* Hand(AnimatedBodyPart hand) const;
    std::vector<ItemBase*> ItemsIn(AnimatedBodyPart hand) const;

    engine::Ref<AnimationController> animationController;
    std::vector<HandComponents> handComponents; // left, right, both
    std::string defaultItemSkinName = "items/item_default";

    engine::Ref<PlacementBase> reactingPlacement; // owns the cached reaction
    AnimationData::List placementAnimationData;
    engine::Ref<ItemBase> pet;
    engine::Ref<ItemDraggable> selectedItemDraggable;
    InteractionOverlapBounds defaultInteractionOverlapBounds = InteractionOverlapBounds::FullBounds;
};

} // namespace VidorudIvode
