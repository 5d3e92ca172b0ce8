/*
 * Connects the app's events to AttributionSdk once the configuration has loaded. AddInitEvent
 * subscribes to the configuration event, whose handler passes key and secret to Init; Init starts
 * the library and stores it in the shared `attribution` state. That stored reference is the switch
 * for the rest: until it is set, the tracking methods send nothing. Update holds back the
 * first_open event on a first run and then turns itself off.
 */
#include "services/analytics/adapters/AttributionWrapper.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Device.h"
#include "engine/time/Time.h"
#include "services/analytics/adapters/AdEvents.h"
#include "services/analytics/adapters/AttributionSdk.h"
#include "services/base/SavedData.h"
#include "services/base/config/AppConfig.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Kivorra {

namespace {

constexpr int kSessionTimeout = 43'200; // seconds

struct AttributionState {
    engine::Ref<AttributionSdk> sdk; // null until it has been started
    bool isFirstOpenTracked = false;
};
engine::PerRun<AttributionState> attribution;

void OnConfigInitialized()
{
    // Unsubscribes first, so a later load of the configuration does not come back here.
    AppConfig::OnConfigInitialized().Remove(&OnConfigInitialized);
    AttributionWrapper::Init(AppConfig::Settings().singular_api_key, AppConfig::Settings().singular_api_secret);
}

void OnConversionValueUpdated(int value) { engine::LogInfo("Attribution updated conversion value to {}", value); }

} // namespace

void AttributionWrapper::AddInitEvent() { AppConfig::OnConfigInitialized().Add(&OnConfigInitialized); }

bool AttributionWrapper::IsInitialized() { return static_cast<bool>(attribution->sdk); }

int AttributionWrapper::MemoryInGigabytes(uint64_t megabytes)
{
    // Under the default rounding mode 2560 MB is 2.5 and gives 2, 3584 MB is 3.5 and gives 4, and
    // 400 MB rounds to 0 and is raised to 1.
    return std::max(static_cast<int>(std::nearbyint(double(megabytes) / 1024)), 1);
}

void AttributionWrapper::Init(const std::string& key, const std::string& secret)
{
    // A repeated call after a successful start does nothing, so the listener below is added only
    // once.
    if (IsInitialized())
        return;
    AttributionSdk* sdk = AttributionSdk::Instance();
    if (!sdk)
        return engine::LogError("AttributionWrapper:Init: Attribution SDK instance is null");
    if (key.empty() || secret.empty())
        return sdk->StopAllTracking();

    // The shift by 20 divides the bytes by 1,048,576, which gives the megabytes that
    // MemoryInGigabytes takes.
    const int ram = MemoryInGigabytes(engine::Device::SystemMemoryBytes() >> 20);
    sdk->OnConversionValueUpdated.Add(&OnConversionValueUpdated);
    sdk->Start({.apiKey = key,
                .apiSecret = secret,
                .sessionTimeout = kSessionTimeout,
                .globalProperties = {{"ram", std::to_string(ram)}},
                .limitDataSharing = true,
                .isUnder13 = true});
    // Must come before AppOpenEvent, because TrackEvent drops events while this is null.
    attribution->sdk = sdk;
    engine::LogInfo("Attribution initialized");
    AppOpenEvent();
}

void AttributionWrapper::Update()
{
    if (!IsInitialized())
        return;
    // The countdown begins only after a successful Init, as earlier frames return above. Once it
    // is below 0 the event is sent and marked as tracked, and the next frame ends the updates. On
    // later runs the first frame after the start ends them.
    if (attribution->isFirstOpenTracked || !SavedData::FirstRun())
        SetFrames(false);
    else if (firstOpenTimeout < 0)
        FirstAppOpenEvent();
    else
        firstOpenTimeout -= engine::Time::Delta();
}

void AttributionWrapper::FirstAppOpenEvent()
{
    if (!IsInitialized())
        return;
    TrackEvent("first_open");
    attribution->isFirstOpenTracked = true;
}

void AttributionWrapper::TrackEvent(std::string_view name)
{
    if (IsInitialized())
        attribution->sdk->Event(name);
}

void AttributionWrapper::TrackAdImpressionEvent(const AdReport& ad, int count)
{
    if (!IsInitialized())
        return;
    attribution->sdk->Event("ad_finished", AdEvents::FinishedParameters(ad, count));
    TrackAdImpressionMilestoneEvents(count);
}

void AttributionWrapper::TrackAdImpressionMilestoneEvents(int count)
{
    if (const auto milestone = AdEvents::Milestone(count))
        TrackEvent(*milestone);
}

void AttributionWrapper::TrackAdFirst24hImpressions(int days, int count)
{
    if (const auto milestone = AdEvents::First24hMilestone(days, count))
        TrackEvent(*milestone);
}

void AttributionWrapper::TrackAdRevenue(const ImpressionData& data)
{
    if (!IsInitialized())
        return;
    AppAnalytics::Parameters report{
        {"ad_platform", data.adPlatform}, {"currency", data.currency}, {"revenue", data.value}};
    // Only texts that are not empty are reported; an absent adSource becomes empty and is skipped
    // too. The first entry names std::pair so that the element type can be deduced for the braced
    // entries after it.
    for (const auto& [name, text] : {std::pair{"ad_unit_id", data.adUnitId},
                                     {"ad_unit_name", data.adUnitName},
                                     {"impression_id", data.impressionId},
                                     {"network_name", data.adSource.value_or("")},
                                     {"placement_name", data.adPlacement},
                                     {"ad_type", data.adFormat}})
        if (!text.empty())
            report.push_back({name, text});
    attribution->sdk->AdRevenue(report);
}

} // namespace Kivorra
