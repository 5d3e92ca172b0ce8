#pragma once

#include "engine/assets/Assets.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/reflection/Enum.h"
#include "engine/time/Routine.h"

namespace engine {
class Template;
}

namespace VidorudIvode {

/// The asset bundles. AssetDelivery uses these names in lower case.
ENGINE_ENUM(AssetBundleNames, Clothes = 0, Icons = 1, Items = 2, Sounds = 3, Decor = 4, LTEProps = 5)

/// Loads one bundle and keeps it for the run. Requests wait until the bundle has loaded; after that they complete
/// synchronously.
class AssetBundleController {
public:
    explicit AssetBundleController(AssetBundleNames name);

    bool IsLoaded() const { return isLoaded; }
    engine::Task<bool> WaitUntilLoaded() const; // always gives true
    engine::Event<AssetBundleNames> OnAssetBundleLoaded;

    // A missing variant falls back to its original, and a renamed template is also found by its old name.
    engine::Task<engine::Ref<engine::Template>> LoadDraggableItem(std::string prefabName, bool isPreset);
    engine::Template* FindDraggableItem(const std::string& prefabName, bool isPreset = false) const; // once loaded
    engine::Task<engine::Ref<engine::Template>> LoadHomeAreaItem(std::string path);
    engine::Template* FindHomeAreaItem(std::string path) const; // once loaded
    template <class T>
    engine::Task<engine::Ref<T>> LoadAsset(std::string path)
    {
        if (!co_await IsPathValidAndAssetBundleLoaded(path))
            co_return nullptr;
        engine::Asset* asset = FindOrOriginal(path);
        co_return Checked<T>(asset, path);
    }

    void UnloadAssetBundle();
    void UnloadLoadedAssetsOnly(); // they are reloaded on demand

    /// The path of a template in the items bundle.
    static std::string DraggableItemPath(std::string_view prefabName, bool isPreset);

private:
    engine::Task<bool> IsPathValidAndAssetBundleLoaded(std::string path) const;
    engine::Asset* Find(const std::string& path) const;
    /// Falls back to the path without " Variant", and then leaves that path in `path`.
    engine::Asset* FindOrOriginal(std::string& path) const;

    template <class T>
    static T* Checked(engine::Asset* asset, const std::string& path)
    {
        T* found = dynamic_cast<T*>(asset);
        if (!found)
            engine::LogWarning("Failed to load asset from asset bundle, maybe item id was changed?: {}", path);
        return found;
    }

    AssetBundleNames assetBundleName;
    bool isLoaded = false;
    std::shared_ptr<engine::Pack> assetBundle;
};

} // namespace VidorudIvode
