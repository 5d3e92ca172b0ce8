/*
 * Drives the developer console in a running game the way a person would: presses in a screen
 * corner bring up an input field, a typed phrase unlocks the console, and tabs are opened by their
 * buttons. The phrase is checked against a digest from the settings. Each test starts with a game
 * on its own device folders; Launch starts another on the same folders, which shows what is stored
 * between runs. The tests then cover the log lists, the single tabs, the test ads and the
 * confirmation dialog.
 */
#include "services/devtools/console/Console.h"
#include "engine/core/Log.h"
#include "engine/devgui/DevGui.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/Files.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "game/core/AdServicesWrapper.h"
#include "services/ads/AdServices.h"
#include "services/base/SavedData.h"
#include "services/base/config/ABTesting.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/ConfirmationDialogPopup.h"
#include "services/devtools/console/Widgets.h"
#include "services/devtools/tabs/ContentAB.h"
#include "services/devtools/tabs/ContentAds.h"
#include "services/devtools/tabs/ContentGeneral.h"
#include "services/devtools/tabs/ContentStats.h"
#include "services/devtools/tabs/ContentText.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <optional>

using namespace Kivorra;
using namespace testing;
using engine::LogKind;

namespace {

// Goes into the settings as "consoleDigest" and belongs to the phrase typed in Open. Changing one
// means changing the other. The two literals join into one string.
constexpr const char* kDigestOfOpenSesame = "8470cdd3bf1ef85d5f092bce5ae5af97ce50820481bf43b2413807fec37e2785"
                                            "b533a65d4c7d71695b141d81ebcd4b6c4def4284e6067f0b9ddc318b1b230205";

class ConsoleTest : public Test {
protected:
    ConsoleTest() { Launch(); }

    void Launch(const std::string& digest = kDigestOfOpenSesame)
    {
        // The old game has to end before the new one opens the same folders. What it stored there
        // stays, so a second Launch acts as a restart on the same device.
        game.reset();
        game.emplace(town::GameOptions{.folders = {device / "data", device / "preferences"},
                                       .settings = R"({"consoleDigest": ")" + digest + R"("})"});
        Wait(0.1);
    }
    void Wait(double seconds) { (*game)("step", "seconds", seconds); }
    void PressCorner(int times)
    {
        for (int i = 0; i < times; ++i)
            (*game)("tap", "x", 1270, "y", 10);
        // The taps are handled in frames, so the field can be asked for only after a short wait.
        Wait(0.1);
    }
    void Type(const std::string& line)
    {
        (*game)("type", "text", line + "\n");
        Wait(0.2);
    }
    // Returns void because ASSERT_TRUE needs that. The seventh press shows the field, and the
    // phrase then opens the console.
    void Open()
    {
        PressCorner(7);
        Type("open sesame");
        ASSERT_TRUE(DebugConsole::IsOpen());
    }
    void TapButton(std::string_view name)
    {
        // Asks the game where the object is on screen and taps there, so the test does not depend
        // on the layout.
        const auto found = (*game)("find", "name", name);
        const engine::Node at = found["objects"][0]["screen"];
        (*game)("tap", "x", at[0].Number(), "y", at[1].Number());
        Wait(0.1);
    }

    // The instance is looked up on each call, since Launch replaces the game and with it the
    // console.
    static bool IsFieldShown() { return DebugConsole::Instance()->IsInputShown(); }
    static Console& Window() { return DebugConsole::Instance()->GetConsole(); }
    template <class T>
    T& ShowTab(std::string_view name)
    {
        Window().GetButtonForTab(name)->OnClick();
        Wait(0.05);
        return *Window().Content<T>(name);
    }
    // Rows can be in a list and still be hidden, for instance those of a service that is not in
    // test mode. Only the visible ones are returned, in their order and with their full text.
    std::vector<std::string> VisibleRows(std::string_view tab)
    {
        std::vector<std::string> texts;
        for (const auto& row : ShowTab<ContentText>(tab).GetRows())
            if (row->IsVisible())
                texts.push_back(row->FullText());
        return texts;
    }

    // Stands before `game`, so that the folders are removed after the game has ended.
    TempFolder device;
    std::optional<Play> game;
};

} // namespace

