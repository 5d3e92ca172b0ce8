/*
 * Runs a hold unless holds are blocked: the subclass's action first, then the click event, so
 * listeners find it done.
 */
#include "game/items/actions/HoldActionBase.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void HoldActionBase::Fields(engine::FieldVisitor& f)
{
    f("BlockInteraction", BlockInteraction);
    f("OnHandleClick", OnHandleClick);
}

void HoldActionBase::HandleHold()
{
    if (BlockInteraction)
        return;
    ExecuteHoldAction();
    OnHandleClick();
}

} // namespace VidorudIvode
