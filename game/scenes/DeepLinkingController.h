#pragma once

#include "engine/scene/Component.h"
#include "services/deeplinking/IDeepLinkController.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Answers links into the game: "vidorudivode://deeplink/open?sceneName=MainMap".
class DeepLinkingController final : public engine::Component, public Kivorra::DeepLinking::IDeepLinkController {
public:
    ENGINE_NESTED_ENUM(LoadSceneMode, Single = 0, Additive = 1)

    /// Without the loading screen, as soon as the intro and any other scene change are over. Only what players may
    /// enter: anyone can write a link.
    void OpenScene(const std::string& sceneName, LoadSceneMode loadMode);

    Kivorra::DeepLinking::DLControllerAttribute ControllerAttribute() const override;
    std::vector<Kivorra::DeepLinking::RouteMethodInstance> Routes() override;

private:
    static engine::Routine LoadWhenSettled(std::string sceneName);
};

} // namespace VidorudIvode
