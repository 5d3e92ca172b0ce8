#include "game/saving/Register.h"

#include "engine/scene/Types.h"
#include "game/saving/SavableItem.h"

void VidorudIvode::RegisterSaving(engine::Types& types)
{
    types.Add<SavableStaticItem>();
    types.Add<SavableItem>();
    types.Add<SavableAvatar>();
}
