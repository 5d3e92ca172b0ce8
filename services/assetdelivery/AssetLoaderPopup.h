#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Control.h"
#include "engine/ui/Slider.h"
#include "services/assetdelivery/AssetBundleDataLoader.h"

namespace Kivorra::AssetDeliveryPackage {

/// Loading popup for a bundle. It stays up for a minimum time and offers a retry on failure.
class AssetLoaderPopup final : public engine::Component {
public:
    /// Shows no popup if the bundle is already loaded. The callback gets null if the player gives up.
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
    float loadTime = FAKE_LOAD_TIME; // minimum display time remaining
};

} // namespace Kivorra::AssetDeliveryPackage
