/*
 * Connects the drag base to the input handler and bounds collider of an ItemDraggable, which comes
 * from content or from the parents.
 */
#include "game/items/DragControllerBase.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"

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
    // Runs first so that the base starts with its handler and collider in place.
    TryToInitialize();
    DragControllerBase::Started();
}

void DragController::TryToInitialize()
{
    if (itemDraggable)
        Initialize(itemDraggable->GetInputHandler(), itemDraggable->GetBoundsCollider());
}

} // namespace VidorudIvode
