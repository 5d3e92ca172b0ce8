#pragma once

#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/Forward.h"
#include "game/people/hands/Forward.h"
#include "game/placement/placements/PlacementSpecificSpot.h"

namespace engine {
class BoneFollower;
}

namespace VidorudIvode {

/// A hand, or both arms, as a drop target: where an item sits in it, and which animations start and stop
/// when the item comes and goes. It shares an object with its container.
class HandPlacementBase : public PlacementSpecificSpot {
public:
    /// The hand whose container holds the item, or null.
    static HandPlacementBase* Holding(const ItemBase& item);

    AnimatedBodyPart BodyPart() const { return animatedBodyPart; }
    bool HasItem() const;
    /// Something is handed over (HandingOver), for which nobody lets go of what is held here.
    bool IsKeptFull() const;
    bool IsPlacementBlocked(const ItemBase& item) const;
    /// The y scale of the hand's bone, which held items take; -1 without a bone.
    float GetCustomScale() const override;
    void FixItemScale(ItemBase& item);
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetMiddleOf(ItemBase& item) const override { return PlacementSpecificSpot::GetPlacePos(item); }
    /// From the hand to the item's origin. Also turns the item the way it is held.
    Vec2 GetItemOffset(ItemDraggable& item, HandPlacementPivot pivot) const;
    void TryResetIdleAnimation();
    /// Unless the avatar already does something with an item.
    void TryPlayPlacedInHandAnimation(ItemBase& item);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Update() override;

protected:
    engine::Routine PlaceToAvailablePosCoroutine(engine::Ref<ItemDraggable> item, Vec2 target) override;
    AvatarAgeCategory Age() const;
    /// Logs the reason, and returns false.
    static bool Refuse(const std::string& reason);

    engine::Ref<AnimationController> animationController;
    engine::Ref<SeekItemsManager> seekItemsManager;

private:
    void OnItemPlacedInHand(ItemBase& item);
    void DropRiders(ItemBase& item) const;
    void OnItemRemoved(ItemBase& item);
    void TryStopItemAnimation(ItemBase& item, TrackName track);
    bool EndsWithItem(const AnimationData& active, ItemBase& item) const;

    AnimatedBodyPart animatedBodyPart = AnimatedBodyPart::LeftArm;
    engine::Ref<engine::BoneFollower> boneFollower;
    engine::Ref<AnimationData> idleAnimation;          // set when the hand is emptied; optional
    engine::Ref<AnimationData> idleAnimationWithItemR; // set when an item arrives; optional
    engine::Ref<AvatarPlaceholder> avatarPlaceholder;
    float customScale = 0;     // as last applied to the items
    bool isHandedOver = false; // the last item, for whose animation nobody is put down then
};

} // namespace VidorudIvode
