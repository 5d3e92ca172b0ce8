/*
 * Checks where people and things end up when they are let go, dropped, made or unpacked next to
 * somebody who may already hold something. People are furnished into an empty room, get things
 * into a named hand through Give, and then a tap, a carried item, an animation or a direct call
 * sets off the reaction. After a wait for the movement, the tests compare holders by name or read
 * the list of held items. The recurring rule is that new items go to the person whose hands they
 * came from, without pushing out what must stay there.
 */
#include "game/food/cooking/ActionCut.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/PlacementBase.h"
#include "game/shops/packing/PackingBoxController.h"
#include "tests/support/Playroom.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;

namespace {

class SettingDownTest : public Playroom {
protected:
    SettingDownTest() { StartAt(kEmptyRoom, -8); }

    // The person is dropped again at the place where they were furnished, so that they settle as
    // if a finger had let go of them. That is how a position on a seat or a stage turns into being
    // held by it.
    ItemDraggable& Person(Vec2 at, const char* who = "Avatar")
    {
        ItemDraggable& person = *Furnish(who, at).Get<ItemDraggable>();
        Drop(person, at);
        return person;
    }
    // Hands the thing directly to the placement below the named hand, without a finger, and waits
    // until it has arrived. A failed ASSERT leaves just this helper, so the calling test
    // continues; it also requires the return type to be void.
    void Give(ItemDraggable& thing, const ItemDraggable& person, const std::string& hand)
    {
        thing.StartInteractionFromOutside(*person.GetObject().FindChild(hand + "/Items")->Get<PlacementBase>());
        Wait(1);
        ASSERT_EQ(HolderOf(thing), person.Name());
    }
};

} // namespace

TEST_F(SettingDownTest, PeopleTakeOnlyWhatAFingerLetsGoOnThem)
{
    ItemDraggable& bystander = Person({-8, -9});
    const Vec2 at = Middle(bystander) - Vec2{0, 1};
    for (ItemDraggable* one : {&Spawn("I_200_0_Teddy", {0, -9}), &Person({4, -9}, "Avatar_Toddler")}) {
        // The same point is tried twice: placed there by code, the teddy and the toddler stay
        // free, and let go there by a finger, they are taken. The teddy is still held when the
        // toddler's turn comes.
        one->FindPlacementAtTargetPos(at, at);
        Wait(1);
        EXPECT_EQ(HolderOf(*one), "") << one->Name();
        Drop(*one, at);
        EXPECT_EQ(HolderOf(*one), bystander.Name()) << one->Name();
    }
}

TEST_F(SettingDownTest, WhoStandsUpStaysOnTheirFeet)
{
    const engine::Object& stand = Furnish("StadiumGrandstand", {-8, -5});
    ItemDraggable& person = Person(stand.FindChild("Seat1")->GetTransform().Position().XY());
    ASSERT_EQ(HolderOf(person), stand.Name());
    // The movement ends over another seat, which would take a person who is dropped there by a
    // finger. Somebody who gets up must stay without a holder instead.
    person.DropItemWithOffset({0, 4}); // over the seat in the lower row
    Wait(1);
    EXPECT_EQ(HolderOf(person), "");
}

TEST_F(SettingDownTest, AParentPutsAChildDownOnAFreeSeat)
{
    const engine::Object& sofa = Furnish("StaffSofa", {-8, -5});
    const auto sitter = [&](const char* seat) -> ItemDraggable& {
        return Person(sofa.FindChild(seat)->GetTransform().Position().XY());
    };
    ItemDraggable &parent = sitter("SeatMiddle"), &child = Person({2, -9}, "Avatar_Toddler");
    // The child goes straight into the parent's right arm, and the assertion makes sure it is held
    // before the animation starts. Playing the clip is what puts the child down, hence the two
    // seconds of waiting.
    const auto putDown = [&] {
        parent.Get<SavableAvatar>()->ItemController()->AddItemToHand(child, AnimatedBodyPart::RightArm);
        Wait(1);
        ASSERT_EQ(HolderOf(child), parent.Name());
        auto& animations = *parent.Get<AnimationController>();
        animations.ForcePlayAnimation(*animations.GetAnimationsData().PuttingDownAnimation(), false, true);
        Wait(2);
    };
    putDown();
    EXPECT_EQ(HolderOf(child), sofa.Name());

    // The child is taken off the sofa first, since it sits on one of the two seats that the others
    // need. With all three seats taken, it must end up without a holder, and nobody may lose their
    // seat to it.
    Drop(child, {2, -9});
    ItemDraggable &left = sitter("SeatLeft"), &right = sitter("SeatRight");
    putDown();
    EXPECT_EQ(HolderOf(child), "");
    for (const ItemDraggable* person : {&left, &parent, &right})
        EXPECT_EQ(HolderOf(*person), sofa.Name());
}

