/*
 * Plays whole ad sessions against two fake networks: a bridge that records what the in-house
 * network calls and keeps its callbacks, and a second service that the test completes by hand. A
 * test may serve a configuration, then starts the ads, reports events through the stored callbacks
 * and looks at the calls, the state and the results given to callers. Serving must come before
 * starting. Waits matter throughout, because loads, hold-backs and time-outs run on the game's
 * clock.
 */
#include "engine/sound/Sound.h"
#include "services/ads/AdServices.h"
#include "services/ads/kivoads/KivoAds.h"
#include "services/ads/units/InGameAdUnit.h"
#include "services/ads/units/PanelAdController.h"
#include "services/base/privacy/PrivacySettings.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace testing;

namespace {

/// Notes every call by name, a setting with its value, a group of callbacks with their number.
struct RecordingBridge final : INativeBridge {
// The name is turned into text, so the override made for SetDebugMode notes "SetDebugMode true"
// when it is called with true.
#define RECORD(name, Argument)                                                                                         \
    void name(Argument value) override { Note(#name, value); }
#define RECORD_CALL(name)                                                                                              \
    void name() override { calls.push_back(#name); }
    using INativeBridge::SetConversionModelUpdated;
    // clang-format off
    RECORD(InitNativeBridge, Text) RECORD(InitSharedData, Text) RECORD_CALL(Init) RECORD_CALL(TrackInstall)
    RECORD(SetInterstitialEventCallbacks, Callbacks) RECORD(SetInterstitialVideoEventCallbacks, Callbacks)
    RECORD(SetRewardedVideoEventCallbacks, Callbacks) RECORD(SetPlayableEventCallbacks, Callbacks)
    RECORD(SetPanelEventCallbacks, Callbacks) RECORD(SetConversionModelUpdated, const EventCallbackDelegate&)
    RECORD(SetMessageLoggedEventCallback, const EventCallbackDelegate&)
    RECORD_CALL(LoadRewardedVideo) RECORD_CALL(ShowRewardedVideo) RECORD_CALL(ShowCachedRewardedVideo)
    RECORD(HidePanel, bool) RECORD(AddFilter, Text) RECORD(SetDebugMode, bool)
    RECORD(SetCacheIdleTimeout, int) RECORD(SetCacheFailedTimeout, int)
    RECORD(SetCacheHandleTimeout, int) RECORD(SetConnectionTimeout, int)
    RECORD(SetVastUrl, Text) RECORD(SetCacheStaticLimit, int)
    RECORD(SetCacheVideoLimit, int) RECORD(SetCachePanelLimit, int)
    RECORD(SetCachedAdsQueueLimit, int) RECORD(SetAutoCacheStaticState, bool)
    RECORD(SetAutoCacheVideoState, bool) RECORD(SetAutoCachePanelState, bool)
    RECORD(SetCachedAdsQueueState, bool) RECORD(SetInstallTrackingUrl, Text)
    RECORD(SetCloseableVideo, bool) RECORD(InterstitialVideoDuration, int)
    RECORD(SetSingularEnabled, bool) RECORD(SetCampaignCappingState, bool)
    RECORD(SetCreativeCappingState, bool) RECORD(SetGameCappingState, bool)
    RECORD(SetCampaignInRowCappingState, bool) RECORD(SetCreativeInRowCappingState, bool)
    RECORD(SetGameInRowCappingState, bool) RECORD(SetCampaignMaxLoadsCappingState, bool)
    RECORD(SetCreativeMaxLoadsCappingState, bool) RECORD(SetGameMaxLoadsCappingState, bool)
    RECORD(SetCampaignsCappedByAdType, bool) RECORD(SetCreativeCappedByAdType, bool)
    RECORD(SetGamesCappedByAdType, bool) RECORD(SetCampaignsInRowLimit, int)
    RECORD(SetCreativeInRowLimit, int) RECORD(SetGameInRowLimit, int)
    RECORD(SetCappingPerCampaign, int) RECORD(SetCappingPerCreative, int)
    RECORD(SetCappingPerGame, int) RECORD(SetInstalledAppTracking, bool)
        // clang-format on
        void ShowPanel(bool, AdOffset offset) override
    {
        // Only the vertical offset is noted; the flag and the horizontal offset are dropped.
        Note("ShowPanel", offset.y);
    }

    void Note(std::string_view name, const auto& value) { calls.push_back(fmt::format("{} {}", name, value)); }
    // A lone callback is wrapped in a vector to take the same path as a group, so it is noted with
    // the number 1 and stored too.
    void Note(std::string_view name, const EventCallbackDelegate& one) { Note(name, std::vector{one}); }
    void Note(std::string_view name, Callbacks group)
    {
        Note(name, group.size());
        // Appending keeps the order of registration, which makes the index equal to the event id.
        // Groups of 7 and 8 come before the rewarded video's, for instance, so its ids begin at
        // 15. Registering the groups in another order would make Report call the wrong callbacks.
        callbacks.insert(callbacks.end(), group.begin(), group.end());
    }

    std::vector<std::string> calls;
    std::vector<EventCallbackDelegate> callbacks; // up to the panel's, by event id
};

/// A second network whose units are always loaded, and whose shows last until the test ends them.
struct OtherNetwork final : AdService {
    explicit OtherNetwork(int id) : AdService(id) {}
    void Init() override { SetState(State::Enabled); }
    void Update() override {}
    bool LoadAd(const std::shared_ptr<AdData>& ad, const AdPreferences&) override { return ad->SetLoaded(), true; }
    bool ShowAd(const std::shared_ptr<AdData>& ad) override
    {
        // The state changes before the base class handles the show, whose answer is what the comma
        // expression returns. Nothing here leaves that state until a test calls AdCompleted.
        return SetState(State::ShowingAd), AdService::ShowAd(ad);
    }
    using AdService::AdCompleted;
};

class AdsTest : public ServicesTest {
protected:
    using enum KivoAdsEvent::EventId;

    // Prepares and starts the services with both fake networks in place. A second call in the same
    // test points the two members at new fakes, so calls recorded earlier are no longer reachable
    // through them.
    void StartAds(const std::function<void()>& beforeStart = [] {})
    {
        Prepare();
        auto recording = std::make_unique<RecordingBridge>();
        // The plain pointer is taken before ownership moves to KivoAds; reading it from the
        // unique_ptr afterwards would give null.
        bridge = recording.get();
        KivoAds::SetBridge(std::move(recording));
        auto network = std::make_unique<OtherNetwork>(5);
        other = network.get();
        AdServices::RegisterAdService(std::move(network));
        // The hook runs when both networks are in place but the services have not started, for
        // things that must precede the start, such as an early filter or a consent screen.
        beforeStart();
        StartServices();
        Wait(0.2);
    }
    // Serves a configuration with four networks, of which 33 has no settings. The extra settings
    // are pasted in front of "ads_enabled", so a text that is not empty must end with a comma. The
    // ads are pasted into an array and need commas only between them.
    void ServeAds(std::string_view ads, std::string_view moreSettings = "")
    {
        ServeConfig(fmt::format(R"({{"info": {{"country": "DE"}},
            "settings": {{{}"ads_enabled": true, "rewarded_ads_enabled": true}},
            "ad_networks": [{{"ad_network_id": 17, "title": "Own", "settings": {{"enabled": true, "max_rewarded_video_attempts": 2}}}},
                            {{"ad_network_id": 5, "settings": {{"enabled": true, "allow_no_comp": true}}}},
                            {{"ad_network_id": 9, "settings": {{"enabled": true}}}}, {{"ad_network_id": 33}}],
            "ads": [{}]}})",
                                moreSettings, ads));
    }
    // Calls the stored callback of each event in turn and lets 0.1 s pass after it, so that one
    // event can take effect before the next. An id beyond the stored callbacks throws.
    void Report(std::initializer_list<KivoAdsEvent::EventId> ids, const std::string& message = {}) const
    {
        for (const KivoAdsEvent::EventId id : ids) {
            bridge->callbacks.at(size_t(id))(message);
            Wait(0.1);
        }
    }
    // The return value only tells whether a show began. How it ended is added to the results
    // later, in the order in which shows are answered, which need not be the order of the calls.
    bool Show(AdLocationKeyword keyword = "watch_ad_button")
    {
        return AdServices::ShowAd(keyword, [this](bool completed) { results.push_back(completed); });
    }

    RecordingBridge* bridge = nullptr;
    OtherNetwork* other = nullptr;
    std::vector<bool> results;
};

std::string Video(int network, int priority = 0)
{
    return fmt::format(R"({{"ad_network_id": {}, "priority": {}, "type": "video", "enabled": true}})", network,
                       priority);
}

// Takes the ads as raw JSON, so callers join several with commas themselves.
std::string WatchAdButton(const std::string& ads) { return R"({"keyword": "watch_ad_button", "ad": [)" + ads + "]}"; }

} // namespace

TEST_F(AdsTest, TheInHouseNetworkIsStartedInOrder)
{
    // The filter is given before the bridge exists for the services; the expected calls show it
    // being passed on right after Init.
    StartAds([] { KivoAds::AddFilter("early"); });
    const std::vector<std::string>& calls = bridge->calls;
    // The slice below starts at 46 and takes two entries, so it needs at least 48 calls; the
    // assertion stops the test before a shorter list could be read out of range.
    ASSERT_GT(calls.size(), 48u);
    EXPECT_THAT(std::span(calls).first(11),
                ElementsAre("InitNativeBridge Kivorra", "SetInterstitialEventCallbacks 7",
                            "SetInterstitialVideoEventCallbacks 8", "SetRewardedVideoEventCallbacks 8",
                            "SetPlayableEventCallbacks 8", "SetPanelEventCallbacks 5", "SetConversionModelUpdated 1",
                            "SetMessageLoggedEventCallback 1", "Init", "AddFilter early", "SetDebugMode false"));
    // SetDebugMode has index 10 and is the first of the settings. Another 36 lead to the last one,
    // at 46, and the install is tracked only after that.
    EXPECT_THAT(std::span(calls).subspan(10 + 36, 2), ElementsAre("SetInstalledAppTracking true", "TrackInstall"));

    // Saved values outlive the restart: the second run starts in debug mode and does not track the
    // install again.
    SavedData::SetInt("SDKDebugging_KivoAds_enabled", 1);
    Quit();
    StartAds();
    EXPECT_THAT(bridge->calls, AllOf(Contains("SetDebugMode true"), Not(Contains("TrackInstall"))));
}

TEST_F(AdsTest, ARewardedVideoPaysOutOnceAndOnlyWhenCompleted)
{
    StartAds();
    EXPECT_FALSE(Show());
    Report({REWARDED_VIDEO_LOADED});
    ASSERT_TRUE(Show());
    EXPECT_EQ(bridge->calls.back(), "ShowRewardedVideo");
    // Neither an error of another ad kind nor a time-out of the next load may end the running
    // show, so the state stays and the sound remains off.
    Report({REWARDED_VIDEO_OPENED, INTERSTITIAL_ERROR});
    Report({REWARDED_VIDEO_ERROR}, "a TIMEOUT_ERROR of the next load");
    EXPECT_EQ(AdServices::GetState(), AdServices::State::ShowingAd);
    EXPECT_EQ(engine::Sound::MasterVolume(), 0);
    // The second closing event must not answer the caller again: three events give a single
    // result.
    Report({REWARDED_VIDEO_COMPLETED, REWARDED_VIDEO_CLOSED, REWARDED_VIDEO_CLOSED});
    EXPECT_THAT(results, ElementsAre(true));
    EXPECT_EQ(engine::Sound::MasterVolume(), 1);
    // With no ad on screen the game's own mute switch alone decides the volume.
    for (const bool muted : {true, false}) {
        AdServices::SetGameSoundsMuted(muted);
        Wait(0.1);
        EXPECT_EQ(engine::Sound::MasterVolume(), muted ? 0 : 1);
    }

    KivoAds::Receive("OnInterstitialVideoCachedCallback", ""); // the two video kinds share a pool
    // A video that closes or fails without a completed event pays nothing, so these two rounds add
    // two false results.
    for (const KivoAdsEvent::EventId end : {REWARDED_VIDEO_CLOSED, REWARDED_VIDEO_ERROR}) {
        ASSERT_TRUE(Show());
        EXPECT_EQ(bridge->calls.back(), "ShowCachedRewardedVideo");
        Report({REWARDED_VIDEO_OPENED, end});
    }
    ASSERT_TRUE(Show());
    // When the bridge stays silent after the call to show, the show ends by itself within this
    // time and counts as completed.
    Wait(5.2); // no end is reported
    EXPECT_THAT(results, ElementsAre(true, false, false, true));
    // The total is not the number of rewards: four shows have begun, two were paid, and three
    // count as finished.
    EXPECT_EQ(SavedData::GetInt("total_ads_finished"), 3);
}

TEST_F(AdsTest, ForcedLocationsWaitAfterTheStartAndAfterEachAd)
{
    StartAds();
    Report({INTERSTITIAL_LOADED, PANEL_LOADED});
    // Looks one second before the limit and half a second after it. The reports made beforehand
    // add a few tenths: for 60 the checks fall at about 59.4 and 60.9 seconds. The start panel is
    // not held back, which shows that an ad is ready and only the waiting blocks the other
    // location.
    const auto expectHoldBack = [](double seconds) {
        Wait(seconds - 1, 0.25);
        EXPECT_FALSE(AdServices::CanShowAd("between_scenes"));
        EXPECT_TRUE(AdServices::CanShowAd("start_panel"));
        Wait(1.5, 0.25);
        EXPECT_TRUE(AdServices::CanShowAd("between_scenes"));
    };
    expectHoldBack(60);
    ASSERT_TRUE(Show("between_scenes"));
    // The next interstitial is loaded at once, so that the 90 seconds after an ad are the only
    // thing that can hold the location back.
    Report({INTERSTITIAL_OPENED, INTERSTITIAL_CLOSED, INTERSTITIAL_LOADED});
    expectHoldBack(90);
    EXPECT_THAT(results, ElementsAre(true));
}

TEST_F(AdsTest, LoadsTimeOutBackOffAndStopAtTheLimit)
{
    ServeAds(WatchAdButton(Video(17)));
    StartAds();
    const auto loads = [&] { return std::ranges::count(bridge->calls, "LoadRewardedVideo"); };
    // With the 0.2 s spent in StartAds this is 12.7 s, just short of the 13 needed; the extra
    // second below reaches 13.7 and finds the second load.
    Wait(12.5); // ten seconds of time-out, three of waiting
    EXPECT_EQ(loads(), 1);
    Wait(1);
    EXPECT_EQ(loads(), 2);
    // The configuration allows two attempts for this network. The unfilled answer uses up the
    // second, so even a minute later there is no third.
    Report({REWARDED_VIDEO_NOFILL});
    Wait(60, 0.25);
    EXPECT_EQ(loads(), 2);
}

TEST_F(AdsTest, APreferredNetworkGoesFirstOnceAndThenPriorityDecides)
{
    // By priority alone network 17 would go first, as 1 comes before 2. The list of preferred
    // networks puts 5 ahead of it, but for one show only.
    ServeAds(WatchAdButton(Video(5, 2) + "," + Video(17, 1)),
             R"("ad_priorities": [{"type": "video", "ad_networks": [5]}],)");
    StartAds();
    // Both networks now have a loaded video, so the choice depends on the rules and not on what is
    // available.
    Report({REWARDED_VIDEO_LOADED});
    ASSERT_TRUE(Show());
    EXPECT_EQ(other->GetState(), AdService::State::ShowingAd);
    other->AdCompleted(true);
    Wait(0.1);
    ASSERT_TRUE(Show());
    EXPECT_EQ(bridge->calls.back(), "ShowRewardedVideo");
}

TEST_F(AdsTest, AShowThatTimedOutStillPaysOut)
{
    // Network 5 has the lower number and takes the first show, which it leaves open until the test
    // completes it.
    ServeAds(WatchAdButton(Video(5, 1) + "," + Video(17, 2)));
    StartAds();
    ASSERT_TRUE(Show());
    // After a minute without an end the services are free for other shows, but the first caller
    // has not been answered yet.
    Wait(61, 0.25);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::Enabled);
    Report({REWARDED_VIDEO_LOADED});
    ASSERT_TRUE(Show());       // must not displace the first caller
    other->AdCompleted(false); // but it has outlasted the reward time
    Wait(0.2);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::ShowingAd);
    Report({REWARDED_VIDEO_CLOSED});
    // The first caller is paid despite the false, for the length of its show. The second, whose
    // video closed without being completed, gets false; each answer reaches its own caller.
    EXPECT_THAT(results, ElementsAre(true, false));
}

