/*
 * Sends analytics events through RuvuDiverWrapper and checks what reaches a recording listener,
 * what is saved and what is logged. The fixture starts a game and registers the listener; the
 * tests then send events and compare the labels in order. Counts per event live in SavedData and
 * decide whether a later call still sends.
 */
#include "engine/core/Log.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/core/log/LogWrapperManager.h"
#include "services/analytics/RuvuDiver.h"
#include "services/base/SavedData.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace RuvuDiverAnalytics;
using Kivorra::SavedData;
using testing::ElementsAre;

namespace {

// Stands in for the analytics service. It keeps the labels in the order sent, but of the event
// name, category and action just those of the latest event.
struct Client final : Kivorra::IRuvuDiverBaseListener {
    void TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action,
                          const std::string& label, std::optional<double>, const std::function<void(int)>&) override
    {
        labels.push_back(label);
        last = eventName + "/" + category + "/" + action;
    }
    void TrackPageView(const std::string&, std::optional<int>) override {}

    std::vector<std::string> labels;
    std::string last;
};

class AnalyticsTest : public testing::Test {
protected:
    // The members are initialized before this body runs, so the game is already up and client
    // exists when it is registered.
    AnalyticsTest() { Kivorra::RuvuDiverListener::SetListener(client); }

    static PlayTimeEventInfo Info(const std::string& stat)
    {
        return {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::SUB_AREA, stat};
    }
    // Empties the list as it returns it, so an expectation sees just the events since the previous
    // call.
    std::vector<std::string> TakeLabels() { return std::exchange(client->labels, {}); }

    Play play;
    std::shared_ptr<Client> client = std::make_shared<Client>();
};

} // namespace

TEST_F(AnalyticsTest, EachModeSendsAsOftenAsItShould)
{
    // Call 1 sends, then calls 5, 10, 15, 20 and 25. Calls 26 to 30 send nothing and leave the
    // saved count at 25.
    for (int i = 0; i < 30; ++i)
        RuvuDiverWrapper::SendIntervalEvent(Info("stat"), Intervals::INTERVAL_5, Limits::LIMIT_25);
    EXPECT_THAT(TakeLabels(), ElementsAre("stat_1_time", "stat_5_times", "stat_10_times", "stat_15_times",
                                          "stat_20_times", "stat_25_times"));
    EXPECT_EQ(SavedData::GetInt("stat"), 25);

    EXPECT_FALSE(RuvuDiverWrapper::WasOnceEventSent(Stats::ANY_ITEM_PLACED_INSIDE));
    // Round one sends all but the last event. In round two door reaches its limit of 2, and once
    // and secret stay silent. Round three sends just tap. This gives the seven labels below.
    for (int i = 0; i < 3; ++i) {
        RuvuDiverWrapper::SendOnceEvent(Info(Stats::ANY_ITEM_PLACED_INSIDE));
        RuvuDiverWrapper::SendOneTimeEvent(Info("secret"));
        RuvuDiverWrapper::SendLimitedEvent(Info("door"), 2);
        RuvuDiverWrapper::SendCustomEvent(Info("tap"));
        RuvuDiverWrapper::SendOnceEvent(Info("used_trash_bin")); // not sent any more
    }
    EXPECT_THAT(TakeLabels(),
                ElementsAre(" any_item_placed_inside_once", "secret", "door", "tap", "door", "tap", "tap"));
    EXPECT_TRUE(RuvuDiverWrapper::WasOnceEventSent(Stats::ANY_ITEM_PLACED_INSIDE));
    // An event that is no longer sent must not leave its mark in the saved data either.
    EXPECT_FALSE(SavedData::HasKey("used_trash_bin_once"));
}

TEST_F(AnalyticsTest, ReachingTheSessionsEventLimitIsReportedOnce)
{
    for (int i = 0; i < 450; ++i)
        RuvuDiverWrapper::SendCustomEvent(Info("tap"));
    EXPECT_EQ(TakeLabels().size(), 450u);
    // The notice comes between the 451st and the 452nd tap. It doesn't stop the events: the 452nd
    // is still sent, without a second notice.
    for (int i = 0; i < 2; ++i)
        RuvuDiverWrapper::SendCustomEvent(Info("tap"));
    EXPECT_THAT(TakeLabels(), ElementsAre("tap", "max_events_per_session_reached", "tap"));
}

TEST_F(AnalyticsTest, CategoriesNameTheCurrentLocationAndScene)
{
    play("step", "frames", 3);
    RuvuDiverWrapper::SendCustomEvent(Info("tap"));
    // Info() passes the AREA_NAME and SUB_AREA placeholders; the listener gets the location as
    // category and the scene as action.
    EXPECT_EQ(client->last, "Player Behavior/Verur Evez/VerurEvezMain");
    EXPECT_EQ(SubCategories::GetAfterSecretCategory("Piano").ToString(), "After Piano");
}

TEST_F(AnalyticsTest, DevelopersCanReadWhatIsSent)
{
    struct Listener : Referable {
        std::vector<std::string> lines;
    } listener;
    Log::OnLine().Add(&listener, [&](const LogLine& line) { listener.lines.push_back(line.text); });
    // Sent before logging is enabled, so it must add no line to the two expected below.
    RuvuDiverWrapper::SendCustomEvent(Info("silent"));
    VidorudIvode::LogWrapperManager::EnableLogging();
    RuvuDiverWrapper::SendIntervalEvent(Info("used"), 5, 25);
    RuvuDiverWrapper::SendIntervalEvent(Info("used"), 5, 25);
    // An assertion that ends the test, because the lines are indexed next.
    ASSERT_EQ(listener.lines.size(), 2u);
    EXPECT_THAT(listener.lines[0], testing::HasSubstr("with a stat <color=#88FF70>used_1_time</color> value of"));
    // The second call brings the count to 2, and the next send is due at 5, which leaves 3.
    EXPECT_THAT(listener.lines[1],
                testing::StartsWith("Interval Event was not sent. Actions amount till send: <color=#FF0000>3</color>. "
                                    "Event info: <color=#FF0000>Player Behavior</color> event"));
}
