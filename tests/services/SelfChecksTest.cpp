/*
 * Runs integration checks inside a launched game and compares the rows they produce. One path goes
 * through the controller: RunWith lists class names in data, Load schedules attempts, Wait moves
 * time on and Shown reads the rows from the console tab. The other path, RowsOf, builds a single
 * check, hands it data and takes its rows at once, without controller, tab or waiting. Both paths
 * fill the same data member, which keeps its content when a test starts the game again. Tests that
 * need their own settings or config put them in place before calling Start.
 */
#include "services/devtools/DebugConsole.h"
#include "services/devtools/checks/BuiltInTests.h"
#include "services/devtools/checks/ContentIntegrationTest.h"
#include "services/devtools/checks/IntegrationTestController.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/devtools/console/Console.h"
#include "tests/support/Play.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace testing;
using enum IntegrationTest::Result;
using Row = IntegrationTestResult;

namespace {

Console& Window() { return DebugConsole::Instance()->GetConsole(); }
ContentIntegrationTest& Tab() { return *Window().Content<ContentIntegrationTest>("Integration tests"); }
const auto& Mark() { return Window().GetButtonForTab("Integration tests")->GetWarning(); }

/// The rows of every entry with this header.
std::vector<Row> Shown(std::string_view header)
{
    std::vector<Row> rows;
    // The whole header has to match, so "Server" does not collect the rows of "ServerTime", which
    // a test below has side by side.
    for (const auto& [check, entry] : Tab().Entries())
        if (entry.TestName() == header)
            rows.insert(rows.end(), entry.rows.begin(), entry.rows.end());
    return rows;
}

class SelfChecksTest : public ServicesTest {
protected:
    // Adds to data without emptying it: names from an earlier call in the same test are loaded
    // again along with the new ones.
    void RunWith(const std::vector<std::string>& classes)
    {
        for (const std::string& name : classes)
            data.data.push_back({.test_class = name, .enabled = true});
        DebugConsole::Instance()->Get<IntegrationTestController>()->Load(data);
    }
    // The first row returned is the check's header with its overall result, which callers read
    // with front().
    template <class Check>
    std::vector<Row> RowsOf(const std::vector<std::string>& arguments)
    {
        // Without this, arguments of an earlier call would be checked together with the new ones.
        data.data.clear();
        for (const std::string& argument : arguments)
            data.data.push_back({.argument = argument, .enabled = true});
        Check check;
        check.SetData(data);
        return check.TestIntegration();
    }

    IntegrationTestDataRoot data;
};

// One step warns and another fails, so the header shows which of the two wins. The symbol
// GEN_MISSING is not defined here and turns up as a failed row under the shared symbols header.
struct WarnsThenFails final : IntegrationTest {
    WarnsThenFails() : IntegrationTest("Server", {"GEN_MISSING"}) {}
    Result CheckIfConfigsWereLoaded() override { return Warning; }
    Result CheckIfPackagesInitialised() override { return Failed; }
};

} // namespace

TEST(ShippedSelfChecksTest, TheFirstAttemptPasses)
{
    Play play({.scene = "MainMap"});
    // The first attempt falls between 4.5 and 5.5 seconds; until it has run, the tab has no
    // entries.
    play("step", "seconds", 4.5);
    EXPECT_THAT(Tab().Entries(), IsEmpty());
    play("step", "seconds", 1);
    EXPECT_EQ(Tab().Status(), "All integration tests passed");
    EXPECT_THAT(Shown("Kivorra Intro Spine v4.2"), SizeIs(5));
    EXPECT_THAT(Shown("KivoHaptics"), Contains(Row{"Device Supports Haptics: False"}));
    EXPECT_THAT(Shown("AppAnalytics"), Contains(Row{"Packages were initialised"}));
    // The front row carries the result of its entry, so this also covers the checks not named
    // above.
    for (const auto& [check, entry] : Tab().Entries())
        EXPECT_EQ(entry.rows.front().result, Succeeded) << entry.TestName();
}

TEST_F(SelfChecksTest, AttemptsBackOffUntilOnePasses)
{
    Start();
    RunWith({"Kivorra::DummyTest"});
    // Attempts follow after about 5, 10 and 20 seconds, that is at 5, 15 and 35 seconds of
    // unpaused time.
    Wait(5);
    EXPECT_THAT(Shown("Dummy Test"), ElementsAre(Row{"Dummy Test", Failed}, Row{"Test exception", Failed}));
    EXPECT_TRUE(Mark().value().isError);
    Wait(10);
    // ElementsAre demands the complete list, so the rows of the first attempt must have been
    // replaced, not extended.
    EXPECT_THAT(Shown("Dummy Test"),
                ElementsAre(Row{"Dummy Test", Failed}, Row{"Packages were added"}, Row{"Scripting symbols were added"},
                            Row{"Configs were loaded\nInfo:\nDEBUG KEY!"},
                            Row{"Packages were not initialised", Failed}));
    // At 15 + 19 = 34 seconds less than one second is left. If the pause did not stop the
    // countdown, the 5 seconds spent in it would use that up and the status could no longer begin
    // with 0.
    Wait(19);
    Tab().TogglePause();
    Wait(5);
    Tab().TogglePause();
    EXPECT_THAT(Tab().Status(), StartsWith("Time till next attempt: 0."));
    Wait(1);
    EXPECT_EQ(Tab().Status(), "All integration tests passed");
    EXPECT_FALSE(Mark());
    EXPECT_THAT(Shown("Scripting Define Symbols"), ElementsAre(_, Row{"GEN_DEBUG"}));

    // data now holds the dummy check and the missing class. After a pass no new round begins: 100
    // seconds is far beyond the 35 that the three attempts took, and still there is no entry.
    RunWith({"Missing"});
    Wait(100, 0.25);
    EXPECT_THAT(Shown("Missing"), IsEmpty());
}