TEST_F(AdsTest, AdsWaitForAConsentScreenAndOlderPlayersGetOnlyNetworksThatAllowThem)
{
    ServeAds(WatchAdButton(Video(17) + "," + Video(5)));
    // The wait has to be requested before the services start, or they would not stop at the
    // consent screen.
    StartAds([] { PrivacySettings::WaitForPrivacySettings(true, false); });
    PrivacySettings::SetAgeOverKidsProtectionLimit(true);
    PrivacySettings::PrivacySettingsCollected();
    Wait(1);
    // Having the settings collected is not enough; the ads stay in this state until the start is
    // unlocked as well.
    EXPECT_EQ(AdServices::GetState(), AdServices::State::WaitingForPrivacySettings);
    PrivacySettings::UnlockPrivacyInit();
    Wait(0.2);
    EXPECT_TRUE(AdServices::CanShowAd("watch_ad_button"));
    // Only network 5 carries "allow_no_comp", so the ad on offer is its own. The in-house network
    // is not even initialised: its bridge has received no call.
    EXPECT_THAT(bridge->calls, IsEmpty());
}

TEST_F(AdsTest, TheValidPartsOfAMalformedConfigurationStillWork)
{
    // The first location has an unknown ad type, a null and a number; the second has an ad without
    // "enabled". The third mixes entries that cannot be shown with a good one at the end, which
    // must still be found.
    ServeAds(R"({"keyword": "novel", "ad": [{"ad_network_id": 17, "type": "hologram", "enabled": true}, null, 7]},
                {"keyword": "reward_coins", "ad": [{"ad_network_id": 17, "type": "video"}]},)" +
             WatchAdButton(Video(9) + "," + Video(33) + R"(, {"type": "video", "enabled": true},)" + Video(17)));
    StartAds();
    Report({REWARDED_VIDEO_LOADED});
    EXPECT_EQ(AdServices::UniqueAds().size(), 2u);
    // The operands are evaluated from the left until one is true, so all three locations are tried
    // only if none of them shows an ad.
    EXPECT_FALSE(Show("novel") || Show("unknown") || Show("reward_coins"));
    // The message must appear once, not again for each further request.
    EXPECT_THAT(logged, Contains(HasSubstr("does not contain any enabled ads for 'reward_coins'")).Times(1));
    EXPECT_TRUE(Show());

    EXPECT_EQ(ConversionModel::FromJson("<html>"), std::nullopt);
    // An escaped quote and levels with only one of their fields must survive reading. Writing the
    // model out and reading it back has to give an equal one, so ToString must escape the quote
    // again.
    const auto model = ConversionModel::FromJson(R"({"ad_type": "a\"b", "levels": [{"link": "x"}, {"keyword": "y"}]})");
    EXPECT_EQ(model.value().levels.size(), 2u);
    EXPECT_EQ(ConversionModel::FromJson(model->ToString()), model);
}

