/*
 * Plays the Halloween ghost hunt by tapping ghosts and watching the counter, the bar, the list and
 * the rewards that a bat brings. Progress is kept in one saved string of comma-separated ids, so a
 * test can set any state by writing that string before it enters a room. A catch is saved at once,
 * while the counter and the delivery follow later, which is why the tests wait between steps.
 * Calling StartOn a second time begins a new session that still has the saved data.
 */
#include "engine/physics/Collider.h"
#include "engine/render/Screen.h"
#include "engine/scene/FindAll.h"
#include "engine/text/Text.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/SceneNames.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/people/SavableAvatar.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/saving/PersistentItemsData.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/halloween/HalloweenCollectableController.h"
#include "game/seasons/halloween/HalloweenManager.h"
#include "services/base/SavedData.h"
#include "tests/support/Calendar.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Taps.h"

#include <fmt/format.h>

using Kivorra::SavedData;
using namespace VidorudIvode;

namespace {

class GhostHuntTest : public Calendar {
protected:
    static constexpr Moment kHalloween = Day(2026, 10, 31);
    static constexpr const char* kPark = "ParkAreaMain";

    static engine::Object& Panel(const std::string& path) { return *InScene("/Room/Interface/GhostHunt/" + path); }
    static const std::string& Count() { return Panel("Count/Words").Get<engine::Text>()->GetText(); }
    static std::string SavedIds() { return SavedData::GetString("halloween_collectibles"); }
    // Ids(2) gives "12,Elsewhere_0,Elsewhere_1". The leading 12 does not count as a ghost, and the
    // made-up ids raise the count without removing a ghost from any room.
    static std::string Ids(int count)
    {
        std::string ids = "12";
        for (int i = 0; i < count; ++i)
            ids += fmt::format(",Elsewhere_{}", i);
        return ids;
    }

