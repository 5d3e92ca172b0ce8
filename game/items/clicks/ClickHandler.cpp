/*
 * Merges the presses, releases, exits and scroll ends of several relays into one tap flag and one
 * hold flag. A press sets both. An exit ends just the hold, a scroll end drops both, and a release
 * ends the hold and then runs the tap if its flag is still set. The handlers are attached at
 * creation, to the relays assigned by then.
 */
#include "game/items/clicks/ClickHandler.h"

#include "engine/reflection/Fields.h"
#include "game/items/actions/HoldActionBase.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/items/clicks/ClickPointerEvents.h"

#include <utility>

using engine::PointerEvent;
using engine::Ref;

namespace VidorudIvode {

void ClickHandler::Fields(engine::FieldVisitor& f)
{
    f("pointerEvents", pointerEvents);
    f("optionalClickPointers", optionalClickPointers);
    f("clickActions", clickActions);
    f("holdActions", holdActions);
    f("BlockClick", BlockClick);
    f("OnClick", OnClick);
    f.Shown("IsHeld", IsHeld);
    f.Shown("IsClicked", isClicked);
}

void ClickHandler::Created()
{
    for (const Ref<ClickPointerEvents>& relay : Relays()) {
        relay->OnPointerDownActions.Add(this, &ClickHandler::Press);
        relay->OnPointerUpActions.Add(this, &ClickHandler::Release);
        relay->OnPointerExitAction.Add(this, &ClickHandler::Leave);
        relay->OnScrollUpActions.Add(this, &ClickHandler::Forget);
    }
}

std::vector<Ref<ClickPointerEvents>> ClickHandler::Relays() const
{
    std::vector<Ref<ClickPointerEvents>> relays{pointerEvents};
    relays.insert(relays.end(), optionalClickPointers.begin(), optionalClickPointers.end());
    // Unassigned references are dropped here, so callers can use each relay without a check.
    std::erase(relays, nullptr);
    return relays;
}

void ClickHandler::SetBoundsActive(bool active)
{
    for (const Ref<ClickPointerEvents>& relay : Relays())
        relay->GetObject().SetActive(active);
}

void ClickHandler::Press(const PointerEvent&)
{
    isClicked = true;
    SetHeld(true);
}

void ClickHandler::Release(const PointerEvent& event)
{
    if (IsHeld)
        SetHeld(false);
    // The exchange comes first so that the flag is cleared even when BlockClick or a cancelled
    // event suppresses the tap.
    if (!std::exchange(isClicked, false) || BlockClick || event.cancelled)
        return;
    OnClick();
    for (const Ref<ClickActionBase>& action : clickActions)
        if (action)
            action->HandleClick();
}

void ClickHandler::Leave(const PointerEvent&)
{
    // isClicked stays set, so a press that slides off and is then released still counts as a tap.
    if (IsHeld)
        SetHeld(false);
}

void ClickHandler::Forget(const PointerEvent&)
{
    if (IsHeld)
        SetHeld(false);
    isClicked = false;
}

void ClickHandler::SetHeld(bool held)
{
    // Set before the actions run, so that they would read the new value.
    IsHeld = held;
    for (const Ref<HoldActionBase>& action : holdActions)
        if (action && held)
            action->HandleHold();
        else if (action)
            action->CancelHold();
}

void ClickHandler::CancelClickActions()
{
    // Also keeps a press in progress from becoming a tap on its release.
    isClicked = false;
    for (const Ref<ClickActionBase>& action : clickActions)
        if (action)
            action->CancelClick();
}

} // namespace VidorudIvode
