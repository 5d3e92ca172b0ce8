/*
 * Adds the component types of the hospital to the engine's registry in one call, grouped like the
 * folders that hold their headers. A plain Add is enough for most of them. The four stations that
 * attach a hose end also set Tether::kOrder, so that they share one place in the order of
 * components.
 */
#include "game/locations/hospital/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/hospital/AmbulanceController.h"
#include "game/locations/hospital/HospitalFurniture.h"
#include "game/locations/hospital/SurgeryLightController.h"
#include "game/locations/hospital/hoses/ActionFuelPumpPlacement.h"
#include "game/locations/hospital/hoses/ElectricShockController.h"
#include "game/locations/hospital/hoses/FuelStationController.h"
#include "game/locations/hospital/hoses/IVBagConnector.h"
#include "game/locations/hospital/hoses/IVBagController.h"
#include "game/locations/hospital/hoses/OxygenStationController.h"
#include "game/locations/hospital/hoses/PlacementFuelPump.h"
#include "game/locations/hospital/hoses/PlacementIVConnector.h"
#include "game/locations/hospital/rooftop/Ferret.h"
#include "game/locations/hospital/rooftop/LiftController.h"
#include "game/locations/hospital/rooftop/MedicopterController.h"
#include "game/locations/hospital/rooftop/MedicopterParts.h"
#include "game/locations/hospital/rooftop/MedicopterTVController.h"
#include "game/locations/hospital/rooftop/RooftopDroneController.h"
#include "game/locations/hospital/rooftop/RooftopFixtures.h"

void VidorudIvode::RegisterHospital(engine::Types& types)
{
    types.Add<AmbulanceController>();
    types.Add<HospitalBedController>();
    types.Add<HospitalRobotController>();
    types.Add<HospitalScalesController>();
    types.Add<SurgeryLightController>();

    // hoses/
    types.Add<ActionFuelPumpPlacement>();
    // The controller updates its two tethers in LateUpdate, so its place among the components
    // matters. The constant belongs to Tether, which keeps the four stations in step when it
    // changes.
    types.Add<ElectricShockController>().SetOrder(Tether::kOrder);
    // A hose end is added without an order, because the station updates the tether and not the
    // end.
    types.Add<FuelPumpController>();
    types.Add<FuelStationController>().SetOrder(Tether::kOrder);
    types.Add<IVBagConnector>();
    types.Add<IVBagController>().SetOrder(Tether::kOrder);
    types.Add<OxygenMaskController>();
    types.Add<OxygenStationController>().SetOrder(Tether::kOrder);
    types.Add<PlacementFuelPump>();
    types.Add<PlacementIVConnector>();
    types.Add<ShockPadController>();

    // rooftop/
    types.Add<ActionStretcherPatientSpot>();
    types.Add<ElectricBoxSecret>();
    types.Add<FerretController>();
    types.Add<GlimmomanSignController>();
    types.Add<HelicopterRotorController>();
    types.Add<LiftController>();
    // This is a component type apart from LiftController, so adding one does not cover the other.
    // The same holds for the other savable components below.
    types.Add<LiftSavableComponent>();
    types.Add<LightStateSync>();
    types.Add<MedicopterButtonController>();
    types.Add<MedicopterController>();
    types.Add<MedicopterFerretSpawner>();
    types.Add<MedicopterLandingPlacement>();
    types.Add<MedicopterStateSavableComponent>();
    types.Add<MedicopterTVController>();
    types.Add<MedicopterWalkableAreaController>();
    types.Add<RooftopACController>();
    types.Add<RooftopDroneButtonController>();
    types.Add<RooftopDroneButtonSavableComponent>();
    types.Add<RooftopDroneController>();
}
