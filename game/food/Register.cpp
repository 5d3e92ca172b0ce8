#include "game/food/Register.h"

#include "engine/scene/Types.h"
#include "game/food/ItemResourceSO.h"

void VidorudIvode::RegisterFood(engine::Types& types) { types.Add<ItemResourceSO>(); }
