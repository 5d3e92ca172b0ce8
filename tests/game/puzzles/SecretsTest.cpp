/*
 * Works the hidden mechanisms of several areas through a player's taps and placements and checks
 * what they give. Each test enters a room and meets a condition there. Many then enter the room
 * again, to see that the result was stored, that a reward is not given twice and that a mechanism
 * does not replay its opening.
 */
#include "game/doors/DoorController.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/lights/GlobalLightsData.h"
#include "game/puzzles/secrets/InvisiblePaint.h"
#include "game/saving/shipped/AreaReset.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::ElementsAre;
using testing::SizeIs;

using SecretsTest = SetPieces;

TEST_F(SecretsTest, TheCashMachineTakesEveryFoodAndReportsEveryFifthUpToTheLimit)
{
    Enter("ZudUveRavazoMain");
    // The room may have apples of its own, so they are counted beforehand. The same count after
    // thirty gifts shows that the machine consumed what was put in.
    const size_t apples = Items("I_130_0_Apple").size();
    for (int given = 0; given < 30; ++given)
        Put("I_130_0_Apple", "CashMachine/Snack");
    Wait(1);
    EXPECT_THAT(Items("I_130_0_Apple"), SizeIs(apples));
    std::erase_if(events, [](const std::string& label) { return !label.starts_with("gave_food"); });
    // The thirtieth gift would be the next multiple of five, so its absence here shows the limit.
    EXPECT_THAT(events,
                ElementsAre("gave_food_to_ATM_1_time", "gave_food_to_ATM_5_times", "gave_food_to_ATM_10_times",
                            "gave_food_to_ATM_15_times", "gave_food_to_ATM_20_times", "gave_food_to_ATM_25_times"));
}

TEST_F(SecretsTest, TheWigGivesOneCardWheneverTheRoomIsLeft)
{
    Enter("GlamMainArea");
    TapOn("WigMannequin/Tap");
    Enter("GlamMainArea"); // before the card came out
    // A tap whose card had not come out yet must leave the wig unspent, or the card would be lost.
    EXPECT_THAT(Items("KeyCard"), SizeIs(0));

    TapOn("WigMannequin/Tap");
    TapOn("WigMannequin/Tap");
    Wait(0.3);
    const Vec2 goal = At("WigMannequin/Landing").GetTransform().Position().XY();
    Enter("GlamMainArea"); // while it was in the air
    TapOn("WigMannequin/Tap");
    // The card was already on its way when the room was left, so the new tap adds no second one,
    // and the first must lie at its landing place instead of hanging in the air.
    Wait(2);
    ASSERT_THAT(Items("KeyCard"), SizeIs(1));
    EXPECT_LT(engine::Distance(Place(*Items("KeyCard").front()), goal), 0.1f);

    GoTo("MainMap");
    AreaReset::DeleteAreaData("GlamMainArea");
    GoTo("GlamMainArea");
    TapOn("WigMannequin/Tap");
    Wait(2);
    EXPECT_THAT(Items("KeyCard"), SizeIs(1)) << "the reset took the first card away";
}

TEST_F(SecretsTest, BellAndBoardGiveTheirRewardsOnce)
{
    // The second visit repeats the same taps and puts in another tile, and the counts must stay at
    // one.
    for (int visit = 0; visit < 2; ++visit) {
        Enter("DizerovEzavFirstFloor");
        TapOn("SchoolBell");
        TapOn("SchoolBell");
        Put("I_3630_0_CrossTile", "TicTacToeBoard/Gap");
        EXPECT_THAT(Items("I_3601_0_CodeNote"), SizeIs(1));
        EXPECT_THAT(Items("GamePad"), SizeIs(1));
        EXPECT_TRUE(At("TicTacToeBoard/Piece").IsActive());
        EXPECT_THAT(Contents("TicTacToeBoard/Gap"), SizeIs(0));
    }
    EXPECT_THAT(events, Contains("fixed_tic_tac_toe_once"));
}

