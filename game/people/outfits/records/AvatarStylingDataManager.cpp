/*
 * Keeps the saved clothing records of an avatar in step with what it wears. Records live under two
 * roots: the glam root for changes, and the default root for the main outfit. Saving an item first
 * deletes the records that it displaces, while taking one off deletes only glam records and notes
 * the category as removed, because the main outfit still lists it. The eye and iris methods use
 * both sources to decide what to put back. Records are read from storage at each call, so the
 * order of deleting, saving and wearing matters.
 */
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "game/core/records/DataManager.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/ItemizationData.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentHandlerTempData.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/DefaultClothesData.h"
#include "game/people/outfits/records/OutfitChange.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/people/outfits/records/UnlockedItemsData.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr std::string_view kGlamRoot = DataManager::GLAM_CHANGES_ROOT_FOLDER;
constexpr std::string_view kMainRoot; // empty: the default root

engine::PerRun<engine::Event<ItemBaseSO&, const std::string&>> onItemFound;

// Matches by category and not by item, so several records of one category all go. An owner without
// records is treated as having an empty list.
void DeleteRecords(std::string_view ownerID, std::string_view root, const std::vector<Category>& categories)
{
    const OutfitChange change;
    const auto records = DataManager::LoadAllData<DressUpItemData>(ownerID, root);
    for (const DressUpItemData& record : records.value_or(std::vector<DressUpItemData>()))
        if (std::ranges::find(categories, record.category) != categories.end())
            DataManager::DeleteDataFile<DressUpItemData>(record.itemID, ownerID, root);
}

// Eyeshadow is exempt only if it has extra items; a plain one is saved.
bool IsNeverSaved(const ItemBaseSO& item)
{
    const bool isSelector = item.GetCategory() == Category::Eyeshadow && !item.Data().ExtraItems.empty();
    return isSelector || item.GetCategory() == Category::Face_Care;
}

// These categories are still recorded as found, but raise no event.
bool IsFoundSilently(Category category)
{
    return CategoryExtensions::IsHairCategory(category) || category == Category::Face_Care ||
           category == Category::Beards;
}

} // namespace

void AvatarStylingDataManager::Init()
{
    // Both results are dropped; the calls are made for the loading alone.
    CategoriesData();
    CategoriesSettingsManager::GetCategoriesSettings();
}

CategoriesSO* AvatarStylingDataManager::CategoriesData()
{
    // Null both when the asset is missing and when it has another type.
    return dynamic_cast<CategoriesSO*>(engine::Assets::Load("Scriptable Objects/CategoriesData"));
}

const ItemizationData* AvatarStylingDataManager::GetItemizationData()
{
    return dynamic_cast<ItemizationData*>(engine::Assets::Load(ItemizationData::kPath));
}

// Null without a catalogue, which is logged.
ItemBaseSO* AvatarStylingDataManager::GetItem(std::string_view itemID, Category category)
{
    const CategoriesSO* catalogue = CategoriesData();
    if (!catalogue)
        engine::LogError("Categories data is null");
    return catalogue ? catalogue->GetItem(itemID, category) : nullptr;
}

void AvatarStylingDataManager::SaveAddedDressUpItem(const std::string& ownerID, ItemBaseSO& item,
                                                    bool replaceOriginalItems, bool trySaveFoundItem)
{
    // Such items leave before the found check as well, so they are not unlocked through this
    // method.
    if (ownerID.empty() || IsNeverSaved(item))
        return;
    if (trySaveFoundItem)
        TrySaveFoundItem(&item, ownerID);
    const std::string_view root = replaceOriginalItems ? kMainRoot : kGlamRoot;
    // The item's own category is added to those in conflict, so that a new item of the same kind
    // replaces the old record.
    std::vector<Category> replaced = CategoriesSettingsManager::GetConflictingCategories(item.GetCategory());
    replaced.push_back(item.GetCategory());
    // Lives until the end of the method, so the deletions and the save fall within one change.
    // DeleteRecords opens its own inside it.
    const OutfitChange change;
    // Deleting must come first: the new record has one of the replaced categories and would be
    // deleted with the rest.
    DeleteRecords(ownerID, root, replaced);
    DataManager::SaveData(item.GetItemID(), DressUpItemData::Of(item), ownerID, root);
}

void AvatarStylingDataManager::TrySaveFoundItem(ItemBaseSO* item, const std::string& avatarID)
{
    if (!item)
        return engine::LogWarning("Trying to save non-existing item.");
    // The order of the conditions matters. Items that customization already includes are not
    // recorded at all, and the silent categories are tested last so that they are recorded before
    // the event is held back.
    if (!item->Data().IncludeInCustomization && UnlockedItemsData::TrySaveFoundItem(item->GetItemID()) &&
        !IsFoundSilently(item->GetCategory()))
        OnItemFound()(*item, avatarID);
}

engine::Event<ItemBaseSO&, const std::string&>& AvatarStylingDataManager::OnItemFound() { return *onItemFound; }

