/*
 * Merges newer shipped items and furniture into a room that already has records. The constructor
 * selects the item records that are newer and not owned, and CopyTo saves them: loose ones join
 * the scene's list, while contained ones go through CopyInto into the player's record of their
 * holder. Copy descends through nested containers and trims the lists in the shipped records as it
 * goes, so the SceneData passed in is changed.
 */
#include "game/saving/shipped/RoomAdditions.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "game/core/log/Log.h"
#include "game/core/records/DataManager.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "services/base/MathUtils.h"

#include <algorithm>

using Kivorra::MathUtils;

namespace VidorudIvode {

namespace {

/// Tests whether the player has an item, either under its own id or under a post-reset id.
class OwnedItems {
public:
    bool Contains(const std::string& id) const
    {
        // Avatars are looked up by their unchanged id; the file names below cover the other items.
        if (DataManager::HasData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA))
            return true;
        const std::string copy = id + "_";
        return std::ranges::any_of(files, [&](std::string_view name) {
            // Cuts the length of ".data" off the name; the minimum is needed because removing more
            // than the view holds is undefined. For "cup", the files "cup.data" and "cup_3.data"
            // count as owned, but "cup_blue.data" does not, as "blue" is no whole number.
            name.remove_suffix(std::min(name.size(), std::string_view(".data").size()));
            return name == id || (name.starts_with(copy) && MathUtils::ParseWhole(name.substr(copy.size())));
        });
    }

private:
    // Listed once per object, because the constructor of RoomAdditions asks about many records. No
    // listing counts as no files.
    std::vector<std::string> files =
        DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS).value_or(std::vector<std::string>());
};

} // namespace

RoomAdditions::RoomAdditions(SceneData& shipped, float lastVersion, float lastFurniture)
    : shipped(shipped), lastVersion(lastVersion), lastFurniture(lastFurniture)
{
    const OwnedItems owned;
    // The comparison is strict: after version 1.5, a record of 1.5 is left out. The stored
    // pointers refer into the shipped list, so no record may be added to or removed from it while
    // they are in use.
    for (SavableItemData& record : shipped.sceneDataObjects.list)
        if (record.version > lastVersion && !owned.Contains(record.id))
            items[record.id] = &record;
}

/// Saves the new ones of these items, each with what is new inside it, and returns their ids. Older contents are
/// wherever the player took them.
std::vector<std::string> RoomAdditions::Copy(const std::vector<std::string>& ids) const
{
    std::vector<std::string> copied;
    for (const std::string& id : ids)
        if (const auto item = items.find(id); item != items.end()) {
            // The contents go first, so that the saved record lists just the ids copied with it. A
            // new box shipped with a new cup and a hat the player owns is saved with the cup
            // alone.
            for (auto& container : item->second->containersData.list)
                container.list = Copy(container.list);
            SavableItem::SaveData(*item->second);
            copied.push_back(id);
        }
    return copied;
}

bool RoomAdditions::AreIn(const SavableStaticContainerData& holder) const
{
    // Looks at direct contents only. Deeper ones are found when CopyTo reaches the record of their
    // own holder.
    return std::ranges::any_of(holder.containersData.list, [this](const auto& container) {
        return std::ranges::any_of(container.list, [this](const std::string& id) { return items.contains(id); });
    });
}

/// Adds the new contents of a shipped holder to the player's record of it.
void RoomAdditions::CopyInto(SavableStaticContainerData& own, const SavableStaticContainerData& holder) const
{
    auto& lists = own.containersData.list;
    const auto& shippedLists = holder.containersData.list;
    // Containers are matched by index, which means nothing when the counts differ, so the record
    // then stays as it was.
    if (lists.size() != shippedLists.size())
        return engine::LogWarning("Containers count mismatch: predefined: {}, user: {}", shippedLists.size(),
                                  lists.size());
    for (size_t i = 0; i < lists.size(); ++i)
        if (lists[i].list.empty() || !PrefabNameExtensions::IsAvatarID(own.id)) // a hand holds one thing
            for (const std::string& id : Copy(shippedLists[i].list))
                engine::AddOnce(lists[i].list, id);
}

/// The player's record of a shipped item that may hold new ones. People get new things only with a whole room.
std::optional<SavableItemData> RoomAdditions::OwnHolder(const std::string& id, const std::string& sceneName) const
{
    if (!PrefabNameExtensions::IsAvatarID(id))
        return DefaultItemsLoader::LatestCopy(id, sceneName);
    return lastVersion < 0 ? DataManager::LoadData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA) : std::nullopt;
}

void RoomAdditions::CopyTo(const std::string& sceneName) const
{
    std::vector<std::string> loose;
    // A new item inside something is not collected here: a new holder brings it along in Copy, and
    // an older one gets it through CopyInto. Without a player's record of that older holder, it is
    // not added.
    for (const SavableItemData& record : shipped.sceneDataObjects.list)
        if (items.contains(record.id)) {
            if (!record.isInsideOtherObject)
                loose.push_back(record.id);
        } else if (AreIn(record)) {
            if (auto own = OwnHolder(record.id, sceneName)) {
                CopyInto(*own, record);
                SavableItem::SaveData(*own);
            }
        }
    loose = Copy(loose);
    // The avatars have been saved by Copy with the rest; only their ids are kept out of the
    // scene's item list.
    std::erase_if(loose, &PrefabNameExtensions::IsAvatarID);
    SceneSavableItemsData::UpdateData(loose, sceneName);

    for (const SavableStaticContainerData& record : shipped.sceneContainerData.list) {
        auto own = DataManager::LoadData<SavableStaticContainerData>(record.id, sceneName);
        const bool isNewFurniture = !own && record.version > lastFurniture;
        if (isNewFurniture) {
            Log::Message(fmt::format("CopySceneItemsData:: {} overriding {}", sceneName, record.id));
            own = record;
            // The containers stay and only their ids go, so the counts still match in CopyInto,
            // which then adds the new items. Ids kept here could also be listed where the player
            // has put those items.
            for (auto& container : own->containersData.list)
                container.list.clear();
        }
        // New furniture is saved even if nothing new is in it; existing furniture only when it
        // gains something.
        if (own && (isNewFurniture || AreIn(record))) {
            CopyInto(*own, record);
            DataManager::SaveSceneItem(own->id, *own, sceneName);
            Log::Message(fmt::format("Container data updated: {}, scene{}", own->id, sceneName));
        }
    }
}

} // namespace VidorudIvode
