#pragma once

#include "engine/scene/Scenes.h"

#include <string>

namespace VidorudIvode {

/// Answers links into the game: "vidorudivode://deeplink/open?sceneName=MainMap".
class DeepLinkingController {
public:
    static void Init();
    /// At once, without the loading screen. Only what players may enter: anyone can write a link.
    static void OpenScene(const std::string& sceneName, engine::SceneMode loadMode);
};

} // namespace VidorudIvode
