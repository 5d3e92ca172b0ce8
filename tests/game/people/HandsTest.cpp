/*
 * Drops things on a person's hands, arms and mouth and checks where they end up, which animation
 * they start and what is left when they go. DropOn() lets go of a thing at a named part of the
 * body, while Give() puts it into a chosen hand directly. After that a test steps the clock, as
 * reaching, eating and returning take time, and reads the hand, the tracks or the position. Things
 * that may be used up are held in a Ref, which turns empty when they are destroyed. The last tests
 * reload whole scenes to see what is kept between visits.
 */
#include "tests/support/Hands.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/BoneHandle.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/time/Tween.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemID.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/LetGo.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Town.h"

using engine::Ref;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

// Names the targets used most: the mouth, where things are eaten or used, and a thread spool,
// which starts no use of its own when it is dropped there.
class HandsTest : public Hands {
protected:
    static constexpr const char* kMouth = "Figure/Head/Mouth";
    static constexpr const char* kSpool = "I_1057_0_Thread";
};

TEST_F(HandsTest, AnAvatarJustPutDownRefusesItemsAndLaterHoldsThemAtTheirOffset)
{
    Item& spool = Thing(kSpool);
    spool.SetHandPlacementOffset({0.5f, 1});
    // Picking the person up and putting it down starts a short refusal, which is still on after
    // 0.4 seconds and over after 0.6.
    Grab(ItemOf(person));
    LetGo();
    Step(0.4);
    EXPECT_FALSE(person.Hands().GetHandPlacement(Part::RightArm)->CanInteractWith(spool));
    Step(0.2);

    std::vector<Part> placed;
    person.Hands().OnItemPlacedEvent.Add(&person, [&](ItemBase& item, Part hand) {
        placed.push_back(hand);
        // Turns the spool while it is being placed. The angle is 0 again right afterwards, so the
        // hand must set the pose after it has told its listeners.
        item.GetTransform().SetLocal({}, {0, 0, 30}, {1, 1, 1});
    });
    DropOn(spool, "RightHand");
    // Also ends when the spool leaves the hand, so a refused item fails the check below instead of
    // looping forever.
    while (placed.empty() && HandOf(spool) != Part::NotSet)
        play.Frames(1);
    EXPECT_THAT(placed, ElementsAre(Part::RightArm));
    EXPECT_EQ(spool.GetTransform().LocalAngles().z, 0);
    EXPECT_EQ(spool.GetTransform().LocalPosition().x, 0);

    // The spool starts at the hand's origin and slides to its offset. Its height is lowered by
    // half of its collider, so an offset of 1 is where its top ends up, not its middle.
    Step(0.12);
    EXPECT_NEAR(spool.GetTransform().LocalPosition().x, 0.5f, 0.02f);
    EXPECT_NEAR(spool.GetTransform().LocalPosition().y, 1 - spool.GetBoundsCollider()->GetHalfHeight(false), 0.03f);
    // When the person turns, the sideways offset is mirrored from 0.5 to -0.5.
    person.Get<FlipOnDragController>()->SetOrientation(false);
    Step(0.1);
    EXPECT_NEAR(spool.GetTransform().LocalPosition().x, -0.5f, 0.02f);
}

TEST_F(HandsTest, AHandReachesAtItsPaceWithinItsBoxAndReturns)
{
    const auto& handle = *person.GetObject().FindChild("Figure/RightHandle")->Get<engine::BoneHandle>();
    auto& reach = *person.GetObject().FindChild("Reach")->Get<engine::BoxCollider>();
    Carry(Thing(kSpool), Middle() + Vec2{2.2f, 3});
    // The handle follows the animation until the hand starts to reach, and then overrides it. The
    // limit of 60 frames keeps a hand that never reaches from hanging the test.
    for (int frame = 0; frame < 60 && handle.mode != engine::BoneHandleMode::Override; ++frame)
        play.Frames(1);
    ASSERT_EQ(handle.mode, engine::BoneHandleMode::Override);

    float furthest = Place(handle).x;
    for (int frame = 0; frame < 50; ++frame) {
        const Vec2 before = Place(handle);
        // The finger rests for 20 frames and then drifts to the right, so the hand first catches
        // up and then runs into the edge of its box.
        Move({frame < 20 ? 0.0f : 1.6f, 0}, 0.01);
        // The hand moves at 7 units per second at most, which is 7 / 60, or about 0.117, in a
        // frame.
        EXPECT_LE(Distance(before, Place(handle)), 7 / 60.0f + 0.001f);
        furthest = std::max(furthest, Place(handle).x);
    }
    // Being equal to the edge says two things: the hand got as far as the box allows and did not
    // go beyond it.
    EXPECT_NEAR(furthest, reach.Bounds().max.x, 0.001f);

    // The jump takes the finger out of reach. The weight starts to fall from 1, and the handle
    // gives control back between 0.48 and 0.56 seconds later.
    MovePixels({300, 0});
    for (int frame = 0; frame < 60 && handle.weight == 1; ++frame)
        play.Frames(1);
    Step(0.48);
    EXPECT_EQ(handle.mode, engine::BoneHandleMode::Override);
    Step(0.08);
    EXPECT_EQ(handle.mode, engine::BoneHandleMode::Follow);
}

