/*
 * Checks what the date does to the game: which event is current, how rooms, map, window views and
 * loading screen are dressed for it, and what the baskets hand out. A test either starts a session
 * on a date or gives the running SeasonalEventManager a test date and then enters a scene.
 * Decorations are recognised as copies whose names join event and place, such as HalloweenPark.
 */
#include "engine/input/Pointer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FindAll.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/Skin.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/seasons/SeasonalEventManager.h"
#include "game/seasons/halloween/HalloweenManager.h"
#include "game/shops/ClickActionSpawnWithDrag.h"
#include "services/base/SavedData.h"
#include "tests/support/Calendar.h"
#include "tests/support/ErrorLog.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

using namespace VidorudIvode;

namespace {

class SeasonsTest : public Calendar {
protected:
    static SeasonalEventManager& Seasons() { return *SeasonalEventManager::Instance(); }
    // Looks for a copy at the top of the scene: HalloweenPark is found as "/HalloweenPark (copy)".
    static bool IsDecoratedBy(const std::string& name)
    {
        return InScene("/" + name + std::string(engine::kCopySuffix));
    }

    static bool LoadingScreenShowsSeason()
    {
        const engine::Object& screen = LoadingScreenController::Instance()->GetObject();
        // The season's picture is laid over the usual one, so no override means the ordinary town.
        return screen.FindChild("Day/Town")->Get<engine::UiImage>()->OverrideSprite();
    }

