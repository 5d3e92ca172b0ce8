#include "game/scenes/Register.h"

#include "engine/scene/Types.h"
#include "game/scenes/ScenesManagement.h"

void VidorudIvode::RegisterScenes(engine::Types& types) { types.Add<ScenesManagement>(); }
