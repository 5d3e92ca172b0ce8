#include "game/locations/Register.h"

#include "game/locations/glam/Register.h"
#include "game/locations/hospital/Register.h"

void VidorudIvode::RegisterLocations(engine::Types& types)
{
    RegisterGlam(types);
    RegisterHospital(types);
}
