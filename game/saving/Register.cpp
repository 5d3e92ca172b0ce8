#include "game/saving/Register.h"

#include "engine/scene/Types.h"
#include "game/saving/ClearAllDataButton.h"
#include "game/saving/DefaultItemsLoader.h"
#include "game/saving/ISavableComponent.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/RenamedItemsDictionary.h"
#include "game/saving/ResetAreaButton.h"
#include "game/saving/ResetDataController.h"
#include "game/saving/ResetDataPopup.h"
#include "game/saving/SavableAvatar.h"
#include "game/saving/SavableItemsManager.h"

void VidorudIvode::RegisterSaving(engine::Types& types)
{
    types.AddBase<ISavableComponent>();
    types.Add<SavableStaticItem>();
    types.Add<SavableStaticContainer>();
    types.Add<SavableStaticContainerPortal>();
    types.Add<SavableItem>();
    types.Add<SavableAvatar>();
    types.Add<SavableAvatarPlaceholder>();
    types.Add<SavableItemsManager>().SetOrder(-100); // all others start among what is restored
    types.Add<DefaultItemsLoader>();
    types.Add<PersistentStorage>();
    types.Add<RenamedItemsDictionary>();
    types.Add<ResetDataController>();
    types.Add<ResetAreaButton>();
    types.Add<ResetDataPopup>();
    types.Add<ClearAllDataButton>();
    types.Add<ClearDataPopup>();
}
