/*
 * Hands out copies of savable templates from one pool per template name, kept by a singleton that
 * the first request creates.
 */
#include "game/saving/SavableItemsFactory.h"

namespace VidorudIvode {

SavableItem& SavableFactory::GetSavableObject()
{
    // Placed items may have been destroyed since they were added, and the front entry is
    // dereferenced below.
    std::erase(sceneItems, nullptr);
    if (sceneItems.empty())
        return pooler.GetObject();
    SavableItem& item = *sceneItems.front();
    sceneItems.pop_front();
    return item;
}

void SavableFactory::MakePrefabFree(SavableItem& item)
{
    pooler.MakeObjectFree(item);
    item.GetObject().SetParent(Parent());
}

SavableFactory& SavableItemsFactory::FactoryOf(const SavableItem& prefab)
{
    SavableItemsFactory& self =
        Instance() ? *Instance() : engine::NewObject("SavableItemsFactory").Add<SavableItemsFactory>();
    // Builds a pool only if the name is new.
    SavableFactory& factory =
        self.savableFactories.try_emplace(prefab.PrefabName(), prefab, self.GetObject()).first->second;
    if (!factory.GetPrefab()) // its bundle was closed and opened again
        factory = {prefab, self.GetObject()};
    return factory;
}

} // namespace VidorudIvode
