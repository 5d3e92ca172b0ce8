/*
 * Connects an action to the drag events of a DragControllerBase. Validate finds the controller and
 * Created subscribes to it, so subclasses only implement the two handlers.
 */
#include "game/items/drag/actions/DragActionBase.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode {

void DragActionBase::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("dragController", dragController);
}

void DragActionBase::Validate()
{
    FlagAction::Validate();
    // Fills only an empty reference; one that was assigned is kept.
    if (!dragController)
        dragController = AutoSerializerItems::FindInItem<DragControllerBase>(*this);
}

void DragActionBase::Created()
{
    FlagAction::Created();
    // Without a controller nothing is subscribed, so the handlers do not run from drag events.
    if (!dragController)
        return;
    dragController->OnDraggingStarted.Add(this, &DragActionBase::OnDraggingStarted);
    dragController->OnDraggingStopped.Add(this, &DragActionBase::OnDraggingStopped);
}

} // namespace VidorudIvode