TEST_F(SecretsTest, TheTreeStandsOpenWhileEverySwingIsTaken)
{
    Enter("VerurEvezMain");
    const auto isShut = [] { return Contents("SwingTree/Hollow").front()->ClicksDisabled(); };
    const auto cameraX = [] { return ScrollController::Instance()->GetCameraXPos(); };
    EXPECT_TRUE(isShut());
    Put("I_200_0_Teddy", "SwingTree/LeftSwing");
    EXPECT_TRUE(isShut());
    ScrollController::Instance()->SetCameraXPos(-40);
    Put("I_200_0_Teddy", "SwingTree/RightSwing");
    Wait(2);
    EXPECT_FALSE(isShut());
    EXPECT_NEAR(cameraX(), At("SwingTree").GetTransform().Position().x, 1);
    EXPECT_FALSE(ScrollController::Instance()->BlockScrolling());

    TakeOutOf("SwingTree/RightSwing");
    EXPECT_TRUE(isShut());
    ScrollController::Instance()->SetCameraXPos(-40);
    Put("I_200_0_Teddy", "SwingTree/RightSwing");
    // The camera goes to the tree at the first opening. Putting the toy back later opens the tree
    // again without moving the view.
    EXPECT_EQ(cameraX(), -40);

    Enter("VerurEvezMain");
    Wait(1);
    EXPECT_FALSE(isShut());
    for (const char* swing : {"SwingTree/LeftSwing", "SwingTree/RightSwing"}) // the second while it closes
        Contents(swing).front()->As<ItemDraggable>()->FindPlacementAtTargetPos({-58, -9}, {-58, -9});
    Wait(1);
    EXPECT_TRUE(isShut());
}

TEST_F(SecretsTest, TheVanityUnlocksForGoodWhenAllItsLampsShine)
{
    Enter("GlamMainArea");
    const auto isOpen = [] { return The<ClickClosableContainerBase>("Vanity/Drawer").IsOpen(); };
    // With two of the three groups of lamps on, the drawer stays shut even when tapped. The third
    // group then opens it without a tap.
    for (const char* tap : {"Vanity/LeftLamps", "Vanity/TopLamps", "Vanity/Drawer/Touch"})
        TapOn(tap);
    EXPECT_FALSE(isOpen());
    TapOn("Vanity/RightLamps");
    EXPECT_TRUE(isOpen());
    The<ClickClosableContainerBase>("Vanity/Drawer").OnClose();
    // One group is switched again before the reload, and the drawer must still open, so its lock
    // no longer depends on the lamps.
    TapOn("Vanity/TopLamps");

    Enter("GlamMainArea");
    TapOn("Vanity/Drawer/Touch");
    EXPECT_TRUE(isOpen());
}

TEST_F(SecretsTest, TheFastFoodHatchFollowsBothLevers)
{
    Enter("ZudUveRavazoMain");
    const auto isShut = [] { return Contents("FastFoodDisplay/Hidden").front()->ClicksDisabled(); };
    TapOn("FastFoodDisplay/Left");
    EXPECT_TRUE(isShut());
    EXPECT_EQ(Playing("SFX_MetalDoorRattle"), 1);
    TapOn("FastFoodDisplay/Right");
    EXPECT_THAT(events, Contains("found_security_key_once"));

    Enter("ZudUveRavazoMain");
    EXPECT_FALSE(isShut());
    // The hatch is restored open without its sound, since no lever was moved in this visit.
    EXPECT_EQ(Playing("SFX_SlidingDoorOpen"), 0);
    TapOn("FastFoodDisplay/Left");
    EXPECT_TRUE(isShut());
    Wait(1);
    EXPECT_FALSE(Contents("FastFoodDisplay/Hidden").front()->GetObject().IsActive()) << "tall things would stick out";
}

TEST_F(SecretsTest, TheBoutiqueDrawerFollowsItsSlotsAndTheTableKeepsItsPieces)
{
    Enter("ZinnabelFirstFloor");
    Put("I_3633_0_BigButton", "ButtonChest/Rose");
    Put("I_3633_1_BigButton", "ButtonChest/Jade");
    // The door needs Rose and Jade filled and Spare empty, so two right buttons are not enough
    // until the spare one is taken out.
    EXPECT_EQ(StateOf("ButtonChest/Door"), 0) << "the inverted slot is still filled";
    TakeOutOf("ButtonChest/Spare");
    EXPECT_EQ(StateOf("ButtonChest/Door"), 1);
    Put("I_3632_0_Inlay", "LogoTable/Heart");
    Put("I_3632_1_Inlay", "LogoTable/Star");
    TapOn("LogoTable/Door/Touch");
    EXPECT_EQ(StateOf("LogoTable/Door"), 0);

    Enter("ZinnabelFirstFloor");
    EXPECT_EQ(StateOf("ButtonChest/Door"), 1);
    TakeOutOf("ButtonChest/Jade");
    EXPECT_EQ(StateOf("ButtonChest/Door"), 0);
    EXPECT_FALSE(Contents("LogoTable/Heart").front()->GetObject().IsActive());
    // Heart and Star were laid before the reload. The third piece opens the door, so the first two
    // still count.
    Put("I_3632_2_Inlay", "LogoTable/Gem");
    EXPECT_EQ(StateOf("LogoTable/Door"), 1);
}

