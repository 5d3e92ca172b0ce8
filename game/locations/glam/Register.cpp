#include "game/locations/glam/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/PlacementRobotHand.h"

void VidorudIvode::RegisterGlam(engine::Types& types)
{
    types.Add<DiziVediruRobotController>();
    types.Add<PlacementRobotHand>();
}
