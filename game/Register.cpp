#include "game/Register.h"

#include "game/items/Register.h"

void RegisterGame(engine::Types& types) { VidorudIvode::RegisterItems(types); }
