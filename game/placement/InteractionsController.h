#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/placement/InteractionsContainer.h"

#include <vector>

namespace engine {
class Collider;
}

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
    void AddActiveInteraction(const InteractionInfo& info) { activeInteractions.Add(info); }
    void StopActiveInteractions();
    void StopActiveInteraction(ActionBase& action) { activeInteractions.RemoveAndStopAction(action); }
    bool HasActiveItem(const ItemBase& item) const { return activeInteractions.HasItem(item); }

    void AddObstacleCollider(ObstacleColliderBase& obstacle);
    std::vector<engine::Ref<ObstacleColliderBase>> ObstacleColliders; // under the item's feet

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    void OnBoundsTriggerEnter(engine::Collider& other);
    void OnBoundsTriggerExit(engine::Collider& other);
    void OnGroundTriggerEnter(engine::Collider& other);
    void OnGroundTriggerExit(engine::Collider& other);
    void OnItemDestroy(ItemBase& item);

    enum class Wanted { All, Placements };
    void HandleNewInteraction(OverlapInteraction& overlap, Wanted wanted);
    void FilterActions(ItemBase& interactWithItem, const std::vector<engine::Ref<ActionBase>>& actions,
                       OverlapInteraction& overlap, Wanted wanted);
    void FileInteraction(const InteractionInfo& info);
    bool TryToStartInteraction(const InteractionInfo& info);
    void StartWhileDraggingInteractions();
    engine::Routine CheckWhileDragging();
    void CheckWhileDraggingOnce();

    void StopOldPlacements();
    void UpdatePlacements(engine::Vec2 targetPos);
    bool IsItemBeingPlacedByInteraction(const InteractionInfo& info) const;

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<PlacementSelf> placementSelf; // the floor
    engine::Ref<TriggerEnterComponent> boundsTriggerEnterComponent;
    engine::Ref<TriggerEnterComponent> groundTriggerEnterComponent;

    std::vector<engine::Ref<OverlapInteraction>> overlapInteractions; // that it touches
    InteractionsContainer activeInteractions;
    // What may follow, filled while it is carried:
    InteractionsContainer placementInteractions;
    InteractionsContainer whileDraggingInteractions;
    InteractionsContainer onDragFinishInteractions;
    engine::RoutineId whileDraggingCheck = 0;
};

} // namespace VidorudIvode
