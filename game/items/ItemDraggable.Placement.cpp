/*
 * Starts the search for a new place for a draggable item and keeps the positions that search
 * depends on. The Find methods share one path: give up if a placement is already running, reset
 * the item through PrepareForPlacement, then hand a position to the interactions controller. When
 * the flight lands, OnPlaced stores the new spot as the last valid one. Interactions started or
 * stopped from outside go through the same controller.
 */
#include "game/items/ItemDraggable.h"

#include "engine/core/Lists.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/looks/OrderController.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/PlacementReactionData.h"
#include "game/placement/containers/ItemsContainer.h"

#include <utility>

using engine::Ref;

namespace VidorudIvode {

bool ItemDraggable::ShouldBlockPlacement() const
{
    // Callers check this before PrepareForPlacement, because resetting scale, rotation and disable
    // states would disturb the placement in progress.
    if (!interactionsController->IsItemBeingPlaced())
        return false;
    Log::MessageFormat(LogArea::Item, "Blocking new placement for [{0}]. Since item already being placed", Name());
    return true;
}

void ItemDraggable::PrepareForPlacement()
{
    Log::MessageFormat(LogArea::Item, "Find new position for [{0}]", Name());
    // This also clears the item's disable states, so an item that was disabled becomes usable
    // again when it is placed. The next line needs an order controller to be present.
    PrepareForNextState();
    GetOrderController()->ResetOrder(*this);
}

void ItemDraggable::FindNewPlacement(std::optional<Vec2> floorPos)
{
    if (ShouldBlockPlacement())
        return;
    PrepareForPlacement();
    interactionsController->PerformPlacement(GetTransform().Position().XY(), floorPos);
}

void ItemDraggable::FindNewPlacementAtCameraCenter(Vec3 offset)
{
    if (ShouldBlockPlacement())
        return;
    PrepareForPlacement();
    // The offset is added in three dimensions and then cut to x and y, so its z has no effect.
    interactionsController->PerformPlacement((engine::Camera::Main()->GetTransform().Position() + offset).XY());
}

void ItemDraggable::FindPlacementAtTargetPos(Vec2 startPos, Vec2 targetPos)
{
    if (ShouldBlockPlacement())
        return;
    PrepareForPlacement();
    TransformExtensions::SetPosition(GetTransform(), {targetPos, 0});
    engine::Physics::RefreshContacts(GetObject()); // the drop decision needs the contacts there
    // Must be stored before PerformPlacement, as the item already stands at the target and its
    // transform no longer tells where it came from.
    placeStartPos = startPos;
    interactionsController->PerformPlacement(targetPos);
}

void ItemDraggable::DropItemWithOffset(Vec2 offset)
{
    const Vec2 position = GetTransform().Position().XY();
    // An item at (3, 5) with offset (0, 2) starts from (3, 5) and is placed at (3, 3).
    FindPlacementAtTargetPos(position, position - offset);
}

void ItemDraggable::RemoveAllItemsFromContainers()
{
    // All contents are placed from this item's own position, not from where each of them stands.
    // No disable state is put on this item meanwhile.
    const Vec2 position = GetTransform().Position().XY();
    for (const Ref<ItemsContainer>& container : GetContainers())
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr) {
                AnimationControllerExtensions::StopPlacementPoses(*draggable);
                draggable->FindPlacementAtTargetPos(position, position);
            }
}

engine::Vec2 ItemDraggable::GetOriginPosition()
{
    // The stored start is used once. After a start of (1, 4), the first call returns (1, 4) and
    // clears it; the next returns the current position.
    return std::exchange(placeStartPos, std::nullopt).value_or(GetTransform().Position().XY());
}

void ItemDraggable::OnPlaced(PlacementReactionData&)
{
    ResetRotation();
    UpdateLastValidPosition();
}

void ItemDraggable::UpdateLastValidPosition() { lastValidPosition.emplace(GetTransform(), GetParentContainer()); }

void ItemDraggable::StartInteractionFromOutside(ActionBase& action)
{
    interactionsController->AddActiveInteraction({*this, action, *this, nullptr}); // first: it may end at once
    action.StartAction(*this);
}

void ItemDraggable::StopActiveInteraction(ActionBase& action) { interactionsController->StopActiveInteraction(action); }

void ItemDraggable::StopActivePlacementInteraction() { interactionsController->StopActivePlacementInteraction(); }

// The entry lasts until the next pick-up or placement, when PrepareForNextState empties the list.
void ItemDraggable::AddPriorityOver(OverlapInteraction& overlap) { engine::AddOnce(priorityOverOverlaps, overlap); }

void ItemDraggable::RemovePriorityOver(OverlapInteraction& overlap) { std::erase(priorityOverOverlaps, &overlap); }

} // namespace VidorudIvode