TEST_F(HandsTest, ALiftedPetForgetsWhatTheHandDropsForIt)
{
    Item& owl = Thing("I_409_0_Owl");
    owl.GetTransform().SetPosition(person.GetObject().FindChild("RightHand")->GetTransform().Position());
    play.Frames(2); // it meets the avatar first, and then the pile on the coin
    Item& coin = Give("I_319_0_Coin", Part::RightArm);
    Step(0.5);
    // Lifting the owl empties the hand for it. From then on the coin lies on its own, and the owl
    // must no longer keep track of it as something dropped on its behalf.
    owl.EnterDraggingState();
    EXPECT_EQ(HandOf(coin), Part::NotSet);

    owl.GetTransform().SetPosition(coin.GetTransform().Position());
    play.Frames(2);
    EXPECT_EQ(log.Text(), "") << "the pile must not be registered twice";
}

TEST_F(HandsTest, WhatIsDroppedLandsThreeUnitsAheadAndABabyStays)
{
    // Standing 2.5 units higher leaves room for the spool to fall the 3 units that the target asks
    // for.
    Put(person, Middle() + Vec2{0, 2.5f});
    for (const float ahead : {3.0f, -3.0f}) {
        person.Get<FlipOnDragController>()->SetOrientation(ahead > 0);
        Item& spool = Give(kSpool, Part::RightArm);
        Step(0.5);
        // The target is taken from where the spool is in the hand, so it must be computed before
        // the spool is removed.
        const Vec2 target = Place(spool) + Vec2{ahead, -3};
        person.Hands().RemoveItemFromHand(spool);
        Step(1);
        EXPECT_LT(Distance(Place(spool), target), 0.1f) << ahead;
    }

    Item& baby = Give("Avatar_Toddler", Part::RightArm);
    Give(kSpool, Part::LeftArm);
    // Clears the hands of things but not of a child: the spool goes and the baby stays on the arm.
    person.Hands().RemoveAllHeldItems();
    EXPECT_THAT(person.Hands().GetHeldItems(), ElementsAre(&baby));
    EXPECT_TRUE(person.Hands().HasToddler());
}

TEST_F(HandsTest, AToddlerGoesOnTheArmAndBothReturnToTheirOwnPose)
{
    Person& toddler = Add("Avatar_Toddler", Middle() + Vec2{-8, 0});
    // Dropped on the left hand, the toddler still goes to the right arm, where it is carried.
    DropOn(ItemOf(toddler), "LeftHand");
    Step(1);
    EXPECT_EQ(HandOf(ItemOf(toddler)), Part::RightArm);
    EXPECT_TRUE(Plays("BabyHold"));
    EXPECT_TRUE(toddler.IsAnimationActive(AnimationName::BeingHeld));
    Item& coin = Thing("I_319_0_Coin"); // which otherwise belongs in the right hand
    // The right arm is taken by the toddler, so the coin has to make do with the left hand.
    DropOn(coin, "LeftHand");
    Step(1);
    EXPECT_EQ(HandOf(coin), Part::LeftArm);

    Grab(ItemOf(toddler));
    // 20 units per second for 0.4 seconds are 8 units, far enough away for the toddler not to be
    // taken back.
    Move({20, 0}, 0.4);
    LetGo();
    Step(1.5);
    EXPECT_FALSE(Plays("BabyHold"));
    EXPECT_FALSE(person.Hands().HasToddler());
    EXPECT_EQ(Clip(toddler, TrackName::Idle), "05miscellaneous/idle/idle_loop");
    EXPECT_EQ(Clip(person, TrackName::Idle), "05miscellaneous/idle/idle_loop");
}

