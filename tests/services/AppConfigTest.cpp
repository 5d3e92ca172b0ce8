/*
 * Checks where the configuration comes from and what is made of it. The order is the primary
 * address, the secondary one, the cached copy of an earlier answer and at last the copy shipped
 * with the game. Tests set the addresses and the server's answers, start the services and read the
 * log, the cache files and the resulting settings. The later tests cover what depends on a
 * configuration: the draw of an A/B test and the privacy answers. Several use Prepare and
 * StartServices apart, to change something between the two.
 */
#include "services/base/config/AppConfig.h"
#include "engine/core/Random.h"
#include "services/base/TimeUtils.h"
#include "services/base/config/ABTesting.h"
#include "services/base/privacy/PrivacySettings.h"
#include "tests/support/Services.h"

#include <set>

using namespace Kivorra;
using namespace testing;

namespace {

class AppConfigTest : public ServicesTest {
protected:
    void UseBothAddresses()
    {
        Set("appConfig", server.Url("/primary/"));
        Set("appConfigSecondary", server.Url("/secondary/"));
    }
    // True once an answer was accepted, since only then is this file written.
    bool IsCached() const { return std::filesystem::exists(temp / "data/app_config.json"); }
};

// Wraps a list of tests in a document that places the player in DE, the country that
// "enabled_countries" is matched against.
std::string TestsInGermany(const std::string& tests)
{
    return R"({"info": {"country": "DE"}, "settings": {"ab_tests": {"tests": [)" + tests + "]}}}";
}

} // namespace

TEST_F(AppConfigTest, OfflineTriesBothAddressesAndThenTheShippedCopy)
{
    UseBothAddresses();
    Prepare();
    // Has to come between Prepare and StartServices, because the first request goes out during the
    // start.
    engine::Web::SetOffline();
    StartServices();
    Wait(40);
    // Keeps the lines about requests and about the source in use, so that their order can be
    // compared exactly.
    std::erase_if(logged,
                  [](const auto& line) { return !line.starts_with("Loading") && line.find("from:") == line.npos; });
    EXPECT_THAT(logged, ElementsAre(HasSubstr("/primary/com.kivorra.vidorudivode.free.linux.json?lang="),
                                    AllOf(HasSubstr("/secondary/"), EndsWith("&production_app_id=1659")),
                                    "Config loaded from: embedded"));
    EXPECT_EQ(AppConfig::Info().country, "XX");
    EXPECT_EQ(ABTesting::TestId(), 1);
}

TEST_F(AppConfigTest, AnAnswerIsKeptByteForByteAndServesWhenTheServerFails)
{
    const std::string document =
        R"({ "info": {"production_app_id": "77"}, "novel": 1, "settings": {"unscaled_delta_time_cap": 2} })";
    ServeConfig(document);
    Start();
    Wait(100, 0.25);
    EXPECT_EQ(server.Requests().size(), 1u);
    EXPECT_EQ(ReadFile("data/app_config.json"), document);
    EXPECT_THAT(ReadFile("data/app_config.xml"), HasSubstr("<production_app_id>77</production_app_id>"));
    // A step of ten seconds is reported as 2, the cap set in the document.
    engine::Time::Step(10);
    EXPECT_EQ(Utils::TimeUtils::UnscaledDeltaTime(), 2);

    server.Fail("/config/");
    Restart();
    EXPECT_THAT(logged, Contains("Config loaded from: cached"));
    EXPECT_EQ(AppConfig::ProductionAppId(), "77");
}

TEST_F(AppConfigTest, BadAnswersAreNeitherKeptNorApplied)
{
    UseBothAddresses();
    using Reply = TestServer::Reply;
    // The last reply has a body that would be accepted with status 200, as the test of the hanging
    // server shows, so here the status alone refuses it. The path "/" answers for both addresses.
    for (const Reply& reply : {Reply{200, "<html>"}, Reply{200, R"({"info": )"}, Reply{200, ""}, Reply{503, "{}"}}) {
        server.Answer("/", reply);
        Restart();
        EXPECT_TRUE(AppConfig::UsingEmbeddedConfig()) << reply.body;
        EXPECT_FALSE(IsCached()) << reply.body;
    }
    // A damaged cache is passed over in the same way, and the shipped copy serves.
    WriteFile("data/app_config.json", "{damaged");
    Restart();
    EXPECT_THAT(logged, Contains("Config loaded from: embedded").Times(1));
}

