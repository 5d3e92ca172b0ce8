#include "game/locations/hospital/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/hospital/ActionFuelPumpPlacement.h"
#include "game/locations/hospital/FuelStationController.h"
#include "game/locations/hospital/IVBagConnector.h"
#include "game/locations/hospital/IVBagController.h"
#include "game/locations/hospital/PlacementFuelPump.h"
#include "game/locations/hospital/PlacementIVConnector.h"

void VidorudIvode::RegisterHospital(engine::Types& types)
{
    types.Add<ActionFuelPumpPlacement>();
    types.Add<FuelStationController>();
    types.Add<IVBagConnector>();
    types.Add<IVBagController>();
    types.Add<PlacementFuelPump>();
    types.Add<PlacementIVConnector>();
}
