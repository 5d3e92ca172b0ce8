#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Control.h"
#include "engine/ui/Slider.h"
#include "services/assetdelivery/AssetBundleDataLoader.h"

namespace Kivorra::AssetDeliveryPackage {

/// Covers the game while a bundle is on its way, long enough to be seen, and lets the player try again.
class AssetLoaderPopup final : public engine::Component {
public:
    /// Without a popup when the bundle is there already. The callback gets none when the player gave up.
    static void LoadBundle(const std::string& name, std::function<void(AssetBundle)> onLoaded);

    void OnTryAgainPressed();
    void Close();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    static constexpr float FAKE_LOAD_TIME = 1; // seconds

    void Load();
    void ShowFailed(bool failed);

    engine::Ref<engine::Object> loadingParent;
    engine::Ref<engine::Object> failedParent;
    engine::Ref<engine::Slider> progressBar;
    engine::Ref<engine::Button> tryAgainButton;
    engine::Ref<engine::Button> closeButton;

    std::string assetBundleName;
    std::function<void(AssetBundle)> onLoaded;
    AssetBundle assetBundle;
    bool isLoading = true;
    float loadTime = FAKE_LOAD_TIME; // what is left of it before an outcome shows
};

} // namespace Kivorra::AssetDeliveryPackage
