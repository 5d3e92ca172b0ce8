#pragma once

#include "services/assetdelivery/AssetBundleDataLoader.h"

#include <functional>
#include <string>

namespace Kivorra::AssetDeliveryPackage {

/// Loads asset bundles by name. The content of a loaded bundle is available through engine::Assets. Each request gets
/// exactly one callback, possibly before the call returns; only one for an empty name gets none.
class AssetDelivery {
public:
    static void GetAssetBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded);
    static void PreloadAsset(const std::string& name, std::function<void(bool success)> onLoaded);
    static void UnloadAsset(const std::string& name);

    static bool IsLoading(const std::string& name);
    static float GetDownloadProgress(const std::string& name); // 0 to 1
    static bool Loaded(const std::string& name);
    static void CheckIfAvailableLocally(const std::string& name, std::function<void(bool)> callback);

    /// Logs every call.
    static void SetLoggingEnabled(bool on);
};

} // namespace Kivorra::AssetDeliveryPackage
