#include "game/locations/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/SlidingDoorController.h"

void VidorudIvode::RegisterLocations(engine::Types& types) { types.Add<SlidingDoorController>(); }
