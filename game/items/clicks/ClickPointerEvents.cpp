/*
 * Passes pointer events on to subscribers and decides for each finger whether its drag scrolls the
 * room. A drag without subscribers puts the finger in scrollPointerIds and goes to Scroll. That
 * list then decides how the finger ends: with OnScrollUpActions if it is listed, and with
 * OnPointerUpActions if not.
 */
#include "game/items/clicks/ClickPointerEvents.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/items/drag/ScrollController.h"

#include <utility>

namespace VidorudIvode {

void ClickPointerEvents::Fields(engine::FieldVisitor& f)
{
    f("ignoreAutoDragging", ignoreAutoDragging);
    f("OnPointerDownActions", OnPointerDownActions);
    f("OnPointerUpActions", OnPointerUpActions);
    f("OnPointerClickActions", OnPointerClickActions);
    f("OnDragActions", OnDragActions);
    f("OnPointerExitAction", OnPointerExitAction);
    f("BlockPointerEvents", BlockPointerEvents);
}

void ClickPointerEvents::PointerDown(const PointerEvent& event)
{
    if (BlockPointerEvents)
        return;
    Log::Message("[" + Name() + "] pointer DOWN!", Colors::lightBlue, {LogArea::PointerEvents, this});
    // An id left from an earlier scroll must go, or the release of this new press would count as
    // the end of a scroll.
    std::erase(scrollPointerIds, event.finger);
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->StopGliding(); // else the thing would slide away from under the finger
    OnPointerDownActions(event);
}

void ClickPointerEvents::PointerUp(const PointerEvent& event)
{
    // BlockPointerEvents is not checked, so a press or scroll that began before the block still
    // ends. The erase both tests for the finger and forgets it.
    if (std::erase(scrollPointerIds, event.finger) > 0)
        return EndScroll(event);
    Log::Message("[" + Name() + "] pointer UP!", Colors::lightPurple, {LogArea::PointerEvents, this});
    OnPointerUpActions(event);
}

void ClickPointerEvents::PointerClick(const PointerEvent& event)
{
    if (!BlockPointerEvents)
        OnPointerClickActions(event);
}

void ClickPointerEvents::PointerExit(const PointerEvent& event)
{
    if (!BlockPointerEvents)
        OnPointerExitAction(event);
}

void ClickPointerEvents::Drag(const PointerEvent& event)
{
    if (BlockPointerEvents)
        return;
    if (OnDragActions.HasSubscribers())
        return OnDragActions(event);
    // This runs on each move, so the id must not pile up. It is listed even without a
    // ScrollController, and the release then still raises OnScrollUpActions.
    engine::AddOnce(scrollPointerIds, event.finger);
    Scroll(event);
}

void ClickPointerEvents::SwitchedOff()
{
    // The list is emptied before the calls, so a later release of these fingers is not taken for
    // the end of a scroll. The loop stops at the first finger that was really scrolling.
    for (const int finger : std::exchange(scrollPointerIds, {}))
        if (CancelScroll(finger))
            break;
}

void ClickPointerEvents::Scroll(const PointerEvent& event)
{
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->PointerDown(event);
}

void ClickPointerEvents::EndScroll(const PointerEvent& event)
{
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->PointerUp(event);
    OnScrollUpActions(event);
}

bool ClickPointerEvents::CancelScroll(int finger)
{
    ScrollController* scroll = ScrollController::Instance();
    return scroll && scroll->OnPointerDisable(finger);
}

} // namespace VidorudIvode
