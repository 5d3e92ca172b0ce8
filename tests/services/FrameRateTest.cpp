/*
 * Checks the two frame rate reports by running simulated time at fixed steps, so the expected
 * averages are exact. One test listens to the running tracker for two minutes, the other measures
 * a named scene three times and reads the log line each attempt leaves.
 */
#include "services/devtools/DebugConsole.h"
#include "services/devtools/fps/FPSTrackerController.h"
#include "services/devtools/fps/SceneFPSTracker.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace testing;

using FrameRateTest = ServicesTest;

TEST_F(FrameRateTest, EachMinuteReportsBothAverages)
{
    Prepare();
    StartServices();
    std::vector<std::tuple<int64_t, int, int>> reports;
    FPSTrackerController::FpsTracked().Add(&listener,
                                           [&](int64_t m, int all, int last) { reports.emplace_back(m, all, last); });
    // A minute at 60 and one at 20 frames a second make 3600 + 1200 frames in 120 seconds, hence
    // 40 overall and 20 for the last minute.
    Wait(60, 1 / 60.0);
    EXPECT_THAT(reports, ElementsAre(FieldsAre(1, 60, 60)));
    Wait(60, 1 / 20.0);
    EXPECT_THAT(reports, ElementsAre(_, FieldsAre(2, 40, 20)));
}

TEST_F(FrameRateTest, ASceneIsReportedOncePerInstallAndOnlyWhileTheConsoleIsClosed)
{
    Start();
    SavedData::SetInt("debug_console_enabled", 1);
    Restart();
    auto& tracker = engine::NewObject("Tracker").Add<SceneFPSTracker>();
    // Clearing the log first ties the returned line to this measurement. Steps of 0.04 s are 25
    // frames a second, and 16 s outlast the 10 s measured.
    const auto measure = [&] {
        logged.clear();
        tracker.StartMeasuring(5, "Cafe");
        Wait(16, 0.04);
        return logged.back();
    };
    // With the console open the result is only logged. It does not use up the scene's single
    // report, which the next attempt still gets.
    EXPECT_EQ(measure(), "'Cafe' average FPS: 25. Measure duration: 10s.");
    DebugConsole::Instance()->Submit("close");
    EXPECT_EQ(measure(), "FPS tracked successfully for 'Cafe'");
    EXPECT_EQ(measure(), "FPS already tracked in 'Cafe'");
}
