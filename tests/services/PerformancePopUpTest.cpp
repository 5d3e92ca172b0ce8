/*
 * Covers the performance display: the graph line on its own, then the pop-up's texts, then the
 * monitor with its bars. The line tests feed values under a clock they step themselves and compare
 * heights, extremes and colours. The others start the services and let simulated time run, with a
 * fake bridge where memory figures are needed.
 */
#include "services/devtools/performance/PerformancePopUp.h"
#include "engine/input/Touches.h"
#include "engine/render/Screen.h"
#include "engine/scene/FindAll.h"
#include "services/base/tools/KivoTools.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/performance/PerformanceMonitor.h"
#include "tests/support/Services.h"

using namespace Kivorra;
using namespace testing;

namespace {

constexpr engine::Color kHigh{0, 1, 0, 1};
constexpr engine::Color kMiddle{1, 1, 0, 1};
constexpr engine::Color kLow{1, 0, 0, 1};

class PerformancePopUpTest : public ServicesTest {
protected:
    // The bounds 15, 30 and 60 cut the height of 90 into three bands of 30 each.
    PerformancePopUpTest() { line.Init(60, 90, {{{}, kHigh, 1, 60}, {{}, kMiddle, 1, 30}, {{}, kLow, 1, 15}}); }

    /// The same value in every frame.
    void Feed(float value, int seconds)
    {
        // Four frames of a quarter second make one second, and so one point.
        for (int frame = 0; frame < seconds * 4; ++frame) {
            engine::Time::Step(0.25);
            line.AddValue(value);
        }
    }

    UILineRenderer line;
};

struct Memory final : IKivoToolsNativeBridge {
    Memory(int usedMiB, int totalMiB) : used(usedMiB), total(totalMiB) {}
    void RequestDeviceId() override {}
    void RequestInstallReferer() override {}
    int GetCurrentlyUsedMemory() override { return used; }
    int GetTotalAvailableMemory() override { return total; }
    int used, total;
};

} // namespace

TEST_F(PerformancePopUpTest, TheScaleIsLinearWithinEachBand)
{
    // 20 lies a third of the way from 15 to 30, so it is drawn a third into the second band, at 30
    // + 10 = 40. Values outside the scale are held at 0 and 90.
    for (const auto [value, height] : {std::pair(-1, 0), {0, 0}, {15, 30}, {20, 40}, {45, 75}, {100, 90}})
        EXPECT_FLOAT_EQ(line.RecalculateValue(float(value)), float(height)) << value;
}

TEST_F(PerformancePopUpTest, TheLineTakesAPointASecondAndFillsGaps)
{
    Feed(15, 2);
    // Time passes without a value here. The next value fills the three missed seconds, hence three
    // heights of 75.
    Wait(3, 0.25);
    line.AddValue(45);
    EXPECT_THAT(std::span(line.Heights()).last(6), ElementsAre(0, 30, 30, 75, 75, 75));
}

TEST_F(PerformancePopUpTest, TheExtremesAreThoseOfThePointsInView)
{
    Feed(100, 60);
    EXPECT_EQ(line.MinValue(), 90); // above the largest bound, 60
    Feed(10, 1);
    Feed(20, 1);
    EXPECT_EQ(line.MaxValueColor(), kHigh);
    EXPECT_EQ(line.MinValueColor(), kLow);
    // A minute of new points pushes the earlier 100 and 10 out of view, so both extremes now lie
    // in the middle band.
    Feed(20, 60);
    EXPECT_EQ(line.MaxValueColor(), kMiddle);
    EXPECT_EQ(line.MinValueColor(), kMiddle);
}

TEST_F(PerformancePopUpTest, ItsLinesShowTheFrameRateAndTheMemory)
{
    // The percentage is cut, not rounded: 812 of 3765 is 21.57 and shows as 21.5. Negative memory
    // figures show as 0, and a total of 0 gives 0.0 percent. A rate below 10 gets a leading zero.
    const struct {
        int fps, used, total;
        const char *frameText, *memoryText;
    } cases[] = {
        {60, 812, 3765, "FPS:  60", "Memory:   812 MB /  3765 MB (21.5 %)"},
        {120, 57, 1000, "FPS: 120", "Memory:    57 MB /  1000 MB ( 5.7 %)"},
        {5, -1, -1, "FPS:  05", "Memory:     0 MB /     0 MB ( 0.0 %)"},
    };
    for (const auto& c : cases) {
        // Every case starts afresh, with its bridge set before the services run.
        Prepare();
        KivoTools::SetBridge(std::make_unique<Memory>(c.used, c.total));
        StartServices();
        DebugConsole::Instance()->Submit("performance");
        auto& popUp = *DebugConsole::Instance()->GetInChildren<PerformancePopUp>();
        popUp.ExpandCollapse();
        Wait(1, 1.0 / c.fps);
        EXPECT_EQ(popUp.FrameText(), c.frameText);
        EXPECT_EQ(popUp.MemoryText(), c.memoryText);
    }
}

TEST_F(PerformancePopUpTest, OnlyOneBarMonitorRunsAndItsCornerHidesTheBars)
{
    Start();
    engine::NewObject("First").Add<PerformanceMonitor>();
    engine::NewObject("Second").Add<PerformanceMonitor>();
    // Long enough for the surplus monitor to go and for a rate to be measured; steps of 0.02 s are
    // 50 frames a second.
    Wait(1.5, 0.02);
    const auto monitors = engine::FindAll<PerformanceMonitor>();
    ASSERT_THAT(monitors, SizeIs(1));
    EXPECT_TRUE(engine::Scenes::IsKept(monitors[0]->GetObject()));
    EXPECT_NEAR(monitors[0]->Fps(), 50, 0.1);
    // The finger is not lifted, so the corner is held during the whole wait.
    engine::Touches::Down(0, {5, engine::Screen::Size().y - 5});
    Wait(0.3);
    EXPECT_FALSE(monitors[0]->AreBarsShown());
}
