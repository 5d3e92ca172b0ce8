#pragma once

#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

/// Hangs an item so that its hook point meets the placement's position.
class PlacementHook : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    /// Also turns the item to its hooked rotation.
    Vec2 GetPlacePos(ItemBase& item) const override;
};

/// The underside of a hanging weight, which takes the next one.
class PlacementScienceWeight final : public PlacementHook {
public:
    bool CanInteractWith(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ItemIDMapperContainer> allowedItems;
};

} // namespace VidorudIvode
