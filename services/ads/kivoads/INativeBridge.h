#pragma once

#include "services/ads/AdLocation.h"
#include "services/ads/kivoads/ConversionModel.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Kivorra {

/// Takes the library's message. Must be called on the main thread.
using EventCallbackDelegate = std::function<void(const std::string& message)>;

/// The maker's native ad library on one platform. The defaults are those of a platform without it. Loads and shows are
/// answered only by events: through the callbacks, or by receiver name (KivoAds::Receive).
class INativeBridge {
public:
    using Text = const std::string&;
    using Callbacks = const std::vector<EventCallbackDelegate>&; // in the order of their KivoAdsEvent::EventId

    virtual ~INativeBridge() = default;

    virtual void InitNativeBridge(Text /*objectName*/) {}
    virtual void Init() {}
    virtual void InitSharedData(Text /*suiteName*/) {}
    virtual void TrackInstall() {}
    virtual void Print(Text /*tag*/, Text /*message*/) {}

    // For a library that reports by name: it calls these methods of the object, which KivoAds::Receive takes. A
    // bridge's InitNativeBridge registers them.
    virtual void SetStaticEvents(Text /*object*/, Text /*loaded*/, Text /*opened*/, Text /*clicked*/, Text /*closed*/,
                                 Text /*noFill*/, Text /*error*/, Text /*cached*/)
    {
    }
    virtual void SetVideoInterstitialEvents(Text /*object*/, Text /*loaded*/, Text /*opened*/, Text /*closed*/,
                                            Text /*completed*/, Text /*clicked*/, Text /*noFill*/, Text /*error*/,
                                            Text /*cached*/)
    {
    }
    virtual void SetVideoEvents(Text /*object*/, Text /*loaded*/, Text /*opened*/, Text /*closed*/, Text /*completed*/,
                                Text /*clicked*/, Text /*noFill*/, Text /*error*/, Text /*cached*/)
    {
    }
    virtual void SetPlayableEvents(Text /*object*/, Text /*loaded*/, Text /*opened*/, Text /*closed*/,
                                   Text /*completed*/, Text /*clicked*/, Text /*noFill*/, Text /*error*/,
                                   Text /*cached*/)
    {
    }
    virtual void SetPanelEvents(Text /*object*/, Text /*loaded*/, Text /*show*/, Text /*click*/, Text /*noFill*/,
                                Text /*error*/)
    {
    }
    virtual void SetProductionAppIdRequest(Text /*object*/, Text /*method*/) {}
    virtual void SetConversionModelUpdated(Text /*object*/, Text /*method*/) {}
    virtual void SetLoggedMessageEvent(Text /*object*/, Text /*method*/) {}

    // For a library that takes callbacks.
    virtual void SetInterstitialEventCallbacks(Callbacks) {}
    virtual void SetInterstitialVideoEventCallbacks(Callbacks) {}
    virtual void SetRewardedVideoEventCallbacks(Callbacks) {}
    virtual void SetPlayableEventCallbacks(Callbacks) {}
    virtual void SetPanelEventCallbacks(Callbacks) {}
    virtual void SetProductionAppIdRequest(const EventCallbackDelegate&) {}
    virtual void SetConversionModelUpdated(const EventCallbackDelegate&) {}
    virtual void SetMessageLoggedEventCallback(const EventCallbackDelegate&) {}

    virtual void LoadInterstitial() {}
    virtual void ShowInterstitial() {}
    virtual void ShowCachedInterstitial() {}
    virtual void LoadInterstitialVideo() {}
    virtual void ShowInterstitialVideo() {}
    virtual void ShowCachedInterstitialVideo() {}
    virtual void LoadRewardedVideo() {}
    virtual void ShowRewardedVideo() {}
    virtual void ShowCachedRewardedVideo() {}
    virtual void LoadPlayable() {}
    virtual void ShowPlayable() {}
    virtual void ShowCachedPlayable() {}
    virtual void LoadPanel() {}
    virtual void ShowPanel(bool /*animated*/, AdOffset) {}
    virtual void HidePanel(bool /*animated*/) {}

    virtual void AddFilter(Text) {}
    virtual void RemoveFilter(Text) {}
    virtual std::vector<std::string> GetFilters() { return {}; }
    virtual void SetTargetAdCampaign(Text) {}
    virtual std::string GetTargetAdCampaign() { return {}; }
    virtual std::optional<ConversionModel> GetConversionModel() { return {}; }

    // Settings; KivoAds::ApplySettings names their keys in the remote configuration.
    virtual void SetDebugMode(bool) {}
    virtual void SetCacheIdleTimeout(int) {}
    virtual void SetCacheFailedTimeout(int) {}
    virtual void SetCacheHandleTimeout(int) {}
    virtual void SetConnectionTimeout(int) {}
    virtual void SetVastUrl(Text) {}
    virtual void SetCacheStaticLimit(int) {}
    virtual void SetCacheVideoLimit(int) {}
    virtual void SetCachePanelLimit(int) {}
    virtual void SetCachedAdsQueueLimit(int) {}
    virtual void SetAutoCacheStaticState(bool) {}
    virtual void SetAutoCacheVideoState(bool) {}
    virtual void SetAutoCachePanelState(bool) {}
    virtual void SetCachedAdsQueueState(bool) {}
    virtual void SetInstallTrackingUrl(Text) {}
    virtual void SetCloseableVideo(bool) {}
    virtual void InterstitialVideoDuration(int) {}
    virtual void SetSingularEnabled(bool) {}
    virtual void SetCampaignCappingState(bool) {}
    virtual void SetCreativeCappingState(bool) {}
    virtual void SetGameCappingState(bool) {}
    virtual void SetCampaignInRowCappingState(bool) {}
    virtual void SetCreativeInRowCappingState(bool) {}
    virtual void SetGameInRowCappingState(bool) {}
    virtual void SetCampaignMaxLoadsCappingState(bool) {}
    virtual void SetCreativeMaxLoadsCappingState(bool) {}
    virtual void SetGameMaxLoadsCappingState(bool) {}
    virtual void SetCampaignsCappedByAdType(bool) {}
    virtual void SetCreativeCappedByAdType(bool) {}
    virtual void SetGamesCappedByAdType(bool) {}
    virtual void SetCampaignsInRowLimit(int) {}
    virtual void SetCreativeInRowLimit(int) {}
    virtual void SetGameInRowLimit(int) {}
    virtual void SetCappingPerCampaign(int) {}
    virtual void SetCappingPerCreative(int) {}
    virtual void SetCappingPerGame(int) {}
    virtual void SetInstalledAppTracking(bool) {}
};

/// The desktop's bridge: there is no library, so no request is ever answered.
class KivoAdsDummy final : public INativeBridge {};

} // namespace Kivorra
