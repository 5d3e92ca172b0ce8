#include "game/locations/school/science/ScienceWeightController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementHook.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr float Y_DROP_OFFSET = 0.2f;

bool BelongsToHook(const ItemsContainer& container)
{
    return container.SelfItem() &&
           std::ranges::any_of(container.SelfItem()->GetActionsOfType<PlacementHook>(),
                               [&](const PlacementHook* hook) { return hook->GetItemsContainer() == &container; });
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
    UpdateHook();
}

void ScienceWeightController::UpdateHook()
{
    const ItemsContainer* container = selfItem->GetParentContainer();
    placementHook->BlockInteraction = !container || !BelongsToHook(*container);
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
    for (ItemBase* item : hookContainer->GetAllItemsInside(false))
        if (auto* weight = item->As<ItemDraggable>())
            DropHangingWeight(*weight);
    if (lastContainerItem)
        lastContainerItem->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
    lastContainerItem = nullptr;
}

void ScienceWeightController::DropHangingWeight(ItemDraggable& weight) const
{
    if (auto* other = weight.Get<ScienceWeightController>())
        other->placementHook->BlockInteraction = true; // until it has landed, or the next one would hang on it again
    weight.StopActivePlacementInteraction();
    if (lastContainerItem)
        weight.FindPlacementAtTargetPos(weight.GetTransform().Position().XY(),
                                        lastContainerItem->GetTransform().Position().XY() -
                                            engine::Vec2{0, Y_DROP_OFFSET});
    else
        weight.FindNewPlacement();
}

} // namespace VidorudIvode
