/*
 * Holds what the ad adapters share: their settings and rates, the units bound to them, the ad
 * being shown and the reporting of ad events. ShowAd records the unit, its location and the start
 * time; Update or another caller then ends the showing through AdCompleted, which decides whether
 * it counts as completed. Reports take their location from the last recorded showing. Limits and
 * rates are looked up by ad type in two tables of member pointers.
 */
#include "services/ads/AdService.h"

#include "engine/core/Lists.h"
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/ads/units/InGameAdUnit.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/TimeUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/DebugConsole.h"

#include <algorithm>

namespace Kivorra {

namespace {

constexpr float AD_FAILED_TIMEOUT = 5; // seconds

template <class Record, class T>
using ByAdType = std::pair<std::string_view, T Record::*>;

// A type that is missing here has no limit: MaxAttempts then returns -1, which AdData takes as
// unlimited.
constexpr ByAdType<AppConfigAdNetworkSettings, int> kAttemptLimits[] = {
    {AdData::TYPE_INTERSTITIAL, &AppConfigAdNetworkSettings::max_interstitial_attempts},
    {AdData::TYPE_INTERSTITIAL_VIDEO, &AppConfigAdNetworkSettings::max_interstitial_video_attempts},
    {AdData::TYPE_VIDEO, &AppConfigAdNetworkSettings::max_rewarded_video_attempts},
    {AdData::TYPE_PANEL, &AppConfigAdNetworkSettings::max_panel_attempts},
    {AdData::TYPE_BANNER, &AppConfigAdNetworkSettings::max_banner_attempts},
    {AdData::TYPE_IN_GAME, &AppConfigAdNetworkSettings::max_in_game_attempts}};

// A type that is missing here, such as in-game ads, has no rate, and TryGetImpressionRate returns
// nothing for it.
constexpr ByAdType<AppConfigAdImpressionRate, double> kRates[] = {
    {AdData::TYPE_INTERSTITIAL, &AppConfigAdImpressionRate::interstitial},
    {AdData::TYPE_INTERSTITIAL_VIDEO, &AppConfigAdImpressionRate::interstitial_video},
    {AdData::TYPE_STATIC, &AppConfigAdImpressionRate::static_},
    {AdData::TYPE_VIDEO, &AppConfigAdImpressionRate::video},
    {AdData::TYPE_BANNER, &AppConfigAdImpressionRate::banner},
    {AdData::TYPE_MORE_APPS, &AppConfigAdImpressionRate::more_apps},
    {AdData::TYPE_PANEL, &AppConfigAdImpressionRate::panel},
    {AdData::TYPE_PLAYABLE, &AppConfigAdImpressionRate::playable}};

// Without a key, all units of the type match.
bool Matches(const AdData& ad, std::string_view type, std::optional<std::string_view> key)
{
    return ad.type == type && (!key || ad.key == *key);
}

} // namespace

// Subscribes on construction, so an adapter hears of in-game units even before its network is
// started.
AdService::AdService(int serviceId) : serviceId(serviceId)
{
    AdServices::OnAddInGameAdUnit().Add(this, &AdService::OnAddInGameAdUnit);
    AdServices::OnRemoveInGameAdUnit().Add(this, &AdService::OnRemoveInGameAdUnit);
}

void AdService::SetData(const AppConfigAdNetwork& network)
{
    title = network.title;
    settings = network.settings;
}

// Leaves the state as it is. The countdown set here runs only while the state is ShowingAd, so it
// has no effect until that is set.
bool AdService::ShowAd(const std::shared_ptr<AdData>& ad)
{
    adFailedTimeout = AD_FAILED_TIMEOUT;
    adShowing = ad;
    adShowStart = engine::Time::Utc();
    locationShowing = ad->Location();
    return true;
}

bool AdService::ShowInGameAd(const std::shared_ptr<AdData>& ad, const AdShowParameters&)
{
    ShowAd(ad);
    return true;
}

void AdService::Update()
{
    // The state is tested first, so time is taken off only during a showing. An ad that is still
    // showing when the countdown runs out is ended as completed.
    if (state == State::ShowingAd && (adFailedTimeout -= Utils::TimeUtils::CappedUnscaledDeltaTime()) <= 0)
        AdCompleted(true);
}

int AdService::MaxAttempts(std::string_view adType) const
{
    for (const auto& [type, limit] : kAttemptLimits)
        if (type == adType)
            return settings.*limit;
    return -1;
}

// May be repeated for the same unit: AddOnce keeps the list free of duplicates, and SetAdService
// keeps the load state when the adapter is unchanged, while it takes over a new attempt limit.
void AdService::Bind(const std::shared_ptr<AdData>& ad)
{
    ad->SetAdService(*this);
    engine::AddOnce(ads, ad);
}

std::optional<double> AdService::TryGetImpressionRate(std::string_view adType) const
{
    for (const auto& [type, rate] : kRates)
        if (adImpressionRate && type == adType)
            return *adImpressionRate.*rate;
    return {};
}

// Applies one of AdData's state changes, passed as a member pointer, to the matching units; no
// match means nothing happens.
void AdService::ForEach(std::string_view type, Key key, void (AdData::*change)())
{
    for (const auto& ad : ads)
        if (Matches(*ad, type, key))
            (*ad.*change)();
}

// Reports the first match only, so without a key the other units of the type are not considered.
// An empty result means that there is no such unit, which is different from State::Empty.
std::optional<AdData::State> AdService::GetAdState(std::string_view type, Key key) const
{
    const auto found = std::ranges::find_if(ads, [&](const auto& ad) { return Matches(*ad, type, key); });
    return found == ads.end() ? std::nullopt : std::optional((*found)->GetState());
}

void AdService::AdCompleted(bool completed)
{
    // The clock counts milliseconds. Watching long enough makes up for a missing completion: with
    // a reward time of 15, an ad started 20000 ms ago gives 20 > 15 and counts as completed, while
    // exactly 15 seconds would not.
    const double seconds = double(engine::Time::Utc() - adShowStart) / 1000;
    adCompleted = completed || seconds > AppConfig::Settings().ad_reward_time;
    state = State::Enabled;
    if (DebugConsole* console = DebugConsole::Instance(); console && adShowing)
        console->UpdateLastAdInfo(title, adShowing->type, adCompleted);
}

void AdService::TrackEvent(EventType event, std::string_view adType, const ImpressionData* impression,
                           bool trackToOutsideTrackers)
{
    const bool isTracked = event != EventType::Request || AppConfig::Settings().ad_requests_tracker_enabled;
    // The title comes from SetData, so an adapter that has not been given its configuration
    // reports nothing.
    if (title.empty() || adType.empty() || !isTracked)
        return;
    const AdReport ad{.network = title,
                      .source = impression ? impression->adSource : std::optional<std::string>(""),
                      .format = std::string(adType),
                      .location = locationShowing ? locationShowing->keyword : ""};
    switch (event) {
    case EventType::Show:
        // The session and impression counters rise for each show that gets this far; the flag
        // below holds back only the report to the trackers. Revenue is reported whatever the flag
        // says.
        UpdateSessionAdStats(adType);
        AnalyticsHelper::IncreaseAdImpressionCounter();
        if (trackToOutsideTrackers)
            AnalyticsHelper::TrackAdImpressions(ad, impression, AnalyticsHelper::AllTrackers);
        break;
    case EventType::Revenue:
        AnalyticsHelper::TrackAdRevenueEvents(ad, impression, AnalyticsHelper::AllTrackers);
        break;
    case EventType::Click:
        RuvuDiverListener::TrackAdClick(ad);
        break;
    case EventType::Finished:
        RuvuDiverListener::TrackAdFinished(ad);
        break;
    case EventType::Initialized:
    case EventType::Request:
    case EventType::Loaded:
        break; // no tracker takes these
    }
}

void AdService::UpdateSessionAdStats(std::string_view shownAdType)
{
    // Each comparison adds 0 or 1. The types are compared whole, so an interstitial video does not
    // count as an interstitial too, and a type not named here changes no counter.
    AdServices::Counters& shown = AdServices::Shown();
    shown.interstitials += shownAdType == AdData::TYPE_INTERSTITIAL;
    shown.interstitialVideos += shownAdType == AdData::TYPE_INTERSTITIAL_VIDEO;
    shown.rewardedVideos += shownAdType == AdData::TYPE_VIDEO;
    shown.playables += shownAdType == AdData::TYPE_PLAYABLE;
    shown.inGameAds += shownAdType == AdData::TYPE_IN_GAME;
}

// Call it after the unit's state has been updated: success, load time and attempt are read from
// the unit as it is now. After SetLoaded the attempt is reported as -1.
void AdService::TrackAdLoaded(const AdData& ad, std::optional<std::string> failReason) const
{
    RuvuDiverListener::TrackAdLoaded({.loadTime = ad.LoadTimeInMS(),
                                      .success = ad.GetState() == AdData::State::Loaded,
                                      .failReason = std::move(failReason),
                                      .attempt = ad.Attempt(),
                                      .network = title,
                                      .format = ad.type});
}

} // namespace Kivorra
