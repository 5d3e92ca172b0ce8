#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// The top of an item, for one other. So stacks grow.
class PlacementStackable final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    /// The highest of all that are stacked here.
    ItemBase* GetTopStackItem() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float MIN_DISTANCE_BETWEEN_ITEMS = 0.4f;

    engine::Ref<engine::Object> placeSpot;
};

/// Stands where an item touches what it is stacked on, if that is not its own place.
class ActionCustomPivotStackable final : public FlagAction {
public:
    engine::Vec2 GetCustomPivotPos() const { return GetTransform().Position().XY(); }
};

} // namespace VidorudIvode
