/*
 * Passes the two hanging flags to the field visitor, after the fields of the base action.
 */
#include "game/placement/targets/ActionStylingItemGetHooked.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ActionStylingItemGetHooked::Fields(engine::FieldVisitor& f)
{
    ActionGetHooked::Fields(f);
    f("IsHangable", IsHangable);
    f("OnlyClothingHangers", OnlyClothingHangers);
}

} // namespace VidorudIvode
