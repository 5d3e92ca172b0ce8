#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/ItemRotation.h"
#include "game/placement/PlacementReactionData.h"

#include <vector>

namespace VidorudIvode {

/// A drop target on an item. An accepted item flies there in an arc, bounces and rests. It is in the
/// placement's container from the start of the flight.
class PlacementBase : public ActionBase {
public:
    using Vec2 = engine::Vec2;

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    /// Ends the flight: the item keeps its current position and stays in the container.
    void StopAction(ItemBase& item) override;
    /// True during the item's flight and bounce.
    bool IsPlacementStillActive(const ItemBase& item) const { return Find(item) != nullptr; }

    virtual Vec2 GetPlacePos(ItemBase& item) const = 0;
    /// About where the middle of the item will be. Unlike GetPlacePos, this leaves the item as it is.
    virtual Vec2 GetMiddleOf(ItemBase& item) const;
    /// Where a person will be once they sit or lie there.
    Vec2 GetRestingPlaceOf(ItemBase& person) const;
    virtual ItemsContainer* GetItemsContainer(ItemBase& item) const;
    ItemsContainer* GetItemsContainer() const { return objectContainer.Get(); }
    /// The target position, local to the item's future parent.
    virtual Vec2 GetPlacementLocalPosition(ItemsContainer& container, Vec2 target, ItemBase& item) const;
    virtual PlacementReactionData& GetPlacementReactionData(float fallDistance, bool isAvatar);
    PlacementReactionData& Reaction() { return placementReactionData; } // as the last flight left it
    virtual ActionBlockPlacements::BlockedPlacements GetPlacementType() const;
    ItemRotation PlacementRotation() const { return placementRotation; }
    float GetItemWidth(const ItemBase& item) const;
    float GetItemHalfWidth(const ItemBase& item) const { return GetItemWidth(item) / 2; }

    void SetTemporaryDisableAvatarPlacement(bool disable) { temporaryDisableAvatarPlacement = disable; }
    void TryStopScaleTween(const ItemBase& item);
    /// Mirrors the placement and its contents.
    virtual void FlipOrientation(bool isFlipped);

    bool ModifyScale = true;       // the item scales to its normal size during the flight
    float CustomScale = -1;        // overrides that size for the next item; -1: none
    bool BlockInteraction = false; // accepts nothing

    engine::Event<ItemBase&> OnPlacementCoroutineStart; // raised when the flight begins
    engine::Event<ItemBase&> OnItemPlaced;              // raised when the item has come to rest
    engine::Event<ItemBase&> OnPlacementAnimationCompleted;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOff() override;

private:
    static constexpr float PLACEMENT_CURVE_STEP_VALUE = 0.0166f;

    /// One running flight.
    struct PlacementInfo {
        engine::Ref<ItemDraggable> Item;
        engine::Ref<ItemsContainer> Container;
        Vec2 Target;    // local to the item's parent
        int Number = 0; // tells two flights of the same item apart
        engine::RoutineId Flight = 0;
        int ScaleTweenId = -1;
        int BounceTweenId = -1;
    };

    bool AcceptsAvatar(ItemBase& avatar) const;
    bool AcceptsType(const ItemBase& item) const;
    bool AcceptsID(ItemBase& item) const;
    bool AcceptsInStack(const ItemBase& item, float height) const;
    bool AcceptsOnTop(ItemBase& item, const ItemBase& lowest, const PlacementBase& top) const;
    bool IsRefusedByHolder(ItemBase& item) const;
    bool IsInsideAvatar() const;
    void DropWhatIsNotAccepted(ItemBase& item);
    Vec2 SeatOffset(const SavableAvatar& avatar) const;

    PlacementInfo* Find(const ItemBase& item);
    const PlacementInfo* Find(const ItemBase& item) const;
    const PlacementCurveSO* CurveFor(const ItemDraggable& item) const;
    void StartScaling(ItemDraggable& item);
    void Land(ItemDraggable& item, Vec2 at, Vec2 distance);
    bool PlayBounceEffect(ItemDraggable& item, float distance);
    void FinishPlacement(ItemDraggable& item);

    bool ignoreCustomBase = false;
    bool useBounce = false;
    ItemRotation placementRotation = ItemRotation::Horizontal;
    bool limitItemCount = false;
    int maxCount = 0;
    AvatarAgeCategory allowAddAvatarOfType = AvatarAgeCategory::None;
    bool blockNonAvatar = false;
    bool blockPlacementIfAnyParentIsAvatar = true;
    bool limitsStacks = false; // the size limit of its receiver holds for whole stacks
    bool blockByType = false;
    std::vector<ItemType> blockTypes; // neither here, nor on or in what lies here
    bool allowOnlyByType = false;
    std::vector<ItemType> allowTypes;
    bool allowOnlySpecificItems = false;
    engine::Ref<ItemIDMapperContainer> allowedItemsMapper;
    bool blockSpecificItems = false;
    engine::Ref<ItemIDMapperContainer> blockedItemsMapper;
    PlacementReactionData placementReactionData;
    bool useCustomPlaceCurve = false;
    engine::Ref<PlacementCurveSO> customPlaceCurve;
    bool useCustomPlaceBounce = false;
    engine::Ref<PlacementBounceSO> customPlaceBounce;
    bool disableActionRotateAnimation = false;
    engine::Ref<ItemsContainer> objectContainer;
    bool temporaryDisableAvatarPlacement = false;

    std::vector<PlacementInfo> activePlacements;
    int placementCount = 0;

protected:
    /// The size to which the next item scales in flight; -1: its normal size.
    virtual float GetCustomScale() const { return CustomScale; }
    virtual engine::Routine PlaceToAvailablePosCoroutine(engine::Ref<ItemDraggable> item, Vec2 target);
    AvatarAgeCategory AllowAddAvatarOfType() const { return allowAddAvatarOfType; }
    /// True if this placement belongs to the item, or to something nested in it.
    bool IsCarriedBy(ItemBase& item) const;
    /// Clamps the item's x so that its bounds fit between the two limits; centres it when it is too wide.
    float FitBetween(const ItemBase& item, float left, float right) const;
    /// Things on one spot look like one: returns the x nearest to the place at which the others there stay in view.
    float BesideOthers(ItemBase& item, Vec2 place, float left, float right) const;
    /// Offset from the item's pivot to one of its points, corrected for the enlarged scale of a dragged item.
    static Vec2 RestingOffset(const ItemBase& item, const engine::Object* point);
};

} // namespace VidorudIvode
