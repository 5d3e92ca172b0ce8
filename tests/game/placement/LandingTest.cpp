/*
 * Lets things go at chosen points of furnished rooms and checks which furniture holds them or
 * whether they come back to where they were lifted. The tests enter a room, scroll to a piece of
 * furniture and spawn or carry items relative to it. An empty holder name stands for the floor.
 */
#include "engine/input/TouchedAt.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;

namespace {

/// Where things land among the furniture of real rooms.
class LandingTest : public SetPieces {};

} // namespace

TEST_F(LandingTest, ATrayTakesNothingBehindWhatStandsBeforeIt)
{
    Enter("VerurEvezMain");
    const Vec2 table = LookAt("TableRight/Top");
    // Shows first that the tray takes the croissant at this point, so that the carton is the sole
    // reason for the different result at the end.
    ItemDraggable& croissant = Spawn("I_100_0_Croissant", table + Vec2{0, 0.2f});
    EXPECT_TRUE(HolderOf(croissant).starts_with("I_14_0_Tray"));
    Drop(croissant, {table.x, -10});
    EXPECT_EQ(HolderOf(Spawn("I_1050_0_Carton", table - Vec2{0, 1.5f})), "TableRight");
    Drop(croissant, table + Vec2{0, 0.2f});
    EXPECT_EQ(HolderOf(croissant), "TableRight");
}

TEST_F(LandingTest, APickedFlowerStandsInABucket)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& bucket = Spawn("I_309_0_Bucket", {-8, -8});
    EXPECT_EQ(HolderOf(Spawn("I_4924_2_Flower", Place(bucket) + Vec2{0, 1})), bucket.Name());
}

TEST_F(LandingTest, ASmallThingLetGoOverTheMixerIsNotLaidBehindIt)
{
    Enter("VerurEvezBakery");
    const Vec2 mixer = LookAt("MarbleCounter/Mixer/Touch");
    const ItemDraggable& key = Spawn("I_2050_0_BrassKey", {mixer.x, -9});
    // The key comes from the floor, so that it is let go here by a finger and not spawned in
    // place.
    Carry(key, mixer + Vec2{0.9f, 0.5f});
    EXPECT_NE(HolderOf(key), "BakeryWindow");
}

TEST_F(LandingTest, ACoinDoesNotStayBehindTheLegsOfAStoolWhereTheyTakeItsTouches)
{
    Enter("VerurEvezMain");
    LookAt("StoolRight/Tap");
    const Vec2 stool = At("StoolRight").GetTransform().Position().XY();
    ItemDraggable& coin = Spawn("I_319_0_Coin", {stool.x, -9});
    int onFloor = 0;
    // Two heights and nine steps from -1.4 to 1.4 give 18 points around the stool.
    for (const float up : {0.6f, 1.2f})
        for (float aside = -1.4f; aside < 1.5f; aside += 0.35f) {
            Drop(coin, stool + Vec2{aside, up});
            // On the stool or another holder, the coin is not behind the legs.
            if (!HolderOf(coin).empty())
                continue;
            ++onFloor;
            const engine::Object* touched = engine::TouchedAt(Middle(coin));
            EXPECT_TRUE(touched && touched->IsUnder(coin.GetObject())) << aside << " " << up;
        }
    // Without this the test would pass even if hardly a coin reached the floor.
    EXPECT_GT(onFloor, 9);
}

TEST_F(LandingTest, ATallThingReturnsToTheShelfFromWhichItWasLifted)
{
    Enter("VerurEvezBakery");
    for (const char* shelf : {"PantryShelf/Third", "BreadRack/Second"}) {
        const Vec2 place = LookAt(std::string(shelf) + "/Area");
        ItemDraggable& bottle = Spawn("I_2321_0_HeliumBottle", place);
        const Vec2 before = Place(bottle);
        // Lifts and lets go at the same point, so the bottle must come back exactly.
        Carry(bottle, Middle(bottle));
        EXPECT_EQ(Place(bottle), before) << shelf;
    }
}

TEST_F(LandingTest, WhatIsLiftedFromAWallHangsWhereItHungBefore)
{
    Enter("DizerovEzavArtsClass");
    const Vec2 place = LookAt("Gallery") - Vec2{0, 2};
    for (const char* name :
         {"I_2315_1_Print", "I_2316_0_Frame", "I_2317_0_Garland", "I_2330_0_Canvas", "I_6300_0_Photo"}) {
        ItemDraggable& picture = Spawn(name, place);
        ASSERT_EQ(HolderOf(picture), "Gallery") << name;
        const Vec2 before = Place(picture);
        Carry(picture, Middle(picture));
        EXPECT_LT(Distance(Place(picture), before), 0.1) << name;
        // Clears the wall, so that the next picture finds the same place free.
        picture.DestroyItem(false, false);
    }
}

TEST_F(LandingTest, WhatIsLiftedFromTheFloorOrTheSandStaysWhereItWas)
{
    Enter("ParkSkateArea");
    VidorudIvode::ScrollController::Instance()->SetCameraXPos(-8);
    for (const char* name : {"I_319_0_Coin", "I_400_0_Cat"}) {
        const ItemDraggable& item = Spawn(name, {-8, -9});
        const Vec2 before = Place(item);
        // Three lifts in a row let a small drift add up until it exceeds the tolerance.
        for (int lift = 0; lift < 3; ++lift)
            Carry(item, Middle(item));
        EXPECT_LT(Distance(Place(item), before), 0.1) << name;
    }
    const engine::Object& sandbox = Furnish("Sandbox", {-14, -8});
    // Sand is a container and not floor, so the return goes through the sandbox here.
    const ItemDraggable& coin = Spawn("I_319_0_Coin", sandbox.FindChild("Top")->GetTransform().Position().XY());
    ASSERT_EQ(HolderOf(coin), sandbox.Name());
    const Vec2 before = Place(coin);
    Carry(coin, Middle(coin));
    EXPECT_LT(Distance(Place(coin), before), 0.1);
}
