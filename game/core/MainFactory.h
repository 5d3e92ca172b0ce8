#pragma once

#include "game/core/MonoSingleton.h"

#include <vector>

namespace VidorudIvode {

/// Object pool of template copies.
/// Callers activate and position what they take, and deactivate what they return.
class MainFactory final : public MonoSingleton<MainFactory> {
public:
    /// Returns the longest-unused copy, or a new one at the scene's root.
    template <class T>
    T& GetPrefabProduct(const T& prefab)
    {
        return *Take(prefab.GetObject()).template Get<T>();
    }
    /// Null if `maxProductsAmount` copies are in use and none is free.
    template <class T>
    T* TryGetPrefabProduct(const T& prefab, size_t maxProductsAmount)
    {
        const engine::Object& original = prefab.GetObject();
        const bool isFull =
            !IsFactoryContainsUnusedObject(original) && GetSpawnedPrefabProductsAmount(original) >= maxProductsAmount;
        return isFull ? nullptr : &GetPrefabProduct(prefab);
    }
    void MakePrefabProductFree(engine::Object& product);

    /// Counts the free copies and those in use.
    size_t GetSpawnedPrefabProductsAmount(const engine::Object& prefab);
    bool IsFactoryContainsUnusedObject(const engine::Object& prefab) { return !PoolOf(prefab).notUsedObjects.empty(); }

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

/// Savable items are not pooled: each is a new copy.
class SavableItemsFactory {
public:
    template <class Item>
    static Item& GetSavableItem(const Item& prefab)
    {
        return engine::Copy(prefab);
    }
};

} // namespace VidorudIvode
