#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Several spots for specific items, one item each. Placed items have their interactions disabled.
class PlacementSpecificItem final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    bool HasAnyEmptyPos() const;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct PlacePosition {
        engine::Ref<engine::Object> PlacePos;
        engine::Ref<ItemBase> item; // the occupant

        void Fields(engine::FieldVisitor& f);
    };

    void SetupPlacedItems();
    void SetupItemOnPlace(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    PlacePosition* GetClosestEmptyPlacePos(const ItemBase& item);

    engine::Ref<ItemIDMapperContainer> allowedItems;
    std::vector<PlacePosition> placePositions;
};

} // namespace VidorudIvode
