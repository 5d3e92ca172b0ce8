/*
 * Builds the analytics events and gives them to RuvuDiverWrapper::TryTrackEvent. Each function
 * turns its arguments into parameters with short keys; simple events go through Track, while those
 * with send options or a list built at run time call the wrapper directly. Custom events first
 * pass through CustomParameters, which cuts long texts. The time of the last page view is the only
 * thing remembered between calls.
 */
#include "services/analytics/DefaultEvents.h"

#include "engine/core/PerRun.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfigAds.h"

#include <initializer_list>

using Kivorra::Logging::KivoLogger;
using std::to_string;

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr size_t kLongestParameter = 80;
constexpr size_t kLongestValue = 12;
// Used for revenue and for custom values; the latter are then cut to kLongestValue as well.
constexpr int kDecimals = 10;

// Changes only when a page view comes without its own time. The first such one counts from the
// start of the client's clock.
engine::PerRun<float> lastPageViewEventTime;

void Track(std::string_view eventName, std::initializer_list<EventParameter> parameters = {})
{
    // The empty last argument leaves the send options at their defaults, so the caller hears
    // nothing of the result.
    RuvuDiverWrapper::TryTrackEvent(eventName, parameters, {});
}

// Drops the fraction: 59.9 gives "59".
std::string WholeSeconds(double seconds) { return to_string(static_cast<int64_t>(seconds)); }
std::string TotalPlayTime() { return WholeSeconds(SavedData::TotalPlayTime()); }

void TrackAdEvent(std::string_view eventName, const AdReport& ad)
{
    Track(eventName, {{"n", ad.network}, {"s", ad.source}, {"f", ad.format}, {"l", ad.location}});
}

// A null revenue means an impression without a value; source, amount and currency are then all
// left out. The list is built in steps so that the source, when sent, stands right after the
// network.
void TrackImpression(std::string_view eventName, const AdImpression& impression, const AdRevenue* revenue)
{
    std::vector<EventParameter> parameters{{"n", impression.ad.network}};
    if (revenue)
        parameters.push_back({"s", impression.ad.source});
    parameters.insert(parameters.end(), {{"f", impression.ad.format},
                                         {"i", to_string(impression.shownThisRun)},
                                         {"t", impression.lifetimeCount},
                                         {"st", WholeSeconds(RuvuDiverWrapper::RealtimeSinceStartup())},
                                         {"tt", TotalPlayTime()},
                                         {"l", impression.ad.location}});
    if (revenue)
        parameters.insert(parameters.end(),
                          {{"r", TextUtils::Decimal(revenue->value, kDecimals)}, {"c", revenue->currency}});
    RuvuDiverWrapper::TryTrackEvent(eventName, parameters, {});
}

/// Collects the parameters of a custom event within the server's length limits.
struct CustomParameters {
    // Only for the warning text. It is a view, so the name must outlive this object.
    std::string_view eventName;
    std::vector<EventParameter> list;
    // Covers the whole event: one shortened text sets it, and nothing clears it.
    bool isTrimmed = false;

    std::string Limit(std::string_view name, std::string_view text, size_t length)
    {
        const std::string_view kept = TextUtils::Left(text, length);
        // A smaller size is the sign of a cut: 85 plain letters with a limit of 80 are kept as 80
        // and logged, while exactly 80 pass untouched.
        if (kept.size() < text.size()) {
            isTrimmed = true;
            KivoLogger::LogWarning(
                fmt::format("RuvuDiverWrapper::AddEventParameter - {}, Name '{}' exceeds {} characters. Trimming...",
                            eventName, name, length));
        }
        // Copied because kept is only a view, and the custom value's text is a temporary that is
        // gone after the call.
        return std::string(kept);
    }
    void AddEventParameter(std::string_view key, std::string_view text)
    {
        // Empty text adds no parameter, so a missing label or value sends no key at all.
        if (!text.empty())
            list.push_back({key, Limit(key, text, kLongestParameter)});
    }
};

} // namespace

void DefaultEvents::TrackFirstOpen(SendCallback onResult)
{
    // Calls the wrapper directly, since Track cannot pass on a callback or the mandatory mark.
    RuvuDiverWrapper::TryTrackEvent("first_open", {}, {.onResult = std::move(onResult), .isMandatory = true});
}

void DefaultEvents::TrackAppOpen() { Track("app_open"); }
void DefaultEvents::TrackSessionStart() { Track("session_start"); }

// The total play time comes from the saved data, the session time from the caller; both go out in
// whole seconds.
void DefaultEvents::TrackPingEvent(double sessionTime)
{
    Track("ping", {{"t", TotalPlayTime()}, {"c", WholeSeconds(sessionTime)}});
}

void DefaultEvents::TrackGameplayTime(double sessionTime)
{
    Track("gameplay_time", {{"t", TotalPlayTime()}, {"c", WholeSeconds(sessionTime)}});
}

void DefaultEvents::TrackPageView(Text label, std::optional<int> timeSpent)
{
    // A time given by the caller is sent as it is and leaves the stored one alone. Otherwise calls
    // at 10 s and 25.7 s make the second send 15.
    if (!timeSpent) {
        const float now = RuvuDiverWrapper::RealtimeSinceStartup();
        // The client's clock starts again when its rules arrive.
        timeSpent = std::max(0, static_cast<int>(now - std::exchange(*lastPageViewEventTime, now)));
    }
    Track("page_view", {{"l", label}, {"t", to_string(*timeSpent)}});
}

