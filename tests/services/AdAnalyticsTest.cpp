/*
 * Checks which events the two analytics adapters send for finished ads and at start-up, under
 * various served settings. The test libraries write what they are sent to a shared log, each line
 * prefixed with the library's name, and the tests filter that log by prefix. Settings have to be
 * served before the services start, since the adapters take their keys and country rules from
 * them.
 */
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/adapters/AppAnalyticsWrapper.h"
#include "services/analytics/adapters/AttributionSdk.h"
#include "services/analytics/adapters/AttributionWrapper.h"
#include "tests/support/Services.h"

#include <fmt/format.h>

using namespace testing;
using Kivorra::AnalyticsHelper;
using Kivorra::AppAnalyticsWrapper;
using Kivorra::AttributionWrapper;
using Kivorra::ImpressionData;

namespace {

constexpr std::string_view kEverythingOn =
    R"("ga_disabled_countries": "us", "singular_api_key": "key", "singular_api_secret": "hush")";

class AdAnalyticsTest : public ServicesTest {
protected:
    void Configure(std::string_view fields)
    {
        // Doubled braces are literal ones for fmt, so the fields land inside the settings object.
        // The served country is DE, on which the country rules below depend.
        ServeConfig(fmt::format(R"({{"info": {{"country": "DE"}}, "settings": {{{}}}}})", fields));
    }
    /// What a library has been sent since the log was cleared.
    std::vector<std::string> Sent(const std::string& library) const
    {
        // The prefix is the name, a colon and a space, hence the 2 added to its length:
        // "Attribution: app_open" gives "app_open".
        std::vector<std::string> events;
        for (const std::string& line : logged)
            if (line.starts_with(library + ": "))
                events.push_back(line.substr(library.size() + 2));
        return events;
    }
    void ShowAd(int number, const ImpressionData* data = nullptr, int trackers = AnalyticsHelper::AllTrackers,
                const char* format = "video")
    {
        // The log is emptied first so that only this ad's events are seen, and the stored total is
        // set directly instead of finishing that many ads.
        logged.clear();
        Kivorra::SavedData::SetInt("total_ads_finished", number);
        AnalyticsHelper::TrackAdImpressions({.network = "Own", .format = format}, data, trackers);
    }
};

} // namespace

TEST_F(AdAnalyticsTest, BothAdaptersReportMilestonesAndThoseOfTheInstallDay)
{
    Configure(kEverythingOn);
    Start();
    Wait(1);
    const char* finished = "ad_finished, ad_network: Own, ad_type: video, finished_count: 10";
    ShowAd(10);
    EXPECT_THAT(Sent("App analytics"),
                ElementsAre(finished, "ad_finished_10", "ad_impression_day, day: 0", "ad_finished_24h_10"));
    EXPECT_THAT(Sent("Attribution"), ElementsAre(finished, "ad_finished_10", "ad_finished_24h_10"));
    // Eleven is no milestone, so only the plain ad_finished event remains, and it goes to the one
    // tracker asked for.
    ShowAd(11, nullptr, AnalyticsHelper::AttributionTracker);
    EXPECT_THAT(Sent("App analytics"), IsEmpty());
    EXPECT_THAT(Sent("Attribution"), SizeIs(1));
    // Ten would be a milestone, but an ad of the panel format is not reported at all.
    ShowAd(10, nullptr, AnalyticsHelper::AllTrackers, "panel");
    EXPECT_THAT(logged, IsEmpty());

    // The clock moves on by 25 hours in milliseconds: the day becomes 1, and the 24-hour milestone
    // is no longer sent.
    engine::Time::SetDeviceUtc(kNow + 25 * 3600 * 1000);
    ShowAd(10);
    EXPECT_THAT(Sent("App analytics"), ElementsAre(finished, "ad_finished_10", "ad_impression_day, day: 1"));
    EXPECT_THAT(Sent("Attribution"), ElementsAre(finished, "ad_finished_10"));

    // A known currency is put in upper case; an unknown or empty one is sent as USD.
    for (const auto& [currency, sent] : {std::pair("eur", "EUR"), {"XYZ", "USD"}, {"", "USD"}}) {
        const ImpressionData data{.adPlatform = "own", .adSource = "house", .currency = currency, .value = 0.5};
        ShowAd(11, &data);
        EXPECT_THAT(Sent("App analytics"), Contains(AllOf(StartsWith("ad_impression,"),
                                                          EndsWith(fmt::format("currency: {}, value: 0.5", sent)))));
        EXPECT_THAT(Sent("Attribution"), Contains(EndsWith("revenue: 0.5, network_name: house")));
    }
}

TEST_F(AdAnalyticsTest, AppAnalyticsHoldEventsBackUntilTheCountryRuleIsKnown)
{
    // With DE served, "us;fr" allows collecting and "us;de" forbids it, whatever the letter case.
    // The general switch wins over a harmless list, and having no list at all forbids collecting
    // too.
    const std::pair<const char*, bool> cases[] = {{R"("ga_disabled_countries": "us;fr")", true},
                                                  {R"("ga_disabled_countries": "us;de")", false},
                                                  {R"("ga_disabled_countries": "us", "ga_disabled": true)", false},
                                                  {"", false}};
    for (const auto& [fields, collects] : cases) {
        Configure(fields);
        Prepare();
        StartServices();
        // Tracked before the rule is known, so the event must be held: nothing is sent yet, and
        // later it goes out exactly once or not at all.
        AppAnalyticsWrapper::TrackEvent("play", "open", "box", 2);
        EXPECT_THAT(Sent("App analytics"), Not(Contains(StartsWith("custom_event"))));
        Wait(2);
        EXPECT_TRUE(AppAnalyticsWrapper::IsInitialized());
        EXPECT_THAT(
            Sent("App analytics"),
            Contains("custom_event, category: play, action: open, label: box, value: 2").Times(collects ? 1 : 0))
            << fields;
    }
}

TEST_F(AdAnalyticsTest, AttributionNeedsKeyAndSecretAndReportsTheFirstOpenOnce)
{
    Configure(kEverythingOn);
    Start();
    Wait(4);
    EXPECT_THAT(Sent("Attribution"), ElementsAre("app_open"));
    // The first open is reported some time between four and seven seconds after the start. That it
    // was sent outlives a restart, as the later wait of seven seconds shows.
    Wait(3);
    EXPECT_THAT(Sent("Attribution"), ElementsAre("app_open", "first_open"));
    EXPECT_THAT(logged, Each(Not(HasSubstr("hush"))));
    const auto& given = Kivorra::AttributionSdk::Instance()->GetSettings();
    EXPECT_TRUE(given.isUnder13 && given.limitDataSharing);
    Restart();
    Wait(7);
    EXPECT_THAT(Sent("Attribution"), ElementsAre("app_open"));

    // The key without its secret leaves the adapter uninitialised, so even a milestone sends
    // nothing.
    Configure(R"("singular_api_key": "key")");
    Restart();
    ShowAd(10);
    EXPECT_FALSE(AttributionWrapper::IsInitialized());
    EXPECT_THAT(Sent("Attribution"), IsEmpty());

    // Megabytes are divided by 1024 and rounded, halves to the even number: 1.5 and 2.5 both give
    // 2. 500 MB would round to 0 but is reported as 1.
    for (const auto& [megabytes, ram] : {std::pair(3500u, 3), {1536, 2}, {2560, 2}, {500, 1}})
        EXPECT_EQ(AttributionWrapper::MemoryInGigabytes(megabytes), ram);
}
