#pragma once

#include "game/scenes/AssetBundleController.h"

namespace VidorudIvode::AssetBundles {

/// Loads assets from the bundles. A missing asset is logged and gives null.
class AssetsBundleWrapper {
public:
    /// Requests all bundles.
    static void Init();
    /// Null for Icons, which has no bundle, and before Init.
    static AssetBundleController* Controller(AssetBundleNames bundle);

    static engine::Task<engine::Ref<engine::Template>> LoadDraggableItem(std::string prefabName, bool isPreset = false);
    static engine::Task<engine::Ref<engine::Template>> LoadHomeAreaItem(std::string path);
    template <class T>
    static engine::Task<engine::Ref<T>> LoadAsset(std::string path, AssetBundleNames bundle)
    {
        AssetBundleController* controller = Controller(bundle);
        if (!controller)
            co_return nullptr;
        co_return co_await controller->LoadAsset<T>(std::move(path));
    }

    /// The bundles stay open.
    static void UnloadAssets();
};

} // namespace VidorudIvode::AssetBundles