    // Works during Halloween only, when the settings offer that switch and hide the one for
    // Christmas. Each call turns the decorations to the other state, so calling it twice restores
    // the first one. The long wait at the end lets the room change before a test looks at it.
    void FlipSwitch()
    {
        InScene("/Room/Interface/Settings/Gear")->Get<engine::Button>()->Click();
        Wait(0.5);
        EXPECT_FALSE(InScene("/Room/Interface/Settings/Panel/Christmas")->IsActive());
        InScene("/Room/Interface/Settings/Panel/Halloween")->GetInChildren<engine::Button>()->Click();
        Wait(2.5);
    }
};

TEST_F(SeasonsTest, TheDateDecidesTheCurrentEvent)
{
    using enum SeasonalEvent;
    // Most dates lie on either side of a border: Halloween lasts from 24 October to 2 November,
    // and Christmas ends with the year. Easter moves: Easter Monday is 1 April in 2024 and 21
    // April in 2025, each the last day of the event, while in 2027 it begins on 21 March, a week
    // before Easter Sunday.
    const std::pair<const char*, SeasonalEvent> cases[] = {
        {"2026-10-23", Autumn},    {"2026-10-24", Halloween}, {"2026-11-02", Halloween}, {"2026-11-03", Autumn},
        {"2026-12-31", Christmas}, {"2027-01-01", Winter},    {"2024-02-29", Winter},    {"2026-03-01", Spring},
        {"2024-04-01", Easter},    {"2024-04-02", Spring},    {"2025-04-21", Easter},    {"2025-04-22", Spring},
        {"2027-03-21", Easter},    {"2027-03-20", Spring},    {"2026-08-31", Summer},
    };
    // It is 23:00 on the 23rd, but the offset of 120 puts the device's own clock past midnight.
    // This matters only after ResetToSystemDate, as test dates replace the clock until then.
    StartOn(Day(2026, 10, 23, 23), "MainMap", 120);
    for (const auto& [date, event] : cases) {
        Seasons().SetTestDate(date);
        EXPECT_EQ(Seasons().GetCurrentEvent()->EventType(), event) << date;
    }

    const ErrorLog errors;
    // The first date lacks a digit in the month; the second has the right form but names a day
    // that February never has. Each gets a message of its own.
    Seasons().SetTestDate("2025-4-20");
    Seasons().SetTestDate("2025-02-30");
    EXPECT_EQ(errors.Text(), "Invalid format: '2025-4-20'. Use format YYYY-MM-DD.\n"
                             "Invalid date: '2025-02-30'. This date does not exist in the calendar.\n");
    // A refused date changes nothing, so the last valid one, 31 August, still holds.
    EXPECT_TRUE(Seasons().IsEventActive(Summer));

    Seasons().ResetToSystemDate();
    EXPECT_TRUE(Seasons().IsEventActive(Halloween)) << "it is already the 24th on the device";
    // A holiday does not end the season around it: both are active, and GetCurrentEvent prefers
    // the holiday.
    EXPECT_TRUE(Seasons().IsEventActive(Autumn));
}

TEST_F(SeasonsTest, TheParkIsDecoratedInSeasonUnlessItIsSwitchedOff)
{
    StartOn(Day(2026, 10, 23), "ParkAreaMain");
    EXPECT_FALSE(IsDecoratedBy("HalloweenPark"));
    EXPECT_FALSE(InScene("/Ghosts/Ghost1"));
    EXPECT_FALSE(InScene("/Room/Interface/GhostHunt"));

    StartOn(Day(2026, 10, 24), "ParkAreaMain");
    EXPECT_TRUE(IsDecoratedBy("HalloweenPark"));
    EXPECT_TRUE(LoadingScreenShowsSeason());
    FlipSwitch();
    // The default of -1 tells a switch saved as off from one never saved.
    EXPECT_EQ(Kivorra::SavedData::GetInt("SeasonalDecorationsEnabled", -1), 0);
    EXPECT_FALSE(IsDecoratedBy("HalloweenPark"));
    EXPECT_FALSE(LoadingScreenShowsSeason());
    EXPECT_FALSE(InScene("/Ghosts/Ghost1"));
    // Switching back on must bring the ghosts too, not only the decorations.
    FlipSwitch();
    EXPECT_TRUE(IsDecoratedBy("HalloweenPark"));
    EXPECT_TRUE(InScene("/Ghosts/Ghost1"));

    GoTo("HomeAreaMain");
    // The home has no hunt, even in season and with the decorations switched on.
    EXPECT_FALSE(HalloweenManager::Instance());
}

TEST_F(SeasonsTest, EverySeasonDecoratesTownAndRoomsAndHandsSomethingOut)
{
    using Names = std::vector<std::string>;
    const struct {
        const char* date;
        const char* scene;
        Names events;
    } cases[] = {{"2026-01-20", "ParkAreaMain", {"Winter"}},
                 {"2026-03-10", "HospitalFirstFloor", {"Spring"}},
                 {"2026-04-05", "HomeAreaMain", {"Spring", "Easter"}},
                 {"2026-07-01", "RiversideCottageFirstFloor", {"Summer"}},
                 {"2026-09-10", "ZudUveRavazoMain", {"Autumn"}},
                 {"2026-10-31", "DizerovEzavFirstFloor", {"Autumn", "Halloween"}},
                 {"2026-12-24", "GlimmosGifts", {"Winter", "Christmas"}}};
    // The second half of a decoration's name: Halloween in DizerovEzavFirstFloor must show
    // HalloweenSchool.
    const std::map<std::string, std::string> places = {
        {"ParkAreaMain", "Park"},           {"HospitalFirstFloor", "Hospital"},        {"HomeAreaMain", "Home"},
        {"GlimmosGifts", "GiftShop"},       {"RiversideCottageFirstFloor", "Cottage"}, {"ZudUveRavazoMain", "Market"},
        {"DizerovEzavFirstFloor", "School"}};
    Start("MainMap");
    for (const auto& [date, scene, events] : cases) {
        SCOPED_TRACE(date);
        Seasons().SetTestDate(date);
        // Entered after the date is set, so that the map is dressed for it.
        GoTo("MainMap");
        // Goes through all seven, so a decoration left over from another season fails as well as a
        // missing one.
        for (const char* event : {"Winter", "Spring", "Summer", "Autumn", "Easter", "Halloween", "Christmas"})
            EXPECT_EQ(InScene("/Town/Hub/" + std::string(event))->IsActive(), std::ranges::count(events, event) > 0)
                << event;

        GoTo(scene);
        for (const std::string& event : events)
            EXPECT_TRUE(IsDecoratedBy(event + places.at(scene))) << event;
        // Every basket in the room must add at least one item within 0.2 seconds of its click.
        for (auto* basket : engine::FindAll<ClickActionSpawnWithDrag>())
            if (basket->Name() == "Contents") {
                const size_t things = SavableItemLoader::LoadedItems().size();
                basket->Get<ClickPointerEvents>()->OnPointerUpActions(engine::PointerEvent());
                Wait(0.2);
                EXPECT_GT(SavableItemLoader::LoadedItems().size(), things) << basket->GetObject().Parent()->Name();
            }
    }
    // Relies on the last case, which leaves the game in GlimmosGifts on 24 December: the usual
    // garland is put away and the robot wears its Christmas skin.
    EXPECT_FALSE(InScene("/Walls/Garland")->IsActive());
    EXPECT_EQ(The<engine::Skeleton>("PackingRobot/Figure").GetSkin()->Name(), "Christmas");
}

TEST_F(SeasonsTest, ViewsShowTheSeasonByDayAndByNight)
{
    // Summer has no ending of its own and shows the plain picture. In winter the night view is
    // "Places/Gifts/GiftWindowNight.Winter".
    const std::pair<Moment, const char*> cases[] = {
        {Day(2026, 1, 20), ".Winter"}, {Day(2026, 7, 1), ""}, {Day(2026, 10, 1), ".Autumn"}};
    for (const auto& [date, season] : cases) {
        StartOn(date, "GlimmosGifts");
        for (const std::string time : {"Day", "Night"})
            EXPECT_EQ(The<engine::SpriteRenderer>("GiftWindow/" + time).GetSprite()->Path(),
                      "Places/Gifts/GiftWindow" + time + season);
    }
}

TEST_F(SeasonsTest, NothingFliesOverTheSnowByNightOrByDay)
{
    StartOn(Day(2026, 1, 20), "ParkAreaMain");
    // The room starts by day, so the first click brings the night and the second the day again.
    for (const char* time : {"night", "day"}) {
        InScene("/Room/Interface/DayCycleButton")->Get<engine::Button>()->Click();
        Wait(2);
        EXPECT_FALSE(InScene("/Walls/Bees")->IsActive()) << time;
        EXPECT_FALSE(InScene("/Walls/Fireflies")->IsActive()) << time;
    }
}

TEST_F(SeasonsTest, ABasketRemembersWhatItHandedOutAtEarlierVisits)
{
    StartOn(Day(2026, 1, 20), "HomeAreaMain");
    // Fifteen clicks in three visits leave only twelve snowballs: the ten from the first two
    // visits still count at the third, which can add just two. A basket that forgot them would
    // give all fifteen.
    for (int visit = 0; visit < 3; ++visit) {
        for (int tap = 0; tap < 5; ++tap) {
            InScene("/WinterHome (copy)/WinterSnowTub/Contents")->Get<ClickPointerEvents>()->OnPointerUpActions({});
            Wait(0.5);
        }
        // Leaving and coming back loads the home anew, so both the snowballs and the basket's
        // count have to come from what was saved.
        GoTo("ParkAreaMain");
        GoTo("HomeAreaMain");
    }
    EXPECT_EQ(std::ranges::count_if(SavableItemLoader::LoadedItems(),
                                    [](const auto& item) { return item->Name().starts_with("I_8303_0_Snowball"); }),
              12);
}

} // namespace
