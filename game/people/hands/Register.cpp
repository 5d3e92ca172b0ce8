#include "game/people/hands/Register.h"

#include "engine/scene/Types.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"

void VidorudIvode::RegisterHands(engine::Types& types)
{
    types.Add<AvatarItemsController>();
    types.Add<HandPlacementSortingOrderController>();
}
