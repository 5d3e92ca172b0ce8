/*
 * Hands the two conveyor components to the type registry; a further one needs its own line.
 */
#include "game/shops/conveyor/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/conveyor/ConveyorController.h"
#include "game/shops/conveyor/ConveyorLinesController.h"

void VidorudIvode::RegisterConveyors(engine::Types& types)
{
    types.Add<ConveyorController>();
    types.Add<ConveyorLinesController>();
}
