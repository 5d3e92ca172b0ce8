/*
 * Runs the analytics client against a local test server, where /rules hands out the configuration
 * and /events takes the posts. A test serves rules, starts the services and tracks events, then
 * compares the bodies the server received and the codes gathered in `results`. Rules have to be in
 * place before the start, because the client fetches them then. Posts and callbacks come while
 * Wait runs, so checks on them follow a wait. The test at the end needs no server and only sorts
 * devices into types.
 */
#include "engine/input/Touches.h"
#include "engine/reflection/Records.h"
#include "services/analytics/RuvuDiver.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/analytics/client/InstallIdentity.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/SystemUtils.h"
#include "services/base/config/AppConfigAds.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace Kivorra::RuvuDiverPackage;
using namespace testing;

namespace {

// Gives one entry of "defaultEvents". As the first of two equal keys counts, `differences` can
// override a member that follows: with "ev": "other" the rule is for "other", whatever `name`
// says. Passing `differences` also drops the default empty "pr".
std::string Rule(std::string_view name, std::string_view differences = R"("pr": [])")
{
    return fmt::format(R"({{{}, "ev": "{}", "en": true, "mts": -1, "mp": -1, "p": 1}})", differences, name);
}

class AnalyticsClientTest : public ServicesTest {
protected:
    AnalyticsClientTest()
    {
        // The address ends in "bundle=" because the client appends the bundle id and its further
        // parameters to it.
        Set("analyticsConfig", server.Url("/rules?bundle="));
        server.Answer("/events", "ok");
    }
    /// Of two members with one key the first counts, so `differences` come first.
    void ServeRules(const std::string& rules, std::string_view differences = R"("platformId": 3)")
    {
        // The doubled braces are literal ones for fmt. `differences` is followed by a comma, so it
        // has to hold at least one member, which is why the default is not empty.
        server.Answer("/rules", fmt::format(R"({{{}, "trackingEndpoint": "{}", "country": "DE", "timestamp": 5000,
            "defaultEventsEnabled": true, "customEventsEnabled": true, "maxSessionLength": 1000,
            "defaultEvents": [{}]}})",
                                            differences, server.Url("/events"), rules));
    }
    // Restart also serves for a first start, and it keeps what is saved on the device. A test can
    // therefore call this several times, or save values beforehand for the client to find.
    void StartClient(const std::string& rules, std::string_view differences = R"("platformId": 3)")
    {
        ServeRules(rules, differences);
        Restart();
        Wait(1); // for the device id
    }
    // The event name comes last since nearly all tests use "play". The served rules need a rule of
    // that name, or the event is refused with code 4.
    void Track(const std::string& label, std::optional<double> value = {}, const std::string& name = "play")
    {
        RuvuDiver::TrackEvent(name, "", "", label, value, [this](int result) { results.push_back(result); });
    }
    void TrackAndWait(const std::string& label, double seconds = 0.1)
    {
        Track(label);
        Wait(seconds);
    }
    std::string LastBody() const
    {
        const auto posts = server.Requests("/events");
        return posts.empty() ? "" : posts.back().body;
    }
    /// For each post, one member of its records or of their parameters, joined by blanks.
    std::vector<std::string> Posted(std::string_view key) const
    {
        std::vector<std::string> posts;
        for (const auto& post : server.Requests("/events")) {
            const auto body = std::get<engine::Document>(engine::Document::Parse(post.body));
            std::string& joined = posts.emplace_back();
            // A key is looked up in the parameters "ep" first, and the record's own member is the
            // fallback. So "t" gives the parameter of a ping but the event time of a record
            // without such a parameter.
            for (const engine::Node record : body.Root()["records"])
                joined += (joined.empty() ? "" : " ") +
                          std::string(record["value"]["ep"][key].Text(record["value"][key].Text()));
        }
        return posts;
    }

    std::vector<int> results;
};

} // namespace

