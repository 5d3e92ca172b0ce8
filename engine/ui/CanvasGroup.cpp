/*
 * Asks the surrounding canvas to redraw when the group is switched or its alpha changes, and
 * combines the interactable setting up the tree.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Canvas.h"

namespace engine {

void CanvasGroup::Fields(FieldVisitor& f)
{
    f("alpha", alpha);
    f("interactable", interactable);
    f("blocksTouches", blocksTouches);
}

void CanvasGroup::SwitchedOn() { Canvas::RedrawAround(GetObject()); }
void CanvasGroup::SwitchedOff() { Canvas::RedrawAround(GetObject()); }

void CanvasGroup::SetAlpha(float newAlpha)
{
    if (alpha == newAlpha)
        return;
    alpha = newAlpha;
    Canvas::RedrawAround(GetObject());
}

bool CanvasGroup::IsInteractable(const Object& object)
{
    // One switched-on group that is not interactable is enough; groups below it cannot allow it
    // again. Without any group the answer is true.
    for (const Object* at = &object; at; at = at->Parent())
        if (const auto* group = at->Get<CanvasGroup>(); group && group->IsOn() && !group->interactable)
            return false;
    return true;
}

} // namespace engine
