#pragma once

#include "engine/core/Log.h"
#include "engine/scene/Component.h"

#include <algorithm>
#include <vector>

namespace VidorudIvode {

/// A pool of copies of one template; T is engine::Object or a component type. It never activates, moves or destroys
/// a copy. Copies that were destroyed elsewhere drop out of it.
template <class T>
class ObjectsPooler {
public:
    using List = std::vector<engine::Ref<T>>;

    ObjectsPooler(const T& prefab, engine::Object& parent) : objectsPrefab(prefab), spawnedObjectsParent(parent) {}

    const T* GetPrefab() const { return objectsPrefab.Get(); }
    /// Where the pool's owner keeps the free copies.
    engine::Object* SpawnedObjectsParent() const { return spawnedObjectsParent.Get(); }

    /// The copy that has been free longest, or a new one at the scene's root.
    T& GetObject()
    {
        DropDestroyed();
        T& object = notUsedObjects.empty() ? engine::Copy(*objectsPrefab) : *notUsedObjects.front();
        std::erase(notUsedObjects, &object);
        usedObjects.emplace_back(object);
        return object;
    }
    void MakeObjectFree(T& object)
    {
        if (std::erase(usedObjects, &object) > 0)
            notUsedObjects.emplace_back(object);
        else
            engine::LogInfo(
                "Cannot make the object free because the used objects list does not contain this object: {}",
                object.Name());
    }
    void MakeAllObjectsFree()
    {
        notUsedObjects.insert(notUsedObjects.end(), usedObjects.begin(), usedObjects.end());
        usedObjects.clear();
    }
    /// Adopts an object that the pool did not make.
    void AddObjectToUnusedObjectList(T& object) { notUsedObjects.emplace_back(object); }
    void RemoveObjectFromPooler(T& object)
    {
        if (std::erase(usedObjects, &object) + std::erase(notUsedObjects, &object) == 0)
            engine::LogInfo("Can't remove object from pooler. Object not found");
    }

    bool Contains(const T& object) const
    {
        return std::ranges::count(usedObjects, &object, &engine::Ref<T>::Get) > 0 ||
               std::ranges::count(notUsedObjects, &object, &engine::Ref<T>::Get) > 0;
    }
    const List& UsedObjects()
    {
        DropDestroyed();
        return usedObjects;
    }
    size_t NotUsedObjectsCount()
    {
        DropDestroyed();
        return notUsedObjects.size();
    }
    size_t GetSpawnedObjectsAmount() { return NotUsedObjectsCount() + usedObjects.size(); }

private:
    void DropDestroyed()
    {
        std::erase(notUsedObjects, nullptr);
        std::erase(usedObjects, nullptr);
    }

    engine::Ref<const T> objectsPrefab;
    engine::Ref<engine::Object> spawnedObjectsParent;
    List notUsedObjects; // the longest-unused first
    List usedObjects;
};

} // namespace VidorudIvode
