/*
 * Queues events until the app-analytics library may be used, then passes them straight on. Started
 * checks the library's dependencies, and a good result starts Initialize, which waits for the
 * configuration, sets whether collection is allowed and empties the queue. The queue and the
 * initialized flag are shared by all the static methods, so events can be tracked before the
 * component exists.
 */
#include "services/analytics/adapters/AppAnalyticsWrapper.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Scenes.h"
#include "services/analytics/adapters/AdEvents.h"
#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

constexpr float kPollSeconds = 1;

struct AppAnalyticsState {
    bool isInitialized = false;
    std::vector<std::pair<std::string, AppAnalytics::Parameters>> waitingEvents;
};
engine::PerRun<AppAnalyticsState> appAnalytics;

void LogEvent(std::string name, AppAnalytics::Parameters parameters = {})
{
    if (appAnalytics->isInitialized)
        AppAnalytics::LogEvent(name, parameters);
    else
        appAnalytics->waitingEvents.emplace_back(std::move(name), std::move(parameters));
}

} // namespace

bool AppAnalyticsWrapper::IsInitialized() { return appAnalytics->isInitialized; }

bool AppAnalyticsWrapper::CanSendEvent()
{
    const AppConfigSettings& settings = AppConfig::Settings();
    if (settings.ga_disabled || settings.ga_disabled_countries.empty())
        return false;
    const std::string excluded = TextUtils::ToLower(settings.ga_disabled_countries);
    // Both sides are in lower case: a list of "DE;FR" excludes the country "de" and allows "us".
    return std::ranges::count(TextUtils::Split(excluded, ';'), TextUtils::ToLower(AppConfig::Info().country)) == 0;
}

void AppAnalyticsWrapper::Started()
{
    engine::Scenes::Keep(GetObject());
    KivoLogger::Log("Initializing App Analytics");
    AppAnalytics::CheckAndFixDependencies(engine::Delegate(this, &AppAnalyticsWrapper::OnDependenciesChecked));
}

void AppAnalyticsWrapper::OnDependenciesChecked(AppAnalytics::DependencyStatus status)
{
    // With any other status Initialize does not run, so IsInitialized stays false.
    if (status == AppAnalytics::DependencyStatus::Available)
        StartRoutine(Initialize());
    else
        KivoLogger::LogError(
            fmt::format("Could not resolve all App Analytics dependencies: {}", engine::NameOf(status)));
}

engine::Routine AppAnalyticsWrapper::Initialize()
{
    while (AppConfig::GetState() != AppConfig::State::Loaded)
        co_await engine::RealSeconds(kPollSeconds);
    // Sets the flag and reads its old value in one step, so a second routine that also got past
    // the wait stops here and cannot repeat the setup.
    if (std::exchange(appAnalytics->isInitialized, true))
        co_return;
    // Must come before the queue is sent, so that the waiting events already fall under the
    // configuration's choice.
    AppAnalytics::SetCollectionEnabled(CanSendEvent());
    KivoLogger::Log("App Analytics initialized");
    // The exchange leaves an empty queue behind, so each waiting event is sent once, in the order
    // of arrival.
    for (const auto& [name, parameters] : std::exchange(appAnalytics->waitingEvents, {}))
        AppAnalytics::LogEvent(name, parameters);
}

void AppAnalyticsWrapper::TrackEvent(std::string category, std::string action, std::string label, double value)
{
    LogEvent("custom_event", {{"category", std::move(category)},
                              {"action", std::move(action)},
                              {"label", std::move(label)},
                              {"value", value}});
}

void AppAnalyticsWrapper::TrackGenericEvent(std::string name)
{
    if (IsInitialized())
        LogEvent(std::move(name));
}

AppAnalytics::Parameters AppAnalyticsWrapper::AdUnitParameters(const ImpressionData& data)
{
    return {{"ad_platform", data.adPlatform},
            {"ad_source", data.adSource.value_or("")},
            {"ad_unit_name", data.adUnitName},
            {"ad_format", data.adFormat}};
}

void AppAnalyticsWrapper::TrackAdImpressionEvent(const AdReport& ad, int count, const ImpressionData* data)
{
    AppAnalytics::Parameters parameters = AdEvents::FinishedParameters(ad, count);
    if (data) {
        std::ranges::copy(AdUnitParameters(*data), std::back_inserter(parameters));
        parameters.push_back({"currency", "USD"});
        parameters.push_back({"revenue", data->value});
    }
    LogEvent("ad_finished", std::move(parameters));
    // Sends a second event when the count is a milestone: 20 adds "ad_finished_20", 21 adds
    // nothing.
    TrackAdImpressionMilestoneEvents(count);
}

void AppAnalyticsWrapper::TrackAdImpressionMilestoneEvents(int count)
{
    if (const auto milestone = AdEvents::Milestone(count))
        LogEvent(*milestone);
}

void AppAnalyticsWrapper::TrackAdImpressionDay(int day)
{
    LogEvent("ad_impression_day", {{"day", std::to_string(day)}});
}

void AppAnalyticsWrapper::TrackAdFirst24hImpressions(int days, int count)
{
    // Six ads on day 0 give "ad_finished_24h_6"; the same count on day 1 gives no event.
    if (const auto milestone = AdEvents::First24hMilestone(days, count))
        LogEvent(*milestone);
}

} // namespace Kivorra
