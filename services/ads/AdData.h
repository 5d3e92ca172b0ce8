#pragma once

#include "engine/core/Ref.h"

#include <memory>
#include <string>
#include <string_view>

namespace Kivorra {

class AdService;
struct AdLocation;

/// One ad unit of one network, with its load state and retry back-off.
class AdData {
public:
    enum class State { Empty = 0, Loading = 1, Loaded = 2 };

    // The configuration may name other types; no adapter serves them.
    static constexpr std::string_view TYPE_INTERSTITIAL = "interstitial";
    static constexpr std::string_view TYPE_INTERSTITIAL_VIDEO = "interstitial_video";
    static constexpr std::string_view TYPE_STATIC = "static";
    static constexpr std::string_view TYPE_VIDEO = "video"; // rewarded
    static constexpr std::string_view TYPE_BANNER = "banner";
    static constexpr std::string_view TYPE_MORE_APPS = "more_apps";
    static constexpr std::string_view TYPE_PANEL = "panel";
    static constexpr std::string_view TYPE_PLAYABLE = "playable";
    static constexpr std::string_view TYPE_IN_GAME = "in_game";

    AdData(int adNetworkId, std::string key, std::string keyNoComp, std::string type);

    const int adNetworkId;
    const std::string key;
    const std::string keyNoComp; // for players above the kids' protection age
    const std::string type;

    /// Null until the core has bound the unit.
    AdService* Service() const;
    /// Also takes the adapter's attempt limit. What another adapter has loaded is forgotten.
    void SetAdService(AdService& service);
    /// The location that claimed the unit last.
    std::shared_ptr<AdLocation> Location() const { return adLocation.lock(); }
    void UpdateAdLocation(const std::shared_ptr<AdLocation>& location) { adLocation = location; }

    State GetState() const { return state; }
    bool IsAdCached() const { return isAdCached; }
    bool IsReady() const { return state == State::Loaded || isAdCached; }
    bool CanLoadAd() const { return maxAttempts < 0 || attempt < maxAttempts; }
    int MaxAttempts() const { return maxAttempts; } // negative: unlimited
    int Attempt() const { return attempt; }         // failed attempts; -1 right after a success
    int LoadTimeInMS() const { return loadTime; }
    /// Seconds until the next attempt, or, while loading, until the time-out.
    double PreloadTimeout() const { return preloadTimeout; }

    void SetStartedLoading();
    void SetLoaded();
    void SetCached() { isAdCached = true; } // for the rest of the run
    /// The retry step: the next attempt comes at once after a success, else after 3, 6, 12 … seconds.
    void SetEmpty();
    void SetFailedToLoad() { SetEmpty(); }

    /// Counts the wait down and times a load out. True when the unit is to be loaded now.
    bool IsDueForLoad(double deltaTime);

private:
    void MeasureLoadTime();

    engine::Ref<AdService> adService;
    std::weak_ptr<AdLocation> adLocation;
    State state = State::Empty;
    bool isAdCached = false;
    int maxAttempts = -1;
    int attempt = 0;
    double preloadTimeout = 0;
    double loadStart = 0;
    int loadTime = 0;
};

} // namespace Kivorra