TEST_F(AnalyticsClientTest, APostHasTheWireFormat)
{
    // JSON decoding turns the schema into {\"v\":1}, with its backslashes, and the post carries
    // exactly these characters. The client must paste the text in as it is, since escaping it
    // again would double the backslashes.
    ServeRules(Rule("play"), R"("value_schema": "{\\\"v\\\":1}", "country": "")");
    Start();
    Wait(1);
    RuvuDiver::TrackEvent("play", "say \"hi\"\\", "", "line\nbreak");
    Wait(0.1);
    EXPECT_THAT(server.Requests("/rules").at(0).target,
                StartsWith("/rules?bundle=com.kivorra.vidorudivode.free&app_id=999&platform=linux&cl="));
    EXPECT_EQ(server.Requests("/events").at(0).headers.at("Content-Type"), "application/json");
    EXPECT_EQ(
        LastBody(),
        fmt::format(R"({{"value_schema": "{{\"v\":1}}","records": [{{"value":{{"ev":"play","t":"6400","it":"5000",)"
                    R"("uid":"{}","sn":"1","aid":"999","av":"{}","c":"","p":"0","did":"DummyDeviceId",)"
                    R"("tpmaj":"2","tpmin":"1","abid":"1","abv":"{}","dt":"desktop",)"
                    R"("ep":{{"c":"say \"hi\"\\","l":"line\nbreak"}}}}}}]}})",
                    InstallIdentity::UserID(), SystemUtils::ConvertVersionStringToCode(SystemUtils::GetVersion()),
                    SavedData::GetInt("ab_test_variant_id")));
}

TEST_F(AnalyticsClientTest, UnknownPartsOfTheCampaignAreLeftOut)
{
    // The first start makes SavedData usable, and the restart in StartClient then lets the client
    // read the stored referrer. Only "source" has text, so "ists" is the one campaign member
    // between "tpmin" and "abid".
    Start();
    SavedData::SetJSON("install_referrer_json", R"({"name": "", "medium": "", "source": "store"})");
    StartClient(Rule("play"));
    TrackAndWait("");
    EXPECT_THAT(LastBody(), HasSubstr(R"("tpmin":"1","ists":"store","abid")"));
}

TEST_F(AnalyticsClientTest, TheNewestHundredWaitingEventsGoInOnePostAndFailedOnesWithTheNext)
{
    // There is no wait between the start and the loop, so all 150 events have to queue. The newest
    // hundred are numbers 51 to 150, and the fifty dropped ones get no callback.
    ServeRules(Rule("play"));
    Start();
    for (int i = 1; i <= 150; ++i)
        Track(std::to_string(i));
    Wait(1);
    EXPECT_THAT(LastBody(), StartsWith(R"({"records": [{"value":{"ev":)"));
    EXPECT_EQ(std::exchange(results, {}).size(), 100u);

    TrackAndWait("alone");
    server.Answer("/login", "Welcome to our Wi-Fi");
    // The redirect leads to a page that answers normally, as a Wi-Fi login does. Following it and
    // taking that answer for success would lose the event; the expected code is 10 instead.
    server.Answer("/events", {.status = 302, .headers = {{"Location", server.Url("/login")}}});
    TrackAndWait("failed");
    server.Answer("/events", "ok");
    TrackAndWait("next");
    // "failed" is posted again together with "next", but its callback ran only once, with 10.
    // Hence three codes for three events, although four posts were made.
    EXPECT_THAT(Posted("l"),
                ElementsAre(AllOf(StartsWith("51 52 "), EndsWith(" 150")), "alone", "failed", "failed next"));
    EXPECT_THAT(results, ElementsAre(0, 10, 0));
}

TEST_F(AnalyticsClientTest, EachRefusalHasItsCode)
{
    // Each case changes one member of the document or of the rule and leaves the rest permissive.
    // Two events are sent because some limits let the first pass: "mts": 1 gives 0 and then 7.
    struct Case {
        const char* document;
        const char* rule;
        std::vector<int> results; // of two events
    };
    for (const Case& c :
         {Case{R"("maxSessionLength": 0.5)", R"("en": true)", {2, 2}},
          Case{R"("customEventsEnabled": false)", R"("en": true)", {3, 3}},
          Case{R"("platformId": 3)", R"("ev": "other")", {4, 4}}, Case{R"("platformId": 3)", R"("en": false)", {5, 5}},
          Case{R"("platformId": 3)", R"("p": 0)", {6, 6}}, Case{R"("platformId": 3)", R"("mts": 0)", {7, 7}},
          Case{R"("platformId": 3)", R"("mts": 1)", {0, 7}}, Case{R"("platformId": 3)", R"("mp": 0)", {9, 9}}}) {
        StartClient(Rule("play", c.rule), c.document);
        TrackAndWait("first");
        TrackAndWait("second");
        EXPECT_EQ(std::exchange(results, {}), c.results) << c.document << c.rule;
    }
}

