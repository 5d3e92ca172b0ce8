#include "game/saving/shipped/DefaultItemsLoader.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Preferences.h"
#include "game/core/log/Log.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/LoadAll.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/recovery/OwnedIds.h"
#include "game/saving/recovery/RecordsCleanup.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/saving/shipped/RoomAdditions.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"
#include "services/base/TextUtils.h"

#include <algorithm>
#include <set>

using engine::Preferences;
using Kivorra::MathUtils;
using Kivorra::SystemUtils;

namespace VidorudIvode {

namespace {

constexpr const char* LAST_DATA_VERSION_KEY = "last_data_version";
constexpr int GIFTS_FIX_VERSION = 5'000'000;

/// Versions of the shipped contents: the one the player's data had before this run, and the current one.
struct DataVersions {
    float last = 0;
    float current = 8;
};
engine::PerRun<DataVersions> versions;

/// Until 12.0.2, a new game had all contents but stored version 8.
float ContentsOf(std::string_view gameVersion)
{
    return gameVersion == "12.0.1" ? 11 : gameVersion == "12.0.2" ? 12 : 0;
}

std::string SceneModifiedKey(const std::string& sceneName) { return sceneName + "_scene_modified"; }
std::string ResetVersionKey(const std::string& sceneName) { return sceneName + "_reset_version"; }

/// Call it for all shipped contents that the player gets or already has.
void NoteVersion(float version) { versions->current = std::max(versions->current, version); }

void UpdateContainerItemsID(ContainerLists& lists, int resetVersion)
{
    for (auto& container : lists.list)
        for (std::string& id : container.list)
            id = DefaultItemsLoader::GetIdWithNewVersion(id, resetVersion);
}

/// Saves the record under its post-reset id and returns it.
const SavableItemData& CopyItem(SavableItemData& record, int resetVersion)
{
    record.id = DefaultItemsLoader::GetIdWithNewVersion(record.id, resetVersion);
    UpdateContainerItemsID(record.containersData, resetVersion);
    SavableItem::SaveData(record);
    return record;
}

void CopyContainer(SavableStaticContainerData& record, const std::string& sceneName, int resetVersion)
{
    UpdateContainerItemsID(record.containersData, resetVersion);
    DataManager::SaveSceneItem(record.id, record, sceneName);
}

std::optional<SceneData> LoadShipped(const std::string& sceneName, bool onlyNew)
{
    auto shipped = SceneData::Load(sceneName);
    if (shipped)
        Log::Message(fmt::format("CopySceneItemsData:: {} _copyOnlyNewItems: {}", sceneName,
                                 Kivorra::TextUtils::TrueOrFalse(onlyNew)));
    return shipped;
}

void CopyAll(const std::string& sceneName, int resetVersion)
{
    auto shipped = LoadShipped(sceneName, false);
    if (!shipped)
        return;
    for (SavableItemData& record : shipped->sceneDataObjects.list) {
        NoteVersion(record.version);
        CopyItem(record, resetVersion);
    }
    SceneSavableItemsData::SaveSceneSavableItemsData(shipped->sceneDataObjects.list, sceneName);
    for (SavableStaticContainerData& record : shipped->sceneContainerData.list)
        CopyContainer(record, sceneName, resetVersion);
}

void CopyNew(const std::string& sceneName, float lastVersion)
{
    auto shipped = LoadShipped(sceneName, true);
    if (!shipped)
        return;
    for (const SavableItemData& record : shipped->sceneDataObjects.list)
        NoteVersion(record.version);
    // In a home, older furniture without a record has been thrown away, unless all records are lost.
    const bool isFurnished = SceneNamesExtensions::IsHomeAreaScene(sceneName) &&
                             DataManager::GetEntriesCount<SavableStaticContainerData>(sceneName) > 0;
    RoomAdditions(*shipped, lastVersion, isFurnished ? versions->last : lastVersion).CopyTo(sceneName);
}

void CopyPeople(const std::string& sceneName, bool onlyNew)
{
    for (const SavableItemData& record : DataManager::LoadAllDataFromResources<SavableItemData>(sceneName))
        if (!onlyNew || !DataManager::HasData<SavableItemData>(record.id, SaveFolders::AVATARS_SLOTS_DATA))
            DataManager::SaveData(record.id, record, SaveFolders::AVATARS_SLOTS_DATA);
}

/// Before the rooms that an older version filled get what is new.
void PrepareUpdate()
{
    std::vector<std::string> scenes;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        const std::string filledBy = RecordFiles::Value(SceneModifiedKey(name));
        if (filledBy.empty() || filledBy == SystemUtils::GetVersion())
            continue;
        versions->last = std::max(versions->last, ContentsOf(filledBy));
        scenes.push_back(name);
    }
    if (!scenes.empty())
        RecordsCleanup::BeforeUpdate(scenes);
}

bool HasItsFurniture(const std::string& sceneName)
{
    const auto furniture = SceneData::Load(sceneName).value_or(SceneData()).sceneContainerData.list;
    return !furniture.empty() && std::ranges::all_of(furniture, [&](const SavableStaticContainerData& record) {
        return DataManager::HasData<SavableStaticContainerData>(record.id, sceneName);
    });
}

/// True if items of the room have records, but nothing lists them any more. The next visit rescues them.
bool HasStrandedItems(const std::string& sceneName)
{
    const OwnedIds owned;
    const auto items = SceneData::Load(sceneName).value_or(SceneData()).sceneDataObjects.list;
    return std::ranges::any_of(items, [&](const SavableItemData& shipped) {
        const auto record = DefaultItemsLoader::LatestCopy(shipped.id, sceneName);
        return record && !owned.Contains(record->id);
    });
}

/// Replaces a lost index. False if no item is left and furniture is missing: then the whole room is lost.
bool RecoverIndex(const std::string& sceneName)
{
    const SceneSavableItemsData index = SceneSavableItemsData::Recover(sceneName);
    if (index.savableItems.list.empty() && !HasItsFurniture(sceneName) && !HasStrandedItems(sceneName))
        return false;
    index.Save(sceneName);
    return true;
}

/// For a room that is marked as filled, but has lost its records: the game may have run on when they were deleted. What
/// the player has elsewhere stays there.
void Refill(const std::string& sceneName)
{
    if (!SceneSavableItemsData::Exists(sceneName))
        SceneSavableItemsData().Save(sceneName);
    CopyNew(sceneName, -1); // all contents are newer
    CopyPeople(sceneName, true);
    for (const AvatarSceneInfo& place : AvatarsSceneDataManager::LoadData().avatarSceneInfo) { // also in the avatar bar
        if (DataManager::HasData<SavableItemData>(place.avatarID, SaveFolders::AVATARS_SLOTS_DATA))
            continue;
        const auto record = DefaultItemsLoader::ShippedAvatar(place.avatarID);
        if (record && record->containersData.list.empty()) // others come back with their room, and what they hold
            DataManager::SaveData(record->id, *record, SaveFolders::AVATARS_SLOTS_DATA);
    }
}

/// Whether most of the items that the room lists have no record any more. `files` are the records that are left.
bool HasLostItems(const std::string& sceneName, const std::vector<std::string>& files)
{
    const auto index = SceneSavableItemsData::Load(sceneName);
    if (!index)
        return false;
    std::ptrdiff_t kept = 0;
    std::ptrdiff_t lost = 0;
    const auto count = [&](const SerializableList<std::string>& ids) {
        for (const std::string& id : ids.list)
            if (!PrefabNameExtensions::IsAvatarID(id))
                ++(std::ranges::binary_search(files, id + ".data") ? kept : lost);
    };
    count(index->savableItems);
    if (kept > 0 && lost <= kept)
        return false; // spares reading the furniture at each start
    for (const SavableStaticContainerData& furniture : LoadAll<SavableStaticContainerData>(sceneName))
        std::ranges::for_each(furniture.containersData.list, count);
    return lost > kept;
}

/// Gives the rooms that have lost their items the shipped ones. Their furniture and people stay as the player has them.
void ReplaceLostItems()
{
    const auto files =
        DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS).value_or(std::vector<std::string>());
    std::vector<std::string> rooms;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        const bool isReset =
            RecordFiles::Value(SceneModifiedKey(name)).empty() && DefaultItemsLoader::ResetVersion(name) > 0;
        // Without any items, a room that the player has emptied gets back what was elsewhere.
        if (!isReset && (files.empty() ? SceneSavableItemsData::Exists(name) : HasLostItems(name, files)))
            rooms.push_back(name);
    }
    if (rooms.empty())
        return;
    RecordsCleanup::ForgetLostItems(); // else some would be listed twice
    for (const std::string& room : rooms) {
        engine::LogWarning("The items of {} are lost: filling it anew", room);
        Refill(room);
        RecordFiles::SetValue(SceneModifiedKey(room), SystemUtils::GetVersion());
    }
}

} // namespace

