#pragma once

#include "engine/input/Pointer.h"
#include "game/items/ItemDraggableBase.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/saving/SavablePositionData.h"

#include <optional>

namespace VidorudIvode {

/// The point of an item that is aligned with the hand that holds it.
ENGINE_ENUM(HandPlacementPivot, Bottom, Center, Top)

/// A play item. A tap runs its click actions; a long press or a drag picks it up; on release it
/// runs the drop decision.
class ItemDraggable final : public ItemDraggableBase {
public:
    using PointerEvent = engine::PointerEvent;
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    /// What starts the click actions on a tap: the item itself, or its ClickHandlers.
    ENGINE_NESTED_ENUM(ClickActionsStartType, AutoInvoke, UseClickHandlers)

    BoundsCollider* GetBoundsCollider() const override { return boundsCollider.Get(); }
    GroundCollider* GetGroundCollider() const { return groundCollider.Get(); }
    InteractionsController* GetInteractionsController() const { return interactionsController.Get(); }
    engine::Object* VisualContainer() const { return visualContainer.Get(); }
    const std::vector<engine::Ref<ClickPointerEvents>>& GetClickPointerEvents() const { return clickPointerEvents; }
    bool IsDragging() const override { return isDragging; }

    // Taps.
    const std::vector<engine::Ref<ClickActionBase>>& GetClickActions() const { return clickActions; }
    template <class T>
    T* GetClickActionOfType() const;
    template <class T>
    bool HasClickActionOfType() const
    {
        return std::derived_from<T, ClickActionBase> && GetClickActionOfType<T>();
    }
    engine::Event<> OnClick; // after its click actions

    // Forward a touch that began on another object to this item.
    void CallOnPointerDown(const PointerEvent& event) { OnPointerDown(event); }
    void CallOnPointerUp(const PointerEvent& event) { OnPointerUp(event); }
    void CallOnDrag(const PointerEvent& event) { OnDrag(event); }
    void ResetPointerDownParams(); // cancels the press: it can no longer click or pick up
    void EnterDraggingState() override;
    void ExitDraggingState() override;

    // Drops by code, decided within the call (see LettingGo.h). Ignored while the item is in a placement flight.
    /// At its current position. If it goes to the floor, then there or at `floorPos`.
    void FindNewPlacement(std::optional<Vec2> floorPos = {});
    void FindPlacementAtTargetPos(Vec2 startPos, Vec2 targetPos);
    void FindNewPlacementAtCameraCenter(Vec3 offset) override;
    void DropItemWithOffset(Vec2 offset);
    void RemoveAllItemsFromContainers();

    // Spawning from a template.
    static ItemDraggable& InstantiateAndStartAction(const ItemDraggable& original, Vec3 spawnPos, ActionBase& action);
    static ItemDraggable& InstantiateAndInheritParams(const ItemDraggable& original, ItemBase& inheritFrom);
    static ItemDraggable& InstantiateItemAtTargetPos(const ItemDraggable& original, Vec2 startPos, Vec2 targetPos,
                                                     float placeSpeed = 0);

    // Read by the placement that accepts it.
    float PlacementSpeedMult() const { return placementSpeedMult; }
    float PlacementAccelerateMult() const { return placementAccelerateMult; }
    float NextPlacementSpeedOverride = 0; // 0: no override
    engine::Ref<PlacementCurveSO> NextPlacementCurveOverride;
    std::optional<Vec2> PlacementTargetPos; // set during a placement flight
    /// The start of the next flight. Reading consumes it; later calls return the current position.
    Vec2 GetOriginPosition();
    void StartInteractionFromOutside(ActionBase& action) override;
    void StopActiveInteraction(ActionBase& action) override;
    void StopActivePlacementInteraction();

    /// Receivers that this item outranks as a drop target, because it stands on them.
    const std::vector<engine::Ref<OverlapInteraction>>& PriorityOverOverlaps() const { return priorityOverOverlaps; }
    void AddPriorityOver(OverlapInteraction& overlap);
    void RemovePriorityOver(OverlapInteraction& overlap);

    /// Its last resting position.
    const std::optional<SavablePositionData>& LastValidPosition() const { return lastValidPosition; }
    void UpdateLastValidPosition();
    bool CanBeSavedInStorage() const { return canBeSavedInStorage; }

    HandPlacementPivot GetHandPlacementPivot() const { return handPlacementPivot; }
    Vec2 CustomHandPlacementOffset() const { return customHandPlacementOffset; }
    void SetHandPlacementOffset(Vec2 offset) { customHandPlacementOffset = offset; }

    void DestroyItem(bool findNewChildPlacement, bool saveToPersistentData) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Update() override;

protected:
    void DisableClicks() override;
    void EnableClicks() override;

    void LetGo() override;

private:
    void OnPointerDown(const PointerEvent& event);
    void OnPointerUp(const PointerEvent& event);
    void OnDrag(const PointerEvent& event);
    void CheckClickWiring() const;
    static ItemDraggable& LogSpawned(ItemDraggable& item);
    float PressDuration() const;
    void RunClickActions();
    void CancelClickActions();
    void PrepareForNextState();
    bool ShouldBlockPlacement() const;
    void PrepareForPlacement();
    void DeleteRecordsOfContents();
    void OnPlaced(PlacementReactionData& reaction);

    float placementSpeedMult = 1;
    float placementAccelerateMult = 1;
    Vec2 customHandPlacementOffset;
    HandPlacementPivot handPlacementPivot = HandPlacementPivot::Center;
    engine::Ref<engine::Object> visualContainer;
    engine::Ref<BoundsCollider> boundsCollider;
    engine::Ref<GroundCollider> groundCollider;
    ClickActionsStartType clickActionsStartType = ClickActionsStartType::AutoInvoke;
    engine::Ref<InteractionsController> interactionsController;
    bool canBeSavedInStorage = true;
    std::vector<engine::Ref<ClickHandler>> clickHandlers;
    std::vector<engine::Ref<ClickActionBase>> clickActions;
    std::vector<engine::Ref<ClickPointerEvents>> clickPointerEvents;

    bool isClicked = false; // a finger is pressing it
    bool isDragging = false;
    double pointerDownTime = 0;
    std::optional<Vec2> placeStartPos;
    std::vector<engine::Ref<OverlapInteraction>> priorityOverOverlaps;
    std::optional<SavablePositionData> lastValidPosition;
};

template <class T>
T* ItemDraggable::GetClickActionOfType() const
{
    for (const engine::Ref<ClickActionBase>& action : clickActions)
        if (action)
            if (T* wanted = action->As<T>())
                return wanted;
    return nullptr;
}

} // namespace VidorudIvode
