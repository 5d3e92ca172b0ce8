#include "game/core/MainFactory.h"

#include "game/core/CollectionExtensions.h"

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

void MainFactory::MakePrefabProductFree(engine::Object& product)
{
    for (Pool& pool : pools)
        if (std::erase(pool.usedObjects, &product) > 0) {
            product.SetParent(&GetObject());
            pool.notUsedObjects.emplace_back(product);
            return;
        }
    engine::LogError("Main factory: {} is none of its products, or was given back before", product.Name());
}

} // namespace VidorudIvode
