/*
 * Passes taps and pick-ups of an item on to ItemsSelectionController, and taps on the background
 * as a deselection. The end of a drag stores its frame number, which lets the click handler tell a
 * real tap from the release of that drag.
 */
#include "game/home/editor/SelectionActions.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/items/ItemDraggableBase.h"
#include "game/items/drag/DragControllerBase.h"

namespace VidorudIvode::HomeCustomization {

void ClickActionSelect::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("selfItem", selfItem);
}

void ClickActionSelect::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemDraggableBase>();
}

void ClickActionSelect::Created()
{
    // The item and its drag controller must both exist by now, as neither is checked.
    selfItem->GetDragController()->OnDraggingStarted.Add(this, &ClickActionSelect::OnDraggingStarted);
    selfItem->GetDragController()->OnDraggingStopped.Add(this, &ClickActionSelect::OnDraggingStopped);
}

void ClickActionSelect::OnDraggingStarted()
{
    if (ItemsSelectionController* selection = ItemsSelectionController::Instance())
        selection->TryToSelect(*selfItem, {.scrollToItem = true, .recordPlacement = true});
}

void ClickActionSelect::OnDraggingStopped() { dropFrame = engine::Time::Frame(); }

void ClickActionSelect::ExecuteClickAction()
{
    ItemsSelectionController* selection = ItemsSelectionController::Instance();
    // Before the first drag dropFrame is empty and equals no frame number, so the tap passes;
    // after a drop in frame 500, only a click in frame 500 is ignored.
    if (selection && !selfItem->IsDragging() && dropFrame != engine::Time::Frame())
        selection->TryToSelect(*selfItem, {.expandSidebar = true, .scrollToItem = true, .recordPlacement = true});
}

void HomeAreaDeselectionController::ExecuteClickAction()
{
    ItemsSelectionController::Instance()->TryToDeselectCurrentItem();
}

} // namespace VidorudIvode::HomeCustomization
