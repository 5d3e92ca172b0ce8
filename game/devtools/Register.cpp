#include "game/devtools/Register.h"

#include "engine/scene/Types.h"
#include "game/devtools/FPSCounter.h"

void VidorudIvode::RegisterDevTools(engine::Types& types) { types.Add<FPSCounter>(); }
