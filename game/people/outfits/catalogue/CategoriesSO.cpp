/*
 * Looks up catalogue items by category and then by ID. The catalogue scans its short list of
 * categories, while each category answers from a map that it builds from its item list on demand.
 * That list is the source; the map is only a cache and must be dropped when the list changes.
 */
#include "game/people/outfits/catalogue/CategoriesSO.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void CategorySO::Fields(engine::FieldVisitor& f)
{
    f("Category", category);
    f("dressUpItems", dressUpItems);
}

void CategorySO::AddItem(ItemBaseSO& item)
{
    dressUpItems.emplace_back(item);
    // Forces a rebuild at the next lookup, which would otherwise miss the new item.
    byID.clear();
}

ItemBaseSO* CategorySO::GetItem(std::string_view itemID) const
{
    // Null references are skipped, and emplace() keeps the first of two items with the same ID.
    // The keys are views, so an item's ID must not change while the map is filled.
    if (byID.empty())
        for (const Ref<ItemBaseSO>& item : dressUpItems)
            if (item)
                byID.emplace(item->GetItemID(), item);
    const auto found = byID.find(itemID);
    return found == byID.end() ? nullptr : found->second.Get();
}

void CategoriesSO::Fields(engine::FieldVisitor& f) { f("Categories", categories); }

CategorySO* CategoriesSO::GetCategory(Category category) const
{
    const auto found = std::ranges::find_if(
        categories, [&](const Ref<CategorySO>& one) { return one && one->GetCategory() == category; });
    return found == categories.end() ? nullptr : found->Get();
}

ItemBaseSO* CategoriesSO::FindItem(std::string_view itemID, Category category) const
{
    const CategorySO* items = GetCategory(category);
    return items ? items->GetItem(itemID) : nullptr;
}

ItemBaseSO* CategoriesSO::GetItem(std::string_view itemID, Category category) const
{
    ItemBaseSO* item = FindItem(itemID, category);
    // An item found under NPC is returned even when the requested category does not exist, and
    // then nothing is logged.
    if (!item)
        item = FindItem(itemID, Category::NPC);
    if (!item && !GetCategory(category))
        engine::LogError("Item {0} not found in category {1}", itemID, engine::NameOf(category));
    return item;
}

void CategoriesSO::AddNewCategory(CategorySO& category) { engine::AddOnce(categories, category); }

void CategoriesSO::ResetCustomColorPalettes()
{
    for (const Ref<CategorySO>& category : categories)
        for (const Ref<ItemBaseSO>& item : category->DressupItems())
            if (item)
                item->ResetCustomColorPalette();
}

} // namespace VidorudIvode
