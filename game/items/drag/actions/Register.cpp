#include "game/items/drag/actions/Register.h"

#include "engine/scene/Types.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"

void VidorudIvode::RegisterDragActions(engine::Types& types)
{
    types.Add<DragActionUpdateSortOrderForRug>();
    types.Add<DragActionUpdateSortOrderForWall>();
    types.Add<DragActionUpdateSortOrderForCeilingLamps>();
}
