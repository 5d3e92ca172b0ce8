/*
 * Declares the delivery method that AssetBundleDataLoader is instantiated with; the bundle pointer
 * is its whole load state, null before Preload, after a failure and after Dispose.
 */
#pragma once

#include "services/assetdelivery/AssetBundleDataLoader.h"

namespace Kivorra::AssetDeliveryPackage {

/// A bundle shipped with the game. It opens synchronously.
class StreamingAssetsBundleData {
public:
    void Init(const std::string& name);
    void Preload(const std::function<void(bool)>& onLoad);
    AssetBundle LoadedBundle() const { return bundle; }
    // Opening has no intermediate stage, so there are no fractions.
    float DownloadProgress() const { return bundle ? 1 : 0; }
    void CheckIfAvailableLocally(const std::function<void(bool)>& callback) const;
    void Dispose();

private:
    std::string bundlePath;
    AssetBundle bundle;
};

} // namespace Kivorra::AssetDeliveryPackage
