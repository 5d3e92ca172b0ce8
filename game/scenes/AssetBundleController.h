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

/// The large content that does not come with the scenes. Asset delivery knows the bundles in lower case.
ENGINE_ENUM(AssetBundleNames, Clothes = 0, Icons = 1, Items = 2, Sounds = 3, Decor = 4, LTEProps = 5)

/// One bundle, from the request for it to the end of the run. Whoever asks for something in it
/// waits until it has arrived; from then on answers come within the call.
class AssetBundleController {
public:
    explicit AssetBundleController(AssetBundleNames name);

    bool IsLoaded() const { return isLoaded; }
    engine::Task<bool> WaitUntilLoaded() const; // true
    engine::Event<AssetBundleNames> OnAssetBundleLoaded;

    // In place of a variant that is gone its original is found, and a template also by the name that it had before.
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
    void UnloadLoadedAssetsOnly(); // which then load anew when they are asked for

    /// Where the bundle of items has a template.
    static std::string DraggableItemPath(std::string_view prefabName, bool isPreset);

private:
    engine::Task<bool> IsPathValidAndAssetBundleLoaded(std::string path) const;
    engine::Asset* Find(const std::string& path) const;
    /// `path` is that of the original afterwards, if that was looked for.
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