TEST_F(ConsoleTest, SevenPressesInARowOpenTheFieldForFifteenRealSeconds)
{
    PressCorner(6);
    (*game)("tap", "x", 640, "y", 10);
    PressCorner(6);
    EXPECT_FALSE(IsFieldShown());
    // At a quarter of the speed, 15 real seconds are less than 4 of game time, so a timer on game
    // time would still show the field at the end.
    engine::Time::SetScale(0.25f);
    PressCorner(1);
    // With the 0.1 seconds of PressCorner this makes 14.6, just short of the limit; the 0.6 that
    // follow pass it.
    Wait(14.5);
    EXPECT_TRUE(IsFieldShown());
    Wait(0.6);
    EXPECT_FALSE(IsFieldShown());
    // When the field goes, drawing has to be unsubscribed as well, or the closed console would go
    // on taking part in each frame.
    EXPECT_FALSE(engine::DevGui::OnDraw().HasSubscribers());
    PressCorner(7);
    EXPECT_TRUE(IsFieldShown()) << "after a time-out";
}

TEST_F(ConsoleTest, OnlyTheExactPhraseOpensItAndThenItStaysOpenUntilClosed)
{
    // A trailing blank, a command that needs an open console, and the digest itself. Each of them
    // closes the field, so the corner has to be pressed again.
    for (const char* wrong : {"open sesame ", "help", kDigestOfOpenSesame}) {
        PressCorner(7);
        Type(wrong);
        EXPECT_FALSE(IsFieldShown()) << wrong;
    }
    PressCorner(7);
    // This command leaves the field open, which is why the phrase can follow without new presses.
    Type("performance"); // allowed while locked
    EXPECT_FALSE(DebugConsole::IsOpen());
    Type("open sesame");
    EXPECT_TRUE(DebugConsole::IsOpen());

    Launch();
    // Nothing was typed in this run: the open state was stored on the device. Only "close" ends
    // it.
    ASSERT_TRUE(DebugConsole::IsOpen());
    EXPECT_THAT(VisibleRows("Logs").at(0), StartsWith("Bundle ID: "));
    DebugConsole::Instance()->Submit("close");
    Launch("");
    EXPECT_FALSE(IsFieldShown());
    // An empty digest must not match an empty line, nor may the usual phrase work.
    for (const char* guess : {"", "open sesame"}) { // without a digest
        PressCorner(7);
        Type(guess);
        EXPECT_FALSE(IsFieldShown());
    }
}

TEST_F(ConsoleTest, TheLogMergesRepeatsKeepsFiftyRowsAndStaysRedAfterAnError)
{
    Open();
    for (int i = 0; i < 60; ++i)
        engine::LogInfo("line {}", i);
    engine::LogError("{}", std::string(100, 'e'));
    for (int i = 0; i < 3; ++i)
        engine::LogWarning("again");
    // The word after the command does not keep "help" from being found.
    Type("help me");
    Type("foo");

    const auto& rows = ShowTab<ContentText>("Logs").GetRows();
    // The input makes at least 64 rows: 60 lines, the error, one row for the three equal warnings
    // and two answers to commands. The oldest give way, so the last four have the indexes 46 to
    // 49.
    ASSERT_EQ(rows.size(), 50u);
    EXPECT_EQ(rows[46]->ShortText(), std::string(100, 'e') + "...");
    EXPECT_EQ(rows[47]->Counter(), 3);
    EXPECT_THAT(rows[48]->FullText(), ContainsRegex("commands:\n'performance' - [^\n]*\n'close' - [^\n]*\n'help' - "));
    EXPECT_EQ(rows[49]->FullText(), "Command 'foo' not found, use 'help' to get all commands");
    // Warnings came after the error, but the mark keeps the colour of the gravest message, on the
    // button and on the window.
    EXPECT_EQ(Window().GetButtonForTab("Logs")->GetWarning()->color, Widgets::kRed);
    EXPECT_EQ(Window().WarningMark(), Widgets::kRed);
}

