/*
 * Runs the services from one persistent root component. The first instance stores itself and its
 * ad overlay in rootState, starts the services, and from then on forwards frame, pause and quit
 * callbacks to them. SetOverlay is static and works on that shared state, so it needs no instance.
 */
#include "services/base/Kivorra.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Scenes.h"
#include "services/ads/AdServices.h"
#include "services/ads/AdsPerMinuteTracker.h"
#include "services/base/KivoLogger.h"
#include "services/base/PlatformUtils.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"
#include "services/base/config/ABTesting.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/SDKDebug.h"
#include "services/devtools/fps/FPSTrackerController.h"
#include "services/servertime/ServerTime.h"

namespace Kivorra {

namespace {

constexpr const char* AD_OVERLAY_NAME = "AdOverlay";

struct RootState {
    engine::Ref<Kivorra> instance;
    engine::Ref<engine::Object> adOverlay;
};
engine::PerRun<RootState> rootState;

} // namespace

void Kivorra::SetOverlay(bool active)
{
    // Does nothing before the overlay is found, and skips SetActive when the state already
    // matches, as Update calls this every frame.
    if (rootState->adOverlay && rootState->adOverlay->IsActiveItself() != active)
        rootState->adOverlay->SetActive(active);
}

void Kivorra::Created()
{
    // Checked first, so a duplicate neither replaces the shared overlay nor starts the services
    // again.
    if (rootState->instance)
        return engine::DestroyNow(GetObject());
    rootState->adOverlay = GetObject().FindChild(AD_OVERLAY_NAME);
    // The overlay must be looked up first, as SetOverlay ignores an empty reference.
    SetOverlay(false);
    rootState->instance = this;
    engine::Scenes::Keep(GetObject());
    StartServices();
}

void Kivorra::StartServices()
{
    Logging::KivoLogger::Log(fmt::format("Bundle ID: {}, platform: {}, package version: {}", SystemUtils::GetBundleID(),
                                         Utils::PlatformUtils::GetCurrentPlatformName("android"),
                                         AppConfig::PACKAGE_VERSION));
    SavedData::Init();
    AppConfig::Init();
    ABTesting::Init();
    AdServices::Init();
    AdsPerMinuteTracker::Init();
    FPSTrackerController::Init();
    SDKDebug::InitDebugService(SDKDebug::ServiceName::StatsTracker);
}

void Kivorra::Update()
{
    SavedData::Update();
    AppConfig::Update();
    AdServices::Update();
    AdsPerMinuteTracker::Update();
    FPSTrackerController::Update();
    SetOverlay(AdServices::GetState() == AdServices::State::ShowingAd);
}

void Kivorra::Paused(bool paused)
{
    // Runs on both pausing and resuming, while the server time is refreshed only on resuming.
    AdsPerMinuteTracker::OnApplicationQuit();
    AdServices::OnApllicationPause(paused);
    if (!paused)
        ServerTimePackage::ServerTime::RefreshFromServer(true);
}

void Kivorra::Quitting()
{
    AdsPerMinuteTracker::OnApplicationQuit();
    SavedData::Save();
}

} // namespace Kivorra
