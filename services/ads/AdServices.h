#pragma once

#include "engine/core/Event.h"
#include "services/ads/AdService.h"

#include <functional>

namespace engine {
class Camera;
}

namespace Kivorra {

/// May hold back the start of the ads.
class IAdServiceInitBlocker {
public:
    virtual ~IAdServiceInitBlocker() = default;
    virtual bool ShouldBlock() const = 0;
};

/// The mediation core: the one place where the app asks for ads. It starts the configured networks, keeps their units
/// loading, picks a ready one for a location keyword, and keeps forced ads apart.
class AdServices {
public:
    enum class State { Disabled = 0, LoadingConfig = 1, WaitingForPrivacySettings = 2, Enabled = 3, ShowingAd = 4 };
    using OnAdFinished = std::function<void(bool completed)>;

    /// Ads shown in this run.
    struct Counters {
        int interstitials = 0;
        int interstitialVideos = 0;
        int rewardedVideos = 0;
        int playables = 0;
        int inGameAds = 0;

        int Total() const { return interstitials + interstitialVideos + rewardedVideos; }
    };

    /// Call before the configuration is read.
    static void RegisterAdService(std::unique_ptr<AdService> adapter);
    static void AddInitBlocker(engine::Ref<IAdServiceInitBlocker> blocker);
    static void Init();
    static void Update();
    static void OnApllicationPause(bool paused);

    static State GetState();
    /// LoadingConfig makes the core read the configuration again.
    static void SetState(State state);
    static engine::Event<State>& OnStateChange();
    static bool IsInitialized(); // the configuration has been read

    static bool CanShowAd(AdLocationKeyword keyword);
    /// True if an adapter accepted. Only then is `onFinished` called, once, when a full-screen ad ends.
    static bool ShowAd(AdLocationKeyword keyword, OnAdFinished onFinished = {},
                       const AdShowParameters& parameters = {});
    static void HidePanelAd(bool showAnimation);
    static void HideBannerAd();
    static bool RewardedAdsEnabled();
    /// An adapter has a full-screen ad up, whether or not the core still waits for it.
    static bool IsAdOnScreen();

    static void SetAdLoadPreferences(AdPreferences preferences);
    static void SetPanelAdOffset(AdOffset offset);
    static AdOffset GetPanelAdOffset();
    /// Keeps the master volume at 0, as it is during a show.
    static void SetGameSoundsMuted(bool muted);

    static Counters& Shown();
    static engine::Event<>& OnAdImpression();
    static void InvokeImpressionEvent() { OnAdImpression()(); }

    // Surfaces for ads inside a scene
    static const std::vector<engine::Ref<InGameAdUnit>>& GetInGameAdUnits();
    static void AddInGameAdUnit(InGameAdUnit& unit);
    static void RemoveInGameAdUnit(InGameAdUnit& unit);
    static engine::Event<InGameAdUnit&>& OnAddInGameAdUnit();
    static engine::Event<InGameAdUnit&>& OnRemoveInGameAdUnit();
    static engine::Camera* MainCamera(); // the engine's, unless another was set
    static void SetMainCamera(engine::Camera* camera);
    static engine::Event<engine::Camera*>& OnCameraChange();

    // For the developer console
    static const std::vector<std::shared_ptr<AdLocation>>& AdLocations();
    static const std::vector<std::shared_ptr<AdData>>& UniqueAds();
    static double ForcedAdsTimeout(); // seconds until a forced location may show
    static void SetTimers(double forcedAdsTimeout, int nextAdDelay);
    /// Serves one unit of each type with test ads from now on.
    static void SetupTestAds();
};

} // namespace Kivorra
