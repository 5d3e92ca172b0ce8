/*
 * Lets weights hang from one another in a chain and drops the lower ones when an upper one is
 * picked up. A placement sets whether this weight's hook is open and notes the item that holds it;
 * a drag start closes the hook and sends whatever hangs on it to places below the stand. The noted
 * item matters because the drop needs to know where the weight was.
 */
#include "game/locations/school/science/ScienceWeightController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementHook.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr float Y_DROP_OFFSET = 0.2f; // in front of the stand

bool BelongsToHook(const ItemsContainer& container)
{
    return container.SelfItem() &&
           std::ranges::any_of(container.SelfItem()->GetActionsOfType<PlacementHook>(),
                               [&](const PlacementHook* hook) { return hook->GetItemsContainer() == &container; });
}

/// What the whole chain hangs from.
const ItemBase& StandOf(const ItemBase& hanging)
{
    // Climbs from hook to hook: for a weight on a weight on a stand, it passes the upper weight
    // and returns the stand, whose own container, if it has one, is no hook's.
    const ItemsContainer* container = hanging.GetParentContainer();
    return container && BelongsToHook(*container) ? StandOf(*container->SelfItem()) : hanging;
}

} // namespace

void ScienceWeightController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("dragController", dragController);
    f("placementHook", placementHook);
    f("hookContainer", hookContainer);
}

void ScienceWeightController::Started()
{
    dragController->OnDraggingStarted.Add(this, &ScienceWeightController::OnDragStarted);
    selfItem->OnItemPlaced.Add(this, &ScienceWeightController::OnPlaced);
    // The weight may already be in a container, so the hook is set without waiting for a
    // placement.
    UpdateHook();
}

void ScienceWeightController::UpdateHook()
{
    const ItemsContainer* container = selfItem->GetParentContainer();
    placementHook->BlockInteraction = !container || !BelongsToHook(*container);
    // Without a container, the last known one is kept.
    if (container)
        lastContainerItem = container->SelfItem();
}

void ScienceWeightController::OnDragStarted()
{
    placementHook->BlockInteraction = true;
    if (!hookContainer->HasItemsInside())
        return;

    // Disabled, the hook that this weight has just left cannot catch the others.
    if (lastContainerItem)
        lastContainerItem->AddDisableState(ItemDisableType::DisableInteractions, *this);
    float aside = 0;
    for (ItemBase* item : hookContainer->GetAllItemsInside(false))
        if (auto* weight = item->As<ItemDraggable>()) {
            DropHangingWeight(*weight, aside);
            // Widths of 0.5 and 0.3 shift the first three weights by 0, 0.5 and 0.8.
            aside += weight->GetBoundsCollider()->GetWidth(false);
        }
    if (lastContainerItem)
        lastContainerItem->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
    lastContainerItem = nullptr;
}

void ScienceWeightController::DropHangingWeight(ItemDraggable& weight, float aside) const
{
    // Its own UpdateHook sets the flag again when it is placed.
    if (auto* other = weight.Get<ScienceWeightController>())
        other->placementHook->BlockInteraction = true; // until it has landed, or the next one would hang on it again
    weight.StopActivePlacementInteraction();
    const engine::Vec2 from = weight.GetTransform().Position().XY();
    if (lastContainerItem)
        weight.FindPlacementAtTargetPos(
            from, {from.x + aside, StandOf(*lastContainerItem).GetTransform().Position().y - Y_DROP_OFFSET});
    else
        weight.FindNewPlacement();
}

} // namespace VidorudIvode
