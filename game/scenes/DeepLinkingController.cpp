#include "game/scenes/DeepLinkingController.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "services/deeplinking/DeepLinkingManager.h"

using engine::SceneMode;
using Kivorra::DeepLinking::DeepLinkingManager;

namespace VidorudIvode {

void DeepLinkingController::Init()
{
    DeepLinkingManager::RegisterRoute("vidorudivode://deeplink/open", [](const DeepLinkingManager::Parameters& query) {
        const auto name = query.find("sceneName"), mode = query.find("loadMode");
        const bool isAdditive = mode != query.end() && mode->second == "Additive";
        if (name != query.end())
            OpenScene(name->second, isAdditive ? SceneMode::Additive : SceneMode::Single);
    });
}

void DeepLinkingController::OpenScene(const std::string& sceneName, SceneMode loadMode)
{
    engine::LogInfo("Trying to load '{}' with mode '{}'", sceneName,
                    loadMode == SceneMode::Single ? "Single" : "Additive");
    const SceneNames scene = ScenesManagement::GetSceneNameEnum(sceneName);
    if (SceneNamesExtensions::IsUnusedScene(scene) || !engine::Assets::Exists("Scenes/" + sceneName))
        return engine::LogWarning("A link leads to \"{}\", where nobody can go", sceneName);
    if (auto* sceneSaver = SavableItemsManager::Instance(); sceneSaver && loadMode == SceneMode::Single)
        sceneSaver->TrySaveData(true, true);
    engine::Scenes::Load(sceneName, loadMode);
}

} // namespace VidorudIvode
