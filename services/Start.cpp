#include "services/Start.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "services/ads/kivoads/KivoAdsWrapper.h"
#include "services/analytics/BasePackageConnector.h"
#include "services/analytics/DefaultEventsTracker.h"
#include "services/analytics/FPSTrackerListener.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/servertime/ServerTime.h"

using namespace Kivorra;

void StartServices()
{
    DebugConsole::RegisterLogs();
    ServerTimePackage::ServerTime::Init();
    RuvuDiverPackage::BasePackageConnector::Init();
    RuvuDiverPackage::FPSTrackerListener::Init();
    KivoAdsWrapper::RegisterAdService();
    RegisterPackageTests();
    if (const auto* root = engine::Assets::Find<engine::Template>("Kivorra"))
        engine::Copy(root->Root()).SetName(root->Root().Name());
    RuvuDiverPackage::DefaultEventsTracker::Init();
}
