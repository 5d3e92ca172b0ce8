#pragma once

#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

/// Copies of templates for those who need them again and again. Who takes one shows and places it;
/// who gives it back hides it, and it waits here until it is taken anew.
class MainFactory final : public MonoSingleton<MainFactory> {
public:
    /// The one that has been free for the longest, else a new one at the scene's root.
    template <class T>
    T& GetPrefabProduct(const T& prefab)
    {
        return *Take(prefab.GetObject()).template Get<T>();
    }
    /// None when there are so many already, and none of them is free.
    template <class T>
    T* TryGetPrefabProduct(const T& prefab, size_t maxProductsAmount)
    {
        const Pool& pool = PoolOf(prefab.GetObject());
        const bool isFull = pool.notUsedObjects.empty() && pool.usedObjects.size() >= maxProductsAmount;
        return isFull ? nullptr : &GetPrefabProduct(prefab);
    }
    void MakePrefabProductFree(engine::Object& product);

private:
    struct Pool {
        engine::Ref<const engine::Object> prefab;
        std::vector<engine::Ref<engine::Object>> notUsedObjects;
        std::vector<engine::Ref<engine::Object>> usedObjects;
    };
    Pool& PoolOf(const engine::Object& prefab);
    engine::Object& Take(const engine::Object& prefab);

    std::vector<Pool> pools;
};

/// Things that are saved are never given back: each is a new one.
class SavableItemsFactory {
public:
    template <class Item>
    static Item& GetSavableItem(const Item& prefab)
    {
        return engine::Copy(prefab);
    }
};

} // namespace VidorudIvode