TEST_F(SettingDownTest, WhoLeapsOnAStageStaysThere)
{
    const engine::Object& stage = Furnish("Stage", {-8, -5});
    ItemDraggable& person = Person(stage.FindChild("Top")->GetTransform().Position().XY() + Vec2{-2, 0.2f});
    ASSERT_EQ(HolderOf(person), stage.Name());
    // Unlike leaving a seat, this move must end with the same holder. The person starts 2 to the
    // left of Top and goes 3 further, and the stage has to take them again.
    person.DropItemWithOffset({-3, 0});
    Wait(1);
    EXPECT_EQ(HolderOf(person), stage.Name());
}

TEST_F(SettingDownTest, WhoeverHoldsAThingAloneKeepsItsPieces)
{
    ItemDraggable &holder = Person({-8, -9}), &bystander = Person({-4.5f, -9});
    ItemDraggable& bar = Spawn("I_124_0_Chocolate", {2, -9});
    Give(bar, holder, "RightHand");
    // The bar is cut while it is in the hand, by a direct call instead of a knife. The bystander
    // 3.5 away must get nothing.
    bar.GetActionOfType<ActionCut>()->SpawnCutItem();
    Wait(1);
    EXPECT_TRUE(holder.HasItemsInsideContainer());
    EXPECT_FALSE(bystander.HasItemsInsideContainer());
}

TEST_F(SettingDownTest, TheOtherHandTakesWhatComesOutOfAHeldBasket)
{
    const ItemDraggable& holder = Person({-8, -9});
    ItemDraggable& socks = Spawn("I_2022_0_SockBasket", {2, -9});
    Give(socks, holder, "LeftHand");
    // The spawn action is called directly, so no tap can disturb the basket in the left hand. The
    // sock has to appear in the container of the free right hand.
    socks.GetInChildren<ClickActionSpawn>()->ExecuteSpawnAction();
    Wait(1);
    EXPECT_TRUE(holder.GetObject().FindChild("RightHand/Items")->Get<ItemsContainer>()->HasItemsInside());
}

TEST_F(SettingDownTest, WhatComesOutOfAHeldTinDoesNotPushItOutOfTheHand)
{
    const ItemDraggable& holder = Person({-8, -9});
    ItemDraggable& plasters = Spawn("I_2026_0_PlasterTin", {2, -9});
    Give(plasters, holder, "LeftHand");
    // What comes out needs a place too, but the tin that it came from must not lose its own.
    plasters.GetInChildren<ClickActionSpawn>()->ExecuteSpawnAction();
    Wait(1);
    EXPECT_EQ(HolderOf(plasters), holder.Name());
}

TEST_F(SettingDownTest, SheetsDoNotGoIntoTheHandThatWritesOnTheirPad)
{
    const ItemDraggable& writer = Person({-8, -9});
    ItemDraggable& pad = Spawn("I_3095_0_ColouringPad", {2, -9});
    Give(pad, writer, "LeftHand");
    // Each sheet gets a second to settle before the next one. Four outlines must then exist in the
    // room while the pad remains the single held item, although the other hand would have been
    // free.
    for (int taps = 0; taps < 4; ++taps) {
        pad.GetInChildren<ClickActionSpawn>()->ExecuteSpawnAction();
        Wait(1);
    }
    EXPECT_THAT(writer.Get<SavableAvatar>()->ItemController()->GetHeldItems(), testing::ElementsAre(&pad));
    EXPECT_EQ(Items("Outline").size(), 4u);
}

TEST_F(SettingDownTest, TheHolderTakesWhatWasPackedAndOnlyThePackagingGoes)
{
    const ItemDraggable& holder = Person({-8, -9});
    ItemDraggable& parcel = Spawn("I_5605_0_DroneParcel", {2, -9});
    Give(parcel, holder, "RightHand");
    Tap(Middle(parcel));
    Wait(1);
    // The packaging has to be gone, so whatever the holder still has must be the contents.
    EXPECT_TRUE(Items("DroneParcel").empty());
    EXPECT_TRUE(holder.HasItemsInsideContainer());
}

