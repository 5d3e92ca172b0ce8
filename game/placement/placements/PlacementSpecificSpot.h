#pragma once

#include "engine/core/PerRun.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// One fixed spot for any item: a seat, a hand, a holder.
class PlacementSpecificSpot : public PlacementBase {
public:
    /// True while any avatar is flying to any spot.
    static bool IsAnyAvatarBeingPlacedOnSpot() { return *isAnyAvatarBeingPlaced; }

    bool IsOccupied() const; // true only if it also takes just one item
    /// Whether a person who is let go there is meant to sit or lie here: their legs or belly cover the place, or the
    /// finger that holds them by the chest is on it. `isAcross` says that they are within the width of the receiver.
    bool IsSeatUnder(const ItemDraggable& person, Vec2 at, bool isAcross);
    /// From the legs of a person who is let go there.
    float DistanceFromLegs(ItemBase& person, Vec2 at) const;
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    Vec2 GetMiddleOf(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Drops what is stacked on the item, except what sits in its own specific-item placements.
    void DropLooseStack(ItemBase& item);
    /// Whoever has a child on the arm there turns so that others and parts of the furniture cover less of it.
    static void TurnToShowChildren(const ItemBase& furniture);

private:
    void MakeRoomFor(ItemBase& item);
    void UncoverThings();
    Vec2 BesideSpot(const ItemDraggable& occupant, const ItemBase& newcomer) const;

    static inline engine::PerRun<bool> isAnyAvatarBeingPlaced;

    engine::Ref<engine::Object> placeSpot;
    bool allowOnlyOne = false;
    bool replaceExistingItem = false; // a new item evicts the occupant
};

/// A spot that sets the facing of the placed item.
class PlacementSpecificSpotWithDirection : public PlacementSpecificSpot {
public:
    void StartAction(ItemBase& item) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    bool isFlipped = false;
    bool affectAvatar = true;
    bool affectNonAvatar = false;
};

/// For garden beds.
class PlacementGarden final : public PlacementSpecificSpot {
public:
    bool CanInteractWith(ItemBase& item) const override;
};

/// Drops whatever is stacked on the placed item, and disables the item's interactions while it is here.
class PlacementWithoutStacks final : public PlacementSpecificSpot {
public:
    void StartAction(ItemBase& item) override;
    void Created() override;

private:
    void OnItemLeft(ItemBase& item);
};

} // namespace VidorudIvode
