/*
 * Keeps one pool for each prefab, and finds it by the prefab when a copy is requested and by the
 * copy when it is returned.
 */
#include "game/core/MainFactory.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void MainFactory::Fields(engine::FieldVisitor& f) { f("factoryParentUI", factoryParentUI); }

// Prefabs are told apart by address. The pool is created on first request, even if the caller only
// wants a count.
MainFactory::Pool& MainFactory::PoolOf(const engine::Object& prefab)
{
    const auto pool = std::ranges::find(prefabPools, &prefab, &Pool::GetPrefab);
    return pool != prefabPools.end() ? *pool : prefabPools.emplace_back(prefab, GetObject());
}

size_t MainFactory::GetSpawnedPrefabProductsAmount(const engine::Object& prefab)
{
    return PoolOf(prefab).GetSpawnedObjectsAmount();
}

bool MainFactory::IsFactoryContainsUnusedObject(const engine::Object& prefab)
{
    return PoolOf(prefab).NotUsedObjectsCount() > 0;
}

void MainFactory::MakePrefabProductFree(engine::Object& product)
{
    // The caller passes no prefab, so the pools are searched for the one that holds the product.
    // An unknown object is logged and left untouched.
    const auto pool = std::ranges::find_if(prefabPools, [&](const Pool& each) { return each.Contains(product); });
    if (pool == prefabPools.end())
        return engine::LogError("Main factory: prefab reference not found {}", product.Name());
    product.SetParent(pool->SpawnedObjectsParent());
    pool->MakeObjectFree(product);
}

} // namespace VidorudIvode