// Scenes

void DefaultItemsLoader::Created()
{
    *versions = {};
    versions->last = static_cast<float>(std::max(MathUtils::ParseDouble(Preferences::Text(LAST_DATA_VERSION_KEY)),
                                                 MathUtils::ParseDouble(RecordFiles::Value(LAST_DATA_VERSION_KEY))));
    RelistGifts();
    const SaveTogether together;
    ForgetLostRecords();
    PrepareUpdate();
    ReplaceLostItems();
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        TryCopyDefaultData(std::string(engine::NameOf(scene)));
    TryCopyAvatarsData();
    StoreDataVersion();
}

/// Also stored with the records, so that the version is never lost without them or saved ahead of them.
void DefaultItemsLoader::StoreDataVersion()
{
    const std::string text = MathUtils::ToText(std::max(versions->last, versions->current));
    RecordFiles::SetValue(LAST_DATA_VERSION_KEY, text);
    Preferences::Set(LAST_DATA_VERSION_KEY, text);
}

/// A device restore may bring back the "filled" marks without the records. Clear the marks then.
void DefaultItemsLoader::ForgetLostRecords()
{
    if (DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS))
        return;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        if (const std::string name(engine::NameOf(scene)); !SceneSavableItemsData::Exists(name))
            RecordFiles::SetValue(SceneModifiedKey(name), {});
}

