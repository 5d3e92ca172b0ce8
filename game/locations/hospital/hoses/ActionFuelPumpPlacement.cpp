/*
 * Decides which items the fuel pump can be used on, and forwards its charging and return calls to
 * the station singleton. Without a station both calls do nothing.
 */
#include "game/locations/hospital/hoses/ActionFuelPumpPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/locations/hospital/hoses/FuelStationController.h"
#include "game/locations/hospital/hoses/PlacementFuelPump.h"

namespace VidorudIvode {

void ActionFuelPumpPlacement::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("PlaceSpot", placeSpot);
}

bool ActionFuelPumpPlacement::CanInteractWith(ItemBase& other) const
{
    // Both conditions are needed: an item with a PlacementFuelPump action is still refused while
    // it has no CurrentStateController.
    return other.CurrentStateController && other.HasActionOfType<PlacementFuelPump>();
}

void ActionFuelPumpPlacement::SetChargingState(bool state) const
{
    if (FuelStationController* station = FuelStationController::Instance())
        station->SetChargingState(state);
}

void ActionFuelPumpPlacement::ReturnFuelPump() const
{
    if (FuelStationController* station = FuelStationController::Instance())
        station->ReturnFuelPump();
}

} // namespace VidorudIvode
