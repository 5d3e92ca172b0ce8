/*
 * Adds the fixed hand pose to the fields of the orientation base.
 */
#include "game/items/actions/ActionCustomHandPlacementRotation.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ActionCustomHandPlacementRotation::Fields(engine::FieldVisitor& f)
{
    ItemOrientationAction::Fields(f);
    f("customRotation", customRotation);
}

} // namespace VidorudIvode
