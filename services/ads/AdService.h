#pragma once

#include "engine/core/Ref.h"
#include "services/ads/AdData.h"
#include "services/ads/AdLocation.h"
#include "services/base/config/AppConfigAds.h"

#include <optional>
#include <vector>

namespace Kivorra {

class InGameAdUnit;
struct ImpressionData;

struct AdShowParameters {
    engine::Ref<InGameAdUnit> inGameAdUnit; // when set, the ad goes there instead of full screen
};

/// The adapter of one ad network. A subclass starts loads and shows, and reports their results through the protected
/// operations.
class AdService : public engine::Referable {
public:
    enum class State { Disabled = 0, Enabled = 1, ShowingAd = 2 };
    enum class EventType { Initialized, Request, Loaded, Show, Revenue, Click, Finished };

    // Network ids. The configuration may list others; without a registered adapter they are ignored.
    static constexpr int SERVICE_KIVOADS = 17;
    static constexpr int SERVICE_NO_FILL = 28;
    static constexpr int SERVICE_ORGANIC = 29;
    static constexpr int SERVICE_KIVOADS_CUSTOM = 33;
    static constexpr int SERVICE_TEST_ADS = 100;

    explicit AdService(int serviceId);

    virtual void SetData(const AppConfigAdNetwork& network);
    /// Connects the network and sets the state to Enabled.
    virtual void Init() = 0;
    virtual bool LoadAd(const std::shared_ptr<AdData>&, const AdPreferences&) { return true; }
    /// Overrides call this first.
    virtual bool ShowAd(const std::shared_ptr<AdData>& ad);
    virtual bool ShowInGameAd(const std::shared_ptr<AdData>& ad, const AdShowParameters&);
    virtual void HidePanelAd(bool /*showAnimation*/) {}
    virtual void HideBannerAd() {}
    /// The show watchdog. No frames run behind a native ad, so five seconds of them mean that its end was not reported.
    virtual void Update();
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnAddInGameAdUnit(InGameAdUnit&) {}
    virtual void OnRemoveInGameAdUnit(InGameAdUnit&) {}
    virtual std::vector<std::string> GetVersions() const { return {}; }

    int ServiceId() const { return serviceId; }
    const std::string& Title() const { return title; }
    State GetState() const { return state; }
    void SetState(State newState) { state = newState; }
    bool CanShowAd() const { return state == State::Enabled; }
    bool WasAdStarted() const { return adStarted; }
    bool WasAdCompleted() const { return adCompleted; } // the last one shown
    bool IsInTestMode() const { return settings.test_mode > 0; }
    int MaxAttempts(std::string_view adType) const; // negative: unlimited

    /// Makes this adapter serve the unit.
    void Bind(const std::shared_ptr<AdData>& ad);
    void SetAdImpressionRate(std::optional<AppConfigAdImpressionRate> rate) { adImpressionRate = std::move(rate); }
    std::optional<double> TryGetImpressionRate(std::string_view adType) const;

protected:
    // These act on all bound units of the type; with a key, on those of that key.
    using Key = std::optional<std::string_view>;
    void SetAdLoaded(std::string_view type, Key key = {}) { ForEach(type, key, &AdData::SetLoaded); }
    void SetAdCached(std::string_view type, Key key = {}) { ForEach(type, key, &AdData::SetCached); }
    void SetAdEmpty(std::string_view type, Key key = {}) { ForEach(type, key, &AdData::SetEmpty); }
    void SetAdFailedToLoad(std::string_view type, Key key = {}) { ForEach(type, key, &AdData::SetFailedToLoad); }
    std::optional<AdData::State> GetAdState(std::string_view type, Key key = {}) const;

    void AdStarted() { adStarted = true; }
    /// Ends the show. One that has outlasted the configuration's reward time counts as completed in any case.
    void AdCompleted(bool completed);
    const AdData* AdShowing() const { return adShowing.get(); }
    const AdLocation* LocationShowing() const { return locationShowing.get(); }

    /// Counts the event and reports it to analytics, under the location shown last. Requests count only if the
    /// configuration says so.
    void TrackEvent(EventType event, std::string_view adType, const ImpressionData* impression = nullptr,
                    bool trackToOutsideTrackers = true);
    static void UpdateSessionAdStats(std::string_view shownAdType);
    void TrackAdLoaded(const AdData& ad, std::optional<std::string> failReason = {}) const;

private:
    void ForEach(std::string_view type, Key key, void (AdData::*change)());

    const int serviceId;
    std::string title;
    AppConfigAdNetworkSettings settings;
    State state = State::Disabled;
    std::vector<std::shared_ptr<AdData>> ads;
    std::optional<AppConfigAdImpressionRate> adImpressionRate; // for the player's country

    std::shared_ptr<AdData> adShowing;
    std::shared_ptr<AdLocation> locationShowing;
    bool adStarted = false;
    bool adCompleted = false;
    float adFailedTimeout = 0;
    int64_t adShowStart = 0; // UTC milliseconds: that clock runs on behind an ad
};

} // namespace Kivorra
