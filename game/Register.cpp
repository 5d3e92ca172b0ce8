#include "game/Register.h"

#include "game/core/Register.h"
#include "game/items/Register.h"
#include "game/sound/Register.h"

void RegisterGame(engine::Types& types)
{
    VidorudIvode::RegisterCore(types);
    VidorudIvode::RegisterItems(types);
    SoundSystem::RegisterSounds(types);
}
