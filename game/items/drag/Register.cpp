/*
 * Registers the drag components with the engine's type list, then passes the same list on to
 * RegisterDragActions.
 */
#include "game/items/drag/Register.h"

#include "engine/scene/Types.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/DragControllerGroundLevel.h"
#include "game/items/drag/DragControllerScreenTop.h"
#include "game/items/drag/PointerEnterExitEventHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/drag/actions/Register.h"

// ScrollController is the one type here with an explicit order; a component that reads the view's
// bounds when it starts relies on it.
void VidorudIvode::RegisterItemDrag(engine::Types& types)
{
    types.Add<ScrollController>().SetOrder(-10); // others read the view's bounds when they start
    types.Add<DragController>();
    types.Add<DragControllerBase>();
    types.Add<DragControllerGroundLevel>();
    types.Add<DragControllerScreenTop>();
    types.Add<PointerEnterExitEventHandler>();
    RegisterDragActions(types);
}
