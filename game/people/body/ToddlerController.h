#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"

namespace VidorudIvode {

/// Toddler and baby behaviour: a lower flip threshold, and the pose of being carried.
class ToddlerController final : public engine::Component {
public:
    /// For a toddler who is in somebody's arms without having been dropped there.
    void TryPlayBeingHeld();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    void OnDragStart();
    void StopBeingHeld();
    void OnPlaced();

    engine::Ref<ItemDraggable> itemDraggable;
    engine::Ref<FlipOnDragController> flipOnDragController;
    float flipThreshold = 0.035f;
    engine::Ref<AnimationController> animationController;
    engine::Ref<AnimationData> beingHeldAnimation;
};

} // namespace VidorudIvode