TEST_F(SelfChecksTest, AFailureOutweighsAWarningAndEachCheckHasItsOwnEntry)
{
    Start();
    IntegrationTestRegistry::Add<WarnsThenFails>("WarnsThenFails");
    // A class that cannot be found gets a failed entry of its own and does not keep the other two
    // from running.
    RunWith({"Kivorra::ServerTimeTest", "WarnsThenFails", "Missing"});
    Wait(5);
    EXPECT_THAT(Tab().Status(), StartsWith("Time till next attempt"));
    EXPECT_THAT(Shown("ServerTime"), Contains(Row{"ServerTime", Succeeded}));
    EXPECT_THAT(Shown("Server"), Contains(Row{"Server", Failed}));
    EXPECT_THAT(Shown("Missing"), ElementsAre(Row{"Missing", Failed}, Row{"Could not find test class", Failed}));
    EXPECT_THAT(Shown("Scripting Define Symbols"),
                ElementsAre(Row{"Scripting Define Symbols", Failed}, Row{"GEN_MISSING", Failed}));
}

TEST_F(SelfChecksTest, WhatABuildMayHoldDependsOnThePublisherAccount)
{
    // The account with the prefix stands at index 0, 1 or 3, and its place in the list decides the
    // expected results.
    const struct {
        const char* accounts;
        size_t findings;
        IntegrationTest::Result engineAnalytics, withAdvertisingId, withoutAdvertisingId;
    } cases[] = {
        {R"([{"bundlePrefix": "com."}])", 5, Failed, Failed, Succeeded},
        {R"([{}, {"bundlePrefix": "com."}])", 3, Failed, Failed, Succeeded},
        {R"([{}, {}, {}, {"bundlePrefix": "com."}])", 0, Warning, Warning, Warning},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.accounts);
        settings = fmt::format(R"({{"accounts": {}}})", c.accounts);
        Start();
        std::vector<std::string> packages{"mediation_adapter_a", "mediation_adapter_b", "mediation_adapter_c",
                                          "mediation_adapter_d"};
        // The adapters alone pass for all three accounts; only the two packages added next lead to
        // findings.
        EXPECT_THAT(RowsOf<CompliantIntegrationTest>(packages), ElementsAre(Row{"Compliant test passed"}));
        packages.insert(packages.end(), {"ad_mediation", "consent_management"});
        // One header row plus one row per finding gives 6, 4 and 1 rows.
        EXPECT_THAT(RowsOf<CompliantIntegrationTest>(packages), SizeIs(1 + c.findings));
        EXPECT_EQ(RowsOf<DefaultPackagesIntegrationTest>({"engine_analytics"}).front().result, c.engineAnalytics);
        EXPECT_EQ(RowsOf<AdvertisingIDIntegrationTest>({"advertising_id"}).front().result, c.withAdvertisingId);
        EXPECT_EQ(RowsOf<AdvertisingIDIntegrationTest>({}).front().result, c.withoutAdvertisingId);
    }
}

TEST_F(SelfChecksTest, ALocationWithoutAnEnabledAdFailsUnlessItIsOptional)
{
    // "start" has one complete ad and one empty object: 2 in total, 1 enabled, which passes.
    // "forced" has just an empty object and fails with 0 of 1. "in_game" is absent from the config
    // and only warns.
    ServeConfig(R"({"info": {"bundle_id": "com.kivorra.vidorudivode.free"}, "settings": {"ads_enabled": true,
        "interstitial_ads_enabled": true}, "ad_networks": [{"ad_network_id": 17, "settings": {"enabled": true}}],
        "ads": [{"keyword": "start", "ad": [{"ad_network_id": 17, "enabled": true, "type": "interstitial", "key": "k",
                                              "fill_rate": 100}, {}]},
                {"keyword": "forced", "ad": [{}]}]})");
    Start();
    EXPECT_THAT(RowsOf<AdServicesIntegrationTest>({}),
                AllOf(SizeIs(24), IsSupersetOf({Row{"Ad Services Test", Failed},
                                                Row{"Total: 2 Enabled: 1, Keyword: start", Succeeded},
                                                Row{"Total: 1 Enabled: 0, Keyword: forced", Failed},
                                                Row{"Total: 0 Enabled: 0, Keyword: in_game", Warning}})));
}

TEST_F(SelfChecksTest, AttributionPassesWithCredentialsOnAnAllowedAccountAndShowsOnlyTheKey)
{
    const auto rows = [&] {
        Start();
        RunWith({"Kivorra::AttributionTest"});
        Wait(5.5);
        // The next call would otherwise list the same class twice.
        data.data.clear();
        return Shown("Attribution");
    };
    EXPECT_THAT(rows(), IsSupersetOf({Row{"Attribution", Failed}, Row{"Configs were not loaded", Failed}}));

    ServeConfig(R"({"settings": {"singular_api_key": "k3y", "singular_api_secret": "hush"}})");
    // Row texts are compared in full, so the config row may name the key but not the secret.
    EXPECT_THAT(rows(), IsSupersetOf({Row{"Attribution"}, Row{"Configs were loaded\nInfo:\nAPI key: k3y"},
                                      Row{"Package added to Kivorra game"}}));

    // Position 1 is just behind the opening brace of the settings; the trailing comma joins the
    // new member to those already there.
    settings.insert(1, R"("accounts": [{}, {}, {}, {"bundleIds": ["com.kivorra.vidorudivode.free"]}], )");
    EXPECT_THAT(rows(), IsSupersetOf({Row{"Attribution", Failed}, Row{"Package added to Marrowby game", Failed}}));
}
