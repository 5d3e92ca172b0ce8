#pragma once

#include "game/core/MonoSingleton.h"
#include "game/core/ObjectsPooler.h"
#include "game/saving/SavableItem.h"

#include <deque>
#include <map>

namespace VidorudIvode {

/// The pool of one savable template.
class SavableFactory {
public:
    SavableFactory(const SavableItem& prefab, engine::Object& parent) : pooler(prefab, parent) {}

    /// An item that was placed in the scene, else a free one, else a new copy.
    SavableItem& GetSavableObject();
    void AddInitialSceneItems(SavableItem& item) { sceneItems.emplace_back(item); }
    void AddObjectToFactoryPool(SavableItem& item) { pooler.AddObjectToUnusedObjectList(item); }
    /// Also moves the item under Parent.
    void MakePrefabFree(SavableItem& item);

    const SavableItem* GetPrefab() const { return pooler.GetPrefab(); }
    engine::Object* Parent() const { return pooler.SpawnedObjectsParent(); }
    size_t GetSpawnedProductsAmount() { return pooler.GetSpawnedObjectsAmount(); }
    bool ContainsUnusedObject() { return pooler.NotUsedObjectsCount() > 0; }

private:
    ObjectsPooler<SavableItem> pooler;
    std::deque<engine::Ref<SavableItem>> sceneItems;
};

/// Makes the scene's savable items and avatars. The first request of a scene creates it.
class SavableItemsFactory final : public MonoSingleton<SavableItemsFactory> {
public:
    static SavableItem& GetSavableItem(const SavableItem& prefab) { return FactoryOf(prefab).GetSavableObject(); }
    static SavableFactory& FactoryOf(const SavableItem& prefab);

private:
    std::map<std::string, SavableFactory> savableFactories; // by template name
};

} // namespace VidorudIvode
