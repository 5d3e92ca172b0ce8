/*
 * Checks play time reports by stepping a real game through simulated seconds, with relaunches and
 * scene changes in between. LaunchInto replaces the game but keeps the folders and the listener,
 * so saved progress carries over and the events of both launches gather in one map. A separate
 * test covers the name patterns of EventNameContainerSO without a game.
 */
#include "engine/frame/Frame.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "game/analytics/EventNameContainerSO.h"
#include "game/lights/GlobalLightsData.h"
#include "services/analytics/RuvuDiverListener.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

#include <optional>

using testing::ElementsAre;

namespace {

struct ClientByCategory final : Kivorra::IRuvuDiverBaseListener {
    void TrackCustomEvent(Text, Text category, Text action, Text label, std::optional<double>,
                          const std::function<void(int)>&) override
    {
        events[category].push_back(action + " " + label);
    }
    std::map<std::string, std::vector<std::string>> events; // by category
};

class PlayTimeTrackersTest : public testing::Test {
protected:
    /// Launches into the town, which holds the trackers, and goes on to a room.
    void LaunchInto(const std::string& scene)
    {
        // Ends the running game before the next one starts on the same folders, as a relaunch on
        // one device would.
        play.reset();
        play.emplace(town::GameOptions{.folders = {device / "data", device / "preferences"}, .scene = "MainMap"});
        Kivorra::RuvuDiverListener::SetListener(client);
        GoTo(scene);
    }
    static void GoTo(const std::string& scene)
    {
        engine::Scenes::Load(scene);
        // A scene change takes several frames, so it is stepped until it has finished.
        while (engine::Scenes::IsChanging())
            engine::Frame::Step(0.01);
    }
    static void Wait(int seconds)
    {
        // Four frames of a quarter second make one second.
        for (int i = 0; i < seconds * 4; ++i)
            engine::Frame::Step(0.25);
    }

    // Declared before play and thus destroyed after it, so the folders outlive the game that uses
    // them.
    TempFolder device;
    std::shared_ptr<ClientByCategory> client = std::make_shared<ClientByCategory>();
    std::optional<Play> play;
};

} // namespace

TEST_F(PlayTimeTrackersTest, AMilestoneIsReportedOncePerInstallAndRoomAcrossLaunches)
{
    LaunchInto("VerurEvezMain");
    Wait(45);
    LaunchInto("VerurEvezMain");
    Wait(14);
    // 45 and 14 seconds make 59, just short of the minute. The next 2 seconds pass it, which works
    // only if the first launch's 45 were saved.
    EXPECT_THAT(client->events["Total Play Time"], ElementsAre());
    Wait(2);
    GoTo("MainMap"); // whose second set of trackers must not run
    GoTo("VerurEvezMain");
    LightsSystem::GlobalLightsData::SetDayCycle(LightsSystem::DayCycle::Night);
    // A full minute of night. The total passes two minutes by now, yet the one-minute report must
    // not come again.
    Wait(61);
    EXPECT_THAT(client->events["Total Play Time"], ElementsAre("VerurEvezMain 0:01:00"));
    EXPECT_THAT(client->events["Daytime"], ElementsAre("Play Time Day 0:01:00", "Play Time Night 0:01:00"));
    EXPECT_THAT(client->events["Drop Off"], ElementsAre("Over Time 0:01:00"));
    EXPECT_THAT(client->events["Game Closed"], ElementsAre("Interactions closed_game_in_VerurEvezMain"));
    EXPECT_EQ((*play)("saved", "key", "current_session_number")["value"].Text(), "2");
}

TEST(EventNameContainerTest, MatchesWholeNamesWithWildcards)
{
    RuvuDiverAnalytics::EventNameContainerSO list;
    ASSERT_TRUE(
        engine::FromJson(R"({"eventNames": ["left_{n}_star_rating", "entered_x", "a.b", "open_{", ""]})", list));
    // A part in braces and a final x stand for any text, and a trailing _once is ignored. The
    // unclosed brace in open_{ is an ordinary character.
    for (const char* name : {"left_4_star_rating", "left_4_star_rating_once", "entered_home_area", "open_{_once"})
        EXPECT_TRUE(list.ContainsEvent(name)) << name;
    // Text after the pattern, a wildcard with nothing to match and a dot taken as any character
    // must all fail. The empty entry in the list matches neither an empty name nor a bare _once.
    for (const char* name : {"left_4_star_rating_extra", "entered_", "axb", "open_door", "_once", ""})
        EXPECT_FALSE(list.ContainsEvent(name)) << name;
}
