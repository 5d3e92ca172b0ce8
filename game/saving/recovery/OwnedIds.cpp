/*
 * Works out which items have a place, by starting at the lists of the rooms, the items bar, the
 * avatars and the deleted gifts and following each item into its contents. All claims go through
 * Add, whose answer tells whether the id was new. The lists are read once, at construction; later
 * changes to them are not noticed.
 */
#include "game/saving/recovery/OwnedIds.h"

#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/saving/LoadAll.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/scenes/SceneNamesExtensions.h"

namespace VidorudIvode {

OwnedIds::OwnedIds()
{
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        if (const auto index = SceneSavableItemsData::Load(name))
            AddAll({{index->savableItems}});
        else
            isIndexLost = true;
        AddContentsIn<SavableStaticContainerData>(name);
    }
    AddContentsIn<SavableStaticContainerData>(SaveFolders::ITEMS_BAR_DATA);
    AddContentsIn<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA);
    // Deleted gifts wait to reappear, so they count as owned although no room lists them.
    AddAll({{{PersistentItemsData::GetDeletedIds()}}});
}

bool OwnedIds::Add(const std::string& id)
{
    // The entry is made before the contents are followed, which ends the recursion when A holds B
    // and B holds A: the second Add of A returns false.
    const auto [entry, isNew] = templates.try_emplace(id);
    if (!isNew)
        return false;
    if (const auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS)) {
        entry->second = record->prefabName;
        AddAll(record->containersData);
        if (const std::string packed = PackedItemData::IdIn(*record); !packed.empty())
            Add(packed);
    }
    return true;
}

std::vector<std::string> OwnedIds::MadeFrom(const std::string& prefabName) const
{
    std::vector<std::string> ids;
    for (const auto& [id, name] : templates)
        if (name == prefabName)
            ids.push_back(id);
    return ids;
}

std::vector<std::string> OwnedIds::AddLoose()
{
    std::vector<std::string> loose;
    // An item that an earlier loose record holds is already claimed here, so it is not returned as
    // well.
    for (const SavableItemData& record : LoadAll<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS))
        if (!record.isInsideOtherObject && Add(record.id))
            loose.push_back(record.id);
    return loose;
}

template <class Record>
void OwnedIds::AddContentsIn(std::string_view folder)
{
    for (const Record& record : LoadAll<Record>(folder))
        AddAll(record.containersData);
}

void OwnedIds::AddAll(const ContainerLists& lists)
{
    for (const auto& container : lists.list)
        for (const std::string& id : container.list)
            Add(id);
}

} // namespace VidorudIvode
