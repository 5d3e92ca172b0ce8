#include "game/puzzles/painting/DrawingCanvasController.h"

#include "game/items/AutoSerializerItems.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"

namespace VidorudIvode {

void DrawingCanvasController::ExecuteClickAction()
{
    auto* easelAction = AutoSerializerItems::FindInItem<ActionEaselPlacement>(*this);
    if (easelAction && IsPainted())
        easelAction->RemoveCanvas();
}

} // namespace VidorudIvode
