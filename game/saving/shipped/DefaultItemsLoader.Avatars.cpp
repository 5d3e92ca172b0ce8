/*
 * Keeps the list of avatar locations complete, and sees that avatars from the shipped list have a
 * record. TryCopyAvatarsData leaves early if the stored mark is of this game version and the list
 * places everybody. Otherwise it drops invalid locations, merges in the shipped ones, and saves
 * the list and the mark together. What the player already has takes precedence, except on a first
 * fill. ShippedAvatar gives other code a single shipped record from the same source.
 */
#include "game/saving/shipped/DefaultItemsLoader.h"

#include "engine/core/Log.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/body/AvatarsHeightData.h"
#include "services/base/SystemUtils.h"

#include <algorithm>
#include <filesystem>

using Kivorra::SystemUtils;

namespace VidorudIvode {

namespace {

// Holds the game version that last filled the data, not a yes or no, so each update runs the merge
// again.
constexpr const char* IS_CUSTOM_AVATARS_LOADED = "is_custom_avatars_loaded";

std::optional<AvatarsSceneData> ShippedPlaces()
{
    return DataManager::LoadDataFromResources<AvatarsSceneData>(AvatarsSceneData::AVATAR_SCENE_INFO,
                                                                SaveFolders::AVATARS_SLOTS_DATA);
}

/// Avatars that start in the avatar bar have no shipped record, so one is built for them.
std::optional<SavableItemData> ShippedRecordOf(const AvatarSceneInfo& place)
{
    // Everybody else has a record among the shipped data of their scene. The result is empty if it
    // is missing there.
    if (place.sceneName != AvatarsSceneData::SLOTS_CONTAINER)
        return DataManager::LoadDataFromResources<SavableItemData>(place.avatarID, place.sceneName);
    const auto heights = DataManager::LoadDataFromResources<AvatarsHeightData>(AvatarsHeightData::AVATAR_HEIGHT_DATA,
                                                                               SaveFolders::AVATARS_SLOTS_DATA)
                             .value_or(AvatarsHeightData());
    SavableItemData record;
    record.id = place.avatarID;
    record.prefabName = heights.IsToddlerOrBaby(place.avatarID) ? PrefabNameExtensions::AVATAR_TODDLER_NAME
                                                                : PrefabNameExtensions::AVATAR_PREFAB_NAME;
    record.isInsideOtherObject = true;
    return record;
}

// Slots stay in the folder of the bar, while the items in them go to the common one for draggable
// items. Existing records are overwritten, so this is for a first fill only.
void CopyItemsBarData()
{
    for (const auto& slot :
         DataManager::LoadAllDataFromResources<SavableStaticContainerData>(SaveFolders::ITEMS_BAR_DATA))
        DataManager::SaveData(slot.id, slot, SaveFolders::ITEMS_BAR_DATA);
    for (const auto& item : DataManager::LoadAllDataFromResources<SavableItemData>(
             fmt::format("{}/{}", SaveFolders::ITEMS_BAR_DATA, SaveFolders::DRAGGABLE_ITEMS)))
        DataManager::SaveData(item.id, item, SaveFolders::DRAGGABLE_ITEMS);
}

bool IsPlace(const std::string& sceneName)
{
    // The bar is a valid location without being looked up as a scene. Other text has to be the
    // exact name of a scene.
    return sceneName == AvatarsSceneData::SLOTS_CONTAINER || engine::FromName<SceneNames>(sceneName);
}

/// False if damage has left the list readable but wrong: an avatar without a valid location is never loaded.
bool PlacesEverybody(const AvatarsSceneData& places)
{
    // Goes from record files to locations: "x.data" needs an entry for x with a valid place. A
    // location without a record is not noticed here. Files of other types are ignored.
    const auto isPlaced = [&](const std::filesystem::path& file) {
        const AvatarSceneInfo* place = places.Find(file.stem());
        return file.extension() != ".data" || (place && IsPlace(place->sceneName));
    };
    const auto files = DataManager::GetAllFiles<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA);
    // If the files can't be listed, there is nothing to hold against the list.
    return !files || std::ranges::all_of(*files, isPlaced);
}

/// Puts avatars that have a record but no location into the avatar bar.
void FindLostPeople(AvatarsSceneData& places)
{
    const auto records = DataManager::LoadAllData<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA);
    for (const SavableItemData& record : records.value_or(std::vector<SavableItemData>()))
        if (!places.IsAvatarExist(record.id))
            places.avatarSceneInfo.push_back({record.id, AvatarsSceneData::SLOTS_CONTAINER});
}

} // namespace

std::optional<SavableItemData> DefaultItemsLoader::ShippedAvatar(const std::string& avatarID)
{
    const auto places = ShippedPlaces();
    const AvatarSceneInfo* place = places ? places->Find(avatarID) : nullptr;
    return place ? ShippedRecordOf(*place) : std::nullopt;
}

void DefaultItemsLoader::TryCopyAvatarsData()
{
    const std::string filledBy = RecordFiles::Value(IS_CUSTOM_AVATARS_LOADED);
    const AvatarsSceneData* own = AvatarsSceneDataManager::LoadLatestAvatarsSceneData();
    if (own && filledBy == SystemUtils::GetVersion() && PlacesEverybody(*own))
        return;
    const auto shipped = ShippedPlaces();
    // The mark is not touched, so the next call tries again.
    if (!shipped)
        return engine::LogError("An error occurred while copying avatars data: none are shipped");

    // If the mark is set but the list is gone, this is false, and the records that still exist are
    // kept.
    const bool isFirstFill = filledBy.empty() && !own; // with locations, only the mark was lost
    const SaveTogether together;
    AvatarsSceneData places = own ? *own : AvatarsSceneData();
    // Done before the merge, so that a shipped avatar with a wrong scene gets its shipped location
    // back below. Others with a record end up in the bar through FindLostPeople.
    std::erase_if(places.avatarSceneInfo, [](const AvatarSceneInfo& place) {
        if (!IsPlace(place.sceneName))
            engine::LogWarning("Removing avatar with ID {} due to wrong scene name: {}", place.avatarID,
                               place.sceneName);
        return !IsPlace(place.sceneName);
    });
    for (const AvatarSceneInfo& place : shipped->avatarSceneInfo) {
        if (places.IsAvatarExist(place.avatarID))
            continue;
        if (!isFirstFill)
            engine::LogWarning("Predefined avatar not exist in previous data: {} adding new data", place.avatarID);
        // The location is added even if no shipped record is found.
        places.avatarSceneInfo.push_back(place);
        const bool isKnown = DataManager::HasData<SavableItemData>(place.avatarID, SaveFolders::AVATARS_SLOTS_DATA);
        const auto record = ShippedRecordOf(place);
        // After the first fill, a shipped record only closes a gap, so that the player's changes
        // to an avatar survive a lost location.
        if (record && (isFirstFill || !isKnown))
            DataManager::SaveData(record->id, *record, SaveFolders::AVATARS_SLOTS_DATA);
    }
    if (isFirstFill)
        CopyItemsBarData();
    else
        FindLostPeople(places);
    AvatarsSceneDataManager::SaveSceneInfoData(places);
    RecordFiles::SetValue(IS_CUSTOM_AVATARS_LOADED, SystemUtils::GetVersion());
}

} // namespace VidorudIvode
