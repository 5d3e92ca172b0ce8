#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/items/drag/actions/DragActionBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace engine {
class Collider;
}

namespace VidorudIvode {

/// The carried item is drawn in the order of its height instead of above everything.
class DragActionUpdateSortOrder final : public DragActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override { StopRoutine(orderRoutine); }

private:
    engine::Routine FollowHeight();

    engine::Ref<OrderController> orderController;

    engine::RoutineId orderRoutine = 0;
};

/// For what is pushed along the floor: over walkable ground the carried item sorts by its foot
/// point. Elsewhere, over a receiver that would take it, or where furniture would hide it, it is above everything.
class DragActionGroundSortingOrder final : public DragActionBase {
public:
    static constexpr const char* WALKABLE_MASK_NAME = "WalkableArea";

    engine::Event<> OnActionStart;  // picked up
    engine::Event<> OnActionUpdate; // each check that finds ground
    engine::Event<> OnActionStop;   // each check that finds none, and the drop

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override;

private:
    void OnProbeEnter(engine::Collider& other);
    void OnProbeExit(engine::Collider& other);
    engine::Routine FollowGround();
    bool IsGrounded(engine::Vec2 foot) const;

    engine::Ref<TriggerEnterComponent> groundTriggerEnterComponent;
    engine::Vec3 groundCheckOffset;      // from the item to its foot point
    engine::Ref<ItemsContainer> pushers; // optional: while it is empty, the item is carried above everything

    int walkableMask = 0;
    std::vector<engine::Ref<engine::Collider>> walkableMaskObjectsInTrigger;
    engine::RoutineId overrideCoroutine = 0;
};

} // namespace VidorudIvode
