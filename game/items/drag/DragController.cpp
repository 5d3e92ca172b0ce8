#include "game/items/drag/DragControllerBase.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "game/items/ItemDraggable.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/placement/InteractionsController.h"
#include "game/saving/SavableItem.h"

#include <utility>

namespace VidorudIvode {

void DragController::Fields(engine::FieldVisitor& f)
{
    DragControllerBase::Fields(f);
    f("itemDraggable", itemDraggable);
}

void DragController::Validate()
{
    if (!itemDraggable)
        itemDraggable = GetInParents<ItemDraggable>();
}

void DragController::Started()
{
    TryToInitialize();
    DragControllerBase::Started();
}

void DragController::TryToInitialize()
{
    if (itemDraggable)
        Initialize(itemDraggable->GetInputHandler(), itemDraggable->GetBoundsCollider());
}

/// Dragging an item over the open avatar bar does not scroll the room, dragging an avatar does. A tool at work does not
/// either: it would lose its target.
void DragController::UpdateScrollPos(engine::Vec2 target)
{
    if (IsAtWork(target))
        return;
    if (!SelectionBarController::IsAvatarSelectionActive() || !IsOverAvatarBar())
        DragControllerBase::UpdateScrollPos(target);
}

/// Also just after the work, so that its result does not slide away from under a resting finger.
bool DragController::IsAtWork(engine::Vec2 target)
{
    constexpr float kMovedOn = 1;
    if (std::exchange(isToolAtWork, false) ||
        (itemDraggable && itemDraggable->GetInteractionsController()->IsWorking()))
        workPlace = target;
    else if (workPlace && Distance(*workPlace, target) > kMovedOn)
        workPlace.reset();
    return workPlace.has_value();
}

bool DragController::IsOverAvatarBar() const
{
    constexpr float kBarTop = -6.4f;
    const SavableItem* savable = itemDraggable ? itemDraggable->GetSavableItem() : nullptr;
    const engine::Vec3 position = GetTransform().Position();
    return savable && !savable->IsAvatarPrefab() && position.y < kBarTop &&
           position.x < engine::Camera::Main()->GetTransform().Position().x;
}

} // namespace VidorudIvode
