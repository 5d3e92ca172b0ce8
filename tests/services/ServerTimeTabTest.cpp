/*
 * Picks a debug time in the console's time tab and follows it through several launches. The choice
 * takes effect at once, and the persistence toggle decides whether the next launch starts from it
 * again.
 */
#include "services/devtools/DebugConsole.h"
#include "services/devtools/console/Console.h"
#include "services/servertime/ServerTime.h"
#include "services/servertime/ServerTimeContentTabController.h"
#include "tests/support/Services.h"

using namespace Kivorra::ServerTimePackage;
using TimeTab = ServerTimeContentTabController;
using ServerTimeTabTest = ServicesTest;

TEST_F(ServerTimeTabTest, TheChosenTimeAppliesAtOnceAndWithTheToggleInLaterLaunches)
{
    Start();
    TimeTab::SetPersistent(true);
    Restart();
    EXPECT_FALSE(ServerTime::DebugStartTimestamp()); // nothing has been chosen yet

    Kivorra::Console& window = Kivorra::DebugConsole::Instance()->GetConsole();
    window.GetObject().SetActive(true);
    window.GetButtonForTab("TimeServer")->OnClick();
    Wait(0.1);
    TimeTab& tab = *window.Content<TimeTab>("TimeServer");
    EXPECT_EQ(tab.Selected(), (TimeTab::Selection{2026, 6, 1, 10, 0}));
    tab.Select({2027, 3, 31, 8, 15});
    EXPECT_THAT(TimeTab::CurrentValueText(), testing::HasSubstr("UTC: 2027-03-31 08:15:00"));
    // February 2027 has 28 days, so day 31 does not exist; the selection falls back to day 1, not
    // to day 28.
    tab.Select({2027, 2, 31, 8, 15});
    EXPECT_EQ(tab.Selected().day, 1);
    Wait(2.1);
    EXPECT_THAT(TimeTab::CurrentValueText(), testing::HasSubstr("UTC: 2027-02-01 08:15:02"));

    const int64_t chosenStart = ServerTime::StartupTimestamp();
    // The new launch counts from the stored start, not from the moment the last one had reached.
    Restart();
    EXPECT_EQ(ServerTime::CurrentTimestamp(), chosenStart + ServerTime::RealtimeSinceStartup());
    // Switching the toggle off leaves the running clock alone and shows only after the restart.
    TimeTab::SetPersistent(false);
    EXPECT_EQ(ServerTime::StartupTimestamp(), chosenStart);
    Restart();
    EXPECT_FALSE(ServerTime::DebugStartTimestamp());
}
