/*
 * Requests one bundle from AssetDelivery and looks up templates and other assets in it by path.
 * The Load methods are coroutines that poll isLoaded and then run the matching Find method, which
 * works synchronously and can also be called directly. Every lookup ends in Find, so only paths
 * that this controller's own bundle contains are loaded. The fallbacks rewrite the path as they
 * go, so a warning names the last path tried.
 */
#include "game/scenes/AssetBundleController.h"

#include "engine/scene/Template.h"
#include "game/saving/shipped/RenamedItemsDictionary.h"
#include "services/assetdelivery/AssetDelivery.h"

#include <algorithm>
#include <cctype>

using engine::Asset;
using engine::Assets;
using engine::Ref;
using engine::Task;
using engine::Template;
using Kivorra::AssetDeliveryPackage::AssetBundle;
using Kivorra::AssetDeliveryPackage::AssetDelivery;

namespace VidorudIvode {

namespace {

constexpr std::string_view VARIANT_SUFFIX = " Variant";
constexpr float kSecondsBetweenLooks = 0.1f;

std::string DeliveryName(AssetBundleNames bundle)
{
    std::string name(engine::NameOf(bundle));
    // The parameter is unsigned char because std::tolower is undefined for negative values, which
    // a plain char can hold. LTEProps becomes "lteprops".
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return name;
}

} // namespace

AssetBundleController::AssetBundleController(AssetBundleNames name) : assetBundleName(name)
{
    // The callback captures this, so the controller must stay alive at the same address until the
    // delivery answers. An empty bundle leaves isLoaded false, and waiting requests go on polling.
    AssetDelivery::GetAssetBundle(DeliveryName(name), [this](AssetBundle bundle) {
        if (!bundle)
            return;
        assetBundle = std::move(bundle);
        // Set before the event is raised, so that listeners can already look assets up.
        isLoaded = true;
        engine::LogInfo("AssetBundle loaded: {}", engine::NameOf(assetBundleName));
        OnAssetBundleLoaded(assetBundleName);
    });
}

std::string AssetBundleController::DraggableItemPath(std::string_view prefabName, bool isPreset)
{
    return fmt::format("Assets/Prefabs/Item/Draggables/{}{}.prefab", isPreset ? "Presets/" : "", prefabName);
}

Task<bool> AssetBundleController::IsPathValidAndAssetBundleLoaded(std::string path) const
{
    // An empty path gives false at once, because && skips the wait.
    co_return !path.empty() && co_await WaitUntilLoaded();
}

Task<bool> AssetBundleController::WaitUntilLoaded() const
{
    while (!isLoaded)
        co_await engine::RealSeconds(kSecondsBetweenLooks);
    co_return true;
}

Task<Ref<Template>> AssetBundleController::LoadDraggableItem(std::string prefabName, bool isPreset)
{
    if (!co_await IsPathValidAndAssetBundleLoaded(DraggableItemPath(prefabName, isPreset)))
        co_return nullptr;
    co_return FindDraggableItem(prefabName, isPreset);
}

Template* AssetBundleController::FindDraggableItem(const std::string& prefabName, bool isPreset) const
{
    std::string path = DraggableItemPath(prefabName, isPreset);
    Asset* asset = FindOrOriginal(path);
    // The new name is looked up from the prefabName passed in, not from the shortened path, and
    // outside the Presets folder even for a preset.
    if (const auto newName = SavingSystemManager::TryGetUpdatedPrefabName(prefabName); !asset && newName) {
        path = DraggableItemPath(*newName, false);
        asset = Find(path);
    }
    return Checked<Template>(asset, path);
}

Task<Ref<Template>> AssetBundleController::LoadHomeAreaItem(std::string path)
{
    if (!co_await IsPathValidAndAssetBundleLoaded(path))
        co_return nullptr;
    co_return FindHomeAreaItem(std::move(path));
}

Template* AssetBundleController::FindHomeAreaItem(std::string path) const
{
    Asset* asset = FindOrOriginal(path);
    if (const auto newPath = SavingSystemManager::TryGetUpdatedPrefabName(path); !asset && newPath) {
        path = *newPath;
        asset = Find(path);
    }
    return Checked<Template>(asset, path);
}

Asset* AssetBundleController::Find(const std::string& path) const
{
    // The bundle is asked first because Assets::Load takes only a path and not the bundle to look
    // in.
    return assetBundle && assetBundle->Find(path) ? Assets::Load(path) : nullptr;
}

Asset* AssetBundleController::FindOrOriginal(std::string& path) const
{
    if (Asset* asset = Find(path))
        return asset;
    const size_t length = path.size();
    // Each search restarts at the beginning, so repeated suffixes all go: "Lamp Variant
    // Variant.prefab" becomes "Lamp.prefab". Without a suffix the length is unchanged and there is
    // no second lookup.
    for (size_t at = path.find(VARIANT_SUFFIX); at != path.npos; at = path.find(VARIANT_SUFFIX))
        path.erase(at, VARIANT_SUFFIX.size());
    return path.size() < length ? Find(path) : nullptr;
}

void AssetBundleController::UnloadAssetBundle()
{
    AssetDelivery::UnloadAsset(DeliveryName(assetBundleName));
    // From here on Find gives null for every path.
    assetBundle = nullptr;
}

void AssetBundleController::UnloadLoadedAssetsOnly()
{
    if (!assetBundle)
        return;
    Assets::Close(assetBundle);
    Assets::Open(assetBundle);
}

} // namespace VidorudIvode
