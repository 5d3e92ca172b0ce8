#pragma once

#include "engine/input/Pointer.h"
#include "game/home/Forward.h"
#include "game/items/ItemDraggableBase.h"
#include "game/saving/SavablePositionData.h"

#include <optional>

namespace VidorudIvode {
class SavableStaticItem;
}

namespace VidorudIvode::HomeCustomization {

/// Furniture and decor of a home. It is scenery in play mode; in decoration mode it can be carried,
/// and its placement layer decides where it rests.
class ItemHomeArea final : public ItemDraggableBase {
public:
    BoundsCollider* GetBoundsCollider() const override { return areaBoundsCollider.Get(); }
    HomeAreaItemPlacementBase* PlacementController() const { return placementController.Get(); }
    engine::Object* VisualContainer() const { return visualContainer.Get(); }
    SavableStaticItem* GetSavableStaticItem() const { return savableStaticItem.Get(); }
    HomeAreaSavableComponent* SavableComponent() const { return savableComponent.Get(); }

    /// Switches between the touch areas of decoration mode and those of play mode.
    void EnableCustomizationMode(bool enable);

    bool IsDragging() const override { return isDragging; }
    void EnterDraggingState() override;
    void ExitDraggingState() override;
    /// Ends the drag without placing the item.
    void CancelDraggingState() override;

    void FindNewPlacementAtCameraCenter(engine::Vec3 offset) override;
    /// Exactly there; the view follows.
    void ReturnTo(engine::Vec2 place);
    /// Where it would rest if it were released now. Changes nothing.
    engine::Vec2 FindAvailablePlacementPos() const;
    /// Call when it has come to rest at its current position.
    void OnPlaced();
    /// Where it rested last, or is gliding to. Empty until the first drag or placement.
    const std::optional<SavablePositionData>& LastValidPosition() const { return lastValidPosition; }
    /// The same for a lifted item. Null if that has come straight out of the catalogue.
    std::optional<engine::Vec2> PlaceBeforeDrag() const;

    /// Near the back wall its obstacles reach up the wall, so that nothing falls behind it.
    void SetObstacleColliders();
    void ResetObstacleColliders();

    /// For a newly spawned item: from now on it is saved with the scene.
    void UpdateSavableComponent(const std::string& path) override;
    /// Removes it from the home for good; what lies on it finds a new place.
    void DiscardItem();
    void DestroyItem(bool findNewChildPlacement, bool saveToPersistentData) override;
    /// Deletes its record with the next save, and writes no new one.
    void LeaveOutOfSaves();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void Update() override;

protected:
    void LetGo() override;

private:
    static constexpr float BOUNDS_COLLIDERS_HEIGHT_MULTIPLIER = 0.6f;

    void ListenTo(ClickPointerEvents* relay);
    void OnPointerDown(const engine::PointerEvent& event);
    void OnPointerUp(const engine::PointerEvent& event);
    void OnDrag(const engine::PointerEvent& event);
    void SetClicked(bool clicked);
    void StopDragging();
    void UpdateLastValidPosition(engine::Vec3 position);
    void OnPlacementStarted(engine::Vec2 target);

    engine::Ref<BoundsCollider> areaBoundsCollider;
    engine::Ref<HomeAreaItemPlacementBase> placementController;
    std::vector<engine::Ref<ClickPointerEvents>> customizationModeClickPointerEvents; // these pick it up, too
    std::vector<engine::Ref<ClickPointerEvents>> playModeClickPointerEvents;
    engine::Ref<engine::Object> visualContainer;
    std::vector<engine::Ref<ClickHandler>> playModeClickHandlers;
    std::vector<engine::Ref<ClickHandler>> customizationModeClickHandlers;
    engine::Ref<SavableStaticItem> savableStaticItem;
    engine::Ref<HomeAreaSavableComponent> savableComponent;

    std::optional<SavablePositionData> lastValidPosition;
    bool isClicked = false;
    bool isDragging = false;
    bool hasRested = false;
    double pointerDownTime = 0;
};

} // namespace VidorudIvode::HomeCustomization
