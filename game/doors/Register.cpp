/*
 * Adds the door types to the engine's type registry in one pass, with ILockable going in as a base
 * and the component classes as types of their own.
 */
#include "game/doors/Register.h"

#include "engine/scene/Types.h"
#include "game/doors/AutomaticDoorController.h"
#include "game/doors/DoorActions.h"
#include "game/doors/DoorController.h"
#include "game/doors/DoorKinds.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/ElevatorController.h"
#include "game/doors/LockedDoorSceneLoadController.h"
#include "game/doors/SlidingDoorController.h"
#include "game/doors/SlidingDoorOverlapInteraction.h"

void VidorudIvode::RegisterDoors(engine::Types& types)
{
    // LockedDoorSceneLoadController, added last, implements this interface.
    types.AddBase<ILockable>();
    types.Add<SlidingDoorController>();
    // Registered in its own right, although it also serves as the base of
    // LockedDoorSceneLoadController.
    types.Add<DoorSceneLoadController>();
    types.Add<DoorSceneLoadControllerSpineIndicator>();
    types.Add<IndicatorDoorSceneLoadController>();
    types.Add<MultipleDoorSceneLoadController>();
    types.Add<ActionLoadScene>();
    types.Add<ActionOpenSceneLoadDoors>();
    types.Add<SlidingDoorOverlapInteraction>();
    types.Add<AutomaticDoorController>();
    types.Add<LiftAutomaticDoorController>();
    types.Add<DoorController>();
    types.Add<ElevatorController>();
    types.Add<LockedDoorSceneLoadController>();
}