TEST_F(HandsTest, APassengerIsPutDownBeforeTheArmMovesAndOtherwiseStays)
{
    // Tells whether a passenger on the right arm is still there one second after the named
    // animation has started.
    struct Case {
        const char *passenger, *starts;
        bool stays;
    };
    for (const auto& [name, starts, stays] :
         {Case{"Avatar_Toddler", "ItemPhoneTalking", true}, // with the other arm
          Case{"Avatar_Toddler", "Sit", true}, Case{"Avatar_Toddler", "Writing", false},
          Case{"Avatar_Toddler", "FoodTruckIdle", false}, Case{"Avatar_Toddler", "SteeringMedicopter", false},
          Case{"Avatar_Toddler", "PoseLayingInBed", false}, Case{"I_400_0_Cat", "PetPetting", true},
          Case{"I_400_0_Cat", "GymBall", false}, Case{"I_400_0_Cat", "YogaMat1", false}}) {
        SCOPED_TRACE(std::string(name) + ", " + starts);
        Item& passenger = Thing(name);
        DropOn(passenger, "RightHand");
        Step(1);
        ASSERT_EQ(HandOf(passenger), Part::RightArm);
        // Skipping the ending lets the new animation start at once, without waiting for the
        // holding pose to wind down.
        person.PlayAnimation(Animation(starts), {.skipEnding = true});
        Step(1);
        EXPECT_EQ(HandOf(passenger), stays ? Part::RightArm : Part::NotSet);
        // A cat that stays is held with another animation, so the baby hold is expected for a
        // staying toddler alone.
        EXPECT_EQ(Plays("BabyHold"), stays && passenger.IsAvatar());
        passenger.DestroyItem(false, false);
        // Clears what this case has started, so that the next passenger meets a person with free
        // arms.
        person.ClearTracks();
        Step(0.5);
    }
}

TEST_F(HandsTest, AnArmThatIsNeededTakesNobodyAndAGestureMakesWay)
{
    Item& toddler = Thing("Avatar_Toddler");
    // The steering pose needs the arm, so the toddler is turned away and the pose goes on.
    person.PlayAnimation(Animation("SteeringMedicopter"));
    DropOn(toddler, "RightHand");
    Step(1);
    EXPECT_EQ(HandOf(toddler), Part::NotSet);

    person.StopAnimation(TrackName::PoseLower, false);
    // The order decides here. Started while a toddler is held, this animation puts it down, but
    // when it is already playing, it gives way to a toddler who arrives.
    person.PlayAnimation(Animation("FoodTruckIdle"));
    DropOn(toddler, "RightHand");
    Step(1);
    EXPECT_EQ(HandOf(toddler), Part::RightArm);
    EXPECT_TRUE(Plays("BabyHold"));
    EXPECT_FALSE(Plays("FoodTruckIdle"));
}

TEST_F(HandsTest, WhatIsLaidOnTheTableBesideThemStaysThereAndWhatIsPutOnThemIsTaken)
{
    const Vec2 feet = person.GetObject().GetTransform().Position().XY(), edge = feet + Vec2{1.2f, 2.5f};
    engine::Copy(engine::Assets::Find<engine::Template>("decor_2609_0_DiningTable")->Root(), feet + Vec2{5, -0.86f});
    // 0.5 units from the person's middle the cup is meant for the person, and 2.4 units away it
    // belongs to the table. The height is the same, so the distance alone decides.
    for (const auto& [aside, isTaken] : {std::pair{0.5f, true}, {2.4f, false}}) {
        Item& cup = Thing("I_12_0_Cup");
        LetGoAt(cup, {feet.x + aside, edge.y});
        Step(1);
        EXPECT_EQ(HandOf(cup) != Part::NotSet, isTaken) << aside;
        // Holds for both cases, as a hand is a container just like the table top.
        EXPECT_TRUE(cup.IsInsideContainer()) << aside;
        cup.DestroyItem(false, false);
        Step(0.3);
    }
}

