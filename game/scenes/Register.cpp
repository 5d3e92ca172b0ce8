/*
 * Hands the component and asset types of the scenes folder to the engine's type registry.
 * LoadingScreenAvatarSO, OrientationFix and IntroSoundController have no include under their own
 * names and come in through the headers listed here.
 */
#include "game/scenes/Register.h"

#include "engine/scene/Types.h"
#include "game/scenes/DeepLinkingController.h"
#include "game/scenes/Loader.h"
#include "game/scenes/LoadingAvatarController.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/scenes/LoadingTextController.h"
#include "game/scenes/ProgressBar.h"
#include "game/scenes/ScenesManagement.h"

void VidorudIvode::RegisterScenes(engine::Types& types)
{
    types.Add<ScenesManagement>();
    types.Add<LoadingScreenController>();
    types.Add<LoadingTextController>();
    types.Add<LoadingAvatarController>();
    types.Add<LoadingScreenAvatarSO>();
    types.Add<DeepLinkingController>();
    types.Add<Loader>();
    types.Add<ProgressBar>();
    types.Add<OrientationFix>();
    types.Add<IntroSoundController>();
}
