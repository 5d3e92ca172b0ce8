/*
 * Separates what belongs in a truck from what the player left there, working on saved records
 * alone. The container's lists are walked id by id: stock and the vendor stay, but are themselves
 * searched for things put into them, while other items and avatars are cut out and returned. Each
 * record whose lists changed is saved again, so the caller has to find a new place for whatever it
 * receives.
 */
#include "game/rotations/trucks/LeftBehind.h"

#include "game/core/records/DataManager.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SceneData.h"

#include <algorithm>
#include <set>
#include <utility>

namespace VidorudIvode {

namespace {

/// The ids under which a fixed container's items are shipped.
std::vector<std::string> ShippedIds(const std::string& sceneName, const std::string& containerID)
{
    std::vector<std::string> ids;
    // Without shipped data the list is empty, and then no item counts as stock.
    const SceneData shipped = SceneData::Load(sceneName).value_or(SceneData());
    for (const SavableStaticContainerData& record : shipped.sceneContainerData.list)
        if (record.id == containerID)
            for (const auto& place : record.containersData.list)
                ids.insert(ids.end(), place.list.begin(), place.list.end());
    return ids;
}

// The state of one walk. TakeFrom and Take call each other for nested containers, and `seen` and
// `found` are shared by all levels.
struct Search {
    std::vector<std::string> shippedIds;
    std::string vendorID;
    std::set<std::string> seen; // damaged records may hold each other
    LeftBehind found;

    /// Each restock appends its number to the shipped id.
    bool IsStock(const std::string& id) const
    {
        // A shipped "cup" matches "cup" and "cup_2", but not "cupboard"; the underscore makes the
        // difference.
        return std::ranges::any_of(
            shippedIds, [&](const std::string& shipped) { return id == shipped || id.starts_with(shipped + "_"); });
    }

    /// True if the lists have changed.
    bool TakeFrom(ContainerLists& lists)
    {
        size_t taken = 0;
        // Take also collects what it removes, so it must run just once for each id.
        for (auto& place : lists.list)
            taken += std::erase_if(place.list, [this](const std::string& id) { return Take(id); });
        return taken > 0;
    }

    bool Take(const std::string& id)
    {
        // An avatar that was fetched from another room's bar is still listed.
        if (!seen.insert(id).second || AvatarsSceneDataManager::IsAvatarInOtherScene(id) ||
            SavableItemLoader::GetItemByID(id))
            return false;
        // The id does not tell which folder holds its record, so items are tried first and avatars
        // second. An id with no record in either stays listed.
        auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
        if (!record)
            record = DataManager::LoadData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA);
        if (!record)
            return false;

        const bool isAvatar = PrefabNameExtensions::IsAvatarPrefab(record->prefabName);
        if (isAvatar ? id == vendorID : IsStock(id)) {
            // What stays may still hold the player's things, such as an item put into a shipped
            // box. What is taken is not searched, since its contents go with it.
            if (TakeFrom(record->containersData))
                SavableItem::SaveData(*record);
            return false;
        }
        if (isAvatar)
            found.avatars.push_back(id);
        else
            found.items.push_back(std::move(*record));
        return true;
    }
};

} // namespace

LeftBehind LeftBehind::TakeFrom(const std::string& sceneName, const std::string& containerID,
                                const std::string& vendorID)
{
    auto record = DataManager::LoadData<SavableStaticContainerData>(containerID, sceneName);
    Search search{ShippedIds(sceneName, containerID), vendorID, {}, {}};
    // Nothing is written if nothing was taken, and a container without a record gives an empty
    // result.
    if (record && search.TakeFrom(record->containersData))
        DataManager::SaveData(record->id, *record, sceneName);
    return std::move(search.found);
}

} // namespace VidorudIvode