TEST_F(HandsTest, TheLeftHandHoldsThingsBesideTheFaceAndStillEatsAtAHandlebar)
{
    // The hand's sideways distance from the body: positive on the handlebar in front, below -1.5
    // when it is held out on the other side, beside the face.
    const auto hand = [&] {
        const engine::Transform& body = person.GetObject().GetTransform();
        return person.GetObject().FindChild("LeftHand")->GetTransform().Position().x - body.Position().x;
    };
    for (const auto& [name, place] : {std::pair{"I_252_0_Scooter", Vec2{0, 1}}, {"I_2053_0_Trolley", {-4, 1}}}) {
        SCOPED_TRACE(name);
        Item& vehicle = Thing(name);
        Put(person, vehicle.GetTransform().Position().XY() + place);
        Step(1);
        ASSERT_EQ(ItemOf(person).GetParentContainer()->SelfItem(), &vehicle);
        EXPECT_GT(hand(), 0) << "it belongs on the bar";
        // An umbrella draws the hand off the bar although the person still rides. Once it is gone,
        // the hand must return by itself.
        Item& umbrella = Give("I_303_0_Umbrella", Part::LeftArm);
        Step(1);
        EXPECT_LT(hand(), -1.5f);
        umbrella.DestroyItem(false, false);
        Step(1);
        EXPECT_GT(hand(), 0);

        // The apple is eaten on the vehicle too, and afterwards the hand belongs on the bar again.
        const Ref<Item> apple = Thing("I_130_0_Apple");
        DropOn(*apple, kMouth);
        Step(4);
        EXPECT_FALSE(apple);
        EXPECT_GT(hand(), 0);
        // The person gets off first, so that destroying the vehicle does not take its rider along.
        Put(person, Middle());
        vehicle.DestroyItem(false, false);
        Step(1);
    }
    engine::Object& duck =
        engine::Copy(engine::Assets::Find<engine::Template>("SpringDuck")->Root(), Middle() + Vec2{8, 1});
    // Here the umbrella is in the hand before the person sits down, the reverse of the order used
    // on the vehicles.
    Item& overDuck = Give("I_303_0_Umbrella", Part::LeftArm);
    Put(person, duck.FindChild("Seat")->GetTransform().Position().XY());
    Step(1);
    EXPECT_TRUE(Plays("SwingOnSpringRideLower"));
    EXPECT_LT(hand(), -1.5f);
    overDuck.DestroyItem(false, false);
    Put(person, Middle());

    // A cup does not need to be kept beside the face, so the hand stays closer than it does for
    // the umbrella.
    Give("I_12_0_Cup", Part::LeftArm);
    Step(1);
    EXPECT_GT(hand(), -1.5f);
    person.Hands().RemoveAllHeldItems();
    Give("I_303_0_Umbrella", Part::LeftArm);
    Step(1);
    EXPECT_LT(hand(), -1.5f);
}

TEST_F(HandsTest, AnAppleAtTheMouthEmptiesTheLeftHandAndIsEatenUnlessAPetIsHeld)
{
    Item& spool = Give(kSpool, Part::LeftArm);
    const Ref<Item> apple = Thing("I_130_0_Apple");
    // Eating uses the left hand, so the spool has to leave it before the apple can get there.
    DropOn(*apple, kMouth);
    Step(0.6);
    EXPECT_EQ(HandOf(spool), Part::NotSet);
    EXPECT_EQ(HandOf(*apple), Part::LeftArm);
    Step(2.5);
    EXPECT_FALSE(apple);
    EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
    // The bite replaces the picture in the mouth slot, and it must be restored when the apple is
    // gone.
    const int mouth = person.GetSkeleton().Data()->FindSlot("mouth");
    EXPECT_TRUE(person.GetSkeleton().ShownBy(mouth).attachment) << "the avatar's own mouth must be back";

    // With a cat on the arm the mouth accepts nothing, and the pear is refused at once, without a
    // step in between.
    DropOn(Thing("I_400_0_Cat"), "RightHand");
    Step(1);
    EXPECT_TRUE(Plays("PetHold"));
    Item& pear = Thing("I_145_0_Pear");
    DropOn(pear, kMouth);
    EXPECT_EQ(HandOf(pear), Part::NotSet);
}

TEST_F(HandsTest, WhatFollowsASnatchedBiteIntoTheHandIsNotEaten)
{
    Item& apple = Thing("I_130_0_Apple");
    DropOn(apple, kMouth);
    // Takes the apple away in the middle of the bite and puts it far off. What was planned for the
    // end of the bite must not be carried out on the next thing in that hand.
    apple.StopActivePlacementInteraction();
    apple.FindPlacementAtTargetPos(Middle() + Vec2{9, 0}, Middle() + Vec2{9, 0});

    const Ref<Item> pear = Thing("I_145_0_Pear");
    DropOn(*pear, "LeftHand");
    // Four seconds are longer than an apple at the mouth takes to be eaten, so a leftover bite
    // would have used up the pear by now.
    Step(4);
    ASSERT_TRUE(pear);
    EXPECT_EQ(HandOf(*pear), Part::LeftArm);
}

TEST_F(HandsTest, ADrinkEmptiesTheCupAndAnEmptyCupIsOnlyLookedInto)
{
    Item& cup = Thing("I_12_0_Cup");
    ItemIngredientSO juice;
    juice.IsLiquid = true;
    auto& liquid = *cup.GetActionOfType<ActionLiquidFill>();
    liquid.FillLiquid(juice);
    // The first drink empties the cup, so dropping the same cup on the mouth again must start the
    // other clip. Both times it stays in the left hand.
    for (const char* expected : {"ItemDrinkingFull", "ItemDrinkingEmpty"}) {
        DropOn(cup, kMouth);
        Step(0.8);
        EXPECT_TRUE(Plays(expected)) << expected;
        Step(3);
        EXPECT_FALSE(liquid.HasLiquid());
        EXPECT_EQ(HandOf(cup), Part::LeftArm);
    }
}

