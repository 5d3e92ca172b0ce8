#include "game/puzzles/painting/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"
#include "game/puzzles/painting/ActionPaintColorReceive.h"
#include "game/puzzles/painting/CraftTools.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/EaselSpawnLimitSavableComponent.h"
#include "game/puzzles/painting/PaintBrush.h"
#include "game/puzzles/painting/PlacementEasel.h"

void VidorudIvode::RegisterPainting(engine::Types& types)
{
    types.Add<ActionEaselPlacement>();
    types.Add<DrawingCanvasController>();
    types.Add<EaselSpawnLimitSavableComponent>();
    types.Add<PlacementEasel>();
    types.Add<ActionPaintBrushColorProvide>();
    types.Add<ActionPaintBrushColorReceive>();
    types.Add<ActionPaintColorProvide>();
    types.Add<ActionPaintColorReceive>();
    types.Add<ActionPaintSpriteSwapReceive>();
    types.Add<ActionPencilProvide>();
    types.Add<ActionPencilReceive>();
    types.Add<ActionScissorsProvide>();
    types.Add<ActionScissorsReceive>();
}
