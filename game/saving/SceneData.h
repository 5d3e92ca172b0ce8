#pragma once

#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>

namespace VidorudIvode {

/// A scene's default content: its portable items, and the contents of its fixed containers.
struct SceneData {
    static constexpr const char* SCENE_DATA_FILE_NAME = "sceneData";

    SerializableList<SavableItemData> sceneDataObjects;
    SerializableList<SavableStaticContainerData> sceneContainerData;

    static std::optional<SceneData> Load(const std::string& sceneName);
    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