TEST_F(HandsTest, ABottleThatFillsAHeldCupIsDrunkOnlyTheNextTime)
{
    Item& cup = Give("I_2300_0_Glass", Part::LeftArm);
    Item& milk = Thing("I_151_0_Milk");
    // Starts the pouring directly, so that it is already under way when the bottle is dropped on
    // the person.
    milk.GetActionOfType<ActionIngredientProvideAfterTime>()->StartAction(cup);
    Step(1);
    // While the bottle serves the cup, neither the mouth nor the hand with the cup may start a
    // drink or push the cup out.
    for (const char* target : {kMouth, "LeftHand"}) {
        DropOn(milk, target);
        Step(1);
        EXPECT_EQ(HandOf(cup), Part::LeftArm) << target;
        EXPECT_FALSE(Plays("ItemDrinkingFull")) << target;
    }
    // Picked up and let go once more, the milk is done with the cup, and the next drop on the
    // mouth counts as drinking.
    Grab(milk);
    LetGo();
    Step(1);
    DropOn(milk, kMouth);
    Step(0.8);
    EXPECT_TRUE(Plays("ItemDrinkingFull"));
}

TEST_F(HandsTest, APotThatBelongsInTheHandOfTheCupThatItFillsGoesToTheOther)
{
    Item& cup = Give("I_12_0_Cup", Part::RightArm);
    // The cup occupies the right hand, so the pot goes left whichever hand it is dropped on, and
    // the cup it fills stays in place.
    for (const char* target : {"LeftHand", "RightHand"}) {
        Item& pot = Thing("I_3085_0_CoffeePot");
        pot.GetActionOfType<ActionIngredientProvideAfterTime>()->StartAction(cup);
        Step(1);
        DropOn(pot, target);
        Step(1);
        EXPECT_EQ(HandOf(pot), Part::LeftArm) << target;
        EXPECT_EQ(HandOf(cup), Part::RightArm) << target;
        pot.DestroyItem(true, true);
    }
}

TEST_F(HandsTest, WhatIsLetGoOnTheHeadIsUsed)
{
    // The things are not removed between the passes, so each later one also has to take over from
    // the one before.
    for (const auto& [thing, use] :
         {std::pair("I_3402_0_HairBrush", "HairBrushSelf"), std::pair("I_8201_0_Binoculars", "Binoculars"),
          std::pair("I_231_1_Violin", "PlayingViolin")}) {
        DropOn(Thing(thing), kMouth);
        Step(1);
        EXPECT_TRUE(Plays(use)) << use;
    }
}

TEST_F(HandsTest, WhatTheMouthDoesNotUseGoesToAFreeHand)
{
    Item &first = Thing(kSpool), &second = Thing(kSpool);
    // A spool has no use at the mouth, so the drop falls through to the hands: the left one first,
    // then the right one, as the left is full by then.
    for (Item* spool : {&first, &second}) {
        DropOn(*spool, kMouth);
        Step(1);
    }
    EXPECT_EQ(HandOf(first), Part::LeftArm);
    EXPECT_EQ(HandOf(second), Part::RightArm);
}

TEST_F(HandsTest, ABoxTakesBothArmsAlsoOnASeatUntilItIsTakenAway)
{
    Item& spool = Give(kSpool, Part::LeftArm);
    Item& box = Thing("I_1050_0_Carton");
    DropOn(box, "Arms");
    Step(1);
    EXPECT_THAT(person.Hands().GetHeldItems(), ElementsAre(&box));
    // The box fills both arms, so neither hand accepts a spool although no single hand holds
    // anything.
    for (const Part hand : {Part::LeftArm, Part::RightArm})
        EXPECT_FALSE(person.Hands().GetHandPlacement(hand)->CanInteractWith(spool));

    const Vec2 seat = Middle() + Vec2{8, 2};
    engine::Copy(engine::Assets::Find<engine::Template>("Pouf")->Root(), seat - Vec2{0, 1.5f});
    // Gives the new seat two frames in the scene before somebody is put on it.
    play.Frames(2);
    Put(person, seat);
    // Sitting and holding the box run side by side, as the legs and the arms are driven
    // separately.
    EXPECT_TRUE(Plays("Sit"));
    EXPECT_TRUE(Plays("ItemBigHold"));

    Grab(box);
    Move({-30, 0}, 0.4);
    LetGo();
    Step(1);
    EXPECT_FALSE(Plays("ItemBigHold"));
    // With the box gone the hands must accept things again, also while the person is seated.
    EXPECT_TRUE(person.Hands().GetHandPlacement(Part::LeftArm)->CanInteractWith(spool));
}

