#include "game/avatars/Register.h"

#include "engine/scene/Types.h"
#include "game/avatars/CharacterDragAnimationsController.h"

void VidorudIvode::RegisterAvatars(engine::Types& types) { types.Add<CharacterDragAnimationsController>(); }
