#pragma once

#include "engine/assets/Pack.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Kivorra::AssetDeliveryPackage {

using AssetBundle = std::shared_ptr<engine::Pack>;

/// Loads each bundle once and shares it between all requests. `Data` implements the platform's
/// delivery method; there is one instance per loaded or loading bundle:
///
///     void Init(std::string name);
///     void Preload(std::function<void(bool success)> onLoad);  // may call back at once
///     AssetBundle LoadedBundle() const;
///     float DownloadProgress() const;                          // 0 to 1
///     void CheckIfAvailableLocally(std::function<void(bool)> callback) const;
///     void Dispose();
template <class Data>
class AssetBundleDataLoader {
public:
    void PreloadAsset(const std::string& name, std::function<void(bool)> onLoaded)
    {
        if (Record* known = Find(name)) {
            if (known->data.LoadedBundle())
                onLoaded(true);
            else
                known->waiting.push_back(std::move(onLoaded));
            return;
        }
        const auto record = std::make_shared<Record>();
        bundles.emplace(name, record);
        record->waiting.push_back(std::move(onLoaded));
        record->data.Init(name);
        record->data.Preload([this, name, loading = std::weak_ptr(record)](bool success) {
            const auto ended = loading.lock();
            if (ended && success)
                Answer(*ended, true);
            else if (ended)
                UnloadAsset(name); // so that the next request tries again
        });
    }

    /// The callback gets null if the bundle cannot be loaded. An empty name is ignored.
    void GetAssetBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded)
    {
        if (name.empty())
            return;
        PreloadAsset(name, [this, name, onLoaded = std::move(onLoaded)](bool) {
            const Record* loaded = Find(name);
            onLoaded(loaded ? loaded->data.LoadedBundle() : nullptr);
        });
    }

    /// Unloads the bundle and its assets. Pending requests for it fail.
    void UnloadAsset(const std::string& name)
    {
        const auto found = bundles.find(name);
        if (found == bundles.end())
            return;
        const auto record = std::move(found->second);
        bundles.erase(found);
        record->data.Dispose();
        Answer(*record, false);
    }

    bool IsLoading(const std::string& name) const
    {
        const Record* record = Find(name);
        return record && !record->data.LoadedBundle();
    }
    float GetDownloadProgress(const std::string& name) const
    {
        const Record* record = Find(name);
        return record ? record->data.DownloadProgress() : 0;
    }
    void CheckIfAvailableLocally(const std::string& name, std::function<void(bool)> callback) const
    {
        if (const Record* record = Find(name))
            return callback(record->data.LoadedBundle() != nullptr);
        Data asked;
        asked.Init(name);
        asked.CheckIfAvailableLocally(std::move(callback));
    }

private:
    struct Record {
        Data data;
        std::vector<std::function<void(bool)>> waiting; // in request order
    };

    Record* Find(const std::string& name) const
    {
        const auto found = bundles.find(name);
        return found == bundles.end() ? nullptr : found->second.get();
    }
    static void Answer(Record& record, bool success)
    {
        for (const auto& onLoaded : std::exchange(record.waiting, {}))
            onLoaded(success);
    }

    std::map<std::string, std::shared_ptr<Record>> bundles;
};

} // namespace Kivorra::AssetDeliveryPackage
