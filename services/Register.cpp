#include "services/Register.h"

#include "engine/scene/Types.h"
#include "services/assetdelivery/AssetLoaderPopup.h"
#include "services/base/FileWrapper.h"
#include "services/base/KivoLogger.h"
#include "services/base/Kivorra.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SmallComponents.h"

void RegisterServices(engine::Types& types)
{
    types.Add<Kivorra::ServiceSettings>();
    types.Add<Kivorra::Logging::LogConfig>();
    types.Add<Kivorra::Kivorra>();
    types.Add<Kivorra::FileWrapper>();
    types.Add<Kivorra::IntroSceneController>();
    types.Add<Kivorra::PlaceholderReferences>();
    types.Add<Kivorra::AssetDeliveryPackage::AssetLoaderPopup>();
}
