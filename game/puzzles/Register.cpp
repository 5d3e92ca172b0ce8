/*
 * Registers the puzzle types: first those of the painting, lock and secret groups through their
 * own functions, then the brick, piano and linked state types directly. Only the linked state
 * controller gets an explicit order, because it has to run between other components.
 */
#include "game/puzzles/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/LinkObjectsStatesController.h"
#include "game/puzzles/bricks/LegoBrickController.h"
#include "game/puzzles/bricks/PlacementLego.h"
#include "game/puzzles/locks/Register.h"
#include "game/puzzles/painting/Register.h"
#include "game/puzzles/piano/SimonSaysController.h"
#include "game/puzzles/secrets/Register.h"

void VidorudIvode::RegisterPuzzles(engine::Types& types)
{
    RegisterPainting(types);
    RegisterLocks(types);
    RegisterSecrets(types);
    types.Add<LegoBrickController>();
    types.Add<PlacementLego>();
    types.Add<SimonSaysController>();
    types.Add<SimonSaysKeyClick>();
    types.Add<StateDataLinkSO>();
    types.Add<LinkObjectsStatesController>().SetOrder(-50); // after the restore, before all that read the state
}
