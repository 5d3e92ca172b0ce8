/*
 * Loads a bundle behind a popup that is copied from a template. LoadBundle fills in the copy and
 * calls Load, whose answer only sets assetBundle and isLoading; Update polls these each frame and
 * then closes the popup or shows the failure view. A retry goes through Load again, and Close
 * hands the result to the caller.
 */
#include "services/assetdelivery/AssetLoaderPopup.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Template.h"
#include "engine/time/Time.h"
#include "services/assetdelivery/AssetDelivery.h"
#include "services/base/KivoLogger.h"

namespace Kivorra::AssetDeliveryPackage {

void AssetLoaderPopup::LoadBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded)
{
    Logging::KivoLogger::Log("AssetLoaderPopup::LoadBundle");
    const auto* original = engine::Assets::Find<engine::Template>("AssetDeliveryLoaderPopup");
    // Without the template the bundle still loads, just with no popup and no retry.
    if (AssetDelivery::Loaded(name) || !original)
        return AssetDelivery::GetAssetBundle(name, std::move(onLoaded));
    auto& popup = *engine::Copy(original->Root()).Get<AssetLoaderPopup>();
    popup.assetBundleName = name;
    popup.onLoaded = std::move(onLoaded);
    Logging::KivoLogger::Log("AssetLoaderPopup::Init");
    popup.Load();
}

void AssetLoaderPopup::Fields(engine::FieldVisitor& f)
{
    f("loadingParent", loadingParent);
    f("failedParent", failedParent);
    f("progressBar", progressBar);
    f("tryAgainButton", tryAgainButton);
    f("closeButton", closeButton);
}

void AssetLoaderPopup::Created()
{
    tryAgainButton->OnClick.Add(this, &AssetLoaderPopup::OnTryAgainPressed);
    closeButton->OnClick.Add(this, &AssetLoaderPopup::Close);
}

void AssetLoaderPopup::Load()
{
    // Must be set before the request: the answer can arrive inside GetAssetBundle, and setting it
    // afterwards would leave the popup loading forever.
    isLoading = true;
    loadTime = FAKE_LOAD_TIME;
    ShowFailed(false);
    AssetDelivery::GetAssetBundle(assetBundleName, [self = engine::Ref(this)](AssetBundle bundle) {
        if (self) {
            self->assetBundle = std::move(bundle);
            self->isLoading = false;
        }
    });
}

void AssetLoaderPopup::OnTryAgainPressed() { Load(); }

void AssetLoaderPopup::Update()
{
    // Runs during loading too, so the minimum time counts from the start of Load: an answer after
    // 0.2 s waits about 0.8 s more, one after 3 s waits no longer.
    loadTime -= engine::Time::Delta();
    if (isLoading)
        progressBar->SetSilently(AssetDelivery::GetDownloadProgress(assetBundleName));
    else if (loadTime > 0)
        return;
    else if (assetBundle)
        Close();
    else
        ShowFailed(true);
}

void AssetLoaderPopup::ShowFailed(bool failed)
{
    loadingParent->SetActive(!failed);
    failedParent->SetActive(failed);
}

void AssetLoaderPopup::Close()
{
    // Emptied before the call, so a repeated Close cannot answer twice. After a failure
    // assetBundle is null.
    if (onLoaded)
        std::exchange(onLoaded, {})(assetBundle);
    engine::Destroy(GetObject());
}

} // namespace Kivorra::AssetDeliveryPackage