TEST_F(AnalyticsClientTest, TooManyEventsWithinTheWindowBanTheirRule)
{
    StartClient(Rule("play"),
                R"("eventThrottlingEnabled": true, "eventThrottlingWindow": 10, "eventThrottlingThreshold": 3)");
    // The events fall at 0, 11, 12, 13 and 14 seconds. The first has left the ten-second window
    // when the others come, so the one at 14 is the fourth within it and is refused with 8. Had
    // the first still counted, the refusal would have come at 13.
    for (const double pause : {11, 1, 1, 1, 1})
        TrackAndWait("", pause);
    EXPECT_THAT(results, ElementsAre(0, 0, 0, 0, 8));
}

TEST_F(AnalyticsClientTest, LongValuesAreCutAtWholeCharacters)
{
    StartClient(Rule("play"));
    // This label has 80 characters but 81 bytes, as é takes two in UTF-8. It passes whole with
    // code 0. With "z" it has 81 characters, is cut back to the same 80 and gives code 1. A cut at
    // 80 bytes would split the é.
    const std::string label = std::string(79, 'a') + "é";
    TrackAndWait(label);
    TrackAndWait(label + "z");
    // A number is shortened too: 1234567.891234 is sent as 1234567.8912, with code 1. The empty
    // label is left out of "ep".
    Track("", 1234567.891234);
    Wait(0.1);
    EXPECT_THAT(Posted("l"), ElementsAre(label, label, ""));
    EXPECT_THAT(LastBody(), HasSubstr(R"("ep":{"v":"1234567.8912"})"));
    EXPECT_THAT(results, ElementsAre(0, 1, 1));
}

TEST_F(AnalyticsClientTest, FirstOpenIsCountedOnceHoweverLateItsPostSucceeds)
{
    ServeRules(Rule("first_open") + "," + Rule("play"));
    server.Fail("/events");
    Start();
    Wait(1);
    const std::string firstAttempt = LastBody();
    now += 60'000;
    Restart();
    Wait(1);
    // A record built anew after the restart could differ in its time or session number. Equal
    // bodies show that the first record was stored and sent again unchanged.
    EXPECT_EQ(LastBody(), firstAttempt);
    server.Answer("/events", "ok");
    TrackAndWait("");
    Restart();
    Wait(1);
    // The third post carries the waiting first_open along with "play". The last restart adds no
    // post, because a success ends the retries.
    EXPECT_THAT(Posted("ev"), ElementsAre("first_open", "first_open", "first_open play"));
}

TEST_F(AnalyticsClientTest, SessionStartPingsAndFrameRatesFollowTheirRules)
{
    // The entries "x-y" and "x" are unreadable on purpose and must not spoil their neighbours.
    // Session_start waits for two clicks, so the first tap posts nothing.
    StartClient(Rule("session_start", R"("pr": [{"k": "minClicks", "v": "2"}])") + "," +
                Rule("ping", R"("pr": [{"k": "x-y", "v": "1"}, {"k": "0-100", "v": "50"}])") + "," +
                Rule("fps", R"("pr": [{"k": "tracked_on", "v": "60;x;170"}])") + "," + Rule("gameplay_time"));
    const auto tap = [] {
        engine::Touches::Down(0, {});
        engine::Touches::Up(0, {});
        Wait(10);
    };
    tap();
    EXPECT_THAT(Posted("ev"), IsEmpty());
    tap();
    Wait(230);
    engine::Frame::Pause(true);
    engine::MainThread::WaitForBegun();
    EXPECT_THAT(Posted("ev"), ElementsAre("session_start", "ping", "fps", "ping", "fps", "gameplay_time"));
    // Pings come every 50 seconds up to 100. The frame rate marks 60 and 170 are reported as 60
    // and 180. The pause sends gameplay_time with 1 + 10 + 10 + 230 = 251 seconds.
    EXPECT_THAT(Posted("t"), ElementsAre(_, "50", "60", "100", "180", "251"));
}

