#include "services/Register.h"

#include "engine/scene/Types.h"
#include "services/analytics/DefaultEventsTracker.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/assetdelivery/AssetLoaderPopup.h"
#include "services/base/FileWrapper.h"
#include "services/base/KivoLogger.h"
#include "services/base/Kivorra.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SmallComponents.h"
#include "services/base/browser/UIWebView.h"
#include "services/base/tools/KivoTools.h"

void RegisterServices(engine::Types& types)
{
    types.Add<Kivorra::ServiceSettings>();
    types.Add<Kivorra::Logging::LogConfig>();
    types.Add<Kivorra::Kivorra>();
    types.Add<Kivorra::FileWrapper>();
    types.Add<Kivorra::IntroSceneController>();
    types.Add<Kivorra::PlaceholderReferences>();
    types.Add<Kivorra::AssetDeliveryPackage::AssetLoaderPopup>();
    types.Add<Kivorra::KivoTools>();
    types.Add<Kivorra::IABrowser::UIWebView>();
    types.Add<Kivorra::RuvuDiverPackage::RuvuDiverWrapper>();
    types.Add<Kivorra::RuvuDiverPackage::DefaultEventsTracker>();
}
