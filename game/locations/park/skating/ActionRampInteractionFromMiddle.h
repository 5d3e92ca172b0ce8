#pragma once

#include "game/placement/PlacementBase.h"

#include <vector>

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// Takes a rider who is let go over the middle of a ramp, right where it is: an avatar on rollerblades, or allowed
/// gear with a grown-up on it. The usual placement rules do not apply.
class ActionRampInteractionFromMiddle final : public PlacementBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    std::vector<engine::Ref<engine::Collider>> interactionStartExtraColliders; // one must contain the item, if any
    engine::Ref<ItemIDMapperContainer> allowedItems;
};

} // namespace VidorudIvode