TEST_F(AnalyticsClientTest, BadRulesAreRefusedAndABadUserIdIsRegenerated)
{
    // In turn: no tracking address, no event list, no JSON, and JSON that is not an object.
    for (const char* rules : {R"({"defaultEvents": []})", R"({"trackingEndpoint": "http://localhost/"})", "<", "[]"}) {
        server.Answer("/rules", rules);
        Restart();
        TrackAndWait("", 2);
        EXPECT_FALSE(RuvuDiverWrapper::IsInitialized()) << rules;
    }
    SavedData::SetString("kivo_pulse_pseudo_id_long", "seven");
    StartClient(Rule("play"));
    TrackAndWait("");
    // One single entry also shows that the events tracked under the bad rules were not posted
    // later.
    EXPECT_THAT(Posted("uid"), ElementsAre(AllOf(Ne("seven"), SavedData::GetString("kivo_pulse_pseudo_id_long"))));
}

TEST_F(AnalyticsClientTest, AMisconfigurationNamesItsCampaignsAndOnceThatSomeAreMissing)
{
    AppConfigLocation location;
    engine::FromJson(R"({"ad": [{"campaign_id": 3}, null, {"campaign_id": 4}, null]})", location);
    StartClient(Rule("ad_misconfiguration"));
    RuvuDiverListener::TrackAdMisconfiguration("menu", location.ad);
    Wait(0.1);
    EXPECT_THAT(Posted("acd"), ElementsAre("3;hasNullCampaign;4;"));
}

TEST_F(AnalyticsClientTest, ASecondConfigurationIsRefused)
{
    StartClient(Rule("play"));
    // Removes the running client, so that the one added below is a fresh component. It does ask
    // for the rules, which makes two requests, but the configuration already taken stays.
    for (const engine::Scene* scene : engine::Scenes::All())
        for (const engine::Object* root : scene->Roots())
            if (auto* client = root->Get<RuvuDiverWrapper>())
                engine::Destroy(*client);
    Wait(0.1);
    ServeRules(Rule("play"), R"("country": "FR")");
    engine::NewObject("Second").Add<RuvuDiverWrapper>();
    Wait(1);
    EXPECT_EQ(server.Requests("/rules").size(), 2u);
    EXPECT_EQ(RuvuDiverWrapper::Config()->country, "DE");
}

TEST_F(AnalyticsClientTest, WithoutAServerAddressNoEventIsKept)
{
    settings = "{}"; // as shipped
    Start();
    const auto heldByEvent = std::make_shared<int>();
    RuvuDiver::TrackEvent("play", "", "", "", {}, [heldByEvent](int) {});
    // A queued event would keep its callback, and with it a second reference. A count of 1 shows
    // that the callback was let go at once.
    EXPECT_EQ(heldByEvent.use_count(), 1);
}

TEST(DeviceInfoTest, TellsPhonesTabletsAndEmulatorsApart)
{
    // The model name decides before the size does, since the same screen under another name is a
    // tablet. 1920 by 1200 at 240 per inch is 8 by 5 inches; 1920 by 1080 at 440 is about 4.4 by
    // 2.5.
    EXPECT_EQ(AndroidDeviceInfo("Android SDK built for x86", {1920, 1200}, 240, true).GetDeviceType(),
              DeviceType::desktop);
    EXPECT_EQ(AndroidDeviceInfo("Slate", {1920, 1200}, 240, true).GetDeviceType(), DeviceType::tablet);
    EXPECT_EQ(AndroidDeviceInfo("Pocket", {1920, 1080}, 440, true).GetDeviceType(), DeviceType::phone);
}
