/*
 * Copies a click state into a receiver's BlockInteraction flag whenever the state changer reports
 * a change; both references must be set.
 */
#include "game/placement/OverlapDisableOnStateChange.h"

#include "engine/reflection/Fields.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/OverlapInteraction.h"

namespace VidorudIvode {

void OverlapDisableOnStateChange::Fields(engine::FieldVisitor& f)
{
    f("overlapInteraction", overlapInteraction);
    f("actionStateChanger", actionStateChanger);
    f("invert", invert);
}

void OverlapDisableOnStateChange::Created()
{
    actionStateChanger->OnClickStateChanged.Add(this, &OverlapDisableOnStateChange::OnClickStateChanged);
}

void OverlapDisableOnStateChange::OnClickStateChanged(int state, bool)
{
    // State 1 blocks and 0 unblocks, or the reverse with invert; other states leave the flag as it
    // was.
    if (state == 0 || state == 1)
        overlapInteraction->BlockInteraction = (state == 1) != invert;
}

} // namespace VidorudIvode
