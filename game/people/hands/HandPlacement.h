#pragma once

#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementBase.h"

#include <string>

namespace VidorudIvode {

/// The left or the right hand. It passes an item on to the hand that the item's animation needs.
class HandPlacement final : public HandPlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetMiddleOf(ItemBase& item) const override;
    /// Where furniture hides the hands, they are raised: what is let go far below is not meant for them.
    bool Reaches(ItemDraggable& item, Vec2 at) const;
    ActionBlockPlacements::BlockedPlacements GetPlacementType() const override;
    PlacementReactionData& GetPlacementReactionData(float fallDistance, bool isAvatar) override;

    HandPlacementBase* GetCorrectHandPlacement(const AnimationData& data) const;
    bool ShouldRedirectToOtherHandPlacement(ItemBase& item) const;

    /// Takes the item, and when it has landed plays its animation that carries the setting.
    template <class Setting>
    void PlayItemAnimationWithSetting(ItemBase& item)
    {
        PlaceAndPlay(item, &AvatarItemsController::GetAnimationDataWithSetting<Setting>);
    }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    engine::Routine PlaceToAvailablePosCoroutine(engine::Ref<ItemDraggable> item, Vec2 target) override;

private:
    using AnimationFinder = AnimationData* (AvatarItemsController::*)(ItemBase&) const;

    bool SuitsAge(ItemBase& item) const;

    HandPlacementBase* RedirectTarget(ItemBase& item) const;
    void PlaceAndPlay(ItemBase& item, AnimationFinder finder);
    void BringPetToFront(ItemBase& item);
    bool IsBehindFurniture() const; // which hides what hangs down
    bool IsHeldAside(ItemBase& item) const;
    void MoveArm();
    void PlayWhile(bool isWanted, const std::string& clip, TrackName track);
    void PlayAnimationOnItemPlaced(ItemBase& item);
    ItemBase* Unwrap(ItemBase& item) const;

    engine::Ref<HandPlacement> redirectHandPlacement; // the other hand
    engine::Ref<CharacterDragAnimationsController> characterDragAnimationsController;
    engine::Ref<BothHandsPlacement> bothHandsPlacement;
    // Clips.
    std::string asideAnimation;  // for a hand in which things may hide the face
    std::string raisedAnimation; // where furniture hides the hands

    engine::Ref<ItemBase> awaitedItem; // whose animation plays when it lands
    AnimationFinder findAwaitedAnimation = nullptr;
};

} // namespace VidorudIvode
