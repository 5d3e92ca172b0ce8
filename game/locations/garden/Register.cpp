/*
 * Adds the garden's controller, its flower asset and the item actions for seeds and watering to
 * the type registry. PlantSpotData is not listed, as it is a plain struct stored inside the
 * controller.
 */
#include "game/locations/garden/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/garden/FirstFloorGardenController.h"
#include "game/locations/garden/Flowers.h"
#include "game/locations/garden/SeedActions.h"
#include "game/locations/garden/WateringActions.h"

void VidorudIvode::RegisterGarden(engine::Types& types)
{
    types.Add<FirstFloorGardenController>();
    types.Add<SeedToFlowerDataSO>();
    types.Add<ActionGardenSeed>();
    types.Add<ActionSeedPackProvide>();
    types.Add<ActionSeedPackReceive>();
    types.Add<ActionGardenPlantStage>();
    types.Add<ActionWateringPotReceive>();
    types.Add<ActionWateringPotProvideAfterTime>();
}
