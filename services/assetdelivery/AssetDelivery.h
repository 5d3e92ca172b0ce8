#pragma once

#include "services/assetdelivery/AssetBundleDataLoader.h"

#include <functional>
#include <string>

namespace Kivorra::AssetDeliveryPackage {

/// The game's large content, in bundles by name. An open bundle's content is found through
/// engine::Assets. Each request gets one callback, perhaps before the call returns.
class AssetDelivery {
public:
    static void GetAssetBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded);
    static void PreloadAsset(const std::string& name, std::function<void(bool success)> onLoaded);
    static void UnloadAsset(const std::string& name);

    static bool IsLoading(const std::string& name);
    static float GetDownloadProgress(const std::string& name); // 0 to 1
    static bool Loaded(const std::string& name);
    static void CheckIfAvailableLocally(const std::string& name, std::function<void(bool)> callback);

    /// Writes every call into the log.
    static void SetLoggingEnabled(bool on);
};

} // namespace Kivorra::AssetDeliveryPackage