TEST_F(AppConfigTest, AServerThatHangsTimesOutAfterThirtySeconds)
{
    UseBothAddresses();
    server.Hang("/primary/");
    server.Answer("/secondary/", "{}");
    Start();
    // At 29 seconds the primary request is still open. One second more reaches the limit of 30,
    // and the secondary address answers within that same second.
    Wait(29);
    EXPECT_EQ(AppConfig::GetState(), AppConfig::State::Loading);
    Wait(1);
    EXPECT_THAT(logged, Contains(StartsWith("Config loaded from: " + server.Url("/secondary/"))));
    // An empty document is valid, and settings it does not name keep their defaults.
    EXPECT_EQ(AppConfig::Settings().ad_reward_time, 10);
}

TEST_F(AppConfigTest, WithoutAnySourceItAsksAgainEveryThirtySeconds)
{
    Set("appConfig", server.Url("/config/"));
    Launch(); // no content, and so no shipped copy
    AppConfig::Init();
    // Without running services the test must call Update itself, once after each frame of a
    // quarter second.
    const auto run = [](int seconds) {
        for (int i = 0; i < seconds * 4; ++i) {
            Frame(0.25);
            AppConfig::Update();
        }
    };
    run(1);
    // The answer is there after one second, yet at 29 seconds the state is still Failed. Only the
    // next attempt, at 30, finds it, which the check at 31 seconds sees.
    server.Answer("/config/", "{}");
    run(28);
    EXPECT_EQ(AppConfig::GetState(), AppConfig::State::Failed);
    run(2);
    EXPECT_EQ(AppConfig::GetState(), AppConfig::State::Loaded);
}

TEST_F(AppConfigTest, AFirstRunDrawsAmongTheEligibleTests)
{
    // Test 1 has no variants, and in test 2 the blank before DE keeps the country from matching.
    // Both would take the whole draw with their percentage of 1, so a mistake in either check
    // would show. Tests 3 and 4 share the draw by halves.
    ServeConfig(TestsInGermany(R"(
        {"test_id": 1, "percentage": 1, "enabled_countries": "ALL", "variants": []},
        {"test_id": 2, "percentage": 1, "enabled_countries": "FR; DE", "variants": [{"variant_id": 1}]},
        {"test_id": 3, "percentage": 0.5, "enabled_countries": "ALL", "variants": [{"variant_id": 1}]},
        {"test_id": 4, "percentage": 0.5, "enabled_countries": "FR;DE", "variants": [{"variant_id": 1}]})"));
    std::set<int> drawn;
    for (int seed = 0; seed < 12; ++seed) {
        // Every round must be a first run, or the stored test would be kept. So the preferences go
        // and the data folder is a new one. The seed is set before the start, as the draw happens
        // there.
        std::filesystem::remove_all(temp / "preferences");
        Prepare("data" + std::to_string(seed));
        engine::Random::Seed(seed);
        StartServices();
        Wait(0.2);
        drawn.insert(ABTesting::TestId());
    }
    EXPECT_THAT(drawn, ElementsAre(3, 4));
}

TEST_F(AppConfigTest, ALaterRunKeepsItsStoredTest)
{
    Start();
    // Test 7 is stored by hand, so that after the restart only the stored values can explain the
    // result.
    SavedData::SetInt("ab_test_id", 7);
    SavedData::SetInt("ab_test_variant_id", 2);
    Restart();
    EXPECT_EQ(ABTesting::GetState(), ABTesting::State::Enabled);
    EXPECT_EQ(std::pair(ABTesting::TestId(), ABTesting::VariantId()), std::pair(7, 2));
}

TEST_F(AppConfigTest, PrivacyAnswersNeedAConsentScreenAndOnceStoredWinOverTheOverrides)
{
    ServeConfig(R"({"settings": {"override_privacy_comp": true, "override_age_settings": true}})");
    Start();
    // The announcement counts only before the services start. Coming later it has no effect, so
    // the consent given next is not taken.
    PrivacySettings::WaitForPrivacySettings(false, false); // too late
    PrivacySettings::SetDataCollectionConsent(true);
    EXPECT_FALSE(PrivacySettings::ConsentToCollectData());

    Quit();
    Prepare();
    PrivacySettings::WaitForPrivacySettings(false, true);
    StartServices();
    Wait(0.5);
    PrivacySettings::SetAgeOverKidsProtectionLimit(true);
    PrivacySettings::SetUserAge(19);
    // In the run in which they are given, the answers do not show yet: the getters still return
    // false and 1. After the restart the stored true and 19 come before the overrides.
    EXPECT_FALSE(PrivacySettings::AgeOverKidsProtectionLimit());
    EXPECT_EQ(PrivacySettings::UserAge(), 1);

    Restart();
    EXPECT_TRUE(PrivacySettings::AgeOverKidsProtectionLimit());
    EXPECT_EQ(PrivacySettings::UserAge(), 19);
}
