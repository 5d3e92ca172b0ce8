#pragma once

#include "game/core/names/Forward.h"

#include <span>
#include <string_view>

namespace VidorudIvode {

/// Scene categories.
class SceneNamesExtensions {
public:
    static bool IsAreaScene(SceneNames scene); // a playable room
    /// The entrance scene of a location. The manor's is left out on purpose.
    static bool IsMainAreaScene(SceneNames scene);
    static bool IsInterfaceScene(SceneNames scene);
    static bool IsUnusedScene(SceneNames scene); // not reachable in play
    /// Screen recording is not allowed in these scenes.
    static bool BlockRecording(SceneNames scene);
    static bool IsHomeAreaScene(SceneNames scene);
    static bool IsHomeAreaScene(std::string_view sceneName);
    static std::span<const SceneNames> GetAllAreasList();

    /// Debug check: logs an error if the category lists do not add up to the number of scenes.
    static void ValidateSceneCount();
};

} // namespace VidorudIvode
