#include "game/doors/Register.h"

#include "engine/scene/Types.h"
#include "game/doors/DoorActions.h"
#include "game/doors/DoorKinds.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/SlidingDoorController.h"
#include "game/doors/SlidingDoorOverlapInteraction.h"

void VidorudIvode::RegisterDoors(engine::Types& types)
{
    types.Add<SlidingDoorController>();
    types.Add<DoorSceneLoadController>();
    types.Add<DoorSceneLoadControllerSpineIndicator>();
    types.Add<IndicatorDoorSceneLoadController>();
    types.Add<MultipleDoorSceneLoadController>();
    types.Add<ActionLoadScene>();
    types.Add<ActionOpenSceneLoadDoors>();
    types.Add<SlidingDoorOverlapInteraction>();
}
