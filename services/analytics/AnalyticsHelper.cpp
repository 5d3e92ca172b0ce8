/*
 * Hands shown ads and their revenue to the registered trackers whose bit is in the caller's mask.
 * The saved count of finished ads goes with the reports but is raised only by
 * IncreaseAdImpressionCounter, so that call must come first if the count is to include the ad
 * being reported.
 */
#include "services/analytics/AnalyticsHelper.h"

#include "engine/core/PerRun.h"
#include "engine/time/Time.h"
#include "services/ads/AdServices.h"
#include "services/base/SavedData.h"

#include <optional>
#include <vector>

namespace Kivorra {

namespace {

constexpr const char* kAdsFinishedKey = "total_ads_finished";
constexpr double kSecondsPerDay = 86'400;

engine::PerRun<std::vector<std::unique_ptr<IAdTracker>>> registered;

/// None without a first launch, or when the clock has been set to an earlier day.
std::optional<int> DaysSinceInstall()
{
    const double firstLaunch = SavedData::FirstLaunchTimestamp();
    // Utc() is divided by 1000 to match the first launch in seconds, and the cast drops the part
    // day: 129,600 s after the launch is 1.5 days and gives 1.
    const int days = static_cast<int>((double(engine::Time::Utc()) / 1000 - firstLaunch) / kSecondsPerDay);
    return firstLaunch > 0 && days >= 0 ? std::optional(days) : std::nullopt;
}

} // namespace

void AnalyticsHelper::AddTracker(std::unique_ptr<IAdTracker> tracker) { registered->push_back(std::move(tracker)); }

void AnalyticsHelper::IncreaseAdImpressionCounter()
{
    SavedData::SetInt(kAdsFinishedKey, SavedData::GetInt(kAdsFinishedKey) + 1);
}

void AnalyticsHelper::TrackAdImpressions(const AdReport& ad, const ImpressionData* data, int trackers)
{
    if (ad.format == AdData::TYPE_PANEL)
        return;
    const int count = SavedData::GetInt(kAdsFinishedKey);
    for (const auto& tracker : *registered) {
        // A mask of 5 reaches trackers 1 and 4 and skips 2.
        if (trackers & tracker->GetTracker())
            tracker->TrackAdImpressionEvent(ad, count, data);
        // Depends on this tracker being registered, not on the mask.
        if (tracker->GetTracker() == RuvuDiverTracker && CheckAdType(ad.format))
            AdServices::InvokeImpressionEvent();
    }
    // Without a known install day only these day events are left out; the impressions above have
    // gone already.
    if (const auto days = DaysSinceInstall())
        for (const auto& tracker : *registered)
            if (trackers & tracker->GetTracker())
                tracker->TrackAdDayImpressionEvents(*days, count);
}

void AnalyticsHelper::TrackAdRevenueEvents(const AdReport& ad, const ImpressionData* data, int trackers)
{
    for (const auto& tracker : *registered)
        if (data && (trackers & tracker->GetTracker()))
            tracker->TrackAdRevenueEvent(ad, SavedData::GetInt(kAdsFinishedKey), *data);
}

bool AnalyticsHelper::CheckAdType(std::string_view adType)
{
    return adType == AdData::TYPE_INTERSTITIAL || adType == AdData::TYPE_INTERSTITIAL_VIDEO ||
           adType == AdData::TYPE_VIDEO || adType == AdData::TYPE_PLAYABLE;
}

} // namespace Kivorra
