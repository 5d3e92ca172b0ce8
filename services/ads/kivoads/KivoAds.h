#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "services/ads/kivoads/INativeBridge.h"
#include "services/ads/kivoads/KivoAdsEvent.h"

#include <memory>

namespace Kivorra {

struct AppConfigSettings;

/// The client of the maker's own ad network. Selecting, caching, capping and showing happen in the native library;
/// this forwards requests to it and raises what it reports. The component only names the object that the library
/// addresses.
class KivoAds final : public engine::Component {
public:
    using Text = const std::string&;

    /// A platform with the native library sets its bridge before the services start; the default is KivoAdsDummy.
    static void SetBridge(std::unique_ptr<INativeBridge> bridge);
    /// For single settings, which need no initialization.
    static INativeBridge& Bridge();

    /// Binds the library and hands it a callback for each event.
    static void InitNativeBridge();
    static void Init();
    /// Passes all of the configuration's own-network settings on.
    static void ApplySettings(const AppConfigSettings& settings, bool forceDebugMode);

    // Dropped before Init, without any event.
    static void LoadInterstitial() { Request(&INativeBridge::LoadInterstitial); }
    static void ShowInterstitial() { Request(&INativeBridge::ShowInterstitial); }
    static void ShowCachedInterstitial() { Request(&INativeBridge::ShowCachedInterstitial); }
    static void LoadInterstitialVideo() { Request(&INativeBridge::LoadInterstitialVideo); }
    static void ShowInterstitialVideo() { Request(&INativeBridge::ShowInterstitialVideo); }
    static void ShowCachedInterstitialVideo() { Request(&INativeBridge::ShowCachedInterstitialVideo); }
    static void LoadRewardedVideo() { Request(&INativeBridge::LoadRewardedVideo); }
    static void ShowRewardedVideo() { Request(&INativeBridge::ShowRewardedVideo); }
    static void ShowCachedRewardedVideo() { Request(&INativeBridge::ShowCachedRewardedVideo); }
    static void LoadPlayable() { Request(&INativeBridge::LoadPlayable); }
    static void ShowPlayable() { Request(&INativeBridge::ShowPlayable); }
    static void ShowCachedPlayable() { Request(&INativeBridge::ShowCachedPlayable); }
    static void LoadPanel() { Request(&INativeBridge::LoadPanel); }
    static void ShowPanel(bool animated);
    static void HidePanel(bool animated);

    // Before Init these wait for it, and then run in the order of the calls.
    static void AddFilter(Text filter);
    static void RemoveFilter(Text filter);
    static void GetFilters(std::function<void(const std::vector<std::string>&)> answer);
    static void SetTargetAdCampaign(Text campaignId); // empty: none
    static void GetTargetAdCampaign(std::function<void(Text)> answer);

    static std::optional<ConversionModel> GetConversionModel() { return Bridge().GetConversionModel(); }

    static engine::Event<const KivoAdsEvent&>& On(KivoAdsEvent::EventId id);
    /// For a bridge whose library reports by receiver name. Call on the main thread; unknown names are ignored.
    static void Receive(std::string_view receiverName, Text message);

    void Created() override;

private:
    static void Request(void (INativeBridge::*operation)());
    static void SetEventCallbacks();
};

} // namespace Kivorra
