#include "game/items/Register.h"

#include "engine/scene/Types.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"

void VidorudIvode::RegisterItems(engine::Types& types)
{
    types.Add<ItemID>();
    types.Add<ItemDraggable>();
}