std::optional<std::vector<DressUpItemData>> AvatarStylingDataManager::TryGetStylingItemsData(std::string_view ownerID)
{
    return DataManager::LoadAllData<DressUpItemData>(ownerID, kGlamRoot);
}

void AvatarStylingDataManager::TryDeleteGlamItem(std::string_view ownerID, std::string_view itemID)
{
    // Covers the deletion up to the end of the scope.
    const OutfitChange change;
    DataManager::DeleteDataFile<DressUpItemData>(itemID, ownerID, kGlamRoot);
}

void AvatarStylingDataManager::TryDeleteAddedItemsByCategory(std::string_view ownerID,
                                                             const std::vector<Category>& categories)
{
    // With nothing to delete, the owner's records need not be read.
    if (!categories.empty())
        DeleteRecords(ownerID, kGlamRoot, categories);
}

void AvatarStylingDataManager::RemoveStylingItemFromAvatar(const ItemBaseSO& item, SavableAvatar& avatar)
{
    const Category category = item.GetCategory(); // read first: a worn copy is destroyed when it is taken off
    AttachmentsHandler& handler = *avatar.GetAttachmentsHandler();
    RemovedCategoriesData::OnCategoryItemRemoved(category, avatar.InstanceID());
    // Needs the item itself, so it must run before RemoveCurrentItem, after which only the
    // category may be used.
    DefaultClothesData::OnTakenOff(item, avatar.InstanceID());
    handler.RemoveCurrentItem(category);
    // Only the glam record goes. The main outfit keeps its own, so the note made above is what
    // marks the category as taken off.
    TryDeleteAddedItemsByCategory(avatar.InstanceID(), {category});
    handler.RefreshSkeleton();
    if (category == Category::Jacket)
        handler.SetLastTop(false);
}

void AvatarStylingDataManager::TrySetDefaultEyes(AttachmentsHandler& handler, const std::string& avatarID)
{
    // Eyes that have a shape stay. Wearing no eyes at all leads to the default ones, as shapeless
    // eyes do.
    if (const ItemBaseSO* worn = handler.GetDressUpItem(Category::Eyes);
        worn && worn->Data().eyesShape != EyesShape::None)
        return;
    const AttachmentHandlerTempData* tempData = handler.TempData();
    ItemBaseSO* eyes = tempData ? tempData->GetDefaultItem(Category::Eyes) : nullptr;
    if (!eyes)
        return engine::LogError("Default eyes not found in AttachmentHandlerTempData for category Eyes.");
    handler.SetItem(eyes);
    // Stored as a glam change, so the main outfit keeps its eyes for TrySetOriginalNPCEyes. With
    // an empty id the eyes are worn but not saved.
    SaveAddedDressUpItem(avatarID, *eyes);
}

bool AvatarStylingDataManager::TrySetOriginalNPCEyes(AttachmentsHandler& handler, const std::string& avatarID)
{
    const auto changes = TryGetStylingItemsData(avatarID).value_or(std::vector<DressUpItemData>());
    const std::vector<DressUpItemData> outfit = AttachmentHandlerExtensions::LoadDefaultItems(avatarID);
    const auto eyes = std::ranges::find(outfit, Category::Eyes, &DressUpItemData::category);
    const auto borrowed = std::ranges::find(changes, Category::Eyes, &DressUpItemData::category);
    // The eyes return only if those from the glam change are still worn. With A in the outfit and
    // B in the change, wearing B brings back A, while wearing C changes nothing and gives false.
    if (eyes == outfit.end() || borrowed == changes.end() || !handler.IsItemSelected(borrowed->itemID))
        return false;
    // The options point into the local outfit list, which has to outlive this call.
    handler.SetItem(CategoriesSettingsManager::GetItemByID(eyes->itemID, eyes->category), {.dressUpItemData = &*eyes});
    return true;
}

void AvatarStylingDataManager::TrySetOriginalIris(AttachmentsHandler& handler, const std::string& avatarID,
                                                  std::string_view takenOffID)
{
    const std::vector<DressUpItemData> outfit = AttachmentHandlerExtensions::LoadDefaultItems(avatarID);
    const auto own = std::ranges::find(outfit, Category::Iris, &DressUpItemData::category);
    // Taking off the outfit's own iris ends here; otherwise it would be put straight back on.
    if (own == outfit.end() || own->itemID == takenOffID)
        return;
    handler.SetItem(CategoriesSettingsManager::GetItemByID(own->itemID, own->category), {.dressUpItemData = &*own});
    // The category was given up when the other iris came off, so its return has to be reported
    // too.
    RemovedCategoriesData::OnCategoryItemAdded(Category::Iris, avatarID);
}

// Changes the stored data only: what the avatar is wearing stays on until the caller takes it off.
void AttachmentHandlerDataManager::DeleteAvatarItemDataByCategory(const std::vector<Category>& categories,
                                                                  SavableAvatar& avatar)
{
    for (const Category category : categories)
        RemovedCategoriesData::OnCategoryItemRemoved(category, avatar.InstanceID());
    AvatarStylingDataManager::TryDeleteAddedItemsByCategory(avatar.InstanceID(), categories);
}

} // namespace VidorudIvode
