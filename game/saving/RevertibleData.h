#pragma once

#include <string>
#include <string_view>

namespace VidorudIvode {

/// SavedData values that belong to the active scene and are deleted when it is reset.
class RevertibleData {
public:
    static void SetInt(const std::string& key, int value);
    /// Reaches the disk with the scene's save; read it with RecordFiles::WholeValue.
    static void SetIntWithScene(const std::string& key, int value);
    static void SetString(const std::string& key, std::string_view value);
    static void SaveKey(const std::string& key);
    /// Call it in the SaveTogether of the reset.
    static void ClearSceneData(const std::string& sceneName);
};

} // namespace VidorudIvode
