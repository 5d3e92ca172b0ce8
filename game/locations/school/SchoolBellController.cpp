/*
 * Passes the state of a clickable object on to a shake effect. Who caused the change does not
 * matter here, so one made by code counts like a click.
 */
#include "game/locations/school/SchoolBellController.h"

#include "engine/reflection/Fields.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"

namespace VidorudIvode {

void SchoolBellController::Fields(engine::FieldVisitor& f)
{
    f("clickActionStateChanger", clickActionStateChanger);
    f("shakeEffect", shakeEffect);
}

void SchoolBellController::Created()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &SchoolBellController::OnClickStateChanged);
}

void SchoolBellController::OnClickStateChanged(int state, bool)
{
    // Any other state, such as 2, leaves the shaking as it was.
    if (state == 0 || state == 1)
        shakeEffect->SetShakeActiveState(state == 1);
}

} // namespace VidorudIvode
