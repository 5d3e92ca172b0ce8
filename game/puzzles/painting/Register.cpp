/*
 * Adds the component classes of the painting puzzles to the engine's type registry, in one
 * function that keeps no state of its own. They range from the easel and its saver through pots,
 * brushes and craft tools to colouring pages, drawing canvases and the smartboard with its buttons
 * and eraser.
 */
#include "game/puzzles/painting/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"
#include "game/puzzles/painting/ActionPaintColorReceive.h"
#include "game/puzzles/painting/CraftTools.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/EaselSpawnLimitSavableComponent.h"
#include "game/puzzles/painting/PaintBrush.h"
#include "game/puzzles/painting/PaintingItemController.h"
#include "game/puzzles/painting/PlacementEasel.h"
#include "game/puzzles/painting/SmartboardDrawingController.h"
#include "game/puzzles/painting/SmartboardTools.h"

// Each Add names its class as a template argument, so a class added here also needs its header
// among the includes above.
void VidorudIvode::RegisterPainting(engine::Types& types)
{
    types.Add<ActionEaselPlacement>();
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

    types.Add<ColorByNumbersPage>();
    types.Add<ColorByNumbersPart>();
    types.Add<Drawing>();
    types.Add<DrawingAreaController>();
    types.Add<DrawingCanvasController>();
    types.Add<DrawingColorButtonController>();
    types.Add<PaintingItemController>();
    types.Add<SmartboardDrawingController>();
    types.Add<SmartboardEraserItemController>();
}
