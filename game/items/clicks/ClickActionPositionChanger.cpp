/*
 * Places the target according to the current state, either at another object's position or at an
 * offset from this object.
 */
#include "game/items/clicks/ClickActionPositionChanger.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ClickActionPositionChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("target", target);
    f("useTransforms", useTransforms);
    f("positionVectorStates", positionVectorStates);
    f("positionTransformStates", positionTransformStates);
}

void ClickActionPositionChanger::ExecuteStateChangeActions(bool playerClicked)
{
    ClickActionStateChanger::ExecuteStateChangeActions(playerClicked);
    if (!target)
        return;
    if (useTransforms) {
        // Both the entry and the object it refers to may be missing; the target then stays where
        // it is.
        if (const auto* place = EntryOfState(positionTransformStates); place && *place)
            target->GetTransform().SetPosition((*place)->GetTransform().Position());
    } else if (const auto* offset = EntryOfState(positionVectorStates)) {
        // The offset counts from this object, not from the target, so repeating a state does not
        // add up as long as moving the target does not move this object. At (2, 1, 0), an offset
        // of (0, 3, 0) gives (2, 4, 0) each time.
        target->GetTransform().SetPosition(GetTransform().Position() + *offset);
    }
}

} // namespace VidorudIvode
