/*
 * Checks how web pages are opened, by the game's in-app browser or by the system's. For the first,
 * a RecordingBrowser takes the place of the real view and writes each call into `calls`, so a test
 * compares the whole sequence; the browser's own events are raised by hand. For the second, a
 * FakeLinkOpener catches the address. Further tests follow an embedded view as its rectangle moves
 * and the privacy button as the configuration arrives.
 */
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "services/base/browser/KivoInAppBrowser.h"
#include "services/base/browser/UIWebView.h"
#include "services/base/browser/UrlOpener.h"
#include "services/base/privacy/PrivacyPolicyController.h"
#include "tests/support/FakeLinkOpener.h"
#include "tests/support/Play.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace Kivorra::IABrowser;
using namespace testing;

namespace {

// Writes into a vector owned by the fixture, which must outlive it. Addresses and file paths are
// recorded bare, the other calls with a word in front. Of the margins only left and right are
// kept, since the test moves the view sideways.
struct RecordingBrowser final : IKivoInAppBrowser {
    explicit RecordingBrowser(std::vector<std::string>& calls) : calls(calls) {}
    void OpenURL(const std::string& url, DisplayOptions) override { calls.push_back(url); }
    void OpenLocalFile(const std::string& path, DisplayOptions) override { calls.push_back(path); }
    void LoadHTML(const std::string&, DisplayOptions) override {}
    void CloseBrowser() override { calls.push_back("close"); }
    void ShowSubview(Margins m) override { calls.push_back(fmt::format("show {} {}", m.left, m.right)); }
    void ResizeSubview(Margins m) override { calls.push_back(fmt::format("resize {} {}", m.left, m.right)); }
    void HideSubView(bool) override { calls.push_back("hide"); }

    std::vector<std::string>& calls;
};

class BrowserTest : public ServicesTest {
protected:
    // The browser is replaced after Start, so that the recording one is not exchanged again by the
    // start itself. A test that skips this would record nothing.
    KivoInAppBrowser& StartWithOwnBrowser()
    {
        Start();
        KivoInAppBrowser::Instance().SetBrowser(std::make_unique<RecordingBrowser>(calls));
        return KivoInAppBrowser::Instance();
    }
    std::vector<std::string> calls;
};

} // namespace

TEST_F(BrowserTest, OnePageAtATimeAndNetworkErrorsLeadToTheNoConnectionPage)
{
    KivoInAppBrowser& browser = StartWithOwnBrowser();
    UrlOpener::Show("http://localhost/a");
    // This page is dropped because the first one is still open. The two errors for one page
    // likewise lead to a single "close" and a single offline page.
    UrlOpener::Show("http://localhost/b");
    browser.OnBrowserFinishedLoadingWithError("http://localhost/a", "net::ERR_CONNECTION_REFUSED");
    browser.OnBrowserFinishedLoadingWithError("http://localhost/a", "net::ERR_NAME_NOT_RESOLVED");
    browser.OnBrowserClosed();
    Wait(0.1);
    UrlOpener::Show("http://localhost/c");
    EXPECT_THAT(calls, ElementsAre("http://localhost/a", "close",
                                   "PrivacyPolicy/PrivacyPolicyNoWifi.html?redirectUrl=http%3A%2F%2Flocalhost%2Fa",
                                   "http://localhost/c"));
}

TEST_F(BrowserTest, OnlyAWebAddressOfTheConfigurationIsOpened)
{
    // A file address in the configuration is not accepted, so the policy counts as unavailable and
    // Show adds nothing to `calls`.
    ServeConfig(R"({"settings": {"privacy_policy_link": "file:///etc/passwd"}})");
    StartWithOwnBrowser();
    EXPECT_FALSE(PrivacyPolicyController::IsAvailable());
    PrivacyPolicyController::Show();
    ServiceSettings::Override(R"({"privacyPolicy": "http://localhost/maker"})");
    PrivacyPolicyController::Show();
    // The empty account has no prefix to match and is passed over. "com." fits the game's bundle
    // id, so the address of that account is used.
    ServiceSettings::Override(R"({"accounts": [{}, {"bundlePrefix": "com.", "privacyPolicy": "http://localhost/1"}]})");
    // Reports the page as closed. Without this the next Show would be dropped, as only one page
    // may be open.
    KivoInAppBrowser::Instance().BrowserClosedEvent();
    PrivacyPolicyController::Show();
    EXPECT_THAT(calls, ElementsAre("http://localhost/maker", "http://localhost/1"));
}

TEST_F(BrowserTest, TheSystemBrowserOpensEachPageAndTheOfflinePageLinksBack)
{
    FakeLinkOpener opener;
    Start();
    UrlOpener::Show("http://localhost/policy");
    EXPECT_EQ(opener.TakeAddress(), "http://localhost/policy");
    Wait(0.1);
    engine::Web::SetOffline();
    // The address holds characters that could end the string or the script in the offline page. It
    // is encoded twice, first as a query value and then with the whole query: the quote becomes
    // %22 and then %2522.
    UrlOpener::Show("https://example.org/\"</script>");
    EXPECT_EQ(opener.TakeAddress(), "file://" + temp / "preferences/page.html");
    EXPECT_THAT(ReadFile("preferences/page.html"),
                HasSubstr("\"%3FredirectUrl%3Dhttps%253A%252F%252Fexample.org%252F%2522%253C%252Fscript%253E\""));
}

TEST_F(BrowserTest, TheOneEmbeddedViewFollowsItsRectangle)
{
    StartWithOwnBrowser();
    engine::Screen::SetSize({1920, 1080});
    engine::Object& canvas = engine::NewObject("Canvas");
    canvas.Add<engine::Canvas>();
    engine::Object& view = engine::NewObject("View", &canvas);
    auto& rect = view.Add<engine::UiRect>();
    view.Add<UIWebView>();
    // Only one embedded view may exist, so a copy of it turns itself off and leaves no call.
    EXPECT_FALSE(engine::Copy(view, &canvas).IsActive());
    rect.SetPosition({-10, 0});
    Wait(0.3);
    view.SetActive(false);
    // The centred rectangle is 100 wide, which leaves (1920 - 100) / 2 = 910 on either side.
    // Moving it by -10 gives 900 and 920. Switching the object off hides the view.
    EXPECT_THAT(calls, ElementsAre("show 910 910", "resize 900 920", "hide"));
}

TEST(PrivacyButtonTest, AppearsWhenTheConfigurationNamesAPolicy)
{
    TestServer server;
    server.Answer("/", R"({"settings": {"privacy_policy_link": "https://example.org/privacy"}})");
    Play play({.scene = "MainMap", .settings = R"({"appConfig": ")" + server.Url() + R"("})"});
    const auto isShown = [&] { return play("find", "type", "PrivacyPolicyButton")["objects"][0]["active"].Bool(); };
    // Before the first frames no configuration has arrived, so the button has to start hidden.
    EXPECT_FALSE(isShown());
    play("step", "frames", 3);
    EXPECT_TRUE(isShown());
}
