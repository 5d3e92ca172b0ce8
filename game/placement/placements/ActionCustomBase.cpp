/*
 * Adds the box to the inherited fields; BoxCollider() needs it set.
 */
#include "game/placement/placements/ActionCustomBase.h"

#include "engine/reflection/Fields.h"

void VidorudIvode::ActionCustomBase::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("boxCol", boxCol);
}
