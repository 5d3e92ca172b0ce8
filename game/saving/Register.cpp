/*
 * Announces the saving components to the engine's type registry. ISavableComponent goes in as a
 * base, the others as types in their own right. SavableItemsManager alone is given an order here;
 * the others keep whatever Add gives them.
 */
#include "game/saving/Register.h"

#include "engine/scene/Types.h"
#include "game/core/records/ISavableComponent.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemsFactory.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/saving/SavableStaticItem.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/saving/shipped/RenamedItemsDictionary.h"

void VidorudIvode::RegisterSaving(engine::Types& types)
{
    types.AddBase<ISavableComponent>();
    types.Add<SavableStaticItem>();
    types.Add<SavableStaticContainer>();
    types.Add<SavableStaticContainerPortal>();
    types.Add<SavableItem>();
    types.Add<SavableItemsFactory>();
    types.Add<SavableItemsManager>().SetOrder(-100); // restores the scene before other components start
    types.Add<DefaultItemsLoader>();
    types.Add<PersistentStorage>();
    types.Add<RenamedItemsDictionary>();
}
