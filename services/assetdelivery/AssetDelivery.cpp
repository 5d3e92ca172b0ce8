/*
 * Passes bundle requests and queries by name to one shared loader, after logging them if logging
 * is on. All calls see the same records, so a bundle loaded through one is known to the others
 * until it is unloaded. Bundles are opened by StreamingAssetsBundleData, which works
 * synchronously, so a load has ended when the call returns.
 */
#include "services/assetdelivery/AssetDelivery.h"

#include "engine/core/PerRun.h"
#include "services/assetdelivery/StreamingAssetsBundleData.h"
#include "services/base/KivoLogger.h"

namespace Kivorra::AssetDeliveryPackage {

namespace {

engine::PerRun<AssetBundleDataLoader<StreamingAssetsBundleData>> loader;
engine::PerRun<bool> isLogging;

void Log(std::string_view operation, const std::string& name)
{
    if (*isLogging)
        Logging::KivoLogger::Log(fmt::format("AssetDelivery::{}, {}", operation, name));
}

} // namespace

void AssetDelivery::GetAssetBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded)
{
    Log("GetAssetBundle", name);
    loader->GetAssetBundle(name, std::move(onLoaded));
}

void AssetDelivery::PreloadAsset(const std::string& name, std::function<void(bool)> onLoaded)
{
    Log("PreloadAsset", name);
    loader->PreloadAsset(name, std::move(onLoaded));
}

void AssetDelivery::UnloadAsset(const std::string& name)
{
    Log("UnloadAsset", name);
    loader->UnloadAsset(name);
}

bool AssetDelivery::IsLoading(const std::string& name)
{
    Log("IsLoading", name);
    return loader->IsLoading(name);
}

float AssetDelivery::GetDownloadProgress(const std::string& name)
{
    Log("GetDownloadProgress", name);
    return loader->GetDownloadProgress(name);
}

bool AssetDelivery::Loaded(const std::string& name)
{
    Log("Loaded", name);
    // Progress is 1 for an open bundle and 0 for an unknown name, so asking never starts a load.
    // With logging on, one call writes two lines.
    return GetDownloadProgress(name) >= 1;
}

void AssetDelivery::CheckIfAvailableLocally(const std::string& name, std::function<void(bool)> callback)
{
    Log("CheckIfAvailableLocally", name);
    loader->CheckIfAvailableLocally(name, std::move(callback));
}

void AssetDelivery::SetLoggingEnabled(bool on) { *isLogging = on; }

} // namespace Kivorra::AssetDeliveryPackage
