#include "game/placement/effects/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/effects/ChangeClosableContainerOffset.h"

void VidorudIvode::RegisterContainerEffects(engine::Types& types)
{
    types.Add<ChangeClosableContainerOffset>();
}