TEST_F(AdsTest, AShowIsReportedWithTheRateOfThePlayersCountry)
{
    // The served country DE is matched inside "fr;de" regardless of case, and its rate of 0.25
    // wins over the 0.5 for ALL, although ALL is listed first.
    ServeAds(WatchAdButton(Video(17)), R"("ad_rates_by_ad_network": [{"ad_service_id": 17, "rates_by_country": [
        {"country": "ALL", "video": 0.5}, {"country": "fr;de", "video": 0.25}]}],)");
    Set("analyticsConfig", server.Url("/rules?"));
    server.Answer("/events", "ok");
    server.Answer("/rules",
                  fmt::format(R"({{"trackingEndpoint": "{}", "defaultEventsEnabled": true, "maxSessionLength": 99,
        "defaultEvents": [{{"ev": "ad_impression", "en": true, "mts": -1, "mp": -1, "p": 1}}]}})",
                              server.Url("/events")));
    StartAds();
    // Leaves time for the rules to be fetched from the test server before the ad event arises.
    Wait(1.2);
    Report({REWARDED_VIDEO_LOADED});
    ASSERT_TRUE(Show());
    // The impression is sent once the video has opened; the show does not have to finish first.
    Report({REWARDED_VIDEO_OPENED});
    EXPECT_THAT(
        server.Requests("/events").at(0).body,
        HasSubstr(
            R"({"n":"Own","f":"video","i":"1","t":"1","st":"1","tt":"1","l":"watch_ad_button","r":"0.25","c":"USD"})"));
}

