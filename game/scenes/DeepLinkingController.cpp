#include "game/scenes/DeepLinkingController.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"

using namespace Kivorra::DeepLinking;
using engine::Scenes;

namespace VidorudIvode {

namespace {

/// The intro opens the bundles and holds the map's load back; a load that overtook it would block all later ones.
bool IsSettled()
{
    return ScenesManagement::GetActiveSceneNameEnum() != SceneNames::_Start && !Scenes::IsChanging() &&
           !ScenesManagement::Instance()->IsLoading();
}

} // namespace

DLControllerAttribute DeepLinkingController::ControllerAttribute() const { return {"vidorudivode", "deeplink"}; }

std::vector<RouteMethodInstance> DeepLinkingController::Routes()
{
    return {RouteMethodInstance("open", this, &DeepLinkingController::OpenScene, {"sceneName", "loadMode"})};
}

void DeepLinkingController::OpenScene(const std::string& sceneName, LoadSceneMode loadMode)
{
    engine::LogInfo("Trying to load '{}' with mode '{}'", sceneName, engine::NameOf(loadMode));
    const SceneNames scene = ScenesManagement::GetSceneNameEnum(sceneName);
    if (SceneNamesExtensions::IsUnusedScene(scene) || !engine::Assets::Exists("Scenes/" + sceneName))
        return engine::LogWarning("Ignored a link to \"{}\": not a scene that players can enter", sceneName);
    // A second room on top of the open one would take over its records, so the mode is only logged.
    engine::StartRoutine(LoadWhenSettled(sceneName));
}

engine::Routine DeepLinkingController::LoadWhenSettled(std::string sceneName)
{
    co_await engine::Until(IsSettled);
    Scenes::Load(sceneName);
}

} // namespace VidorudIvode
