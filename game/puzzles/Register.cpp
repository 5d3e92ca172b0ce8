#include "game/puzzles/Register.h"

#include "game/puzzles/painting/Register.h"

void VidorudIvode::RegisterPuzzles(engine::Types& types) { RegisterPainting(types); }
