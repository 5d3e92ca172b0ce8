/*
 * Makes the bath bomb, its tub, the sound cushion and the electric keyboard known to the engine's
 * type registry.
 */
#include "game/locations/home/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/home/ActionFartPillowSound.h"
#include "game/locations/home/BathBomb.h"
#include "game/locations/home/ElectricKeyboardController.h"

void VidorudIvode::RegisterHomePlaythings(engine::Types& types)
{
    types.Add<ActionBathBombProvider>();
    types.Add<ActionBathBombReceiver>();
    types.Add<ActionFartPillowSound>();
    types.Add<ElectricKeyboardController>();
}
