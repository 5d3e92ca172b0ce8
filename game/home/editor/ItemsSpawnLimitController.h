#pragma once

#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/items/Forward.h"

#include <map>
#include <string>

namespace VidorudIvode::HomeCustomization {

/// Counts the copies of each kind of item in the home, for entries that have a limit.
class ItemsSpawnLimitController final : public MonoSingleton<ItemsSpawnLimitController> {
public:
    bool CanSpawnItem(const DecorItemSO* entry, bool showPopUp);
    bool CanSpawnItem(ItemBase& item);
    /// Copies still allowed; 0 for an entry without a limit.
    int GetCurrentItemSpawnLimit(const DecorItemSO& entry) const;

    // These also refresh the badges of the catalogue.
    void AddItemToCountMap(const DecorItemSO& entry);
    void AddItemToCountMap(ItemBase& item);
    void RemoveItemFromCountMap(ItemBase& item);

    void Started() override;

private:
    static constexpr const char* ANALYTICS_LABEL = "_spawn_limit_reached";

    void CountLoadedItems();
    void Change(const std::string& key, int by);

    std::map<std::string, int> spawnedItemsCountByIdMap; // by "mainId_variationId"
};

} // namespace VidorudIvode::HomeCustomization