TEST_F(SettingDownTest, PeopleCatchBallsThatAreKickedAtThem)
{
    ItemDraggable& player = Person({-19, -9});
    // Three people stand in a row to the right of the player, who kicks from -19, so a ball that
    // passes one of them can still reach the next.
    for (const float x : {-6.0f, -3.0f, 0.0f})
        Person({x, -9});
    int caught = 0;
    for (int kick = 0; kick < 4; ++kick) {
        ItemDraggable& ball = Spawn("I_201_0_Ball", {-13, -9});
        Give(ball, player, "RightHand");
        player.Get<AnimationController>()->PlayAnimation(
            *engine::Assets::Find<AnimationData>("Scriptable Objects/Animations/SoccerBallKick"));
        Wait(3);
        // A ball counts as caught if it is in a container three seconds after the kick. Two of
        // four are enough, so single misses do not fail the test.
        caught += ball.IsInsideContainer() ? 1 : 0;
    }
    EXPECT_GE(caught, 2);
}

TEST_F(SettingDownTest, ToastThatIsMadeOverAHeldJarGoesToTheOtherHand)
{
    const ItemDraggable& holder = Person({-8, -9});
    ItemDraggable& jar = Spawn("I_113_0_Honey", {2, -9});
    Give(jar, holder, "LeftHand");
    // The slice is let go on the jar and not on the person. The toast made from it must go to the
    // holder while the jar stays in the hand.
    Carry(Spawn("I_3010_0_BreadSlice", {2, -9}), Middle(jar));
    ASSERT_EQ(Items("HoneyToast").size(), 1u);
    EXPECT_EQ(HolderOf(*Items("HoneyToast")[0]), holder.Name());
    EXPECT_EQ(HolderOf(jar), holder.Name());
}

TEST_F(SettingDownTest, NobodyLetsGoOfAnythingForWhatIsMadeOrUnpackedInTheirHands)
{
    const ItemDraggable &holder = Person({-8, -9}), &neighbour = Person({-4.5f, -9});
    const auto held = [&] { return holder.Get<SavableAvatar>()->ItemController()->GetHeldItems(); };
    // Puts one item into the named hand, lets the other go on top of it with a finger and returns
    // the one that was brought, because the callers check where that one went.
    const auto letGoOnto = [&](const char* brought, const char* given, const char* hand) -> ItemDraggable& {
        ItemDraggable &first = Spawn(given, {2, -9}), &second = Spawn(brought, {2, -9});
        Give(first, holder, hand);
        Carry(second, Middle(first));
        return second;
    };
    // The toast takes the place of the bread in the left hand, and the honey moves into the free
    // right one. The list names the left hand's item first.
    ItemDraggable& honey = letGoOnto("I_113_0_Honey", "I_3010_0_BreadSlice", "LeftHand");
    ItemDraggable* toast = Items("HoneyToast").at(0);
    EXPECT_THAT(held(), testing::ElementsAre(toast, &honey));

    ItemDraggable& parcel = Spawn("I_5605_0_DroneParcel", {2, -9});
    // The parcel takes the honey's place in the right hand. After the tap the toast must be
    // untouched, and the second entry must be something other than the parcel.
    Give(parcel, holder, "RightHand");
    Tap(Middle(parcel));
    Wait(1);
    EXPECT_THAT(held(), testing::ElementsAre(toast, testing::Ne(&parcel)));

    // The egg goes into the right hand and becomes dough there. With the toast in the left, no
    // hand is free for the flour, which therefore ends without a holder.
    const ItemDraggable& flour = letGoOnto("I_120_0_FlourBag", "I_121_0_Egg", "RightHand");
    EXPECT_THAT(held(), testing::ElementsAre(toast, Items("I_119_0_Dough").at(0)));
    EXPECT_EQ(HolderOf(flour), "");

    ItemDraggable& child = Person({2, -9}, "Avatar_Toddler");
    Give(child, holder, "RightHand");
    // Now the child is in the right hand and must not be put down. The dough is taken from the end
    // of the list, because the first one may still be in the room.
    letGoOnto("I_120_0_FlourBag", "I_121_0_Egg", "LeftHand");
    EXPECT_THAT(held(), testing::ElementsAre(Items("I_119_0_Dough").back(), &child));
    EXPECT_FALSE(neighbour.HasItemsInsideContainer());
}