TEST_F(AdsTest, APanelControllerAsksUntilAPanelIsReadyAndHidesItWhenItGoes)
{
    StartAds();
    AdServices::SetPanelAdOffset({12, -30});
    engine::Object& object = engine::NewObject("Panel");
    object.Add<PanelAdController>();
    Wait(1);
    // Drops the calls made during the start, so that the final list holds just the showing and the
    // hiding.
    bridge->calls.clear();
    Report({PANEL_LOADED});
    Wait(1);
    // A visible panel does not count as a running show, so other ads remain possible.
    EXPECT_EQ(AdServices::GetState(), AdServices::State::Enabled);
    // Destroying the controller's object is what hides the panel; nothing else in the test asks
    // for it.
    engine::DestroyNow(object);
    EXPECT_THAT(bridge->calls, ElementsAre("ShowPanel -30", "HidePanel false"));
}

TEST_F(AdsTest, AnInGameUnitIsKnownWhileItIsOnAndTakesClicksWhileItMay)
{
    StartAds();
    engine::Object& object = engine::NewObject("Billboard");
    auto& unit = object.Add<InGameAdUnit>();
    auto& handler = engine::NewObject("Area", &object).Add<InGameAdUnitClickHandler>();
    int interactions = 0;
    unit.InteractEvent.Add(&listener, [&](InGameAdUnit&) { ++interactions; });
    handler.PointerClick({});
    // The first click is counted, the one after this is not, which leaves the count at 1.
    unit.SetHandleClick(false);
    handler.PointerClick({});
    EXPECT_EQ(interactions, 1);
    EXPECT_EQ(AdServices::GetInGameAdUnits().size(), 1u);
    // Deactivating the object is enough to remove its unit from the list; it need not be
    // destroyed.
    object.SetActive(false);
    EXPECT_THAT(AdServices::GetInGameAdUnits(), IsEmpty());
}

