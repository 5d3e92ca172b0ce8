#pragma once

#include "game/core/ClassPooler.h"
#include "game/core/MonoSingleton.h"
#include "game/core/ObjectsPooler.h"

#include <map>
#include <memory>
#include <typeindex>

namespace VidorudIvode {

/// The scene's pools of template copies and of plain objects.
/// Callers activate and position what they take, and deactivate what they return.
class MainFactory final : public MonoSingleton<MainFactory> {
public:
    /// Returns the longest-unused copy, or a new one at the scene's root.
    template <class T>
    T& GetPrefabProduct(const T& prefab)
    {
        return *PoolOf(prefab.GetObject()).GetObject().template Get<T>();
    }
    /// The same for a UI element; logs an error if the factory has no UI parent.
    template <class T>
    T& GetPrefabProductUI(const T& prefab)
    {
        if (!factoryParentUI)
            engine::LogError("Main factory: UI parent not found!");
        return GetPrefabProduct(prefab);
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
    bool IsFactoryContainsUnusedObject(const engine::Object& prefab);

    /// The object belongs to the factory, and ends with it.
    template <class T>
    T& GetClassProduct()
    {
        return ClassPool<T>().GetClass();
    }
    template <class T>
    void MakeClassProductFree(const T& product)
    {
        ClassPool<T>().MakeClassFree(product);
    }

    void Fields(engine::FieldVisitor& f) override;

private:
    using Pool = ObjectsPooler<engine::Object>;

    Pool& PoolOf(const engine::Object& prefab);
    template <class T>
    ClassPooler<T>& ClassPool()
    {
        std::shared_ptr<void>& pool = classPools[typeid(T)];
        if (!pool)
            pool = std::make_shared<ClassPooler<T>>();
        return *static_cast<ClassPooler<T>*>(pool.get());
    }

    engine::Ref<engine::Object> factoryParentUI;
    std::list<Pool> prefabPools; // a list, since a new copy may ask for another pool while it is being created
    std::map<std::type_index, std::shared_ptr<void>> classPools;
};

} // namespace VidorudIvode
