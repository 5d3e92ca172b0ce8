#include "game/puzzles/Register.h"

#include "engine/scene/Types.h"
#include "game/puzzles/LinkObjectsStatesController.h"
#include "game/puzzles/locks/Register.h"
#include "game/puzzles/painting/Register.h"
#include "game/puzzles/secrets/Register.h"

void VidorudIvode::RegisterPuzzles(engine::Types& types)
{
    RegisterPainting(types);
    RegisterLocks(types);
    RegisterSecrets(types);
    types.Add<StateDataLinkSO>();
    types.Add<LinkObjectsStatesController>().SetOrder(-50); // after the restore, before all that read the state
}