TEST_F(HandsTest, ABoxInTheArmsTakesWhatIsLetGoOverIt)
{
    // The cake is let go at the middle of the box, where the person's hands are close too, and it
    // must end up under the box and not in a hand.
    for (const char* name : {"I_4607_0_DeliveryBox", "I_5162_0_BrickBox"}) {
        Item& box = Thing(name);
        DropOn(box, "Arms");
        Step(1);
        ASSERT_EQ(HandOf(box), Part::BothArms);
        Item& cake = Thing("I_103_0_Cupcake");
        LetGoAt(cake, box.GetBoundsCollider()->GetCenterPos());
        Step(1);
        EXPECT_TRUE(cake.GetObject().IsUnder(box.GetObject())) << name;
        box.DestroyItem(true, true);
        Step(0.1);
    }
}

TEST_F(HandsTest, ABoxAlsoReplacesWhatASecondFingerGivesMeanwhile)
{
    Item& box = Thing("I_1050_0_Carton");
    // The finger stays down, so the arms already reach for the box while it is still being
    // carried.
    Carry(box, Middle() + Vec2{0, 3});
    for (int frame = 0; frame < 60 && !Plays("ItemBigHold"); ++frame)
        play.Frames(1);
    ASSERT_TRUE(Plays("ItemBigHold"));
    // The spool arrives between the start of the reach and the moment of letting go, when the
    // hands are still empty. The box must clear them again as it lands.
    Give(kSpool, Part::LeftArm);
    LetGo();
    Step(1);
    EXPECT_THAT(person.Hands().GetHeldItems(), ElementsAre(&box));
}

TEST_F(HandsTest, WhatIsTakenOutOfATinReplacesWhatASecondFingerGivesMeanwhile)
{
    Give("I_2020_0_BiscuitTin", Part::LeftArm);
    // The animation takes something out of the tin into the right hand later on, and the spool
    // gets there first.
    person.PlayAnimation(Animation("SpawningFromBigContainer"));
    Step(0.1);
    const Item& spool = Give(kSpool, Part::RightArm);
    Step(4);
    EXPECT_EQ(HandOf(spool), Part::NotSet);
    // The tin is still held and the thing that came out of it has taken the spool's place, which
    // makes two.
    EXPECT_EQ(person.Hands().GetHeldItems().size(), 2);
}

TEST_F(HandsTest, EveryUseStartsInItsHandAndEndsWhenTheThingIsTaken)
{
    // Pairs a thing with the animation that it must start when it lands in a hand.
    const std::pair<const char*, const char*> uses[] = {{"I_342_0_Toothbrush", "ItemBrushingTeeth"},
                                                        {"I_3402_0_HairBrush", "HairBrushSelf"},
                                                        {"I_324_0_Broom", "ItemBroomMopping"},
                                                        {"I_3401_0_Towel", "ItemTowel"},
                                                        {"I_340_0_Soap", "ItemSoap"},
                                                        {"I_300_2_Book", "Inspecting"},
                                                        {"I_3403_0_MobilePhone", "ItemPhoneTalking"},
                                                        {"I_1046_0_DailyPaper", "ItemReadingPaper"},
                                                        {"I_3400_0_Flag", "WavingFlag"},
                                                        {"I_321_0_Bouquet", "ItemSmellingGood"},
                                                        {"I_3406_0_SoapBubbles", "UsingBubbleFan"},
                                                        {"I_217_0_MagicWand", "MagicWand"},
                                                        {"I_1038_0_Torch", "UsingFlashlight"},
                                                        {"I_1526_0_Whistle", "Whistle"},
                                                        {"I_1528_0_Dumbbell", "LiftingWeights"},
                                                        {"I_2059_0_Pinwheel", "UsingWindmill"},
                                                        {"I_1056_0_Fan", "HandHeldFan"},
                                                        {"I_1499_0_Magnifier", "MagnifyingGlass"},
                                                        {"I_253_0_Trophy", "TrophyDisplay"},
                                                        {"I_401_0_Dog", "PetHold"},
                                                        {"I_14_0_Tray", "ItemBigHold"},
                                                        {"I_16_0_FryingPan", "FryingPan"}};
    for (const auto& [name, key] : uses) {
        SCOPED_TRACE(name);
        Item& thing = Thing(name);
        // Each thing is dropped on the left hand, and the animation's own body part says where it
        // must end up.
        DropOn(thing, "LeftHand");
        Step(1.2);
        EXPECT_EQ(HandOf(thing), Animation(key).BodyPart());
        EXPECT_TRUE(Plays(key));

        Grab(thing);
        Move({-30, 0}, 0.35);
        LetGo();
        Step(0.7);
        EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
        // The animations move the hand to other layers and let it follow a rotation. Both have to
        // be back at rest, or the next thing would inherit them.
        EXPECT_EQ(person.Hands().RightHandSortingGroup()->Get<engine::SortingGroup>()->Order(), 11);
        for (const char* hand : {"LeftHand", "RightHand"})
            EXPECT_FALSE(person.GetObject().FindChild(hand)->Get<engine::BoneFollower>()->followsRotation) << hand;
        thing.DestroyItem(false, false);
    }
}

