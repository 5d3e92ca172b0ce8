/*
 * Keeps the snap zones that an item touches, the nearest of them, one target position and whether
 * the item is snapped. Entering and leaving a zone and starting and stopping a drag each have a
 * handler, beside the LateUpdate hook. Floor and wall items share all of this and differ only in
 * the two virtual methods for sorting order: the wall class overrides both, the floor class
 * neither.
 */
#pragma once

#include "engine/core/Vec.h"
#include "game/home/items/SnapOverlapBounds.h"
#include "game/items/Forward.h"

namespace engine {
class Collider;
}
namespace VidorudIvode {
class ObstacleColliderBox;
}

namespace VidorudIvode::HomeCustomization {

/// Lets a dragged item jump edge to edge beside a snap zone, and holds it there until the finger has moved on.
class ItemSnapPlacementControllerBase : public engine::Component {
public:
    // Needs selfItem to be set, as the reference is made without a check.
    ItemDraggableBase& SelfItem() const { return *selfItem; }
    engine::BoxCollider& GetSelfObstacleCollider() const;
    bool IsSnapped() const { return isSnapped; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void SwitchedOff() override;
    void LateUpdate() override;

protected:
    virtual void UpdateItemSortingOrder(const SnapOverlapBounds& zone);
    // Undoes nothing here, so a class that changes the order in its own way needs its own reset as
    // well.
    virtual void ResetItemSortingOrder() {}
    bool IsFlipped() const;

private:
    static constexpr const char* OVERLAP_TAG = "SnapOverlap";
    static constexpr const char* SNAP_BOUNDS_LAYER = "SnapBounds";
    static constexpr float MIN_SORTING_HEIGHT = 0.01f;
    static constexpr float MIN_GAP_BETWEEN_ITEMS = 0.01f;

    static SnapOverlapBounds* ZoneOf(const engine::Collider& collider);
    void OnZoneEnter(engine::Collider& other);
    void OnZoneExit(engine::Collider& other);
    bool IsEligible(const SnapOverlapBounds& zone) const;

    void OnDraggingStarted();
    void OnDraggingStopped();
    void UpdateTarget();
    void TryToSnap();
    bool ShouldCancelSnapping() const;
    void CancelSnapping();
    engine::Vec2 GetClosestColliderSnapPosition(const SnapOverlapBounds& zone) const;

    engine::Ref<ItemDraggableBase> selfItem;
    engine::Ref<ObstacleColliderBox> selfObstacle;
    engine::Ref<TriggerEnterComponent> snapBoundsTriggerEnterComponent;
    SnappableItemType snappableItemType = SnappableItemType::None;
    bool isSnappingDisabled = false;
    engine::Vec2 placementOffset;

    bool isSnapped = false;
    engine::Vec2 targetPos;
    engine::Ref<SnapOverlapBounds> nearestCollider;
    std::vector<engine::Ref<SnapOverlapBounds>> overlapColliders; // touched zones, in order of arrival
};

// Adds nothing: its items take the base's order when they snap, and the empty reset.
class ItemFloorSnapPlacementController final : public ItemSnapPlacementControllerBase {};

/// Also slots the item next to its neighbour in the depth list of wall items.
class ItemWallSnapPlacementController final : public ItemSnapPlacementControllerBase {
protected:
    // Comes as a pair with the reset below; a change to what one does to the depth list must be
    // matched in the other.
    void UpdateItemSortingOrder(const SnapOverlapBounds& zone) override;
    void ResetItemSortingOrder() override;
};

} // namespace VidorudIvode::HomeCustomization
