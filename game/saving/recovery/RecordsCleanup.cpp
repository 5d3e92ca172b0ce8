/*
 * Brings the item lists and the item records back into agreement. BeforeUpdate claims what has an
 * owner, lets AddMissingContainers claim more or write empty records, and last moves unclaimed
 * items away; the order matters, because an item not claimed by then counts as left over.
 * ForgetLostItems works from the other side and takes ids without a record out of the lists.
 */
#include "game/saving/recovery/RecordsCleanup.h"

#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/saving/LoadAll.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SceneData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/recovery/OwnedIds.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>
#include <filesystem>

namespace VidorudIvode {

namespace {

/// Claims what the player still has of a container's shipped items, if nothing lists it. True if there was any: then
/// the container is not new, but has lost its record.
bool ClaimStranded(const SavableStaticContainerData& shipped, const std::string& sceneName, OwnedIds& owned)
{
    // The loop goes on after a hit, since each Add also keeps that item from RemoveUnowned. The
    // copy is claimed under its own id, which may differ from the shipped one.
    bool isAnyStranded = false;
    for (const auto& container : shipped.containersData.list)
        for (const std::string& id : container.list)
            if (const auto record = DefaultItemsLoader::LatestCopy(id, sceneName); record && owned.Add(record->id))
                isAnyStranded = true;
    return isAnyStranded;
}

void AddMissingContainers(const std::string& sceneName, OwnedIds& owned)
{
    SceneData shipped = SceneData::Load(sceneName).value_or(SceneData());
    for (SavableStaticContainerData& record : shipped.sceneContainerData.list) {
        if (DataManager::HasData<SavableStaticContainerData>(record.id, sceneName) ||
            ClaimStranded(record, sceneName, owned))
            continue;
        // The number of containers is kept and only their lists are emptied: a shipped record with
        // lists of 2 and 3 items is saved with two empty lists.
        for (auto& container : record.containersData.list)
            container.list.clear();
        DataManager::SaveSceneItem(record.id, record, sceneName);
    }
}

/// Every home has furniture that cannot be thrown away.
bool IsHomeWithoutFurniture(const std::string& sceneName)
{
    return SceneNamesExtensions::IsHomeAreaScene(sceneName) &&
           DataManager::GetEntriesCount<SavableStaticContainerData>(sceneName) == 0;
}

void RemoveUnowned(const OwnedIds& owned)
{
    // If no file list comes back, nothing is moved. A file lamp_12.data stands for the id lamp_12;
    // files with another extension stay, and so do gifts, even unowned ones.
    const auto files = DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS);
    for (const std::filesystem::path file : files.value_or(std::vector<std::string>()))
        if (const std::string id = file.stem();
            file.extension() == ".data" && !owned.Contains(id) && !PersistentItemsData::IsItemPersistent(id))
            DataManager::MoveDataTo<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS,
                                                     SaveFolders::REMOVED_DRAGGABLE_ITEMS);
}

/// False if it had none.
bool DropLost(SerializableList<std::string>& ids)
{
    // Avatars are exempt because their records are in another folder, where this lookup would not
    // find them.
    return std::erase_if(ids.list, [](const std::string& id) {
               return !PrefabNameExtensions::IsAvatarID(id) &&
                      !DataManager::HasData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
           }) > 0;
}

template <class Record>
void DropLostIn(std::string_view folder)
{
    for (Record& record : LoadAll<Record>(folder)) {
        bool isChanged = false;
        // DropLost comes first so that it also runs for the containers after the first changed
        // one.
        for (auto& container : record.containersData.list)
            isChanged = DropLost(container) || isChanged;
        if (isChanged)
            DataManager::SaveData(record.id, record, folder);
    }
}

} // namespace

void RecordsCleanup::ForgetLostItems()
{
    // One pass is enough: only list entries go and no records, so no further id becomes lost on
    // the way.
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        if (auto index = SceneSavableItemsData::Load(name); index && DropLost(index->savableItems))
            index->Save(name);
        DropLostIn<SavableStaticContainerData>(name);
    }
    DropLostIn<SavableStaticContainerData>(SaveFolders::ITEMS_BAR_DATA);
    DropLostIn<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA);
    DropLostIn<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS);
}

void RecordsCleanup::BeforeUpdate(const std::vector<std::string>& scenes)
{
    // Read before OwnedIds loads the records, so that damage counted during this call shows as a
    // difference: 2 before and 3 after means that nothing is removed.
    const int damageBefore = RecordFiles::DamageCount();
    OwnedIds owned;
    for (const std::string& scene : scenes)
        if (SceneSavableItemsData::Exists(scene) &&        // else the whole room may be lost
            !SceneNamesExtensions::IsHomeAreaScene(scene)) // there, furniture without a record has been thrown away
            AddMissingContainers(scene, owned);
    // What a lost record listed is still to be rescued.
    if (RecordFiles::DamageCount() == damageBefore && std::ranges::all_of(scenes, SceneSavableItemsData::Exists) &&
        std::ranges::none_of(scenes, IsHomeWithoutFurniture))
        RemoveUnowned(owned);
}

} // namespace VidorudIvode
