#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/placement/InteractionInfo.h"

#include <vector>

namespace VidorudIvode {

/// What a carried item does to all that it touches, and where it goes when it is let go.
class InteractionsController final : public engine::Component {
public:
    void OnDragStart();
    void OnDragFinish();

    /// Puts the item down as if it were let go at that point: into what fits best, else onto the floor.
    void PerformPlacement(engine::Vec2 targetPos);
    bool IsItemBeingPlaced() const;
    void StopActivePlacementInteraction();

    /// Something that was started from outside ends with the next drag, like all else.
    void AddActiveInteraction(InteractionInfo info);
    void StopActiveInteraction(ActionBase& action);
    bool HasActiveItem(const ItemBase& item) const;

    void AddObstacleCollider(ObstacleColliderBase& obstacle);
    std::vector<engine::Ref<ObstacleColliderBase>> ObstacleColliders; // under the item's feet

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<TriggerEnterComponent> boundsTriggerEnterComponent;
    engine::Ref<TriggerEnterComponent> groundTriggerEnterComponent;
};

} // namespace VidorudIvode
