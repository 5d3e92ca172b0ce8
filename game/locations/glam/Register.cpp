/*
 * Makes the classes of the glam location known to the engine's type registry, with one Add for
 * each.
 */
#include "game/locations/glam/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/GlamRobotDisplayButton.h"
#include "game/locations/glam/GlamRobotDisplayController.h"
#include "game/locations/glam/GlamRobotHairstyleEntry.h"
#include "game/locations/glam/GlamRobotHand.h"
#include "game/locations/glam/GlamRobotItems.h"
#include "game/locations/glam/PlacementRobotHand.h"

// A new class that the registry has to know needs its own line here, together with the include of
// its header.
void VidorudIvode::RegisterGlam(engine::Types& types)
{
    types.Add<ActionDiziVediruRobotItemProvide>();
    types.Add<ActionGlamRobotCardProvide>();
    types.Add<ActionGlamRobotCardReceive>();
    types.Add<DiziVediruRobotController>();
    types.Add<GlamRobotDisplayButton>();
    types.Add<GlamRobotDisplayController>();
    types.Add<GlamRobotHairstyleEntry>();
    types.Add<GlamRobotHand>();
    types.Add<PlacementRobotHand>();
}
