/*
 * Reads a scene's shipped content from the game's resources rather than from the saved records,
 * and gives its two parts the names they are stored under.
 */
#include "game/saving/SceneData.h"

#include "engine/reflection/Fields.h"
#include "game/core/records/DataManager.h"

namespace VidorudIvode {

std::optional<SceneData> SceneData::Load(const std::string& sceneName)
{
    return DataManager::LoadDataFromResources<SceneData>(SCENE_DATA_FILE_NAME, sceneName);
}

void SceneData::Fields(engine::FieldVisitor& f)
{
    f("sceneDataObjects", sceneDataObjects);
    f("sceneContainerData", sceneContainerData);
}

} // namespace VidorudIvode
