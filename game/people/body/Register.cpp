#include "game/people/body/Register.h"

#include "engine/scene/Types.h"
#include "game/people/body/FlipOnDragController.h"

void VidorudIvode::RegisterAvatarBody(engine::Types& types) { types.Add<FlipOnDragController>(); }
