/*
 * Keeps one list of found item ids, stored without an avatar id and so shared by all avatars.
 * Every call reads it afresh from the DataManager, and additions go through SaveUnlockedItems,
 * which merges them into what is already stored.
 */
#include "game/people/outfits/records/UnlockedItemsData.h"

#include "game/core/records/DataManager.h"
#include "game/people/outfits/records/OutfitChange.h"

#include <algorithm>

namespace VidorudIvode {

namespace {
constexpr std::string_view kUnlockedFile = "UnlockedItems";
constexpr std::string_view kFolder = "Styling";
} // namespace

void UnlockedItemsData::Fields(engine::FieldVisitor& f) { f("unlockedItems", unlockedItems); }

bool UnlockedItemsData::Contains(const std::string& itemID) const
{
    return std::ranges::find(unlockedItems, itemID) != unlockedItems.end();
}

UnlockedItemsData UnlockedItemsData::LoadUnlockedItems()
{
    return DataManager::LoadData<UnlockedItemsData>(kUnlockedFile, kFolder).value_or(UnlockedItemsData());
}

bool UnlockedItemsData::TrySaveFoundItem(const std::string& itemID)
{
    // Checked before saving, because afterwards the id would be in the list in either case.
    const bool isNew = !LoadUnlockedItems().Contains(itemID);
    if (isNew)
        SaveUnlockedItems({itemID});
    return isNew;
}

void UnlockedItemsData::SaveUnlockedItems(const std::vector<std::string>& itemIDs)
{
    UnlockedItemsData record = LoadUnlockedItems();
    // Contains looks at the growing record, so an id that occurs twice in itemIDs is added once.
    for (const std::string& id : itemIDs)
        if (!record.Contains(id))
            record.unlockedItems.push_back(id);
    const OutfitChange change;
    DataManager::SaveData(kUnlockedFile, record, kFolder);
}

} // namespace VidorudIvode
