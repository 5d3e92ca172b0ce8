/*
 * Lists the door's one reflected field, its bounds collider, under the name used in data.
 */
#include "game/locations/SlidingDoorController.h"

#include "engine/reflection/Fields.h"
#include "game/items/BoundsCollider.h"

void VidorudIvode::SlidingDoorController::Fields(engine::FieldVisitor& f) { f("boundsCollider", boundsCollider); }
