/*
 * Keeps one AssetBundleController per requested bundle and routes each load to the right one:
 * draggable items to Items, home area items to Decor. Init must run before these two loads, since
 * they use the controller without a null check.
 */
#include "game/scenes/AssetsBundleWrapper.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Template.h"

#include <map>

using engine::Ref;
using engine::Task;
using engine::Template;

namespace VidorudIvode::AssetBundles {

namespace {

engine::PerRun<std::map<AssetBundleNames, std::unique_ptr<AssetBundleController>>> controllers;

} // namespace

void AssetsBundleWrapper::Init()
{
    using enum AssetBundleNames;
    // The controllers are held by pointer because their delivery callbacks keep their address.
    for (const AssetBundleNames bundle : {Clothes, Items, Sounds, Decor, LTEProps})
        (*controllers)[bundle] = std::make_unique<AssetBundleController>(bundle);
}

AssetBundleController* AssetsBundleWrapper::Controller(AssetBundleNames bundle)
{
    // Uses find because operator[] would insert a null controller, which UnloadAssets would then
    // dereference.
    const auto found = controllers->find(bundle);
    return found == controllers->end() ? nullptr : found->second.get();
}

Task<Ref<Template>> AssetsBundleWrapper::LoadDraggableItem(std::string prefabName, bool isPreset)
{
    return Controller(AssetBundleNames::Items)->LoadDraggableItem(std::move(prefabName), isPreset);
}

Task<Ref<Template>> AssetsBundleWrapper::LoadHomeAreaItem(std::string path)
{
    return Controller(AssetBundleNames::Decor)->LoadHomeAreaItem(std::move(path));
}

void AssetsBundleWrapper::UnloadAssets()
{
    for (const auto& [name, controller] : *controllers)
        controller->UnloadLoadedAssetsOnly();
}

} // namespace VidorudIvode::AssetBundles
