/*
 * Keeps the drawing order of a carried item current while the drag lasts, through routines that a
 * drag start launches and a drop stops. One action orders the item by its own position. The other
 * tests a foot point for ground on each pass, sorts by it or falls back to the dragging order, and
 * tells listeners the outcome through its events. Its ground test joins the placement grid with a
 * list of walkable colliders that the trigger callbacks maintain.
 */
#include "game/items/drag/actions/DragActionSortingOrder.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/TriggerEnterComponent.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorView.h"
#include "game/placement/floor/GridGround.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr float SORTING_ORDER_UPDATE_INTERVAL = 0.1f;

} // namespace

// DragActionUpdateSortOrder

void DragActionUpdateSortOrder::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("orderController", orderController);
}

void DragActionUpdateSortOrder::OnDraggingStarted()
{
    // A second start without a drop would otherwise leave two routines setting the order, and only
    // the newer id could be stopped.
    StopRoutine(orderRoutine);
    orderRoutine = StartRoutine(FollowHeight());
}

engine::Routine DragActionUpdateSortOrder::FollowHeight()
{
    // The first order is set at once, before any wait, and the routine ends by itself when the
    // controller is gone.
    while (orderController) {
        orderController->SetCorrectSortingOrder(GetTransform().Position().XY());
        co_await engine::Seconds(SORTING_ORDER_UPDATE_INTERVAL);
    }
}

// DragActionGroundSortingOrder

void DragActionGroundSortingOrder::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("groundTriggerEnterComponent", groundTriggerEnterComponent);
    f("groundCheckOffset", groundCheckOffset);
    f("pushers", pushers);
    f("OnActionStart", OnActionStart);
    f("OnActionUpdate", OnActionUpdate);
    f("OnActionStop", OnActionStop);
}

void DragActionGroundSortingOrder::Created()
{
    DragActionBase::Created();
    // This is a layer index and not a bit mask, so OnProbeEnter compares it with ==.
    walkableMask = engine::Layers::Index(WALKABLE_MASK_NAME);
    if (!groundTriggerEnterComponent)
        return;
    groundTriggerEnterComponent->OnTriggerEnterActions.Add(this, &DragActionGroundSortingOrder::OnProbeEnter);
    groundTriggerEnterComponent->OnTriggerExitActions.Add(this, &DragActionGroundSortingOrder::OnProbeExit);
}

void DragActionGroundSortingOrder::OnProbeEnter(engine::Collider& other)
{
    if (other.GetObject().Layer() == walkableMask)
        walkableMaskObjectsInTrigger.emplace_back(other);
}

void DragActionGroundSortingOrder::OnProbeExit(engine::Collider& other)
{
    // Leaving one of two touched floors keeps the other listed, so the item still counts as
    // grounded. References that have become null go in the same pass.
    std::erase_if(walkableMaskObjectsInTrigger, [&](const auto& touched) { return !touched || touched == &other; });
}

void DragActionGroundSortingOrder::OnDraggingStarted()
{
    StopRoutine(overrideCoroutine);
    // With no container set, each drag follows the ground. With one, its content is looked at only
    // here, at the start of the drag.
    if (!pushers || pushers->HasItemsInside())
        overrideCoroutine = StartRoutine(FollowGround());
}

void DragActionGroundSortingOrder::OnDraggingStopped()
{
    StopRoutine(overrideCoroutine);
    // Sent even if the routine never ran, so listeners must accept a stop without a start.
    OnActionStop();
}

engine::Routine DragActionGroundSortingOrder::FollowGround()
{
    // The start event comes one interval before the first ground check.
    OnActionStart();
    for (;;) {
        co_await engine::Seconds(SORTING_ORDER_UPDATE_INTERVAL);
        const engine::Vec2 foot = (selfItem->GetTransform().Position() + groundCheckOffset).XY();
        if (IsGrounded(foot) && !selfItem->Get<InteractionsController>()->HasReceiver()) {
            OnActionUpdate();
            if (FloorView(foot.x, foot.x).Shows(*selfItem->Get<ItemDraggable>(), foot))
                selfItem->GetOrderController()->SetCorrectOrder(foot);
            else // it would vanish behind a vehicle or a counter, with all who push it
                selfItem->GetOrderController()->SetSortingOrder(OrderController::DRAGGING_SORTING_ORDER);
        } else {
            OnActionStop();
            selfItem->GetOrderController()->SetSortingOrder(OrderController::DRAGGING_SORTING_ORDER);
        }
    }
}

bool DragActionGroundSortingOrder::IsGrounded(engine::Vec2 foot) const
{
    const GridGround* grid = GridGround::Instance();
    return (grid && grid->CanPlaceAt(foot, selfItem->GetBoundsCollider()->GetWidth(true))) ||
           !walkableMaskObjectsInTrigger.empty();
}

} // namespace VidorudIvode
