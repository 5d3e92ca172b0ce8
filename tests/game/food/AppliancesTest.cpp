/*
 * Plays with the machines that stand ready in the rooms: microwave, cookers, recipe book, buffet
 * and tray robot. The tests tap them, let time pass and read the outcome from the food, the
 * animation clip or the position of a part. Entering a room again within a test brings it back as
 * it was left, and that is how the tests check what a machine remembers. Many waits are chosen
 * close to the moment at which a machine acts, so changing a machine's timing means changing them
 * too.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/animation/AnimationsController.h"
#include "game/food/ActionCook.h"
#include "game/food/CookingContainer.h"
#include "game/food/machines/BakeryBookController.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::ElementsAre;
using testing::SizeIs;
using testing::UnorderedElementsAre;
using CookState = ActionCook::CookState;

namespace {

class AppliancesTest : public SetPieces {
protected:
    // Looks at the first item in the place, which must hold one that can be cooked.
    static CookState CookStateAt(const std::string& place)
    {
        return Contents(place).at(0)->GetActionOfType<ActionCook>()->CurrentCookState();
    }
    static std::string BookClip() { return The<AnimationsController>("RecipeBook/Figure").GetAnimationName(0); }
    // Counts the spots that hold something, not the items, so a dish with food on it counts once.
    static int DishesOnBuffet()
    {
        return static_cast<int>(std::ranges::count_if(The<ItemBase>("Buffet").GetContainers(),
                                                      [](const auto& spot) { return spot->HasItemsInside(); }));
    }
};

} // namespace

TEST_F(AppliancesTest, TheMicrowaveCooksOneStepEachTimeItsDoorStaysShut)
{
    const std::string inside = "TeaCounter/Microwave/Inside", door = "TeaCounter/Microwave/Door/Touch";
    Enter("VerurEvezStaffRoom");
    TapOn(door); // shipped open
    EXPECT_THAT(events, Contains("used_microwave_once"));
    Enter("VerurEvezStaffRoom");
    // Longer than the 3.2 s that are enough for a cooking step below, so a start caused by
    // restoring the shut door would show.
    Wait(4);
    EXPECT_EQ(CookStateAt(inside), CookState::Raw) << "restoring the door must not start cooking";

    for (int taps = 0; taps < 3; ++taps) { // open, shut, and open again too early
        TapOn(door);
        Wait(2);
    }
    // The door was shut for just 2 s. Had the cooking gone on behind the open door, these 2 s more
    // would have completed it.
    Wait(2);
    EXPECT_EQ(CookStateAt(inside), CookState::Raw);

    // The door is open when a round begins: the first tap shuts it and the second opens it for the
    // next. Burnt appears twice because food can't go beyond it.
    for (const CookState expected : {CookState::Baked, CookState::Burnt, CookState::Burnt}) {
        TapOn(door);
        Wait(3.2);
        EXPECT_EQ(CookStateAt(inside), expected);
        TapOn(door);
    }
}

TEST_F(AppliancesTest, KnobsSwitchEveryKindOfCookerAndAreRestored)
{
    // Room, cooker and the part that is tapped to switch it.
    const char* cookers[][3] = {{"VerurEvezBakery", "KitchenRange", "KitchenRange/Knob"},
                                {"VerurEvezBakery", "BrickOven", "BrickOven/Knob"},
                                {"RiversideCottageFirstFloor", "WoodStove", "WoodStove/Hatch"}};
    for (const auto& [room, cooker, knob] : cookers) {
        Enter(room);
        EXPECT_TRUE(The<CookingContainer>(cooker).IsActive()) << cooker;
        TapOn(knob);
        EXPECT_FALSE(The<CookingContainer>(cooker).IsActive()) << cooker;
    }

    // Both of the bakery's cookers were switched off above. Now they must be off again together
    // with their looks: after a single frame the pointer has to be at its off angle of 50 degrees
    // and the glow invisible.
    Enter("VerurEvezBakery");
    Frames(1);
    const auto pointer = [] { return At("BrickOven/Knob/Pointer").GetTransform().LocalAngles().z; };
    EXPECT_FALSE(The<CookingContainer>("BrickOven").IsActive());
    EXPECT_NEAR(pointer(), 50, 0.1);
    EXPECT_EQ(The<engine::SpriteRenderer>("KitchenRange/Glow").GetColor().a, 0);

    TapOn("BrickOven/Knob");
    EXPECT_TRUE(The<engine::ParticleSystem>("BrickOven/Flames").IsPlaying());
    EXPECT_NEAR(pointer(), 50, 10) << "a knob that the player turns must animate, not snap";
}

TEST_F(AppliancesTest, TheBookTurnsOnePageAtATimeAndRemembersIt)
{
    Enter("VerurEvezBakery");
    // There is no page before the first, so this tap must change nothing.
    TapOn("RecipeBook/LeftPage");
    EXPECT_EQ(BookClip(), "page_01_idle");
    TapOn("RecipeBook/RightPage");
    TapOn("RecipeBook/RightPage"); // during the turn
    EXPECT_EQ(BookClip(), "flip_forward_01_to_02");

    // The room is entered again while the page is still turning. The page that was being turned to
    // is the one remembered.
    Enter("VerurEvezBakery");
    EXPECT_EQ(BookClip(), "page_02_idle");
    // Page 3 is the last, so the second tap leaves it open. The wait of 0.7 s is long enough for a
    // turn to finish.
    for (const char* page : {"page_03_idle", "page_03_idle"}) {
        TapOn("RecipeBook/RightPage");
        Wait(0.7);
        EXPECT_EQ(BookClip(), page);
    }
    TapOn("RecipeBook/LeftPage");
    EXPECT_EQ(BookClip(), "flip_back_03_to_02");

    // A page after the last, a page before the first and broken JSON all lead back to page 1. The
    // book is on its way to page 2 when the first record is loaded, so page 1 has to come from the
    // loading.
    for (const char* record : {R"({"page":4})", R"({"page":0})", "{"}) {
        The<BakeryBookController>("RecipeBook").LoadComponentDataFromJSON(record);
        EXPECT_EQ(BookClip(), "page_01_idle") << record;
    }
}

TEST_F(AppliancesTest, TheBuffetRefillsAllThatWasTakenInOnePass)
{
    Enter("DizerovEzavCafeteria");
    Frames(1);
    EXPECT_EQ(DishesOnBuffet(), 5);
    EXPECT_EQ(CookStateAt("Buffet/First"), CookState::Baked);
    // Four of the five spots are emptied; the third keeps its dish, which is why the counts below
    // start at 1.
    for (const char* spot : {"Buffet/First", "Buffet/Second", "Buffet/Fourth", "Buffet/Fifth"}) {
        Contents(spot)[0]->As<ItemDraggable>()->FindPlacementAtTargetPos({-22, -10}, {-22, -10});
        Wait(0.2);
    }
    Wait(3.8); // the timer winds back for 0.8 s and runs for 4 s
    std::vector<int> dishes;
    // The four takings used 4 * 0.2 = 0.8 s, so the first count is made 0.8 + 3.8 = 4.6 s after
    // the first of them, just before the refill is due at 0.8 + 4 = 4.8 s. From then on one dish
    // returns between counts.
    for (int step = 0; step < 5; ++step, Wait(0.42))
        dishes.push_back(DishesOnBuffet());
    EXPECT_THAT(dishes, ElementsAre(1, 2, 3, 4, 5));

    // The ID shows that the refilled dish itself was kept, and not replaced by a new one when the
    // room was entered again.
    const std::string kept = Contents("Buffet/First")[0]->InstanceID();
    Enter("DizerovEzavCafeteria");
    Frames(1);
    ASSERT_THAT(Contents("Buffet/First"), SizeIs(1));
    EXPECT_EQ(Contents("Buffet/First")[0]->InstanceID(), kept);
}

TEST_F(AppliancesTest, TheRobotClearsFoodAndTablewareAndBringsBackTheRest)
{
    Enter("DizerovEzavCafeteria");
    const std::string tray = "TrayRobot/Robot/Tray";
    // Held through Ref because the robot destroys some of these items; a Ref to a destroyed item
    // tests as false below.
    const engine::Ref plate = Contents(tray)[0];
    const engine::Ref sandwich = plate->GetContainers()[0]->GetItems()[0];
    const engine::Ref toy = Spawn("I_202_0_ToyCar", {0, -10});
    plate->GetContainers()[0]->AddItem(*toy);
    const engine::Ref lunchBox = Spawn("I_2000_0_LunchBox", {0, -10});
    const engine::Ref packed = Spawn("I_107_0_Cookie", {0, -10});
    lunchBox->GetContainers()[0]->AddItem(*packed);
    // A closed box protects its content: the cookie is food, but has to come back inside the box.
    lunchBox->GetClickActionOfType<ClickClosableContainerBase>()->OnClose();
    plate->GetContainers()[0]->AddItem(*lunchBox);
    const float home = At(tray).GetTransform().Position().x;
    // Looks the robot up at every tap, since it moves.
    const auto tapRobot = [&] { Tap(LookAt("TrayRobot/Robot/Touch") + Vec2{0, 2}); };

    tapRobot();
    Wait(3);
    EXPECT_FALSE(plate || sandwich);
    // The plate that held them is gone, so the toy and the box now lie directly on the tray.
    EXPECT_THAT(Contents(tray), UnorderedElementsAre(toy.Get(), lunchBox.Get()));
    EXPECT_TRUE(packed);

    Wait(2.4);
    tapRobot(); // just before it is home again
    Wait(2.6);
    // The tap shortly before the robot was home must not be lost: 2.6 s later it is more than 13
    // units away on its next trip.
    EXPECT_LT(At(tray).GetTransform().Position().x, home - 13);
    Wait(4);
    EXPECT_NEAR(Place(*toy).x, home, 2.4);
    EXPECT_THAT(events, Contains("used_bob_once"));
}