TEST_F(AdsTest, AdsPerMinuteMarksAreReportedOnceWithTheCountsOfAllRuns)
{
    // Removes all other lines from the shared log itself, not from a copy, and returns what is
    // left.
    const auto marks = [&] {
        std::erase_if(logged, [](const std::string& line) { return !line.starts_with("App analytics: ads_in"); });
        return logged;
    };
    const auto restartWith = [&](const char* record) {
        // The frame loop quits before the record is written, so that anything the old run stores
        // on its way out cannot replace it. The new run then starts with this record.
        engine::Frame::Quit();
        SavedData::SetJSON("AdsPerMinute", record);
        Quit();
        Start();
    };
    ServeAds("", R"("ga_disabled_countries": "us", )"); // app analytics collect only with such a list
    Start();
    Wait(31 * 60, 0.3);
    EXPECT_THAT(marks(), ElementsAre(HasSubstr("ads_in_30_mins")));
    // The mark reached in the first run is remembered and must not be reported again after a
    // restart.
    Restart();
    EXPECT_THAT(marks(), IsEmpty());
    // The last three numbers are the interstitial, rewarded and playable counts, so 4, 2 and 0
    // come out as rewarded 2, interstitial 4 and playable 0.
    restartWith("1|0|4|2|0");
    EXPECT_THAT(marks(), ElementsAre(EndsWith("rewardedWatched: 2, interstitialWatched: 4, playableWatched: 0")));
    // A record that is cut short and holds a letter must not lead to a report.
    restartWith("1|0|x");
    EXPECT_THAT(marks(), IsEmpty());
}
