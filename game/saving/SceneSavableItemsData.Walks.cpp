/*
 * Follows container lists into item records and on into their contents, for a scene that need not
 * be loaded. One ContentsWalk serves a whole operation, and its set of seen ids makes a nested
 * item that is reached twice count once. One half gathers records for SavableItemsHelper; the
 * other finds gifts, adds them to the deleted list and has PersistentItemsData save it.
 * SaveDeletedGiftFromContainers must run before RemoveGiftsFromContainers, since the scene's
 * container records no longer name their gifts after that.
 */
#include "game/saving/SceneSavableItemsData.h"

#include "engine/core/Log.h"
#include "game/core/records/DataManager.h"
#include "game/saving/LoadAll.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/recovery/OwnedIds.h"

#include <set>

namespace VidorudIvode {

namespace {

std::optional<SavableItemData> LoadItem(const std::string& id)
{
    return DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
}

std::vector<SavableStaticContainerData> LoadContainers(const std::string& sceneName)
{
    return LoadAll<SavableStaticContainerData>(sceneName);
}

/// Visits all nested contents of containers, each item once: damaged records may contain each other.
class ContentsWalk {
public:
    /// Adds the gifts found to the deleted list. True if there were any.
    bool NoteGifts(const ContainerLists& lists)
    {
        bool found = false;
        for (const auto& container : lists.list)
            for (const std::string& id : container.list) {
                if (!seen.insert(id).second)
                    continue;
                if (PersistentItemsData::IsItemPersistent(id)) {
                    PersistentItemsData::AddItemToDeletedList(id);
                    found = true;
                }
                // The call stands first, so that it also runs once a gift has been found; the
                // other way round, the walk would stop descending at the first one.
                found = NoteGiftsIn(id) || found;
            }
        return found;
    }
    bool NoteGiftsIn(const std::string& id)
    {
        auto record = LoadItem(id);
        if (!record)
            return false;
        // A packed item is named outside the container lists. It joins them as one more container,
        // in this loaded copy only, so that the recursion reaches it too.
        if (const std::string packed = PackedItemData::IdIn(*record); !packed.empty())
            record->containersData.list.push_back({{packed}});
        return NoteGifts(record->containersData);
    }

    void Collect(const std::string& id, std::vector<SavableItemData>& found)
    {
        if (!seen.insert(id).second)
            return engine::LogInfo("Item already loaded: {}", id);
        if (auto record = LoadItem(id))
            found.push_back(std::move(*record));
    }
    void CollectContents(const SavableStaticContainerData& record, std::vector<SavableItemData>& found)
    {
        // Direct contents go in before anything deeper: with A and B in the container and C inside
        // A, the result is A, B, C. The recursion runs over this separate list because found grows
        // meanwhile, which can move its elements.
        std::vector<SavableItemData> children;
        for (const auto& container : record.containersData.list)
            for (const std::string& id : container.list)
                Collect(id, children);
        found.insert(found.end(), children.begin(), children.end());
        for (const SavableItemData& child : children)
            CollectContents(child, found);
    }

private:
    std::set<std::string> seen;
};

} // namespace

SceneSavableItemsData SceneSavableItemsData::Recover(const std::string& sceneName)
{
    engine::LogWarning("SceneSavableItemsData is null {}: rebuilding it from the unreferenced records", sceneName);
    // OwnedIds first claims whatever the readable lists name; the loose items left over form the
    // new list. If two rooms have lost theirs, this one gets the loose items of both. Nothing is
    // saved here.
    return {{OwnedIds().AddLoose()}};
}

std::vector<SavableItemData> SavableItemsHelper::GetCurrentSavableItemsDataFromScene(const std::string& sceneName)
{
    std::vector<SavableItemData> all;
    ContentsWalk walk;
    if (const auto index = SceneSavableItemsData::Load(sceneName))
        for (const std::string& id : index->savableItems.list)
            walk.Collect(id, all);
    for (const SavableStaticContainerData& record : LoadContainers(sceneName))
        for (const auto& container : record.containersData.list)
            for (const std::string& id : container.list)
                walk.Collect(id, all);
    // Loops over a copy, since CollectContents appends to the vector itself. The copy holds the
    // loose items and the direct contents of fixed containers, so each round adds just what lies
    // deeper.
    for (const SavableItemData& record : std::vector(all))
        walk.CollectContents(record, all);
    return all;
}

std::vector<SavableItemData> SavableItemsHelper::GetContents(const SavableStaticContainerData& record)
{
    std::vector<SavableItemData> all;
    ContentsWalk().CollectContents(record, all);
    return all;
}

void SceneSavableItemsData::RemoveGiftsFromScene(const std::string& sceneName)
{
    auto index = Load(sceneName);
    if (!index)
        return;
    // The test also notes the gift, which works because erase_if applies it exactly once to each
    // id.
    std::erase_if(index->savableItems.list, [](const std::string& id) {
        const bool isGift = PersistentItemsData::IsItemPersistent(id);
        if (isGift)
            PersistentItemsData::AddItemToDeletedList(id);
        return isGift;
    });
    index->Save(sceneName);
    PersistentItemsData::SaveDeletedList();
}

void SceneSavableItemsData::RemoveGiftsFromContainers(const std::string& sceneName)
{
    for (SavableStaticContainerData& record : LoadContainers(sceneName)) {
        size_t removed = 0;
        for (auto& container : record.containersData.list)
            removed += std::erase_if(container.list, PersistentItemsData::IsItemPersistent);
        if (removed > 0)
            DataManager::SaveSceneItem(record.id, record, sceneName);
    }
}

void SceneSavableItemsData::DeleteDraggableItems(const std::string& sceneName, bool trySaveGifts)
{
    const auto index = Load(sceneName);
    if (!index)
        return;
    bool hasGifts = false;
    ContentsWalk walk;
    for (const std::string& id : index->savableItems.list) {
        // Runs before the record is moved, as it reads it from DRAGGABLE_ITEMS. It looks only
        // inside the item; whether the item itself is a gift is tested next.
        if (trySaveGifts)
            hasGifts = walk.NoteGiftsIn(id) || hasGifts;
        if (PersistentItemsData::IsItemPersistent(id)) {
            PersistentItemsData::AddItemToDeletedList(id);
            hasGifts = true;
        } else {
            DataManager::MoveDataTo<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS,
                                                     SaveFolders::REMOVED_DRAGGABLE_ITEMS);
        }
    }
    if (trySaveGifts && hasGifts)
        PersistentItemsData::SaveDeletedList();
}

void SceneSavableItemsData::SaveDeletedGiftFromContainers(const std::string& sceneName)
{
    bool hasGifts = false;
    ContentsWalk walk;
    for (const SavableStaticContainerData& record : LoadContainers(sceneName))
        hasGifts = walk.NoteGifts(record.containersData) || hasGifts;
    if (hasGifts)
        PersistentItemsData::SaveDeletedList();
}

void SceneSavableItemsData::SaveDeletedGiftFromContainers(const ContainerLists& lists)
{
    if (ContentsWalk().NoteGifts(lists))
        PersistentItemsData::SaveDeletedList();
}

} // namespace VidorudIvode
