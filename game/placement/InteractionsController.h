#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/placement/InteractionsContainer.h"

#include <optional>
#include <vector>

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// Runs the actions between a dragged item and the items that it touches, and the drop decision on release.
class InteractionsController final : public engine::Component {
public:
    /// Call it while the item still is where it was.
    void NotePlaceBeforeDrag();
    void OnDragStart();
    void OnDragFinish();

    /// The drop decision at that point: the best placement that accepts the item, else the floor, there or at
    /// `floorPos`. A person who was only lifted for a moment goes back to the same seat, arm or place first.
    void PerformPlacement(engine::Vec2 targetPos, std::optional<engine::Vec2> floorPos = {});
    /// Whatever else would take it. Called when a drag has stopped, this replaces the drop decision.
    void PlaceOnFloor(engine::Vec2 position);
    bool IsItemBeingPlaced() const;
    /// Whether something other than the floor would take the dragged item here.
    bool HasReceiver() const;
    /// Who would take the item if a finger let go of it here; null if nobody, or something else.
    const ItemBase* FindPersonHere();
    void StopActivePlacementInteraction();

    /// Registers an interaction started by other code, so that the next drag stops it.
    void AddActiveInteraction(const InteractionInfo& info) { activeInteractions.Add(info); }
    void StopActiveInteractions();
    void StopActiveInteraction(ActionBase& action) { activeInteractions.RemoveAndStopAction(action); }
    /// Something needs this item to stay where it is for a while.
    bool IsWorking() const;
    /// For what has poured into a cup, for example: the hand with that cup keeps it, or what replaces it, when the tool
    /// is let go there. Call it while the item is there.
    static void NoteWork(ItemBase& tool, const ItemBase& item);
    bool HasWorkedOn(const ItemBase& held) const;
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

    bool IsInViewAt(const InteractionInfo& info) const;
    bool WasOnlyLiftedFrom(const InteractionInfo& info, engine::Vec2 floorPos) const;
    void StopOldPlacements();
    void UpdatePlacements(engine::Vec2 targetPos);
    /// Who may take the item there, the best first.
    InteractionsContainer::List FindPlacesAt(engine::Vec2 targetPos);
    bool IsItemBeingPlacedByInteraction(const InteractionInfo& info) const;

    engine::Ref<ItemDraggable> selfItem;
    engine::Ref<PlacementSelf> placementSelf; // the floor
    engine::Ref<TriggerEnterComponent> boundsTriggerEnterComponent;
    engine::Ref<TriggerEnterComponent> groundTriggerEnterComponent;

    std::vector<engine::Ref<OverlapInteraction>> overlapInteractions; // the receivers that it touches
    InteractionsContainer activeInteractions;
    // Candidates, collected during the drag:
    InteractionsContainer placementInteractions;
    InteractionsContainer whileDraggingInteractions;
    InteractionsContainer onDragFinishInteractions;
    engine::RoutineId whileDraggingCheck = 0;

    std::vector<engine::Ref<ItemsContainer>> workedIn; // hands, for example, since the last drag began
    engine::Ref<ItemsContainer> containerBeforeDrag;
    engine::Vec2 placeBeforeDrag;
};

} // namespace VidorudIvode
