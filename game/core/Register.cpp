#include "game/core/Register.h"

#include "engine/scene/Types.h"
#include "game/core/WaitAndDo.h"

void VidorudIvode::RegisterCore(engine::Types& types) { types.Add<WaitAndDo>(); }