TEST_F(SecretsTest, TheFloorClockReleasesItsRewardOnce)
{
    Enter("MoonlitManorSecondFloor");
    TapOn("FloorClock/Tap");
    Wait(3);
    EXPECT_THAT(Items("Dragon"), SizeIs(0));
    Put("I_3631_0_ClockWeight", "FloorClock/Hook");
    Wait(3);
    EXPECT_THAT(Items("Dragon"), SizeIs(1));

    Enter("MoonlitManorSecondFloor");
    EXPECT_TRUE(Contents("FloorClock/Hook").front()->ClicksDisabled());
    TapOn("FloorClock/Tap");
    // The clock opens again on a later visit, but it gives no second reward.
    EXPECT_EQ(Playing("SFX_FloorClockOpen"), 1);
    Wait(3);
    EXPECT_THAT(Items("Dragon"), SizeIs(1));
}

TEST_F(SecretsTest, TheShuttersOpenTogetherAndThePanesGiveTheirRewardOnce)
{
    Enter("MoonlitManorSecondFloor");
    int changes = 0;
    The<DoorController>("TintedWindow/LeftShutter").OnDoorStateChanged.Add(this, [&] { ++changes; });
    TapOn("TintedWindow/LeftShutter/Touch");
    EXPECT_EQ(StateOf("TintedWindow/RightShutter"), 1);
    EXPECT_EQ(changes, 1) << "the other door does not send it back";
    EXPECT_TRUE(At("TintedWindow/Moonbeam").IsActive());

    const auto turnHome = [&](const std::string& pane) {
        // At least one tap is made even when the pane is already home. That lets the second pass
        // over Pane1 turn it away and back again, which must not give another castle.
        for (int turn = 0; turn < 4 && (turn == 0 || StateOf(pane) != 0); ++turn) {
            TapOn(pane);
            Wait(0.4);
        }
    };
    for (const char* pane : {"Pane1", "Pane2", "Pane3", "Pane4", "Pane1"}) {
        EXPECT_EQ(At("TintedWindow/Awake").IsActive(), !Items("Castle").empty());
        turnHome(std::string("TintedWindow/") + pane);
    }
    Enter("MoonlitManorSecondFloor");
    EXPECT_TRUE(At("TintedWindow/Awake").IsActive());
    EXPECT_THAT(Items("Castle"), SizeIs(1));
}

TEST_F(SecretsTest, PaintShowsOnlyInTheLightOfACarriedLamp)
{
    Enter("GlamStorageRoom");
    const CircleReveal& paint = The<CircleReveal>("InvisiblePaint");
    const Vec2 wall = LookAt("InvisiblePaint") - Vec2{3, 0};
    for (ItemDraggable* torch : {Items("I_1038_0_Torch").front(), &Spawn("I_2056_0_Torch", {2, -9.8f})}) {
        // The torch starts unlit. The tap at the end of a round switches it, so the second round
        // runs with light and the last tap puts it out again.
        for (const bool isLit : {false, true}) {
            PickUp(*torch);
            CarryTo(wall, 1);
            EXPECT_EQ(paint.IsHidden(), !isLit) << torch->Name();
            CarryTo({6, -9}, 1);
            Release({6, -9});
            Wait(1);
            EXPECT_TRUE(paint.IsHidden());
            Tap(Middle(*torch));
        }
        torch->DestroyItem(true, true);
    }
}

TEST_F(SecretsTest, TheImpCanBeTakenOnlyAtNight)
{
    Enter("GlamStorageRoom");
    const ItemDraggable& imp = *Items("NightImp").front();
    const engine::Object& body = *imp.GetObject().FindChild("Picture");
    EXPECT_TRUE(imp.ClicksDisabled());
    LightsSystem::GlobalLightsData::ChangeDayCycle();
    // Night frees the imp, but its picture stays hidden until it is carried out. Once it is out,
    // daylight no longer locks it.
    EXPECT_FALSE(body.IsActive());
    LookAt("ImpBurrow/Tap");
    Carry(imp, {6, -9});
    EXPECT_TRUE(body.IsActive());
    LightsSystem::GlobalLightsData::ChangeDayCycle();
    EXPECT_FALSE(imp.ClicksDisabled());
}
