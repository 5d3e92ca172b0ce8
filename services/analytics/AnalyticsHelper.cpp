#include "services/analytics/AnalyticsHelper.h"

#include "services/ads/AdServices.h"
#include "services/analytics/DefaultEvents.h"
#include "services/base/SavedData.h"

using Kivorra::RuvuDiverPackage::DefaultEvents;

namespace Kivorra {

namespace {

constexpr const char* kAdsFinishedKey = "total_ads_finished";

RuvuDiverPackage::AdImpression ImpressionOf(const AdReport& ad)
{
    return {ad, AdServices::Shown().Total(), std::to_string(SavedData::GetInt(kAdsFinishedKey))};
}

} // namespace

void AnalyticsHelper::IncreaseAdImpressionCounter()
{
    SavedData::SetInt(kAdsFinishedKey, SavedData::GetInt(kAdsFinishedKey) + 1);
}

// TODO(attribution): report to the app-analytics and attribution adapters too, with their per-day events
void AnalyticsHelper::TrackAdImpressions(const AdReport& ad, const ImpressionData* data, int trackers)
{
    if (ad.format == AdData::TYPE_PANEL)
        return;
    if ((trackers & RuvuDiverTracker) && data)
        DefaultEvents::TrackAdImpression(ImpressionOf(ad), {data->value, data->currency});
    else if (trackers & RuvuDiverTracker)
        DefaultEvents::TrackAdImpression(ImpressionOf(ad));
    if (CheckAdType(ad.format))
        AdServices::InvokeImpressionEvent();
}

void AnalyticsHelper::TrackAdRevenueEvents(const AdReport& ad, const ImpressionData* data, int trackers)
{
    if ((trackers & RuvuDiverTracker) && data)
        DefaultEvents::TrackAdRevenue(ImpressionOf(ad), {data->value, data->currency});
}

bool AnalyticsHelper::CheckAdType(std::string_view adType)
{
    return adType == AdData::TYPE_INTERSTITIAL || adType == AdData::TYPE_INTERSTITIAL_VIDEO ||
           adType == AdData::TYPE_VIDEO || adType == AdData::TYPE_PLAYABLE;
}

} // namespace Kivorra
