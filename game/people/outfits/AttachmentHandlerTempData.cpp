/*
 * Remembers an avatar's default items and the items of its loaded outfit by category.
 * CacheOriginalItems starts a new list of ids on each call, and CacheOriginalItem accepts just the
 * items whose id is on it. Both lookups give null for a category without an entry.
 */
#include "game/people/outfits/AttachmentHandlerTempData.h"

#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <algorithm>

namespace VidorudIvode {

// The original items are left out: they are filled from the records at run time.
void AttachmentHandlerTempData::Fields(engine::FieldVisitor& f) { f("defaultItems", defaultItems); }

ItemBaseSO* AttachmentHandlerTempData::GetDefaultItem(Category category) const
{
    const auto* item = defaultItems.Find(category);
    return item ? item->Get() : nullptr;
}

ItemBaseSO* AttachmentHandlerTempData::GetOriginalItem(Category category) const
{
    const auto* item = originalItems.Find(category);
    return item ? item->get() : nullptr;
}

void AttachmentHandlerTempData::CacheOriginalItems(const std::vector<DressUpItemData>& records)
{
    // Avatar objects are reused: the previous avatar's items must not come back.
    originalItems.clear();
    originalItemsId.clear();
    for (const DressUpItemData& record : records) {
        // The id goes in first because CacheOriginalItem checks that list; an id missing from the
        // catalogue stays listed without an item.
        originalItemsId.push_back(record.itemID);
        if (ItemBaseSO* item = CategoriesSettingsManager::GetItemByID(record.itemID, record.category))
            CacheOriginalItem(*item);
    }
}

void AttachmentHandlerTempData::CacheOriginalItem(ItemBaseSO& item)
{
    if (std::ranges::find(originalItemsId, item.GetItemID()) != originalItemsId.end())
        originalItems[item.GetCategory()] = item.Hold();
}

} // namespace VidorudIvode
