/*
 * Extends the engine's scroll view so that other code can follow a drag. Each override lets the
 * base class handle the pointer event first and then passes it to the matching callback, so
 * listeners see the scroll view already updated. The start and end of a drag also raise events
 * without arguments, which can be set in content or replaced from code.
 */
#include "game/widgets/ScrollRectExtended.h"

#include "engine/reflection/Fields.h"

using engine::PointerEvent;

namespace VidorudIvode {

namespace {

void SetOnlyListener(engine::Event<>& event, const engine::Delegate<>& action)
{
    // Wire({}) drops the listeners set in content and Clear those added from code, so after two
    // subscriptions only the second action runs.
    event.Wire({});
    event.Clear();
    event.Add(action);
}

} // namespace

void ScrollRectExtended::Fields(engine::FieldVisitor& f)
{
    ScrollView::Fields(f);
    f("onBeginDrag", onBeginDrag);
    f("onEndDrag", onEndDrag);
}

void ScrollRectExtended::SubscribeToOnBeginDrag(engine::Delegate<> action) { SetOnlyListener(onBeginDrag, action); }
void ScrollRectExtended::SubscribeToOnEndDrag(engine::Delegate<> action) { SetOnlyListener(onEndDrag, action); }

void ScrollRectExtended::DragPossible(const PointerEvent& event)
{
    ScrollView::DragPossible(event);
    OnPotentialDragAction(event);
}

void ScrollRectExtended::DragBegin(const PointerEvent& event)
{
    ScrollView::DragBegin(event);
    OnDragStartAction(event);
    onBeginDrag();
}

void ScrollRectExtended::DragEnd(const PointerEvent& event)
{
    ScrollView::DragEnd(event);
    OnDragEndAction(event);
    onEndDrag();
}

void ScrollRectExtended::Drag(const PointerEvent& event)
{
    // Blocking skips the callback as well as the scrolling, so OnDragAction reports only movement
    // that reached the scroll view.
    if (BlockDragging)
        return;
    ScrollView::Drag(event);
    OnDragAction(event);
}

} // namespace VidorudIvode
