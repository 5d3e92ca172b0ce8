#include "game/core/MainFactory.h"

#include "engine/core/Log.h"
#include "game/core/CollectionExtensions.h"

#include <algorithm>

namespace VidorudIvode {

MainFactory::Pool& MainFactory::PoolOf(const engine::Object& prefab)
{
    auto pool = std::ranges::find(pools, &prefab, [](const Pool& p) { return p.prefab.Get(); });
    if (pool == pools.end())
        pool = pools.insert(pools.end(), Pool{&prefab, {}, {}});
    ListExtensions::RemoveEmptyValues(pool->notUsedObjects); // drop destroyed objects
    ListExtensions::RemoveEmptyValues(pool->usedObjects);
    return *pool;
}

engine::Object& MainFactory::Take(const engine::Object& prefab)
{
    auto& free = PoolOf(prefab).notUsedObjects;
    engine::Object& product = free.empty() ? Copy(prefab) : *free.front();
    Pool& pool = PoolOf(prefab); // again: creating the copy may have reallocated `pools`
    std::erase(pool.notUsedObjects, &product);
    pool.usedObjects.emplace_back(product);
    return product;
}

size_t MainFactory::GetSpawnedPrefabProductsAmount(const engine::Object& prefab)
{
    const Pool& pool = PoolOf(prefab);
    return pool.notUsedObjects.size() + pool.usedObjects.size();
}

void MainFactory::MakePrefabProductFree(engine::Object& product)
{
    for (Pool& pool : pools) {
        if (std::ranges::count(pool.notUsedObjects, &product) > 0)
            return engine::LogInfo(
                "Cannot make the object free because the used objects list does not contain this object: {}",
                product.Name());
        if (std::erase(pool.usedObjects, &product) > 0) {
            product.SetParent(&GetObject());
            pool.notUsedObjects.emplace_back(product);
            return;
        }
    }
    engine::LogError("Main factory: prefab reference not found {}", product.Name());
}

} // namespace VidorudIvode
