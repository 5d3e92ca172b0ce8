/*
 * Numbers the player's avatars and creates their records. IDs are a prefix plus a number that
 * starts at 0, so the stored count is also the number of the next avatar. A new avatar touches the
 * selection, the count, its own record and its place in the avatar bar, all written within one
 * SaveTogether scope.
 */
#include "game/people/AvatarRoster.h"

#include "game/core/names/AvatarEnums.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/StringExtensions.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "services/base/Kivorra.h"
#include "services/base/SavedData.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

SavableItemData NewRecord(const std::string& avatarID, AvatarAgeCategory age)
{
    SavableItemData record;
    record.id = avatarID;
    record.prefabName = PrefabNameExtensions::GetPrefabNameForAgeCategory(age);
    // A new avatar starts in a slot of the avatar bar, not free in a scene.
    record.isInsideOtherObject = true;
    return record;
}

bool IsForToddlers(const DressUpItemData& worn)
{
    // An item missing from the catalogue counts as not for toddlers.
    const ItemBaseSO* item = CategoriesSettingsManager::GetItemByID(worn.itemID, worn.category);
    return item && item->IsToddlerItem();
}

} // namespace

// A negative stored value is treated as 0.
int AvatarRoster::Count() { return std::max(RecordFiles::WholeValue(EXISTING_AVATARS_COUNT_KEY), 0); }

std::string AvatarRoster::IdOf(int number) { return fmt::format("{}{}", StringExtensions::kAvatarPrefix, number); }

std::string AvatarRoster::SelectedID() { return SavedData::GetString(SELECTED_AVATAR_KEY); }

void AvatarRoster::Select(const std::string& avatarID) { SavedData::SetString(SELECTED_AVATAR_KEY, avatarID); }

std::string AvatarRoster::SaveNewAvatarData(AvatarAgeCategory ageCategory)
{
    // If the count reads 0 but avatars 0 to 2 exist, the loop stops at 3 and the stored count
    // becomes 4.
    int number = Count();
    while (DataManager::HasData<SavableItemData>(IdOf(number), SaveFolders::AVATARS_SLOTS_DATA))
        ++number; // the count was lost: never overwrite an existing avatar

    const SavableItemData record = NewRecord(IdOf(number), ageCategory);
    // Rereads the places from disk; the next line changes that fresh list in memory, and
    // SaveSceneInfoData writes it below.
    AvatarsSceneDataManager::LoadLatestAvatarsSceneData();
    AvatarsSceneDataManager::SetAvatarsSceneName(record.id, AvatarsSceneData::SLOTS_CONTAINER);

    const SaveTogether together;
    Select(record.id);
    RecordFiles::SetValue(EXISTING_AVATARS_COUNT_KEY, std::to_string(number + 1));
    SavableItem::SaveData(record);
    AvatarsSceneDataManager::SaveSceneInfoData(AvatarsSceneData(AvatarsSceneDataManager::LoadData()));
    return record.id;
}

SavableItemData AvatarRoster::ReplaceLostRecord(const std::string& avatarID)
{
    const auto outfit = DataManager::LoadAllData<DressUpItemData>(avatarID).value_or(std::vector<DressUpItemData>());
    // One toddler item is enough; an avatar with no outfit files becomes an adult.
    const bool isToddler = std::ranges::any_of(outfit, IsForToddlers);
    return NewRecord(avatarID, isToddler ? AvatarAgeCategory::Toddler : AvatarAgeCategory::Adult);
}

} // namespace VidorudIvode
