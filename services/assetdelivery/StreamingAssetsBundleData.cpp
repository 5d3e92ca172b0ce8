/*
 * Opens a pack file from the content folder and registers it with engine::Assets. Init must come
 * first, since the other steps use its path.
 */
#include "services/assetdelivery/StreamingAssetsBundleData.h"

#include "engine/assets/Assets.h"
#include "engine/platform/Folders.h"
#include "services/base/KivoLogger.h"

#include <filesystem>

namespace Kivorra::AssetDeliveryPackage {

void StreamingAssetsBundleData::Init(const std::string& name)
{
    bundlePath = engine::Folders::Get().content + "/" + name + ".pack";
}

void StreamingAssetsBundleData::Preload(const std::function<void(bool)>& onLoad)
{
    std::string error;
    bundle = engine::Pack::Open(bundlePath, error);
    if (bundle)
        engine::Assets::Open(bundle);
    else
        Logging::KivoLogger::LogError(fmt::format("The bundle {} cannot be opened: {}", bundlePath, error));
    // Comes last because the loader's callback reads LoadedBundle, and on failure calls Dispose
    // before this returns.
    onLoad(bundle != nullptr);
}

void StreamingAssetsBundleData::CheckIfAvailableLocally(const std::function<void(bool)>& callback) const
{
    std::error_code ignored;
    // The overload with an error code doesn't throw; a failed check counts as absent.
    callback(std::filesystem::exists(bundlePath, ignored));
}

void StreamingAssetsBundleData::Dispose()
{
    // Clearing the member makes a second Dispose harmless.
    if (bundle)
        engine::Assets::Close(std::exchange(bundle, nullptr));
}

} // namespace Kivorra::AssetDeliveryPackage
