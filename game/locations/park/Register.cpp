#include "game/locations/park/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/park/SkateRampController.h"

void VidorudIvode::RegisterPark(engine::Types& types)
{
    types.Add<RideableGearController>();
    types.Add<SkateRampController>();
}