void DefaultEvents::TrackConfigLoaded(Text source, int loadTime)
{
    Track("app_config", {{"u", source}, {"t", to_string(loadTime)}});
}

void DefaultEvents::TrackRuvudiverConfigLoaded(Text url, int loadTime)
{
    Track("ruvudiver_config", {{"u", url}, {"t", to_string(loadTime)}});
}

void DefaultEvents::TrackFPS(int seconds, int totalFps, int minuteFps)
{
    Track("fps", {{"t", to_string(seconds)}, {"sf", to_string(totalFps)}, {"mf", to_string(minuteFps)}});
}

void DefaultEvents::TrackLocationFPS(Text location, int fps)
{
    Track("fps_location", {{"n", location}, {"f", to_string(fps)}});
}

void DefaultEvents::TrackAdLoaded(const AdLoadReport& load)
{
    Track("ad_load", {{"t", to_string(load.loadTime)},
                      {"s", load.success ? "1" : "0"},
                      {"e", load.failReason},
                      {"a", to_string(load.attempt)},
                      {"n", load.network},
                      {"f", load.format}});
}

void DefaultEvents::TrackAdImpression(const AdImpression& impression)
{
    TrackImpression("ad_impression", impression, nullptr);
}

void DefaultEvents::TrackAdImpression(const AdImpression& impression, const AdRevenue& revenue)
{
    TrackImpression("ad_impression", impression, &revenue);
}

// Carries the same parameters as an ad_impression with revenue; only the event name differs.
void DefaultEvents::TrackAdRevenue(const AdImpression& impression, const AdRevenue& revenue)
{
    TrackImpression("ad_revenue", impression, &revenue);
}

void DefaultEvents::TrackAdFinishedEvent(const AdReport& ad) { TrackAdEvent("ad_finished", ad); }
void DefaultEvents::TrackAdClickEvent(const AdReport& ad) { TrackAdEvent("ad_click", ad); }

void DefaultEvents::TrackAdMisconfigurationEvent(Text location, std::span<const AppConfigAd> ads)
{
    // Ids are joined with semicolons, and null entries are noted once, where the first stands: 7,
    // null, null, 9 gives "7;hasNullCampaign;9;", while the count sent beside it is 4.
    std::string campaigns;
    bool hasNullCampaign = false;
    for (const AppConfigAd& ad : ads)
        if (ad != AppConfigAd()) // what a null in the configuration reads as
            campaigns += to_string(ad.campaign_id) + ';';
        else if (!std::exchange(hasNullCampaign, true))
            campaigns += "hasNullCampaign;";
    // The campaign text is empty only for an empty list, and is then passed as no value instead of
    // an empty one.
    Track("ad_misconfiguration", {{"l", location},
                                  {"ta", to_string(ads.size())},
                                  {"acd", campaigns.empty() ? std::nullopt : std::optional(campaigns)}});
}

void DefaultEvents::TrackInstall(const InstallTrackerData& data)
{
    std::vector<EventParameter> parameters{{"t", to_string(data.timestamp)},
                                           {"k", data.keyword},
                                           {"sa", data.SourceBundleId()},
                                           {"ta", data.target},
                                           {"r", data.referrer}};
    // Zero counts as not set and is skipped: 5, 0 and 3 add only sabid = 5 and sv = 3.
    const std::pair<const char*, int> numbers[] = {
        {"sabid", data.SourceABTestId()}, {"sabv", data.SourceABTestVariantId()}, {"sv", data.SourceVersion()}};
    for (const auto& [key, number] : numbers)
        if (number != 0)
            parameters.push_back({key, to_string(number)});
    RuvuDiverWrapper::TryTrackEvent("crosspromo_install", parameters, {});
}

void DefaultEvents::TrackCustomEvent(Text name, Text category, Text action, Text label, std::optional<double> value,
                                     SendCallback onResult)
{
    // An event without a name is logged and dropped, and onResult is not called.
    if (name.empty())
        return KivoLogger::LogError("RuvuDiverWrapper::TrackCustomEvent() - , Name is null or empty ...");
    CustomParameters parameters{name};
    // The value has the tighter limit, so it is cut here, before AddEventParameter applies the
    // longer one: "1234567.123456" becomes "1234567.1234", which is 12 characters.
    const std::string valueText =
        value ? parameters.Limit("value", TextUtils::Decimal(*value, kDecimals), kLongestValue) : "";
    parameters.AddEventParameter("c", category);
    parameters.AddEventParameter("a", action);
    parameters.AddEventParameter("l", label);
    parameters.AddEventParameter("v", valueText);
    // Must come after the last parameter is added, because isTrimmed is read here and any of the
    // four may have set it.
    RuvuDiverWrapper::TryTrackEvent(name, parameters.list,
                                    {EventType::CustomEvent, std::move(onResult), parameters.isTrimmed});
}

} // namespace Kivorra::RuvuDiverPackage
