#pragma once

#include "game/core/names/SceneNames.h"

#include <span>

namespace VidorudIvode {

/// What kind of scene each one is.
class SceneNamesExtensions {
public:
    static bool IsAreaScene(SceneNames scene); // a place to play in
    /// By which one enters a location; the manor has none.
    static bool IsMainAreaScene(SceneNames scene);
    static bool IsInterfaceScene(SceneNames scene);
    static bool IsUnusedScene(SceneNames scene); // not in play
    /// The player cannot film himself there.
    static bool BlockRecording(SceneNames scene);
    static bool IsHomeAreaScene(SceneNames scene);
    static bool IsHomeAreaScene(std::string_view sceneName);
    static std::span<const SceneNames> GetAllAreasList();

    /// For developers: tells in the log when a scene is of no kind, or of several.
    static void ValidateSceneCount();
};

} // namespace VidorudIvode