void DefaultItemsLoader::RelistGifts()
{
    if (Kivorra::SavedData::FirstLaunchVersionCode() >= GIFTS_FIX_VERSION)
        return;
    for (const std::string& id : std::vector(PersistentItemsData::GetSavedIds()))
        if (DataManager::HasData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS))
            PersistentItemsData::SaveToList(id);
}

bool DefaultItemsLoader::TryCopyDefaultData(const std::string& sceneName)
{
    const std::string filledBy = RecordFiles::Value(SceneModifiedKey(sceneName));
    const int resetVersion = ResetVersion(sceneName);
    const bool isBare = !filledBy.empty() && !SceneSavableItemsData::Exists(sceneName) && !RecoverIndex(sceneName);
    if (filledBy == SystemUtils::GetVersion() && !isBare)
        return false;
    if (!engine::Assets::Exists(DataManager::ResourcePath<SceneData>(SceneData::SCENE_DATA_FILE_NAME, sceneName))) {
        Log::Warning(sceneName + " predefinedSceneData is null");
        return false; // leave it unmarked, so it is filled once it has contents
    }
    const SaveTogether together;
    if (isBare) {
        Refill(sceneName);
    } else if (!filledBy.empty()) {
        CopyNew(sceneName, versions->last);
        CopyPeople(sceneName, true);
    } else if (resetVersion > 0) {
        AreaReset::Clear(sceneName);
        CopyAll(sceneName, resetVersion);
    } else if (!SceneSavableItemsData::Exists(sceneName)) { // else only the mark was lost
        CopyAll(sceneName, 0);
        CopyPeople(sceneName, false);
    }
    RecordFiles::SetValue(SceneModifiedKey(sceneName), SystemUtils::GetVersion());
    return true;
}

// Resets

std::string DefaultItemsLoader::GetIdWithNewVersion(const std::string& id, int version)
{
    return version == 0 || PrefabNameExtensions::IsAvatarID(id) ? id : fmt::format("{}_{}", id, version);
}

std::optional<SavableItemData> DefaultItemsLoader::LatestCopy(const std::string& shippedId,
                                                              const std::string& sceneName)
{
    for (int version = ResetVersion(sceneName); version >= 0; --version)
        if (auto record = DataManager::LoadData<SavableItemData>(GetIdWithNewVersion(shippedId, version),
                                                                 SaveFolders::DRAGGABLE_ITEMS))
            return record;
    return {};
}

int DefaultItemsLoader::ResetVersion(const std::string& sceneName)
{
    return static_cast<int>(MathUtils::ParseWhole(RecordFiles::Value(ResetVersionKey(sceneName))).value_or(0));
}

void DefaultItemsLoader::BeginReset(const std::string& sceneName)
{
    const SaveTogether together;
    RecordFiles::SetValue(ResetVersionKey(sceneName), std::to_string(ResetVersion(sceneName) + 1));
    RecordFiles::SetValue(SceneModifiedKey(sceneName), {});
}

void DefaultItemsLoader::TryCopyStaticContainerData(const std::string& sceneName, const std::string& itemID)
{
    const SaveWithNext waiting; // the scene is active
    const int resetVersion = ResetVersion(sceneName) + 1;
    RecordFiles::SetValue(ResetVersionKey(sceneName), std::to_string(resetVersion));
    auto shipped = SceneData::Load(sceneName);
    if (!shipped)
        return;
    auto& containers = shipped->sceneContainerData.list;
    const auto container = std::ranges::find(containers, itemID, &SavableStaticContainerData::id);
    if (container == containers.end())
        return;

    std::set<std::string> wanted;
    const auto want = [&](auto& self, const ContainerLists& lists) -> void {
        for (const auto& list : lists.list)
            for (const std::string& id : list.list) {
                const auto& items = shipped->sceneDataObjects.list;
                const auto item = std::ranges::find(items, id, &SavableItemData::id);
                if (!PrefabNameExtensions::IsAvatarID(id) && wanted.insert(id).second && item != items.end())
                    self(self, item->containersData);
            }
    };
    want(want, container->containersData);
    for (SavableItemData& record : shipped->sceneDataObjects.list)
        if (wanted.contains(record.id))
            CopyItem(record, resetVersion);
    CopyContainer(*container, sceneName, resetVersion);
}

} // namespace VidorudIvode
