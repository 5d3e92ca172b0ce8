#include "game/doors/SlidingDoorController.h"

#include "engine/reflection/Fields.h"
#include "game/items/colliders/BoundsCollider.h"

void VidorudIvode::SlidingDoorController::Fields(engine::FieldVisitor& f) { f("boundsCollider", boundsCollider); }
