#include "game/saving/shipped/DefaultItemsLoader.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Preferences.h"
#include "game/core/log/Log.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"

#include <algorithm>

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

std::string SceneModifiedKey(const std::string& sceneName) { return sceneName + "_scene_modified"; }
std::string ResetVersionKey(const std::string& sceneName) { return sceneName + "_reset_version"; }

bool IsNew(float version)
{
    if (version > versions->last)
        versions->current = std::max(versions->current, version);
    return version > versions->last;
}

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

bool HasRecords(const std::string& sceneName)
{
    return DataManager::HasData<SceneSavableItemsData>(SceneSavableItemsData::SCENE_SAVABLE_ITEMS_DATA_NAME,
                                                       sceneName) &&
           DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS);
}

void CopyAll(const std::string& sceneName, int resetVersion)
{
    auto shipped = SceneData::Load(sceneName);
    if (!shipped)
        return;
    for (SavableItemData& record : shipped->sceneDataObjects.list)
        CopyItem(record, resetVersion);
    SceneSavableItemsData::SaveSceneSavableItemsData(shipped->sceneDataObjects.list, sceneName);
    for (SavableStaticContainerData& record : shipped->sceneContainerData.list)
        CopyContainer(record, sceneName, resetVersion);
}

/// Tests whether the player has an item, either under its own id or under a post-reset id.
class OwnedItems {
public:
    bool Contains(const std::string& id) const
    {
        if (DataManager::HasData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA))
            return true;
        const std::string copy = id + "_";
        return std::ranges::any_of(files, [&](std::string_view name) {
            name.remove_suffix(std::min(name.size(), std::string_view(".data").size()));
            return name == id || (name.starts_with(copy) && MathUtils::ParseWhole(name.substr(copy.size())));
        });
    }

private:
    std::vector<std::string> files =
        DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS).value_or(std::vector<std::string>());
};

/// Adds the new items to the player's record of a container, if it has as many lists as the shipped record.
void AddToContainer(const SavableStaticContainerData& shipped, SavableStaticContainerData& own,
                    const std::vector<std::string>& newItems, const std::string& sceneName)
{
    auto& lists = own.containersData.list;
    if (lists.size() != shipped.containersData.list.size())
        return engine::LogWarning("Containers count mismatch: predefined: {}, user: {}",
                                  shipped.containersData.list.size(), lists.size());
    bool isChanged = false;
    for (size_t i = 0; i < lists.size(); ++i)
        for (const std::string& id : shipped.containersData.list[i].list)
            if (std::ranges::find(newItems, id) != newItems.end() &&
                std::ranges::find(lists[i].list, id) == lists[i].list.end()) {
                lists[i].list.push_back(id);
                isChanged = true;
            }
    if (isChanged)
        DataManager::SaveSceneItem(own.id, own, sceneName);
}

void CopyNew(const std::string& sceneName)
{
    auto shipped = SceneData::Load(sceneName);
    if (!shipped)
        return;
    const OwnedItems owned;
    std::set<std::string> added;
    for (const SavableItemData& record : shipped->sceneDataObjects.list)
        if (IsNew(record.version) && !owned.Contains(record.id))
            added.insert(record.id);
    std::vector<std::string> newItems;
    for (SavableItemData& record : shipped->sceneDataObjects.list)
        if (added.contains(record.id)) {
            if (!record.isInsideOtherObject && !PrefabNameExtensions::IsAvatarPrefab(record.prefabName))
                newItems.push_back(record.id);
            for (auto& container : record.containersData.list) // older contents are wherever the player took them
                std::erase_if(container.list, [&](const std::string& id) { return !added.contains(id); });
            CopyItem(record, 0);
        }
    SceneSavableItemsData::UpdateData(newItems, sceneName);

    for (SavableStaticContainerData& record : shipped->sceneContainerData.list) {
        if (record.version <= versions->last)
            continue;
        auto own = DataManager::LoadData<SavableStaticContainerData>(record.id, sceneName);
        if (!own)
            CopyContainer(record, sceneName, 0);
        else if (own->version > versions->last)
            AddToContainer(record, *own, newItems, sceneName);
    }
}

void CopyPeople(const std::string& sceneName, bool onlyNew)
{
    for (const SavableItemData& record : DataManager::LoadAllDataFromResources<SavableItemData>(sceneName))
        if (!onlyNew || !DataManager::HasData<SavableItemData>(record.id, SaveFolders::AVATARS_SLOTS_DATA))
            DataManager::SaveData(record.id, record, SaveFolders::AVATARS_SLOTS_DATA);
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

/// A device restore may bring back the "filled" marks without the item records. Clear the marks then.
void DefaultItemsLoader::ForgetLostRecords()
{
    if (DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS))
        return;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        RecordFiles::SetValue(SceneModifiedKey(std::string(engine::NameOf(scene))), {});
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
    if (filledBy == SystemUtils::GetVersion())
        return false;
    if (!engine::Assets::Exists(DataManager::ResourcePath<SceneData>(SceneData::SCENE_DATA_FILE_NAME, sceneName))) {
        Log::Warning(sceneName + " predefinedSceneData is null");
        return false; // leave it unmarked, so it is filled once it has contents
    }
    const SaveTogether together;
    if (!filledBy.empty()) {
        CopyNew(sceneName);
        CopyPeople(sceneName, true);
    } else if (resetVersion > 0) {
        AreaReset::Clear(sceneName);
        CopyAll(sceneName, resetVersion);
    } else if (!HasRecords(sceneName)) { // with records, only the mark was lost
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