TEST_F(HandsTest, AnEmotionGoesOnWhenTheThingIsTakenAway)
{
    person.PlayAnimation(Animation("EmotionShy"));
    Step(0.5);
    // The emotion has a part for the body as well as a face. The guitar needs the body and covers
    // it, and it must come back as soon as the guitar is lifted.
    ASSERT_TRUE(Plays("EmotionShyBody"));
    Item& guitar = Thing("I_231_0_Guitar");
    DropOn(guitar, "RightHand");
    Step(1.2);
    ASSERT_FALSE(Plays("EmotionShyBody"));
    guitar.EnterDraggingState();
    Step(0.5);
    EXPECT_TRUE(Plays("EmotionShyBody"));
}

TEST_F(HandsTest, InTheBathAnyTouchReachesTheHands)
{
    const Vec2 at = Middle() + Vec2{8, 1};
    // The seat is built from a template of the bath seat, so no real tub from a scene is needed.
    Stage::Thing("I_1_0_Tub", at, R"({"extends": "BathSeat", "name": "Seat"})");
    const HandPlacement& hand = *person.Hands().GetHandPlacement(Part::LeftArm);
    play.Frames(2);
    Put(person, at);
    // In the bath a touch of the hand's area is enough, while otherwise the full bounds count.
    // Getting out must restore the stricter rule.
    EXPECT_EQ(hand.OverlapBounds(), InteractionOverlapBounds::AnyTouch);
    Put(person, Middle());
    EXPECT_EQ(hand.OverlapBounds(), InteractionOverlapBounds::FullBounds);
}

TEST_F(HandsTest, DoughIsKneadedIntoAShapeThatStaysInTheHand)
{
    const Ref<Item> dough = Thing("I_119_0_Dough");
    // The dough is dropped on the right hand, but the finished shape lands in the left one, and
    // the dough itself is used up.
    DropOn(*dough, "RightHand");
    Step(4);
    EXPECT_FALSE(dough);
    EXPECT_TRUE(person.Hands().HasItemInHand(Part::LeftArm));
    EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
}

TEST_F(HandsTest, ABalloonIsBlownUpAlsoWhenItIsTakenAwayHalfWay)
{
    DropOn(Thing("I_3407_1_RubberBalloon"), kMouth);
    Step(4);
    ASSERT_THAT(person.Hands().GetHeldItems(), testing::SizeIs(1));
    // The flat balloon, 3407, has been replaced by a full one with another main ID, 207.
    EXPECT_EQ(person.Hands().GetHeldItems()[0]->GetItemID().MainID(), 207);

    const Ref<Item> flat = Thing("I_3407_1_RubberBalloon");
    DropOn(*flat, kMouth);
    // The flat balloon disappears when a growing one takes its place, so an empty reference marks
    // the middle of the blowing.
    for (int frame = 0; frame < 120 && flat; ++frame)
        play.Frames(1);
    const Ref<Item> growing = person.Hands().GetItemFromHand(Part::LeftArm, AnimationName::BlowingUpBalloon);
    ASSERT_TRUE(growing);
    // Putting the growing balloon elsewhere interrupts the animation before it can make the
    // exchange itself, so the exchange has to happen on the way out.
    growing->FindPlacementAtTargetPos(Middle() + Vec2{9, 0}, Middle() + Vec2{9, 0});
    Step(1);
    EXPECT_FALSE(growing) << "the growing balloon must have been replaced by a full one";
    EXPECT_THAT(person.Hands().GetHeldItems(), IsEmpty());
}

TEST_F(HandsTest, TheFaceIsFreeAgainHoweverAUseEnds)
{
    // The pictures are compared by address and in order, so one that is added, swapped or left
    // behind shows up.
    const auto face = [this] {
        std::vector<const engine::Attachment*> pictures;
        for (const auto& entry : person.GetSkeleton().GetSkin()->Entries())
            pictures.push_back(entry.attachment.get());
        return pictures;
    };
    const auto before = face();
    Item& brush = Give("I_3402_0_HairBrush", Part::LeftArm);
    Step(0.5);
    EXPECT_NE(face(), before);
    // The brush stays in the hand while a pose ends its use, so the cleaning up cannot depend on
    // the brush being removed.
    person.PlayAnimation(Animation("HandsUp"));
    Step(1);
    EXPECT_EQ(face(), before) << "a pose has replaced it";

    person.PlayAnimation(Animation("HairBrushSelf"));
    Step(1);
    EXPECT_NE(face(), before);
    // The second way to end it: the brush leaves and no other animation takes over.
    brush.EnterDraggingState();
    Step(1);
    EXPECT_EQ(face(), before) << "the brush was taken away";
}

