/*
 * Finds and deletes the items hidden in gift boxes by working on stored records alone, without
 * loaded objects. A box's record keeps the packed item's id as JSON among its component data. IdIn
 * reads it from there, and IdsIn and Discard follow it to the packed item's own record in the
 * draggable items folder.
 */
#include "game/saving/PackedItemData.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/core/records/DataManager.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SceneSavableItemsData.h"

namespace VidorudIvode {

void PackedItemData::Fields(engine::FieldVisitor& f)
{
    f("<PackedItemId>k__BackingField", PackedItemId);
    f("KeepsApart", KeepsApart);
}

std::string PackedItemData::IdIn(const SavableStaticItemData& record)
{
    PackedItemData packed;
    for (const auto& [key, json] : record.componentsData)
        if (key == COMPONENT_KEY)
            engine::FromJson(json, packed);
    return packed.PackedItemId;
}

std::vector<std::string> PackedItemData::IdsIn(const std::vector<SavableItemData>& records)
{
    std::vector<std::string> ids;
    for (const SavableItemData& box : records) {
        const std::string id = IdIn(box);
        if (id.empty())
            continue;
        ids.push_back(id);
        // A packed id whose record can't be loaded stays in the result, just without any contents.
        if (const auto packed = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS))
            for (const SavableItemData& held : SavableItemsHelper::GetContents(*packed))
                ids.push_back(held.id);
    }
    return ids;
}

void PackedItemData::Discard(const std::string& id)
{
    const auto record =
        id.empty() ? std::nullopt : DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    if (!record)
        return;
    // A persistent item ends the descent: its record and those of its contents stay, so that it
    // can reappear with them.
    if (PersistentItemsData::IsItemPersistent(id)) {
        PersistentItemsData::AddItemToDeletedList(id);
        return PersistentItemsData::SaveDeletedList();
    }
    // Deleted first, which ends the recursion if damaged records contain each other.
    DataManager::DeleteDataFile<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    for (const auto& container : record->containersData.list)
        for (const std::string& held : container.list)
            Discard(held);
    // The item may itself be a filled gift box. For anything else IdIn gives an empty id and the
    // call ends at once.
    Discard(IdIn(*record));
}

} // namespace VidorudIvode
