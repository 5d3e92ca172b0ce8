#pragma once

#include "engine/core/PerRun.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// One fixed point for whatever comes: a seat, a hand, a holder.
class PlacementSpecificSpot : public PlacementBase {
public:
    /// Some person is on the way to some spot.
    static bool IsAnyAvatarBeingPlacedOnSpot() { return *isAnyAvatarBeingPlaced; }

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Drops what is stacked on the item, except what sits in its own specific-item placements.
    void DropLooseStack(ItemBase& item);

private:
    bool IsOccupied() const; // and takes no second thing
    void MakeRoomFor(ItemBase& item);

    static inline engine::PerRun<bool> isAnyAvatarBeingPlaced;

    engine::Ref<engine::Object> placeSpot;
    bool allowOnlyOne = false;
    bool replaceExistingItem = false; // what is there looks for another place when something new comes
};

/// Whatever comes here looks one way.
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

/// Takes a thing without all that stood on it, and nothing can be put on it here.
class PlacementWithoutStacks final : public PlacementSpecificSpot {
public:
    void StartAction(ItemBase& item) override;
    void Created() override;

private:
    void OnItemLeft(ItemBase& item);
};

} // namespace VidorudIvode
