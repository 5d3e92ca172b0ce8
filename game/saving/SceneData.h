#pragma once

#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>

namespace VidorudIvode {

/// What a scene is shipped with: all that can be carried, and what lies in which fixed container.
struct SceneData {
    static constexpr const char* SCENE_DATA_FILE_NAME = "sceneData";

    SerializableList<SavableItemData> sceneDataObjects;
    SerializableList<SavableStaticContainerData> sceneContainerData;

    static std::optional<SceneData> Load(const std::string& sceneName);
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
