/*
 * Plays a particle system when a placement reports that an item has been placed. Both references
 * are required, and the subscription is made once, in Started.
 */
#include "game/placement/addons/OnItemPlacementParticlesController.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

void OnItemPlacementParticlesController::Fields(engine::FieldVisitor& f)
{
    f("placement", placement);
    f("particles", particles);
}

void OnItemPlacementParticlesController::Started()
{
    placement->OnItemPlaced.Add(this, [this](ItemBase&) { particles->Play(); });
}

} // namespace VidorudIvode
