/*
 * Keeps running totals of the ads a player has seen and logs them at fixed marks of play time.
 * Totals from earlier runs come from one saved record, and the counters of AdServices supply this
 * run's share, so neither is complete without the other. Update retries Init until the saved data
 * is ready, then looks for a mark that is due.
 */
#include "services/ads/AdsPerMinuteTracker.h"

#include "engine/core/PerRun.h"
#include "services/ads/AdServices.h"
#include "services/analytics/AppAnalytics.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"

namespace Kivorra {

namespace {

constexpr const char* ADS_OVER_TIME_SAVEDATA_KEY = "AdsPerMinute";
constexpr int kMinutesToTrack[] = {30, 60, 120, 300};

struct AdsPerMinuteTrackerData {
    bool enabled = false;
    // The highest mark reported so far, in minutes; 0 before the first.
    int lastMinuteTracked = 0;
    // Totals of earlier runs
    int64_t totalInterstitials = 0;
    int64_t totalRewarded = 0;
    int64_t totalPlayable = 0;

    int64_t CurrentInterstitials() const
    {
        return totalInterstitials + AdServices::Shown().interstitials + AdServices::Shown().interstitialVideos;
    }
    int64_t CurrentRewarded() const { return totalRewarded + AdServices::Shown().rewardedVideos; }
    int64_t CurrentPlayables() const { return totalPlayable + AdServices::Shown().playables; }

    void Save() const
    {
        // The totals saved include this run. A record of "1|60|12|3|0" means enabled, reported up
        // to 60 minutes, 12 interstitials, 3 rewarded videos and no playables.
        SavedData::SetJSON(ADS_OVER_TIME_SAVEDATA_KEY,
                           fmt::format("{}|{}|{}|{}|{}", int(enabled), lastMinuteTracked, CurrentInterstitials(),
                                       CurrentRewarded(), CurrentPlayables()));
    }
    /// Nullopt if there is no record, or it is not five integers.
    static std::optional<AdsPerMinuteTrackerData> Load()
    {
        const std::string record = SavedData::GetJSON(ADS_OVER_TIME_SAVEDATA_KEY);
        std::vector<int> fields;
        for (const std::string_view text : TextUtils::Split(record, '|')) {
            const auto field = TextUtils::ParseInt(text);
            if (!field)
                return {};
            fields.push_back(*field);
        }
        if (fields.size() != 5)
            return {};
        return AdsPerMinuteTrackerData{fields[0] == 1, fields[1], fields[2], fields[3], fields[4]};
    }
};

struct TrackerState {
    bool initialized = false;
    std::optional<AdsPerMinuteTrackerData> data;
};
engine::PerRun<TrackerState> trackerState;

void Report(int minutes)
{
    AdsPerMinuteTrackerData& data = *trackerState->data;
    AppAnalytics::LogEvent(fmt::format("ads_in_{}_mins", minutes),
                           {{"rewardedWatched", data.CurrentRewarded()},
                            {"interstitialWatched", data.CurrentInterstitials()},
                            {"playableWatched", data.CurrentPlayables()}});
    // Must precede Save, or the record would let the same mark be reported again in the next run.
    data.lastMinuteTracked = minutes;
    data.Save();
}

} // namespace

void AdsPerMinuteTracker::Init()
{
    if (trackerState->initialized || !SavedData::Initialized())
        return;
    trackerState->initialized = true;
    if (SavedData::FirstRun()) {
        Logging::KivoLogger::Log("User first run, AdsPerMinuteTracker will be enabled.");
        trackerState->data = {.enabled = true};
    } else {
        // Without a readable record `data` stays empty, so tracking is off and nothing is written
        // on quit.
        trackerState->data = AdsPerMinuteTrackerData::Load();
    }
}

void AdsPerMinuteTracker::Update()
{
    if (!trackerState->initialized)
        return Init();
    if (!IsEnabled())
        return;
    // At most one mark is reported per call, lowest first. With 130 minutes played and none
    // reported, three calls report 30, 60 and 120.
    for (const int minutes : kMinutesToTrack)
        if (trackerState->data->lastMinuteTracked < minutes && SavedData::TotalPlayTime() / 60 >= minutes)
            return Report(minutes);
}

void AdsPerMinuteTracker::OnApplicationQuit()
{
    if (trackerState->data)
        trackerState->data->Save();
}

void AdsPerMinuteTracker::Reload()
{
    auto& data = trackerState->data = AdsPerMinuteTrackerData::Load();
    if (!data)
        return;
    // Its own totals are zero, so its sums are this run's counts alone. With 40 stored and 3 shown
    // so far, the total becomes 37: the sum is still 40, and the next ad makes it 41.
    const AdsPerMinuteTrackerData thisRun; // this run's ads so far belong to the previous record
    data->totalInterstitials -= thisRun.CurrentInterstitials();
    data->totalRewarded -= thisRun.CurrentRewarded();
    data->totalPlayable -= thisRun.CurrentPlayables();
}

bool AdsPerMinuteTracker::IsEnabled() { return trackerState->data && trackerState->data->enabled; }

} // namespace Kivorra
