/*
 * Runs the services' start-up steps in one fixed sequence, from log registration to two Init calls
 * that follow the copying of a template. Call it once per run, since each call adds the three
 * trackers and copies the template again.
 */
#include "services/Start.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "services/ads/kivoads/KivoAdsWrapper.h"
#include "services/analytics/BasePackageConnector.h"
#include "services/analytics/DefaultEventsTracker.h"
#include "services/analytics/FPSTrackerListener.h"
#include "services/analytics/adapters/AdTrackers.h"
#include "services/analytics/adapters/AttributionWrapper.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/servertime/ServerTime.h"
#include "services/servertime/ServerTimeContentTabController.h"

using namespace Kivorra;

void StartServices()
{
    DebugConsole::RegisterLogs();
    ServerTimePackage::ServerTime::Init();
    RuvuDiverPackage::BasePackageConnector::Init();
    RuvuDiverPackage::FPSTrackerListener::Init();
    AnalyticsHelper::AddTracker(std::make_unique<RuvuDiverAdTracker>());
    AnalyticsHelper::AddTracker(std::make_unique<AppAnalyticsAdTracker>());
    AnalyticsHelper::AddTracker(std::make_unique<AttributionAdTracker>());
    AttributionWrapper::AddInitEvent();
    KivoAdsWrapper::RegisterAdService();
    RegisterPackageTests();
    // Without the template the copy is skipped and the remaining steps still run. The copy is
    // given the root's name explicitly, so its name does not depend on what Copy chooses.
    if (const auto* root = engine::Assets::Find<engine::Template>("Kivorra"))
        engine::Copy(root->Root()).SetName(root->Root().Name());
    RuvuDiverPackage::DefaultEventsTracker::Init();
    ServerTimePackage::ServerTimeContentTabController::Init();
}
