/*
 * Brings a list of click actions in line with a state changer once, at the start. It does not
 * subscribe, so later changes of state are not followed.
 */
#include "game/items/clicks/ToggleClickActionOnInitialization.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ToggleClickActionOnInitialization::Fields(engine::FieldVisitor& f)
{
    f("clickActions", clickActions);
    f("clickActionStateChanger", clickActionStateChanger);
}

void ToggleClickActionOnInitialization::Started()
{
    // Without a state changer, -1 matches neither branch and the actions are left alone, as with
    // states above 1.
    const int state = clickActionStateChanger ? clickActionStateChanger->CurrentState() : -1;
    for (const engine::Ref<ClickActionBase>& action : clickActions)
        if (action && state == 1)
            action->ExecuteActionFromOutside();
        else if (action && state == 0)
            action->CancelClick();
}

} // namespace VidorudIvode
