/*
 * Tells the engine's type registry which service types there are. RegisterServices is the entry
 * point for callers; it passes one registry through four helpers, one for each area, and these do
 * nothing but add types. The helpers sit in an unnamed namespace inside Kivorra, so other source
 * files can neither call them nor clash with their names. A new type needs its header above and
 * one line in the helper that fits its area.
 */
#include "services/Register.h"

#include "engine/scene/Types.h"
#include "services/ads/kivoads/ContentKivoAds.h"
#include "services/ads/kivoads/KivoAds.h"
#include "services/ads/testads/TestAdsController.h"
#include "services/ads/units/InGameAdUnit.h"
#include "services/ads/units/PanelAdController.h"
#include "services/analytics/DefaultEventsTracker.h"
#include "services/analytics/RuvuDiverTabController.h"
#include "services/analytics/adapters/AppAnalyticsWrapper.h"
#include "services/analytics/adapters/AttributionSdk.h"
#include "services/analytics/adapters/AttributionWrapper.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/assetdelivery/AssetLoaderPopup.h"
#include "services/base/FileWrapper.h"
#include "services/base/KivoLogger.h"
#include "services/base/Kivorra.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SmallComponents.h"
#include "services/base/browser/UIWebView.h"
#include "services/base/tools/KivoTools.h"
#include "services/deeplinking/DeepLinkingManager.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/checks/ContentIntegrationTest.h"
#include "services/devtools/checks/IntegrationTestController.h"
#include "services/devtools/console/ActionButton.h"
#include "services/devtools/console/ConfirmationDialogPopup.h"
#include "services/devtools/console/Console.h"
#include "services/devtools/console/ConsoleColumns.h"
#include "services/devtools/console/CustomTabsAndCommands.h"
#include "services/devtools/console/MultiSelectDropDown.h"
#include "services/devtools/fps/SceneFPSTracker.h"
#include "services/devtools/performance/EventTrigger.h"
#include "services/devtools/performance/PerformanceMonitor.h"
#include "services/devtools/performance/PerformancePopUp.h"
#include "services/devtools/tabs/ContentAB.h"
#include "services/devtools/tabs/ContentAds.h"
#include "services/devtools/tabs/ContentGeneral.h"
#include "services/devtools/tabs/ContentSDKDebugging.h"
#include "services/devtools/tabs/ContentStats.h"
#include "services/devtools/tabs/ContentText.h"
#include "services/servertime/ServerTimeContentTabController.h"
#include "services/snapshots/tab/ContentSavedData.h"
#include "services/snapshots/tab/CreateSnapshotPopup.h"
#include "services/snapshots/tab/LoginForm.h"

namespace Kivorra {

namespace {

// Takes in more than the services/base directory: the asset loader popup and the deep linking
// types are added here too. Look here for a type that belongs to neither analytics, ads nor the
// developer tools.
void RegisterBase(engine::Types& types)
{
    types.Add<ServiceSettings>();
    types.Add<Logging::LogConfig>();
    types.Add<Kivorra>();
    types.Add<FileWrapper>();
    types.Add<KivoTools>();
    types.Add<IABrowser::UIWebView>();
    types.Add<IntroSceneController>();
    types.Add<PlaceholderReferences>();
    types.Add<AssetDeliveryPackage::AssetLoaderPopup>();
    types.Add<DeepLinking::DeepLinkConfigObject>();
    types.Add<DeepLinking::DeepLinkingManager>();
}

// RuvuDiverTabController is added here, with the rest of services/analytics, and not beside the
// Content types in RegisterDevTools.
void RegisterAnalytics(engine::Types& types)
{
    types.Add<RuvuDiverPackage::RuvuDiverWrapper>();
    types.Add<RuvuDiverPackage::DefaultEventsTracker>();
    types.Add<RuvuDiverPackage::RuvuDiverTabController>();
    types.Add<AppAnalyticsWrapper>();
    types.Add<AttributionSdk>();
    types.Add<AttributionWrapper>();
}

// ContentKivoAds is here although its namespace, Utils::Debug, also holds types that
// RegisterDevTools adds: the group follows the header's directory, services/ads.
void RegisterAds(engine::Types& types)
{
    types.Add<KivoAds>();
    types.Add<Utils::Debug::ContentKivoAds>();
    types.Add<TestAdsController>();
    types.Add<TestAdsReferences>();
    types.Add<TestAdsEvents>();
    types.Add<PanelAdController>();
    types.Add<InGameAds::InGameAdUnitConfig>();
    types.Add<InGameAdUnit>();
    types.Add<InGameAdUnitClickHandler>();
    types.Add<ForceInGameAdUnitSize>();
}

// This group is wider than the services/devtools directory, as the server time tab and the types
// from services/snapshots are in it as well. ContentAds is a different type from the
// ContentKivoAds in RegisterAds, so neither line replaces the other.
void RegisterDevTools(engine::Types& types)
{
    types.Add<DebugConsole>();
    types.Add<Console>();
    types.Add<ActionButton>();
    types.Add<ConfirmationDialogPopup>();
    types.Add<ConsoleColumns>();
    types.Add<MultiSelectDropDown>();
    types.Add<CustomTabsAndCommands>();
    types.Add<ContentAB>();
    types.Add<ContentAds>();
    types.Add<ContentGeneral>();
    types.Add<ContentSDKDebugging>();
    types.Add<ContentStats>();
    types.Add<ContentText>();
    types.Add<ServerTimePackage::ServerTimeContentTabController>();
    types.Add<Utils::Debug::ContentSavedData>();
    types.Add<Utils::Debug::CreateSnapshotPopup>();
    types.Add<Utils::Debug::LoginForm>();
    types.Add<SceneFPSTracker>();
    types.Add<IntegrationTestDataRoot>();
    types.Add<IntegrationTestController>();
    types.Add<ContentIntegrationTest>();
    types.Add<PerformancePopUp>();
    types.Add<PerformanceMonitor>();
    types.Add<EventTrigger>();
}

} // namespace

} // namespace Kivorra

// Stands in the global namespace, as the header declares it, so the helpers need the Kivorra::
// prefix. A new helper must be called here too, or its types are not added.
void RegisterServices(engine::Types& types)
{
    Kivorra::RegisterBase(types);
    Kivorra::RegisterAnalytics(types);
    Kivorra::RegisterAds(types);
    Kivorra::RegisterDevTools(types);
}
