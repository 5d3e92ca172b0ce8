#pragma once

#include "game/items/actions/ActionBase.h"
#include "game/locations/park/skating/RampDragInteractionInstance.h"

#include <vector>

namespace VidorudIvode {

/// Lets the player push a rider along a ramp: while it is dragged there, it follows the ramp and not the finger.
class ActionRampDrag final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;

    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    bool IsRiding(const ItemBase& item) const;

    float dragRotationSmoothSpeed = 0;
    engine::Ref<engine::SplineContainer> splineContainer;
    engine::Ref<ItemIDMapperContainer> allowedItemsMapper;
    engine::Ref<engine::Collider> dragBoundsCollider;            // optional: must contain the finger
    engine::Ref<engine::Collider> interactionStartExtraCollider; // optional: must contain the item
    SkateRampAnimations defaultAnimationData;                    // where no range applies
    std::vector<ItemDragAnimationRange> dragAnimationRanges;

    std::vector<RampDragInteractionInstance> dragInstances;
};

} // namespace VidorudIvode