TEST_F(SettingDownTest, AToolThatIsLetGoOnSomebodyPushesNothingOutThatItHasMadeInTheirHands)
{
    const ItemDraggable& holder = Person({-8, -9});
    struct Work {
        const char *given, *hand, *tool, *made;
        double seconds;
    };
    const auto use = [&](const Work& work) {
        ItemDraggable &held = Spawn(work.given, {2, -9}), &tool = Spawn(work.tool, {4, -9});
        Give(held, holder, work.hand);
        // The tool works on the held item for the given time and is then released over the person,
        // who would normally take it. The short way from the item to the person's middle separates
        // the work from the letting go.
        PickUp(tool);
        CarryTo(Middle(held), work.seconds);
        CarryTo(Middle(holder), 0.3);
        Release(Middle(holder));
        Wait(1);
        ASSERT_FALSE(Items(work.made).empty()) << work.tool;
        EXPECT_EQ(HolderOf(*Items(work.made)[0]), holder.Name()) << work.tool;
        // Clears the hands for the next piece of work. Avatars are skipped, so the child given
        // later stays in place through the last three runs.
        for (ItemBase* each : holder.Get<SavableAvatar>()->ItemController()->GetHeldItems())
            if (!each->IsAvatar())
                each->DestroyItem(true, true);
        Wait(0.1);
    };
    use({"I_3130_0_Outline", "RightHand", "I_2038_0_WaxCrayon", "FlowerDrawing", 1});
    use({"I_3122_0_PlasterFigure", "RightHand", "I_2038_0_WaxCrayon", "PlasterFigure", 1});
    use({"I_120_0_FlourBag", "RightHand", "I_151_0_Milk", "Pancakes", 2});

    // From here on the child fills the right hand, so the product has just the left one, where the
    // tool would otherwise go.
    ItemDraggable& child = Person({2, -9}, "Avatar_Toddler");
    Give(child, holder, "RightHand");
    use({"I_3133_0_CraftPaper", "LeftHand", "I_363_0_Scissors", "CutOut", 1});
    use({"I_142_0_Tomato", "LeftHand", "I_3060_0_Knife", "TomatoSlice", 2});
    use({"I_121_0_Egg", "LeftHand", "I_3062_0_CooksTorch", "FriedEgg", 6});
    EXPECT_EQ(HolderOf(child), holder.Name());
}

TEST_F(SettingDownTest, WhoeverCarriesAGiftInBothArmsTakesWhatWasInIt)
{
    const ItemDraggable& holder = Person({-8, -9});
    ItemDraggable &box = Spawn("I_4608_1_GiftBox", {2, -9}), &teddy = Spawn("I_200_0_Teddy", {4, -9});
    // The teddy is packed directly, without playing through the packing. The tap then opens the
    // box while it is carried in both arms, and the teddy must go to the person who carries it.
    box.Get<PackingBoxController>()->AddGiftItem(teddy);
    Give(box, holder, "Arms");
    Tap(Middle(box));
    Wait(1);
    EXPECT_EQ(HolderOf(teddy), holder.Name());
}

TEST_F(SettingDownTest, WhoeverAThingIsLetGoOnTakesItAlsoWhereItWouldMoveOn)
{
    const ItemDraggable& person = Person({-8, -9});
    // Both pairs react to each other: wagons couple, and bread with honey becomes toast. Because
    // the finger lets go over the person and not over the held item, the person must take the
    // second item instead.
    for (const auto& [held, other] :
         {std::pair{"I_2044_0_Wagon", "I_2044_1_Wagon"}, {"I_3010_0_BreadSlice", "I_113_0_Honey"}}) {
        Give(Spawn(held, {2, -9}), person, "RightHand");
        ItemDraggable& dropped = Spawn(other, {2, -9});
        Carry(dropped, Middle(person));
        EXPECT_EQ(HolderOf(dropped), person.Name()) << other;
    }
}

TEST_F(SettingDownTest, AWagonJoinsAnotherAtSomebodysFeetUnlessItIsLetGoOnTheirHand)
{
    const ItemDraggable& person = Person({-8, -7});
    ItemDraggable &first = Spawn("I_2044_0_Wagon", {-1, -9}), &second = Spawn("I_2044_1_Wagon", {2, -9});
    first.FindPlacementAtTargetPos({-8, -7.7f}, {-8, -7.7f});
    Wait(1);
    // The second wagon is let go 2.6 to either side of the first and must keep that distance,
    // without the person at whose feet they stand taking it.
    for (const float side : {-2.6f, 2.6f}) {
        Carry(second, Middle(first) + Vec2{side, 0});
        EXPECT_EQ(HolderOf(second), "");
        EXPECT_NEAR(Place(second).x, Place(first).x + side, 0.01f);
    }
    // This point is up at the hand, away from the coupling points beside the first wagon, so here
    // the person wins.
    Carry(second, Place(person) + Vec2{1.2f, 1.6f});
    EXPECT_EQ(HolderOf(second), person.Name());
}
