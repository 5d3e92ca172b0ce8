/*
 * Gates taps: a blocked one neither runs the derived class's action nor raises OnHandleClick,
 * while ExecuteActionFromOutside bypasses both the gate and the event.
 */
#include "game/items/clicks/ClickActionBase.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ClickActionBase::Fields(engine::FieldVisitor& f)
{
    f("BlockInteraction", BlockInteraction);
    f("OnHandleClick", OnHandleClick);
}

void ClickActionBase::HandleClick()
{
    if (BlockInteraction)
        return;
    ExecuteClickAction();
    OnHandleClick();
}

} // namespace VidorudIvode