TEST_F(HandsTest, APetIsHeldAfterAQuickDropAndLeavesTheHandAsItWas)
{
    Item& owl = Thing("I_409_0_Owl");
    person.PlayAnimation(Animation("PetHold")); // the reach, which ends as the owl is let go
    Step(0.5);
    person.StopAnimation(Animation("PetHold"), true);
    // The owl lands while the reach is still ending, and that late ending must not stop the hold
    // that the landing starts.
    DropOn(owl, "RightHand");
    Step(1.5);
    ASSERT_EQ(HandOf(owl), Part::RightArm);
    EXPECT_TRUE(Plays("PetHold"));

    person.Hands().RemoveItemFromHand(owl); // as a pose does
    Step(0.5);
    const auto& hand = *person.Hands().RightHandSortingGroup()->Get<engine::SortingGroup>();
    EXPECT_EQ(hand.Order(), AnimationEventsController::RIGHT_HAND_LAYER);
}

TEST_F(HandsTest, AThousandThingsLeaveNothingBehind)
{
    SuppressPrompts();
    // Even passes give a torch to the right hand and odd ones a towel to the left. The thing is
    // destroyed after one frame, in the middle of its start, and the final two seconds let sounds
    // and tweens run out.
    const auto giveAndTake = [this](int count) {
        for (int i = 0; i < count; ++i) {
            Item& thing = Give(i % 2 ? "I_3401_0_Towel" : "I_1038_0_Torch", i % 2 ? Part::LeftArm : Part::RightArm);
            play.Frames(1);
            thing.DestroyItem(false, false);
        }
        Step(2);
    };
    // Counts what could pile up unnoticed: components, items still remembered as removed, skin
    // entries, sounds and running tweens.
    const auto census = [this] {
        const AvatarItemsController& hands = person.Hands();
        return std::vector<size_t>{person.GetAllInChildren<engine::Component>(true).size(),
                                   hands.IgnoreRemovedItems().size(), person.GetSkeleton().GetSkin()->Entries().size(),
                                   play("sounds")["sounds"].Size(), static_cast<size_t>(engine::Tween::Count())};
    };
    // Two passes use both things once, so whatever is created on first use and kept is already
    // part of the count that the thousand passes are compared with.
    giveAndTake(2);
    const auto first = census();
    giveAndTake(1000);
    EXPECT_EQ(census(), first);
    EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
}

// Works with whole scenes, since the person has to come from the saved town and not from the
// fixture.
class HeldOvernightTest : public Town {};

TEST_F(HeldOvernightTest, AToddlerStillWavesItsFlagOnTheNextVisit)
{
    // The first visit shows the town as new, and the second loads what was saved from the first.
    for (int visit = 0; visit < 2; ++visit) {
        Start("DizerovEzavStadium");
        Frames(40);
        const auto& roots = engine::Scenes::Active().Roots();
        // The avatar is found by the ID it was saved under, among the roots of the scene.
        const auto lou = std::ranges::find_if(roots, [](const engine::Object* root) {
            return root->Get<SavableAvatar>() && root->Get<SavableAvatar>()->OriginalID() == "Avatar_Lou";
        });
        const auto& person = *(*lou)->Get<AnimationController>();
        const ItemBase* flag = person.Hands().GetItemFromHand(AnimatedBodyPart::RightArm, AnimationName::WavingFlag);
        ASSERT_TRUE(flag);
        EXPECT_TRUE(person.IsAnimationActive(AnimationName::WavingFlag));
        // A toddler holds the flag at about two thirds of its size, and the scale must not change
        // when it is loaded again.
        EXPECT_NEAR(flag->GetTransform().LocalScale().y, 0.66f, 0.02f);
    }
}

TEST_F(HeldOvernightTest, ALanternIsOnOrOffAsItWasLeft)
{
    // Each visit ends by switching the lantern, so the next one must find the opposite: lit, then
    // off, then lit again.
    for (const int left : {1, 0, 1}) { // a new town's lantern is lit by whoever holds it
        Start("MoonlitManorSecondFloor");
        Frames(60);
        auto& lantern = *Find("I_1529_0_Lantern").GetInChildren<ClickActionStateChanger>();
        EXPECT_EQ(lantern.CurrentState(), left);
        lantern.ExecuteClickActionFromEvent();
    }
}

} // namespace
