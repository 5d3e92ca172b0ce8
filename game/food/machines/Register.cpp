/*
 * Adds the component types of the food machines to the engine's type registry, one Add call for
 * each class. A header may supply several of them, as KitchenFixtures.h does with the bell, the
 * water dispenser and the fill action. A new machine component needs both its include and its own
 * Add line here. Plain helper structs, such as the mixer's Product, are not listed.
 */
#include "game/food/machines/Register.h"

#include "engine/scene/Types.h"
#include "game/food/machines/BakeryBookController.h"
#include "game/food/machines/BuffetSpawnController.h"
#include "game/food/machines/CafeteriaRobotController.h"
#include "game/food/machines/CoffeeMachineController.h"
#include "game/food/machines/Cookers.h"
#include "game/food/machines/JuiceMachineController.h"
#include "game/food/machines/KitchenFixtures.h"
#include "game/food/machines/MicrowaveController.h"
#include "game/food/machines/PlacementFoodHopper.h"
#include "game/food/machines/StandMixerController.h"

void VidorudIvode::RegisterFoodMachines(engine::Types& types)
{
    types.Add<BakeryBookController>();
    types.Add<BuffetSpawnController>();
    types.Add<CafeteriaRobotController>();
    types.Add<CoffeeMachineController>();
    types.Add<FireStoveController>();
    types.Add<OvenHobController>();
    types.Add<OvenController>();
    types.Add<JuiceMachineController>();
    types.Add<KitchenHangingBellController>();
    types.Add<WaterDispenserController>();
    types.Add<LiquidFillOnSpawnAction>();
    types.Add<MicrowaveController>();
    types.Add<PlacementFoodHopper>();
    types.Add<StandMixerController>();
}
