/*
 * Lets a robot's hand take a single item: what is connected to that item is sent to other
 * placements first, and then the base placement takes it. The robot's controller can refuse items
 * through its input lock. Hanging the item below the hand is a separate step, which StartAction
 * doesn't call itself.
 */
#include "game/locations/glam/PlacementRobotHand.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/locations/glam/DiziVediruRobotController.h"

#include <utility>

namespace VidorudIvode {

void PlacementRobotHand::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("robotController", robotController);
}

bool PlacementRobotHand::CanInteractWith(ItemBase& item) const
{
    return PlacementSpecificSpot::CanInteractWith(item) && !robotController->IsInputLocked();
}

void PlacementRobotHand::StartAction(ItemBase& item)
{
    const bool wasBlocked = std::exchange(BlockInteraction, true); // dropped items must not land in the empty hand
    item.AddDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
    for (ItemBase* connected : item.GetAllConnectedItemsHashSet())
        if (auto* draggable = connected->As<ItemDraggable>(); draggable && connected != &item)
            draggable->FindNewPlacement();
    item.RemoveDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
    // Restores the earlier value instead of false, so a hand that was already blocked stays
    // blocked.
    BlockInteraction = wasBlocked;
    PlacementSpecificSpot::StartAction(item);
}

void PlacementRobotHand::UpdateHandPlacement(ItemBase& item) const
{
    auto* draggable = item.As<ItemDraggable>();
    if (!draggable)
        return engine::LogError("ItemDraggable is null");
    // A half height of 2 at a scale of 0.5 gives a drop of 1, so the item's local y becomes -1.
    const float drop = draggable->GetBoundsCollider()->GetHalfHeight(true) * item.GetTransform().LocalScale().y;
    TransformExtensions::SetLocalPosition(item.GetTransform(), {0, -drop, 0});
    draggable->UpdateLastValidPosition();
}

} // namespace VidorudIvode
