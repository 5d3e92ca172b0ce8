/*
 * Lets clicks through only while the control and its canvas groups are interactable, and keeps a
 * toggle's mark in step with its state. A click on a toggle runs from PointerClick through Set to
 * SetSilently. State and mark are updated before OnChanged is raised, so handlers see the new
 * state.
 */
#include "engine/ui/Control.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

void Control::Fields(FieldVisitor& f)
{
    f("interactable", interactable);
    f.Getter("IsInteractable", this, &Control::IsInteractable);
}

bool Control::IsInteractable() const { return interactable && CanvasGroup::IsInteractable(GetObject()); }

void Button::Fields(FieldVisitor& f)
{
    Control::Fields(f);
    f("OnClick", OnClick);
    f.Method("Click", this, &Button::Click);
}

void Button::Click()
{
    if (IsOn() && IsInteractable())
        OnClick();
}

void Toggle::Fields(FieldVisitor& f)
{
    Control::Fields(f);
    f("isSet", isSet);
    f("mark", mark);
    f("OnChanged", OnChanged);
}

void Toggle::PointerClick(const PointerEvent&)
{
    if (IsInteractable())
        Set(!isSet);
}

void Toggle::Set(bool on)
{
    // Setting the current state again raises nothing, which also ends a handler that repeats the
    // value it was given.
    if (isSet == on)
        return;
    SetSilently(on);
    OnChanged(on);
}

void Toggle::SetSilently(bool on)
{
    isSet = on;
    ShowMark();
}

void Toggle::ShowMark() const
{
    if (mark)
        mark->SetActive(isSet);
}

} // namespace engine
