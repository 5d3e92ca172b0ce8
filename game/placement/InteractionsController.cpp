#include "game/placement/InteractionsController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/BoundsCollider.h"
#include "game/items/GlobalParams.h"
#include "game/items/GroundCollider.h"
#include "game/items/ItemDraggable.h"
#include "game/items/OrderController.h"
#include "game/items/TriggerEnterComponent.h"

namespace VidorudIvode {

void InteractionsController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("boundsTriggerEnterComponent", boundsTriggerEnterComponent);
    f("groundTriggerEnterComponent", groundTriggerEnterComponent);
}

void InteractionsController::Validate()
{
    if (!selfItem)
        selfItem = Get<ItemDraggable>();
    if (!selfItem)
        return;
    if (!boundsTriggerEnterComponent && selfItem->GetBoundsCollider())
        boundsTriggerEnterComponent = selfItem->GetBoundsCollider()->Get<TriggerEnterComponent>();
    if (!groundTriggerEnterComponent && selfItem->GetGroundCollider())
        groundTriggerEnterComponent = selfItem->GetGroundCollider()->Get<TriggerEnterComponent>();
}

void InteractionsController::OnDragStart() {}

void InteractionsController::OnDragFinish() { PerformPlacement(GetTransform().Position().XY()); }

/// It stays where it is let go.
void InteractionsController::PerformPlacement(engine::Vec2 targetPos)
{
    const GlobalParamsSO& params = GlobalParams::Params();
    selfItem->AnimateScale({1, 1}, params.pickupAnimDuration, params.pickupTweenType);
    selfItem->GetOrderController()->SetCorrectOrder(targetPos);
    selfItem->UpdateLastValidPosition();
}

bool InteractionsController::IsItemBeingPlaced() const { return false; }
void InteractionsController::StopActivePlacementInteraction() {}
void InteractionsController::AddActiveInteraction(InteractionInfo) {}
void InteractionsController::StopActiveInteraction(ActionBase&) {}

} // namespace VidorudIvode
