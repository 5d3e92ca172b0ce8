#include "game/saving/Register.h"

#include "engine/scene/Types.h"
#include "game/saving/RenamedItemsDictionary.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemsManager.h"

void VidorudIvode::RegisterSaving(engine::Types& types)
{
    types.Add<SavableStaticItem>();
    types.Add<SavableItem>();
    types.Add<SavableAvatar>();
    types.Add<SavableItemsManager>();
    types.Add<RenamedItemsDictionary>();
}
