/*
 * Ends a drag when the finger may never report its release. Hiding, pausing and losing focus all
 * lead to LetGo, which calls the subclass's ExitDraggingState only while the drag controller
 * reports a drag. CatchUpWithFinger serves the normal release instead.
 */
#include "game/items/ItemDraggableBase.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"

namespace VidorudIvode {

void ItemDraggableBase::Fields(engine::FieldVisitor& f)
{
    ItemBase::Fields(f);
    f("dragController", dragController);
}

void ItemDraggableBase::Validate()
{
    ItemBase::Validate();
    if (!dragController)
        dragController = Get<DragControllerBase>();
}

void ItemDraggableBase::CatchUpWithFinger()
{
    // A save may have put it back already, and a ramp leads it along a path.
    if (dragController->IsDragging() && !IsInsideContainer() && !DraggingDisabled())
        dragController->CatchUp();
}

void ItemDraggableBase::SwitchedOff()
{
    // No drop is decided once the scene is no longer loaded.
    if (GetScene().IsLoaded())
        LetGo();
}

void ItemDraggableBase::Paused(bool paused)
{
    if (paused)
        LetGo();
}

void ItemDraggableBase::Focused(bool focused)
{
    if (!focused)
        LetGo();
}

void ItemDraggableBase::LetGo()
{
    // A pause and a loss of focus can both follow one touch; the second call does nothing if the
    // first ended the drag.
    if (dragController && dragController->IsDragging())
        ExitDraggingState();
}

} // namespace VidorudIvode
