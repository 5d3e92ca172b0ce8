/*
 * Checks when the server's time counts as ready, how failed requests are repeated and when a
 * cached or device time may stand in. Tests launch with a chosen server address and move simulated
 * time on in quarter seconds, while the requests themselves go to a local address.
 */
#include "game/core/ServerTimeWrapper.h"
#include "engine/frame/Frame.h"
#include "services/servertime/ServerTime.h"
#include "tests/support/Launch.h"
#include "tests/support/Play.h"
#include "tests/support/TestServer.h"

using namespace VidorudIvode;
using Kivorra::ServerTimePackage::ServerTime;

namespace {

class ServerTimeWrapperTest : public LaunchTest {
protected:
    void LaunchWithServer(const std::string& address)
    {
        // The address must be in the settings before Launch, and ServerTime is initialised before
        // the wrapper built on it.
        settings = R"({"serverTime": ")" + address + R"("})";
        Launch();
        ServerTime::Init();
        ServerTimeWrapper::Init();
    }
    static void Play(double seconds)
    {
        for (double at = 0; at < seconds; at += 0.25) {
            // Work already begun is awaited before each step, so that a reply is not overtaken by
            // simulated time.
            engine::MainThread::WaitForBegun();
            engine::Frame::Step(0.25);
        }
    }
};

} // namespace

TEST_F(ServerTimeWrapperTest, RetriesWithGrowingDelays)
{
    LaunchWithServer("http://127.0.0.1:1/");
    engine::Referable listener;
    std::vector<double> failures;
    ServerTime::OnRequestFinished().Add(&listener, [&](bool) { failures.push_back(engine::Time::SinceStart()); });
    Play(230);
    // The gaps double from 1 to 32 seconds and then stay at 60 instead of reaching 64. A tenth
    // attempt would come at about 243 seconds, after the 230 played.
    ASSERT_EQ(failures.size(), 9u); // 0, 1, 3, 7, 15, 31, 63, 123 and 183 seconds after the start, and a little
    EXPECT_NEAR(failures[8] - failures[7], 60, 1);
    EXPECT_FALSE(ServerTimeWrapper::IsServerTimeReady());
    EXPECT_FALSE(ServerTimeWrapper::IsCachedTimeReliable(5));
}

TEST_F(ServerTimeWrapperTest, ReadyWithEveryAnswerOfTheServer)
{
    struct Gift : engine::Referable {
        int readied = 0;
        void Ready() { ++readied; }
    } early, late;
    TestServer server;
    server.Answer("/", R"({"ts": 1790000000000})");
    LaunchWithServer(server.Url());
    ServerTimeWrapper::OnServerTimeReady().Subscribe(&early, &Gift::Ready);
    EXPECT_EQ(early.readied, 0);
    Play(1);
    ServerTimeWrapper::OnServerTimeReady().Subscribe(&late, &Gift::Ready);
    EXPECT_EQ(early.readied, 1);
    // The late subscriber is called at once because an answer has already arrived; the refresh
    // then reaches both again.
    EXPECT_EQ(late.readied, 1);
    ServerTime::RefreshFromServer(true);
    Play(1);
    EXPECT_EQ(early.readied, 2);
    EXPECT_EQ(late.readied, 2);
    EXPECT_TRUE(ServerTimeWrapper::IsCachedTimeReliable(5));
    // Dividing milliseconds by 10,000 drops the last ten seconds, so the time played since the
    // answer does not matter.
    EXPECT_EQ(ServerTimeWrapper::CurrentDateTime().time_since_epoch().count() / 10'000, 179'000'000);
}

TEST_F(ServerTimeWrapperTest, ACachedTimeIsUsedWhileTheDeviceClockAgrees)
{
    Kivorra::SavedData::Init();
    for (const int minutes : {4, 6}) {
        // Without a shift this value would match the device's own boot time exactly. It is moved
        // by 4 and then 6 minutes, on either side of the 5 allowed, and takes effect at the next
        // launch.
        Kivorra::SavedData::SetString("kivo_server_time_boot_timestamp",
                                      std::to_string(now + minutes * 60'000 - engine::Time::SinceBoot()));
        Quit();
        LaunchWithServer("");
        EXPECT_EQ(ServerTimeWrapper::IsCachedTimeReliable(5), minutes == 4);
    }
}

TEST(DeviceClockTest, StandsInForTheTimeServerUnlessTheGameIsOffline)
{
    for (const bool offline : {false, true}) {
        Play play({.scene = "Kivorra_Intro", .now = 1'800'000'000'000, .offline = offline});
        EXPECT_FALSE(ServerTimeWrapper::IsServerTimeReady());
        play("step", "frames", 1);
        // One frame makes the device clock count as ready, but not offline. The timestamp below
        // follows that clock in both cases.
        EXPECT_EQ(ServerTimeWrapper::IsServerTimeReady(), !offline);
        EXPECT_EQ(ServerTime::CurrentTimestamp() / 1000, 1'800'000'000);
    }
}