TEST_F(ConsoleTest, AClickOnALongEntryShowsItWhole)
{
    Open();
    // Fifty lines fill the list, so the long entry becomes its last row, which is where the tap
    // below lands.
    for (int i = 0; i < 50; ++i) // puts the entry at the list's end
        engine::LogInfo("line {}", i);
    engine::LogInfo("{}", std::string(70'000, 'e'));
    const auto& rows = ShowTab<ContentText>("Logs").GetRows();
    (*game)("tap", "x", 400, "y", 672);
    Wait(0.1);
    EXPECT_TRUE(rows.back()->ShowsFullText());
}

TEST_F(ConsoleTest, AClosedConsoleKeepsOnlyTheNewestMessages)
{
    // Raises the log event directly while the console is closed. Of the messages 0 to 2499 the
    // first one kept is 500, so 2000 are held back for the opening. No frame runs before the
    // check, so the list is not yet cut to its fifty rows.
    for (int i = 0; i < 2500; ++i)
        engine::Log::OnLine()({LogKind::Info, std::to_string(i)});
    DebugConsole::Instance()->Submit("open sesame");
    EXPECT_EQ(Window().Content<ContentText>("Logs")->GetRows().front()->ShortText(), "500");
}

TEST_F(ConsoleTest, OpeningIsAnnouncedBeforeTheEarlierMessagesArrive)
{
    engine::Referable listener;
    // The listener logs from inside the announcement. Its line being the first row shows that the
    // held messages are delivered only afterwards.
    DebugConsole::OnShow().Add(&listener, [] { engine::LogInfo("shown"); });
    DebugConsole::Instance()->Submit("open sesame");
    const auto& rows = Window().Content<ContentText>("Logs")->GetRows();
    // Without earlier messages the check below would prove nothing.
    ASSERT_GT(rows.size(), 1u);
    EXPECT_EQ(rows.front()->ShortText(), "shown");
}

TEST_F(ConsoleTest, SavedLogsHoldAllListsAndAFailedWriteIsAnError)
{
    Open();
    auto& logs = ShowTab<ContentText>("Logs");
    const std::string file = device / "data/_com.kivorra.vidorudivode.free_10:00_logs.txt";
    // A folder that bears the file's name and is not empty cannot be replaced by a file, so the
    // write has to fail.
    std::filesystem::create_directories(file + "/in the way");
    logs.SaveLogs();
    EXPECT_THAT(VisibleRows("Logs").back(), StartsWith("Logs could not be saved"));

    std::filesystem::remove_all(file);
    logs.SaveLogs();
    EXPECT_THAT(VisibleRows("Logs").back(), StartsWith("Logs were saved in: " + file));
    std::string text;
    engine::Files::Read(file, text);
    // The saved text begins with the versions and contains the statistics, although SaveLogs was
    // called on the list of logs.
    EXPECT_THAT(text, AllOf(StartsWith("Kivorra Base: "), HasSubstr("\nAdServices.state: 3\n")));
}

TEST_F(ConsoleTest, ServiceMessagesShowOnlyWhileTheirServiceIsInTestMode)
{
    Open();
    EXPECT_THAT(VisibleRows("SDK Debugging Logs"), IsEmpty());
    SDKDebug::SetServiceTestMode(SDKDebug::ServiceName::KivoAds, true);
    SDKDebug::Log(SDKDebug::ServiceName::RuvuDiver, "<color=#FF0000>hidden</color>");
    // The message of the other service is stored but not shown. Copying takes it along all the
    // same, with the colour tags removed.
    EXPECT_THAT(VisibleRows("SDK Debugging Logs"), AllOf(Not(IsEmpty()), Each(StartsWith("KivoAds: "))));
    ShowTab<ContentText>("SDK Debugging Logs").CopyLogs();
    EXPECT_THAT(engine::Clipboard::Text(), HasSubstr("\nhidden\n"));
}

TEST_F(ConsoleTest, VersionsListsEveryPackage)
{
    Open();
    const auto rows = VisibleRows("Versions");
    // The counts of rows and lines have to be adjusted when a package is added or its text
    // changes.
    EXPECT_THAT(rows, AllOf(SizeIs(12), Contains("Kivorra Base: 2.1.92 October 15, 2025\n")));
    long lines = 0;
    for (const std::string& row : rows)
        lines += std::ranges::count(row, '\n');
    EXPECT_EQ(lines, 22);
}

TEST_F(ConsoleTest, EveryTabDrawsAndTheGeneralOneSetsSpeedAndMarksButtons)
{
    Open();
    Window().ShowHideButtons();
    for (const char* tab : {"Ads", "Stats", "SDK Debugging", "Integration tests", "Saved Data", "TimeServer",
                            "RuvuDiver", "KivoAds", "A/B"}) {
        Window().GetButtonForTab(tab)->OnClick();
        Wait(0.05);
        EXPECT_TRUE(Window().GetTab(tab)->IsActive()) << tab;
    }
    auto& general = ShowTab<ContentGeneral>("General");
    EXPECT_FALSE(Window().GetTab("A/B")->IsActive());
    // Speeds are held between 0.25 and 5. The order matters: "fast" and "nan" are no numbers and
    // must leave the 5 set just before. The first pair is spelled out because the braces after it
    // take their type from it.
    for (const auto& [typed, speed] : {std::pair("10", 5.0f), {"fast", 5}, {"nan", 5}, {"0.1", 0.25f}}) {
        general.SetGameSpeed(typed);
        EXPECT_EQ(engine::Time::Scale(), speed) << typed;
    }

    const auto markers = [&] {
        general.TryShowAllButtonsClickArea();
        Wait(0.05);
        return (*game)("find", "name", "DebugConsole_HitboxMarker (copy)")["objects"].Size();
    };
    const size_t once = markers();
    EXPECT_GT(once, 0u);
    // A second call must not add markers to buttons that have one already, so the count stays the
    // same.
    EXPECT_EQ(markers(), once);
}

TEST_F(ConsoleTest, AForcedABTestStaysOnTheDevice)
{
    Open();
    auto& tab = ShowTab<ContentAB>("A/B");
    // Fills the tab's input fields as if typed. The blank before the 2 must not matter when the
    // text is read as a number.
    engine::FromJson(R"({"customTest": "7", "customVariant": " 2"})", tab);
    tab.AssignCustomTest();
    Launch();
    EXPECT_EQ(std::pair(ABTesting::TestId(), ABTesting::VariantId()), std::pair(7, 2));
}

TEST_F(ConsoleTest, TestAdsCoverTheGameAndPayOutAsTheirButtonsSay)
{
    Open();
    ShowTab<ContentAds>("Ads"); // its rows must follow the switch
    // This call switches to the test ads, and the same call near the end switches back. Both take
    // a moment, hence the waits.
    ShowTab<ContentStats>("Stats").SetInterstitialTimer();
    Wait(0.6);
    auto& ads = ShowTab<ContentAds>("Ads");
    const auto video = std::ranges::find_if(ads.Rows(), [](const auto& row) { return row.Ad().type == "video"; });
    EXPECT_THAT(video->Title(), StartsWith("Test ads, type: video, max load attempts: unlimited"));
    video->ShowAd();
    Wait(0.1);
    TapButton("Completed");
    EXPECT_THAT(ads.LastAdInfo(), EndsWith("Ad type: video\nReward given: True\n"));

    std::vector<bool> results;
    const auto show = [&] {
        return VidorudIvode::AdServicesWrapper::ShowInterstitialAd([&](bool done) { results.push_back(done); });
    };
    // Right after the video an interstitial is still refused, and some seconds later it is
    // allowed. The refused call makes no callback, so `results` has one entry for two calls.
    EXPECT_FALSE(show());
    Wait(4.5);
    ASSERT_TRUE(show());
    // The ad stays up until a button is tapped, so its card can be read after this wait. The label
    // must show the location that the game passed with its request.
    Wait(8);
    const int64_t label = (*game)("find", "path", "/Kivorra/TestAd (copy)/Card/Location")["objects"][0]["id"].Whole();
    EXPECT_EQ((*game)("get", "id", label, "component", "UiText", "field", "text")["value"].Text(), "between_scenes");
    TapButton("NotCompleted");
    EXPECT_THAT(results, ElementsAre(false));

    ShowTab<ContentStats>("Stats").SetInterstitialTimer(); // what the test network had loaded, the real one has not
    Wait(0.2);
    EXPECT_EQ(AdServices::GetState(), AdServices::State::Enabled);
    EXPECT_FALSE(VidorudIvode::AdServicesWrapper::ShowRewardedAd());
}

TEST_F(ConsoleTest, AConfirmationIsAnsweredOnce)
{
    auto& dialog = engine::NewObject("Dialog").Add<ConfirmationDialogPopup>();
    int confirmed = 0;
    dialog.Present("Delete?", "No", "Yes", {}, [&] { ++confirmed; });
    Wait(0.05);
    dialog.Confirm();
    // The second call finds the dialog already answered and must not run the action again. Drawing
    // has ended as well.
    dialog.Confirm();
    EXPECT_EQ(confirmed, 1);
    EXPECT_FALSE(engine::DevGui::OnDraw().HasSubscribers());
}
