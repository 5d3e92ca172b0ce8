/*
 * Puts people on the slide, trampoline, swings, campfire and dog swing and checks where they end
 * up and which animations run. The fixture's constructor enters the main park area, and the tests
 * of the campfire and the dog swing move on to the picnic area. The slide is followed by its state
 * and by frames counted until a condition holds, so the order and timing of arrivals matter.
 * Several tests enter the room again to see that people go on from where they were.
 */
#include "game/locations/park/SlideController.h"
#include "tests/support/Park.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace VidorudIvode;

namespace {

class PlaygroundTest : public Park {
protected:
    PlaygroundTest() { Enter("ParkAreaMain"); }

    static SlideState Slide() { return The<SlideController>("SlideTower").State(); }
    // Only lets go of the person at the top and does not wait for the ride.
    static void SendUp(ItemDraggable& person) { LetGoAt(person, PointOf("SlideTower/Top")); }
    // LawnFrom is the upper left corner of the landing area and LawnTo the lower right one, which
    // is why y is compared the other way round. Someone still inside a container has not finished.
    static bool HasSlid(const ItemDraggable& person)
    {
        const Vec2 from = PointOf("SlideTower/Path/LawnFrom"), to = PointOf("SlideTower/Path/LawnTo"),
                   at = Place(person);
        return !person.IsInsideContainer() && at.x >= from.x && at.x <= to.x && at.y <= from.y && at.y >= to.y;
    }
};

TEST_F(PlaygroundTest, PeopleSlideInTheOrderOfTheirArrivalExceptOneWhoLeft)
{
    ItemDraggable* people[] = {&AddPerson({-54, -9}), &AddPerson({-50, -9}, "Avatar_Toddler"), &AddPerson({-46, -9})};
    ItemDraggable& leaver = AddPerson({-42, -9});
    // The leaver arrives second and is taken away while others are queueing. The 20 frames between
    // arrivals settle the order.
    for (ItemDraggable* person : {people[0], &leaver, people[1], people[2]}) {
        SendUp(*person);
        Frames(20);
    }
    LetGoAt(leaver, {-42, -9});

    // When one person has landed, those after them must still be waiting. Turn 0 checks persons 1
    // and 2, and turn 2 has nobody left to check.
    for (size_t turn = 0; turn < 3; ++turn) {
        FramesUntil([&] { return HasSlid(*people[turn]); });
        for (size_t later = turn + 1; later < 3; ++later)
            EXPECT_TRUE(people[later]->IsInsideContainer());
    }
    Wait(3);
    // Exactly the spot where the leaver was put down, so the slide has not fetched them back.
    EXPECT_EQ(Place(leaver), (Vec2{-42, -9}));
}

TEST_F(PlaygroundTest, ChildrenLandBesideWhoeverStandsBeforeTheSlide)
{
    // The parent stands in the middle of the landing area, where a landing child could be taken
    // for one put into the parent's arms.
    const ItemDraggable& parent =
        AddPerson((PointOf("SlideTower/Path/LawnFrom") + PointOf("SlideTower/Path/LawnTo")) / 2);
    for (const float x : {-54.0f, -50.0f, -46.0f})
        SendUp(AddPerson({x, -9}, "Avatar_Toddler"));
    Wait(12);
    EXPECT_FALSE(parent.HasItemsInsideContainer());
}

TEST_F(PlaygroundTest, EachFlightOfTheSlideTakesItsTime)
{
    ItemDraggable& person = AddPerson({-50, -9});
    SendUp(person);
    // Each row has a state, the point its flight ends at and its length. At 60 frames a second
    // they take 26, 36 and 31 frames, with about one frame of tolerance.
    const std::tuple<SlideState, const char*, float> flights[] = {{SlideState::Jumping, "Top", 0.4333f},
                                                                  {SlideState::Sliding, "Foot", 0.5999f},
                                                                  {SlideState::JumpingEnd, "Landing", 0.5167f}};
    for (const auto& [state, end, seconds] : flights) {
        // Counting must start when the state begins, so this wait comes before the measured one.
        FramesUntil([wanted = state] { return Slide() == wanted; });
        const Vec2 target = PointOf(std::string("SlideTower/Path/") + end);
        EXPECT_NEAR(FramesUntil([&] { return Distance(Place(person), target) < 0.001f; }), seconds * 60, 1.1) << end;
    }
}

TEST_F(PlaygroundTest, NoInterruptionBlocksTheSlideOrLeavesAnyoneInTheAir)
{
    ItemDraggable& waver = Shipped("Avatar_Lea"); // must end her wave first, and is taken away meanwhile
    ItemDraggable& dancer = AddPerson({-50, -9});
    SendUp(waver);
    Frames(5);
    ASSERT_TRUE(Animations(waver).IsPlayingEndingAnimation(TrackName::PoseUpper));
    LetGoAt(waver, {-44, -9});

    // The dancer reaches the slide although the waver was taken away before her turn, and she must
    // not get the sliding animation afterwards.
    SendUp(dancer);
    FramesUntil([] { return Slide() == SlideState::Sliding; });
    EXPECT_FALSE(Animations(waver).IsAnimationActive(AnimationName::SlidingDownTheSlide));
    // A pose in the middle of the slide breaks the ride off, and the dancer must not stay held by
    // it.
    Animations(dancer).PlayAnimation(Animation("PoseCheering"));
    Wait(1.5);
    EXPECT_FALSE(dancer.IsInsideContainer());

    SendUp(waver);
    Frames(3);
    // Entered three frames after she was sent up, so the ride has to finish after the restore. Lea
    // is then looked up by id, as the earlier reference was fetched before the room was entered
    // again.
    Enter("ParkAreaMain");
    FramesUntil([] { return HasSlid(Shipped("Avatar_Lea")); });
}

TEST_F(PlaygroundTest, JumpersShareTheTrampolineWhichRestsAfterTheLast)
{
    const Vec2 mat = PointOf("Trampoline/Top");
    // Put down 2.5 to the side, yet a single jumper is moved to the centre of the mat.
    ItemDraggable& first = AddPerson(mat + Vec2{2.5f, 0});
    EXPECT_EQ(Place(first), mat);
    ItemDraggable& second = AddPerson(mat);
    ItemDraggable& third = AddPerson(mat);
    const float left = PointOf("Trampoline/Left").x, right = PointOf("Trampoline/Right").x;
    EXPECT_THAT((std::array{Place(first).x, Place(second).x}),
                testing::UnorderedElementsAre(testing::FloatEq(left), testing::FloatEq(right)));
    std::array places{Place(first).x, Place(second).x, Place(third).x};
    // Sorted because it does not matter who gets which place, only that left, middle and right are
    // all taken.
    std::ranges::sort(places);
    EXPECT_THAT(places, testing::ElementsAre(testing::FloatEq(left), testing::FloatNear((left + right) / 2, 0.01f),
                                             testing::FloatEq(right)));

    Drop(third, {-50, -9});
    EXPECT_FALSE(Animations(third).IsAnimationActive(AnimationName::JumpingOnTrampoline));
    // The first stops jumping, but the second still does, so the trampoline keeps bouncing until
    // that one leaves. The first then has the centre again.
    Animations(first).StopAnimation(TrackName::Item, false);
    EXPECT_EQ(ClipOf("Trampoline/Figure"), "00_bounce_loop");
    Drop(second, {-45, -9});
    EXPECT_EQ(ClipOf("Trampoline/Figure"), "00_idle");
    EXPECT_EQ(Place(first), mat);
}

TEST_F(PlaygroundTest, JumpersComeBackToTheirSideOfTheTrampoline)
{
    const char* people[] = {"Avatar_Lea", "Avatar_Kai"};
    for (const char* id : people)
        Drop(Shipped(id), PointOf("Trampoline/Top"));
    for (int visit = 0; visit < 2; ++visit) {
        // Both places are read before anyone moves, or the second would get a place already
        // changed. Index 0 receives the place of index 1 and the other way round.
        const Vec2 places[] = {Place(Shipped(people[1])), Place(Shipped(people[0]))}; // they change sides
        for (int i = 0; i < 2; ++i) {
            engine::Transform& at = Shipped(people[i]).GetTransform();
            at.SetPosition({places[i], at.Position().z});
        }
        Enter("ParkAreaMain");
        for (int i = 0; i < 2; ++i)
            EXPECT_EQ(Place(Shipped(people[i])), places[i]) << people[i] << visit;
    }
}

TEST_F(PlaygroundTest, RestoredPeopleGoOnJumpingAndSwingingUntilTheSeatsAreEmpty)
{
    Drop(Shipped("Avatar_Lea"), PointOf("Trampoline/Top"));
    Drop(Shipped("Avatar_Kai"), PointOf("Swings/Bench/SeatLeft"));
    Enter("ParkAreaMain");
    Wait(3);
    EXPECT_TRUE(Animations(Shipped("Avatar_Lea")).IsAnimationActive(AnimationName::JumpingOnTrampoline));
    EXPECT_EQ(ClipOf("Trampoline/Figure"), "00_bounce_loop");
    EXPECT_EQ(ClipOf("Swings/Figure"), "00_swing_loop");

    // Lea takes the second seat before Kai leaves the first, so the swing is never empty in
    // between and must not play its end.
    Drop(Shipped("Avatar_Lea"), PointOf("Swings/Bench/SeatRight"));
    Drop(Shipped("Avatar_Kai"), {-50, -9});
    EXPECT_NE(ClipOf("Swings/Figure"), "00_swing_end");
    Drop(Shipped("Avatar_Lea"), {-45, -9});
    EXPECT_EQ(ClipOf("Swings/Figure"), "00_swing_end");
}

TEST_F(PlaygroundTest, NobodyIsSetDownInTheCampfire)
{
    Enter("ParkPicnicArea");
    const Vec2 fire = PointOf("Campfire");
    // The feet must end more than 0.5 below the fire or more than 2.5 to its side, even when the
    // person is let go up to 2.4 above it.
    for (const float behind : {0.0f, 1.0f, 2.4f}) {
        const Vec2 feet = Place(AddPerson(fire + Vec2{0, behind}));
        EXPECT_TRUE(feet.y < fire.y - 0.5f || std::abs(feet.x - fire.x) > 2.5f) << behind;
    }
}

TEST_F(PlaygroundTest, TheDogSwingHangsLowerWhileItIsTaken)
{
    Enter("ParkPicnicArea");
    const auto height = [] { return PointOf("DogSwing/Basket").y; };
    const float empty = height();
    Drop(*Items("I_401_0_Dog").front(), PointOf("DogSwing/Basket/Inside"));
    // The dog is restored in the basket, which must hang 0.8 lower than when empty and rise again
    // once the dog is out.
    Enter("ParkPicnicArea");
    Wait(1);
    EXPECT_NEAR(height(), empty - 0.8f, 0.001f);
    TakeOutOf("DogSwing/Basket/Inside");
    EXPECT_NEAR(height(), empty, 0.001f);
}

} // namespace
