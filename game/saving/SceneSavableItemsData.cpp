/*
 * Keeps a scene's loose item ids in one record under the scene's name. The list is written as a
 * whole: SaveSceneSavableItemsData replaces it, while UpdateData loads it, adds to it and stores
 * it again.
 */
#include "game/saving/SceneSavableItemsData.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "game/core/records/DataManager.h"

namespace VidorudIvode {

void SceneSavableItemsData::Fields(engine::FieldVisitor& f) { f("savableItems", savableItems); }

std::optional<SceneSavableItemsData> SceneSavableItemsData::Load(const std::string& sceneName)
{
    return DataManager::LoadData<SceneSavableItemsData>(SCENE_SAVABLE_ITEMS_DATA_NAME, sceneName);
}

bool SceneSavableItemsData::Exists(const std::string& sceneName)
{
    return DataManager::HasData<SceneSavableItemsData>(SCENE_SAVABLE_ITEMS_DATA_NAME, sceneName);
}

void SceneSavableItemsData::Save(const std::string& sceneName) const
{
    DataManager::SaveSceneItem(SCENE_SAVABLE_ITEMS_DATA_NAME, *this, sceneName);
}

void SceneSavableItemsData::SaveSceneSavableItemsData(const std::vector<SavableItemData>& records,
                                                      const std::string& sceneName)
{
    SceneSavableItemsData data;
    // Nested items are reached through their containers, and avatars have their own records of
    // place. Of a table, a cup inside a box and an avatar, only the table is listed.
    for (const SavableItemData& record : records)
        if (!record.isInsideOtherObject && !PrefabNameExtensions::IsAvatarPrefab(record.prefabName))
            data.savableItems.list.push_back(record.id);
    data.Save(sceneName);
}

bool SceneSavableItemsData::UpdateData(const std::vector<std::string>& ids, const std::string& sceneName)
{
    auto data = Load(sceneName);
    // A list made here would name just these ids and make Exists true for the scene.
    if (!data)
        return false;
    std::vector<std::string>& known = data->savableItems.list;
    for (const std::string& id : ids)
        engine::AddOnce(known, id);
    data->Save(sceneName);
    return true;
}

} // namespace VidorudIvode
