/*
 * Keeps a tally of copies per kind of item and answers from it whether one more may be placed. The
 * tally is rebuilt when saved items have been loaded; after that, the add and remove calls keep it
 * current. Placed items and catalogue entries meet under one text key, so both ways of building
 * that key must agree.
 */
#include "game/home/editor/ItemsSpawnLimitController.h"

#include "game/home/HomeAnalytics.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/items/ItemID.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"

#include <fmt/core.h>

#include <algorithm>

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

std::string KeyOf(ItemBase& item)
{
    return fmt::format("{}_{}", item.GetItemID().MainID(), item.GetItemID().VariationID());
}

/// "12_3" for decor_12_3_Sofa; empty for a name without ids.
std::string KeyOf(const DecorItemSO& entry)
{
    const std::string& name = entry.PrefabName;
    const size_t first = name.find('_'), second = name.find('_', first + 1);
    // Takes the text between the first and third underscore: in decor_12_3_Sofa they sit at 5 and
    // 10, so 4 characters from index 6 give 12_3. Without a third one the length wraps to a huge
    // number, and substr stops at the end of the name.
    return second == name.npos ? std::string() : name.substr(first + 1, name.find('_', second + 1) - first - 1);
}

} // namespace

void ItemsSpawnLimitController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &ItemsSpawnLimitController::CountLoadedItems);
}

void ItemsSpawnLimitController::CountLoadedItems()
{
    // Without this, a second load would add to the counts of the first.
    spawnedItemsCountByIdMap.clear();
    // Kinds that the catalogue does not offer are counted too; those counts are never read.
    for (const Ref<SavableItem>& thing : SavableItemLoader::LoadedItems())
        if (thing && thing->GetItemBase())
            ++spawnedItemsCountByIdMap[KeyOf(*thing->GetItemBase())];
    // Inactive furniture takes up no copy, such as pieces of the scene that HomeAreaItemLoader hid
    // for want of a record.
    for (const Ref<ItemHomeArea>& item : HomeAreaManager::Instance()->HomeAreaItems())
        if (item && item->GetObject().IsActive())
            ++spawnedItemsCountByIdMap[KeyOf(*item)];
}

void ItemsSpawnLimitController::Change(const std::string& key, int by)
{
    int& count = spawnedItemsCountByIdMap[key];
    // Removing a copy that was never counted leaves 0; a count of -1 would allow one copy too
    // many.
    count = std::max(0, count + by);
    HomeCustomizationUIController::Instance()->UpdateItemLimitCountIndicator();
}

void ItemsSpawnLimitController::AddItemToCountMap(const DecorItemSO& entry) { Change(KeyOf(entry), 1); }
void ItemsSpawnLimitController::AddItemToCountMap(ItemBase& item) { Change(KeyOf(item), 1); }
void ItemsSpawnLimitController::RemoveItemFromCountMap(ItemBase& item) { Change(KeyOf(item), -1); }

int ItemsSpawnLimitController::GetCurrentItemSpawnLimit(const DecorItemSO& entry) const
{
    if (!entry.SpawnLimit)
        return 0;
    const auto count = spawnedItemsCountByIdMap.find(KeyOf(entry));
    // Negative when more copies were loaded than the limit allows: a limit of 3 with 5 present
    // gives -2.
    return entry.SpawnLimit->SpawnLimit - (count == spawnedItemsCountByIdMap.end() ? 0 : count->second);
}

bool ItemsSpawnLimitController::CanSpawnItem(const DecorItemSO* entry, bool showPopUp)
{
    using namespace RuvuDiverAnalytics;
    // The limit must be tested before the count, because GetCurrentItemSpawnLimit returns 0 for an
    // entry without one, which would read as used up.
    if (!entry || !entry->SpawnLimit || entry->IsWallsOrFloorsItem() || GetCurrentItemSpawnLimit(*entry) > 0)
        return true;
    if (showPopUp) {
        HomeAreaManager& home = *HomeAreaManager::Instance();
        // Further attempts while the pop-up is open send no event.
        if (!home.IsMaximumItemsPopUpActive())
            RuvuDiverWrapper::SendLimitedEvent(
                HomeEvent(std::string(entry->Name()) + ANALYTICS_LABEL, SubCategories::SPAWN_LIMITS), Limits::LIMIT_25);
        home.ShowMaximumItemsReachedPanel(*entry);
    }
    return false;
}

bool ItemsSpawnLimitController::CanSpawnItem(ItemBase& item)
{
    return CanSpawnItem(HomeCustomizationUIController::Instance()->SearchForItemSOById(item.GetItemID().PrefabName()),
                        true);
}

} // namespace VidorudIvode::HomeCustomization
