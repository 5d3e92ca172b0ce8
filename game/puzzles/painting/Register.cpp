#include "game/puzzles/painting/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/EaselSpawnLimitSavableComponent.h"
#include "game/puzzles/painting/PlacementEasel.h"

void VidorudIvode::RegisterPainting(engine::Types& types)
{
    types.Add<ActionEaselPlacement>();
    types.Add<DrawingCanvasController>();
    types.Add<EaselSpawnLimitSavableComponent>();
    types.Add<PlacementEasel>();
}
