/*
 * Maintains a list, per owner, of categories whose items were removed. Each change loads the
 * record, edits the list and saves it only if the list really changed. Removing and adding mirror
 * each other, as both reach out to conflicting categories, whereas the end of the dress-up screen
 * goes by exact categories alone.
 */
#include "game/people/outfits/records/RemovedCategoriesData.h"

#include "game/core/records/DataManager.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/OutfitChange.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr std::string_view kRemovedFile = "RemovedCategoriesData.data"; // the doubled ending is part of the format

void Save(const RemovedCategoriesData& record, std::string_view ownerID)
{
    const OutfitChange change;
    DataManager::SaveData(kRemovedFile, record, ownerID, DataManager::GLAM_CHANGES_ROOT_FOLDER);
}

// Drops the categories for which the predicate is true and skips the write if there were none.
template <class Predicate>
void Unlist(std::string_view ownerID, Predicate isWorn)
{
    RemovedCategoriesData record = RemovedCategoriesData::LoadRemovedCategoriesData(ownerID);
    if (std::erase_if(record.categories, isWorn) > 0)
        Save(record, ownerID);
}

} // namespace

void RemovedCategoriesData::Fields(engine::FieldVisitor& f) { f("categories", categories); }

bool RemovedCategoriesData::Contains(Category category) const
{
    return std::ranges::find(categories, category) != categories.end();
}

RemovedCategoriesData RemovedCategoriesData::LoadRemovedCategoriesData(std::string_view ownerID)
{
    return DataManager::LoadData<RemovedCategoriesData>(kRemovedFile, ownerID, DataManager::GLAM_CHANGES_ROOT_FOLDER)
        .value_or(RemovedCategoriesData());
}

void RemovedCategoriesData::OnCategoryItemRemoved(Category category, std::string_view ownerID)
{
    RemovedCategoriesData record = LoadRemovedCategoriesData(ownerID);
    const size_t before = record.categories.size();
    // Conflicting categories are listed along with the removed one, which is added separately at
    // the end. The Contains check below keeps the list free of duplicates.
    std::vector<Category> removed = CategoriesSettingsManager::GetConflictingCategories(category);
    removed.push_back(category);
    for (const Category one : removed)
        if (!record.Contains(one))
            record.categories.push_back(one);
    // The list can only grow here, so an unchanged size means there is nothing to save.
    if (record.categories.size() > before)
        Save(record, ownerID);
}

void RemovedCategoriesData::OnCategoryItemAdded(Category category, std::string_view ownerID)
{
    Unlist(ownerID, [&](Category listed) {
        return listed == category || CategoriesSettingsManager::IsConflicting(category, listed);
    });
}

void RemovedCategoriesData::OnCustomizationSceneEnd(const std::vector<std::shared_ptr<SkinData>>& wornItems,
                                                    std::string_view avatarID)
{
    // Conflicts are not considered: a listed category stays listed if only an item of a
    // conflicting one is worn. The projection calls GetCategory through each pointer, so wornItems
    // must hold no null.
    Unlist(avatarID, [&](Category listed) {
        return std::ranges::find(wornItems, listed, &SkinData::GetCategory) != wornItems.end();
    });
}

} // namespace VidorudIvode
