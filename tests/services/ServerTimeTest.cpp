/*
 * Launches the game against a local test server and checks which clock the server time runs on:
 * the server's answer, the cached time or the device. LaunchWithServer writes the address into the
 * settings, launches, and collects each request's outcome in heard, which is not emptied between
 * launches. The last two tests need no such launch: one lets real time pass, the other feeds
 * answers straight to the parser.
 */
#include "services/servertime/ServerTime.h"
#include "game/core/ServerTimeWrapper.h"
#include "services/servertime/RequestParse.h"
#include "tests/support/Launch.h"
#include "tests/support/TestServer.h"

#include <thread>

using namespace engine;
using namespace Kivorra::ServerTimePackage;

namespace {

// Timestamps are in milliseconds, so a day is 86'400'000.
constexpr int64_t kServerNow = 1'790'000'000'000;
constexpr int64_t kDay = 24 * 3600 * 1000;

class ServerTimeTest : public LaunchTest {
protected:
    /// Launches with this time server address; an empty one disables requests.
    void LaunchWithServer(const std::string& address)
    {
        settings = R"({"serverTime": ")" + address + R"("})";
        Launch();
        // Subscribing comes before Init, so the outcome of the request that Init starts is not
        // missed; the Frame after it lets the answer arrive.
        ServerTime::OnRequestFinished().Add(this->watcher.get(), [this](bool success) { heard.push_back(success); });
        ServerTime::Init();
        Frame();
    }

    struct Watcher : Referable {};
    std::unique_ptr<Watcher> watcher = std::make_unique<Watcher>();
    std::vector<bool> heard;
    TestServer server;
};

} // namespace

TEST_F(ServerTimeTest, KeepsRunningOfflineRegardlessOfTheDeviceClock)
{
    server.Answer("/", "{\"ts\":" + std::to_string(kServerNow) + "}");
    LaunchWithServer(server.Url());
    EXPECT_THAT(heard, testing::ElementsAre(true));
    EXPECT_EQ(ServerTime::GetTimeSource(), TimeSource::Server);
    Frame(2.5);
    EXPECT_EQ(ServerTime::CurrentTimestamp(), kServerNow + 2500);
    ServerTime::RefreshFromServer(); // already synced: no request
    Frame();
    EXPECT_EQ(heard.size(), 1u);
    Quit();

    // The device clock jumps ahead by a day while the game is closed. The cached time must not
    // follow it: it stays within 200 ms of kServerNow, and the wrapper calls it unreliable.
    now += kDay;
    LaunchWithServer("http://127.0.0.1:1/");
    EXPECT_THAT(heard, testing::ElementsAre(true, false));
    EXPECT_EQ(ServerTime::GetTimeSource(), TimeSource::Cached);
    EXPECT_NEAR(ServerTime::CurrentTimestamp(), kServerNow, 200); // the fake uptime restarts with each launch
    EXPECT_FALSE(VidorudIvode::ServerTimeWrapper::IsCachedTimeReliable(5));
}

TEST_F(ServerTimeTest, WithoutAnAnswerTheDeviceClockIsUsed)
{
    LaunchWithServer("");
    EXPECT_TRUE(heard.empty());
    EXPECT_EQ(ServerTime::GetTimeSource(), TimeSource::None);
    EXPECT_EQ(ServerTime::CurrentTimestamp(), kNow + 100);
    // A timestamp of 0 counts as a failed request, although the parser itself accepts it, as the
    // "{}" case below shows.
    server.Answer("/", "{\"ts\":0}");
    LaunchWithServer(server.Url());
    EXPECT_THAT(heard, testing::ElementsAre(false));
    EXPECT_EQ(ServerTime::GetTimeSource(), TimeSource::None);
}

TEST(ServerTimeClockTest, AdvancesWhileNoFramePasses)
{
    const engine::Run run;
    const TempFolder temp;
    Folders::Set({temp / "data", temp / "preferences", temp.Path()});
    Kivorra::ServiceSettings::Override(R"({"serverTime": ""})");
    ServerTime::Init();
    const int64_t before = ServerTime::CurrentTimestamp();
    std::this_thread::sleep_for(std::chrono::milliseconds(5)); // stands for a device that sleeps
    EXPECT_GE(ServerTime::CurrentTimestamp(), before + 5);
}

TEST_F(ServerTimeTest, EveryResponseFormatIsParsed)
{
    using enum RequestParse::ParseMethod;
    struct Case {
        RequestParse::ParseMethod method;
        std::string text;
        int64_t ts; // -1: no answer
    };
    // "hits=1" contains "ts=1", yet must give no answer: the key counts only at the beginning of a
    // line. The trace value is in seconds, so 1780308000.123 becomes 1780308000123.
    for (const Case& c :
         {Case{Header, "Mon, 01 Jun 2026 10:00:00 GMT", 1'780'308'000'000}, Case{Header, "today", -1},
          Case{Json, "{}", 0}, Case{Json, "<html>", -1},
          Case{CFTrace, "fl=1\nts=1780308000.123\nh=x", 1'780'308'000'123}, Case{CFTrace, "hits=1", -1}}) {
        // The same text goes into the body and the Date header, so each method finds it where it
        // looks.
        const WebAnswer answer{.body = c.text, .headers = {{"Date", c.text}}};
        const auto response = RequestParse::ParseFromRequest(answer, c.method);
        EXPECT_EQ(response ? response->ts : -1, c.ts) << c.text;
    }
}
