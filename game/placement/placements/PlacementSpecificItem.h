#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Several points for certain things, one on each. What stands there takes part in nothing.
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
        engine::Ref<ItemBase> item; // that stands there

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