    // The ids are written on the map, before the park loads, so that the hunt there begins with
    // them.
    void EnterParkWith(const std::string& ids)
    {
        StartOn(kHalloween, "MainMap");
        SavedData::SetString("halloween_collectibles", ids);
        GoTo(kPark);
        Wait(1);
    }
    // Taps where nothing lies over the ghost, as a real finger would have to. A failed ASSERT
    // leaves only this method, and the calling test goes on.
    void Catch(const engine::Object& ghost)
    {
        const auto point = UncoveredPointOf(*ghost.GetInChildren<engine::Collider>());
        ASSERT_TRUE(point) << ghost.Path() << " is hidden too well";
        Tap(*point);
    }
    void Catch(int number) { Catch(*InScene(fmt::format("/Ghosts/Ghost{}", number))); }
};

TEST_F(GhostHuntTest, ACaughtGhostIsSavedAtOnceCountsOnArrivalAndStaysAway)
{
    StartOn(kHalloween, kPark);
    Catch(3);
    Catch(7);
    // Read without a wait in between: both ids are saved before the counter, still at 0, has
    // noticed them.
    EXPECT_EQ(SavedIds(), "12,ParkAreaMain_g3,ParkAreaMain_g7");
    EXPECT_EQ(Count(), "0/10");
    Wait(1.5);
    EXPECT_EQ(Count(), "2/10");

    // In the new session the count comes from the saved ids alone, and only the caught ghosts stay
    // away.
    StartOn(kHalloween, kPark);
    EXPECT_EQ(Count(), "2/10");
    EXPECT_FALSE(InScene("/Ghosts/Ghost3"));
    EXPECT_TRUE(InScene("/Ghosts/Ghost4"));

    // The ghosts come back in the running scene, without loading it again.
    HalloweenManager::Instance()->ResetMinigameThisScene();
    Wait(2);
    EXPECT_TRUE(InScene("/Ghosts/Ghost3"));
}

TEST_F(GhostHuntTest, ProgressFollowsFromTheSavedIds)
{
    // Half an icon's share of the bar, 35 / 560 = 0.0625. The fill stops short of the icons at the
    // ends of a stretch, so this is taken off there.
    constexpr float kHalfIcon = 35.0f / 560;
    const struct {
        std::string ids;
        const char* count;
        // Doubled and empty ids are skipped, which leaves A and B: 2 of 10, and a bar of 0.2 *
        // 0.0975 = 0.0195. Of 35 ids the first two quests use up 10 and 20, which leaves 5 of 30:
        // 0.4325 + 0.085 / 6, about 0.447. With 160 ids the last quest is full.
        float bar;
    } cases[] = {{"12,A,A,,B", "2/10", 0.2f * (0.16f - kHalfIcon)},
                 {Ids(35), "5/30", 0.37f + kHalfIcon + (0.21f - 2 * kHalfIcon) / 6},
                 {Ids(160), "55/55", 1}};
    for (const auto& [ids, count, bar] : cases) {
        EnterParkWith(ids);
        EXPECT_EQ(Count(), count);
        EXPECT_NEAR(Panel("Panel/Fill").Get<engine::UiImage>()->Amount(), bar, 0.001f) << count;
    }
}

TEST_F(GhostHuntTest, TheListMakesWayForThePosePanel)
{
    EnterParkWith(Ids(0));
    // The panel counts as open when its slide has arrived at the target.
    const auto isOpen = [] { return Panel("Panel").Get<PositionRecorder>()->HasReachedTarget(); };
    Panel("Count").Get<engine::Button>()->Click();
    Wait(1);
    EXPECT_TRUE(isOpen());
    auto& poses = *InfluencerMode::InfluencerModeController::Instance();
    poses.OpenAnimationSelection(*engine::FindAll<SavableAvatar>().front(), true);
    Wait(1);
    EXPECT_FALSE(isOpen());
    poses.ToggleInfluencerMode(false, false); // by a finger that comes down on the button, and is slow to leave it
    Wait(1);
    Panel("Count").Get<engine::Button>()->Click();
    Wait(1);
    EXPECT_TRUE(isOpen());
}

TEST_F(GhostHuntTest, ThePosePanelsCategoriesFitBetweenCounterAndSettings)
{
    EnterParkWith(Ids(0));
    const auto corners = [](const engine::Object& object) { return object.Get<engine::UiRect>()->WorldCorners(); };
    engine::Object& row = *InScene("/Room/Interface/PosePanel/Bar");
    // Taken before anything is resized, to check at the end that the row returns to it.
    const float usualX = row.Get<engine::UiRect>()->Position().x;
    InfluencerMode::InfluencerModeController::Instance()->OpenAnimationSelection(
        *engine::FindAll<SavableAvatar>().front(), true);
    // With all of them active, the first and last child are the real ends of the row.
    for (engine::Object* category : row.Children())
        category->SetActive(true);
    row.Get<engine::UiRect>()->SetSize({962, 114}); // as wide as all ten make it
    // The windows get narrower in proportion, from 16:9 over 4:3 to 5:4, which leaves less and
    // less room between counter and gear.
    for (const engine::Vec2 window : {engine::Vec2{1920, 1080}, {1440, 1080}, {1280, 1024}}) {
        engine::Screen::SetSize(window);
        Wait(1);
        // Corner 0 gives the left edge and corner 2 the right one.
        EXPECT_GT(corners(*row.Children().front())[0].x, corners(Panel("Count"))[2].x) << window.x;
        EXPECT_LT(corners(*row.Children().back())[2].x, corners(*InScene("/Room/Interface/Settings/Gear"))[0].x)
            << window.x;
    }
    engine::Screen::SetSize({1920, 1080});
    row.Get<engine::UiRect>()->SetSize({492, 114}); // for somebody with fewer
    Wait(1);
    // Compared exactly: the row must go back to its own place and scale, and not keep any of the
    // earlier fitting.
    EXPECT_EQ(row.Get<engine::UiRect>()->Position().x, usualX);
    EXPECT_EQ(row.GetTransform().LocalScale().x, 1);
}

TEST_F(GhostHuntTest, TheBatBringsTheRewardAlsoWhileThePanelSlidesShut)
{
    // Nine are caught already, so the first catch completes the quest of ten and the second
    // belongs to the next quest, of twenty.
    EnterParkWith(Ids(9));
    auto& button = *Panel("Count").Get<engine::Button>();
    button.Click();
    Catch(1);
    Catch(2); // arrives during the delivery
    Wait(0.9);
    // Shuts the list that the first click opened, while the delivery is under way.
    button.Click();
    Wait(1.5);
    // The second ghost is held back: the finished quest stays on show until the delivery is over,
    // and then the counter reads 1/20.
    EXPECT_EQ(Count(), "10/10");
    EXPECT_EQ(SavedData::GetInt("halloween_panel_shown"), 1);
    // The player cannot scroll while the bat is on its way; the check after the delivery makes
    // sure that this ends.
    EXPECT_TRUE(ScrollController::Instance()->BlockScrolling());
    Wait(4.5);

    EXPECT_EQ(Count(), "1/20");
    EXPECT_FALSE(ScrollController::Instance()->BlockScrolling());
    ASSERT_EQ(Items("TreatBucket").size(), 1u);
    const ItemDraggable& reward = *Items("TreatBucket")[0];
    EXPECT_LT(Place(reward).y, -5);
    // The reward must outlast the session like any other kept item, and it can be picked up.
    EXPECT_TRUE(PersistentItemsData::IsItemPersistent(reward.InstanceID()));
    PickUp(reward);
}

TEST_F(GhostHuntTest, ARewardComesOnceWheneverThePlayerLeaves)
{
    // Six cases: leaving soon after the catch, in the middle or late, each time by a new session
    // or by a change of scene.
    for (const double seconds : {0.1, 1.2, 2.2})
        for (const bool quits : {false, true}) {
            at = fmt::format("after {} s, quits {}", seconds, quits);
            SCOPED_TRACE(at);
            EnterParkWith(Ids(9));
            Catch(1);
            Wait(seconds);
            if (quits) {
                StartOn(kHalloween, "MainMap");
            } else {
                ScenesManagement::Instance()->LoadScene(SceneNames::MainMap);
                Wait(1.5);
            }
            // The return gives an interrupted delivery time to be made up for, and the new session
            // after it would show a reward that is handed out again. Exactly one bucket means
            // neither lost nor doubled.
            GoTo(kPark);
            Wait(4.5);
            StartOn(kHalloween, kPark);
            Wait(2);
            ASSERT_EQ(Items("I_6100_0_TreatBucket").size(), 1u);
            EXPECT_LT(Place(*Items("TreatBucket")[0]).y, -5);
        }
}

TEST_F(GhostHuntTest, TheHuntGoesOnPastARewardWithoutATemplate)
{
    StartOn(kHalloween, kPark);
    const ErrorLog errors;
    HalloweenManager& hunt = *HalloweenManager::Instance();
    // Changes the running manager's own quest list, so it lasts only for this session.
    engine::FieldByName(engine::ValueOf(hunt), "quests").As<std::vector<HalloweenQuest>>()[0].RewardName = "Unknown";
    for (int quest = 0; quest < 5; ++quest) {
        hunt.CompleteQuest();
        Wait(3);
        // Also checked after the quest whose reward cannot be made: a delivery that fails must
        // still give scrolling back.
        EXPECT_FALSE(ScrollController::Instance()->BlockScrolling());
    }
    EXPECT_EQ(errors.Text(), "HalloweenDeliveryController: savableItem is null for quest\n");
    // Five quests done, four rewards there, as the first had no template.
    EXPECT_EQ(Items("I_610").size(), 4u);
    EXPECT_EQ(Count(), "55/55");

    // The new session has the original reward name again, so the reward still owed can now be
    // delivered.
    StartOn(kHalloween, kPark);
    Wait(2);
    EXPECT_EQ(Items("I_610").size(), 5u) << "the owed reward must be delivered";
}

TEST_F(GhostHuntTest, AFingerCanCatchEveryGhostOfTheTown)
{
    StartOn(kHalloween, "MainMap");
    const ErrorLog errors;
    size_t ghosts = 0;
    for (const std::string& room : AllRooms()) {
        if (SceneNamesExtensions::IsHomeAreaScene(room))
            continue;
        // Written again for each room, which puts the count back to the same state and drops the
        // ghosts caught in the room before.
        SavedData::SetString("halloween_collectibles", Ids(155)); // no bat moves the camera
        GoTo(room);
        Wait(1);
        const engine::Object* hiding = InScene("/Ghosts");
        ASSERT_TRUE(hiding) << room << " has no ghosts: hide some (docs/gifts-and-seasons.md)";
        for (const auto* ghost : hiding->GetAllInChildren<HalloweenCollectableController>()) {
            Catch(ghost->GetObject());
            // Checked right after the tap, without a wait, since a catch has to count as collected
            // at once.
            EXPECT_TRUE(HalloweenManager::Instance()->IsCollected(ghost->GetFullID())) << ghost->GetFullID();
            ++ghosts;
        }
    }
    EXPECT_EQ(ghosts, HalloweenManager::TOTAL_COLLECTABLES) << "The quests count on as many: take a new room's ghosts "
                                                               "from other rooms, or change TOTAL_COLLECTABLES and the "
                                                               "quests of GhostHunt.template.json with them";
    EXPECT_EQ(errors.Text(), "");
}

} // namespace
