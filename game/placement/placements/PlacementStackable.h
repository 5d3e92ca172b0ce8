#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// The top of an item, which holds one other item. Stacks are chains of these.
class PlacementStackable final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;
    /// The topmost item of the stack; this placement's own item if nothing is on it.
    ItemBase* GetTopStackItem() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    static constexpr float MIN_DISTANCE_BETWEEN_ITEMS = 0.4f;

    engine::Ref<engine::Object> placeSpot;
};

/// Marks the point at which an item rests on a stack, if that is not the item's origin.
class ActionCustomPivotStackable final : public FlagAction {
public:
    engine::Vec2 GetCustomPivotPos() const { return GetTransform().Position().XY(); }
};

} // namespace VidorudIvode
