/*
 * Translates one ad report into the calls that each analytics backend expects. Every impression is
 * reported, but the revenue part is added only when impression data came with it. The
 * app-analytics and attribution adapters also report day-based events, whose milestone rules lie
 * in their wrappers.
 */
#include "services/analytics/adapters/AdTrackers.h"

#include "services/ads/AdServices.h"
#include "services/analytics/DefaultEvents.h"
#include "services/analytics/adapters/AppAnalyticsWrapper.h"
#include "services/analytics/adapters/AttributionWrapper.h"
#include "services/base/TextUtils.h"

#include <algorithm>

using Kivorra::RuvuDiverPackage::DefaultEvents;

namespace Kivorra {

namespace {

// SupportedCurrency splits this at single spaces and returns the entry as written here, so new
// codes must be in upper case and separated by one space.
constexpr std::string_view kSupportedCurrencies =
    "AED ANG ARS AUD AZN BAM BBD BDT BGN BHD BND BOB BRL BWP CAD CHF CLP CNY COP CZK DKK DOP DZD EGP EUR FJD GBP GHS "
    "GTQ HKD HNL HRK HUF IDR ILS INR ISK JMD JOD JPY KES KRW KWD KYD KZT LBP LKR LTL MAD MDL MKD MMK MRO MUR MVR MXN "
    "MYR NAD NGN NIO NOK NPR NZD OMR PEN PGK PHP PKR PLN PYG QAR RON RSD RUB SAR SCR SEK SGD SLL SRD THB TND TRY TTD "
    "TWD TZS UAH UGX USD UYU UZS VEF VND XAF XOF YER ZAR ZMW";

/// In upper case; "USD" for a code that the app-analytics library does not take.
std::string SupportedCurrency(std::string_view code)
{
    const auto supported = TextUtils::Split(kSupportedCurrencies, ' ');
    // Both sides are lowered for the comparison only: "eur" finds and returns "EUR", while "XYZ"
    // is not listed and gives "USD".
    const auto found = std::ranges::find(supported, TextUtils::ToLower(code), TextUtils::ToLower);
    return std::string(found == supported.end() ? "USD" : *found);
}

RuvuDiverPackage::AdImpression ImpressionOf(const AdReport& ad, int count)
{
    // Two different counters: the ads shown in this run come from AdServices, while the caller's
    // count becomes the lifetime count, as text.
    return {ad, AdServices::Shown().Total(), std::to_string(count)};
}

} // namespace

void RuvuDiverAdTracker::TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data)
{
    if (data)
        DefaultEvents::TrackAdImpression(ImpressionOf(ad, count), {data->value, data->currency});
    else
        DefaultEvents::TrackAdImpression(ImpressionOf(ad, count));
}

void RuvuDiverAdTracker::TrackAdRevenueEvent(const AdReport& ad, int count, const ImpressionData& data)
{
    DefaultEvents::TrackAdRevenue(ImpressionOf(ad, count), {data.value, data.currency});
}

void AppAnalyticsAdTracker::TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data)
{
    // "ad_finished" is tracked with or without impression data. "ad_impression" follows only with
    // data, since its ad unit, currency and value are all read from it.
    AppAnalyticsWrapper::TrackAdImpressionEvent(ad, count, data);
    if (!data)
        return;
    AppAnalytics::Parameters parameters = AppAnalyticsWrapper::AdUnitParameters(*data);
    parameters.push_back({"currency", SupportedCurrency(data->currency)});
    parameters.push_back({"value", data->value});
    AppAnalytics::LogEvent("ad_impression", parameters);
}

void AppAnalyticsAdTracker::TrackAdDayImpressionEvents(int daysSinceInstall, int count)
{
    // The day event goes out on each call; the second call yields an event only on day 0 and at a
    // milestone count.
    AppAnalyticsWrapper::TrackAdImpressionDay(daysSinceInstall);
    AppAnalyticsWrapper::TrackAdFirst24hImpressions(daysSinceInstall, count);
}

void AttributionAdTracker::TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data)
{
    AttributionWrapper::TrackAdImpressionEvent(ad, count);
    // The impression call carries only the ad and its count, so revenue needs this separate call.
    if (data)
        AttributionWrapper::TrackAdRevenue(*data);
}

void AttributionAdTracker::TrackAdDayImpressionEvents(int daysSinceInstall, int count)
{
    AttributionWrapper::TrackAdFirst24hImpressions(daysSinceInstall, count);
}

} // namespace Kivorra
