/*
 * Runs the start-up sequence once: engine settings and logging, then static services and event
 * subscriptions, then the manager objects, and finally the initialization manager. Objects built
 * from code come first, followed by copies of templates found among the assets. A second call
 * would create the managers again, since nothing here checks for existing ones.
 */
#include "game/Start.h"

#include "engine/assets/Assets.h"
#include "engine/input/Pointer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "engine/time/Time.h"
#include "game/analytics/AnalyticsVisitedAreas.h"
#include "game/core/Colors.h"
#include "game/core/MathHelper.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/core/log/Log.h"
#include "game/core/log/LogWrapperManager.h"
#include "game/core/records/DataHandler.h"
#include "game/core/records/RecordFiles.h"
#include "game/devtools/CheatsInitialization.h"
#include "game/hints/NewStylingItemNotification.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/saving/SavedGame.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "game/scenes/KivorraIntro.h"
#include "game/scenes/ScenesManagement.h"
#include "services/devtools/PackageVersions.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"

using namespace VidorudIvode;

void StartGame()
{
    constexpr int kFramesPerSecond = 60;
    engine::Time::SetTargetFrameRate(kFramesPerSecond);
    engine::Pointers::SetLayers(~engine::Layers::Mask({"LightSource"})); // touches pass through light colliders
    LogWrapperManager::Init();
    // Added after the log is initialized, because the handler writes to it. The new size itself is
    // ignored.
    engine::Screen::OnResized().Add([](engine::Vec2) { Log::Message("Resolution changed!", Colors::orange); });
    TweenHelper::InitTweens();
    RecordFiles::FinishInterrupted();
    ServerTimeWrapper::Init();
    AssetBundles::AssetsBundleWrapper::Init();
    // The handler is a static function, so the subscription depends on no object's lifetime.
    AvatarStylingDataManager::OnItemFound().Add(&NewStylingItemNotification::ShowNotification);
    SavedGame::FollowSnapshots();
    // The unique pointer hands ownership of the versions object to the registry.
    Kivorra::PackageVersions::Register(std::make_unique<KivorraIntroSpineV42PackageVersions>());
    Kivorra::IntegrationTestRegistry::Add<Kivorra::KivorraIntroTest>("Kivorra::KivorraIntroTest");
    engine::NewObject("DataHandler").Add<DataHandler>();
    engine::NewObject("DefaultItemsLoader").Add<DefaultItemsLoader>();
    engine::NewObject("ScenesManagement").Add<ScenesManagement>();
    // Its Started method subscribes to ScenesManagement::Instance(), so the ScenesManagement
    // object is created before it.
    engine::NewObject("VisitedAreas").Add<AnalyticsVisitedAreas>();
    for (const char* name : {"SoundManager", "LoadingScreen", "RateUs", "SeasonalEventManager", "DeepLinking"})
        if (const auto* manager = engine::Assets::Find<engine::Template>(name))
            engine::Copy(manager->Root());
    InitializationManager::Init();
}
