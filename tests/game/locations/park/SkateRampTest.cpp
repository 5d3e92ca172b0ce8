/*
 * Exercises a skate ramp and the gear people ride on it: skateboards, a scooter and rollerblades.
 * The fixture enters the skate area and expresses positions on the ramp as a value along its
 * spline, from 0 at one end to 1 at the other. The tests drop, carry or drag riders and gear, then
 * compare that progress, the running animations, who rides and who is ready to start. A recurring
 * rule is that whatever leaves the ramp or loses its rider returns to its normal size, scale and
 * angle.
 */
#include "engine/time/SplineContainer.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/placement/PlacementBase.h"
#include "tests/support/Park.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using testing::HasSubstr;

namespace {

class SkateRampTest : public Park {
protected:
    SkateRampTest()
    {
        Enter("ParkSkateArea");
        LookAt("SkateRamp/Middle");
    }

    static SkateRampController& Ramp() { return The<SkateRampController>("SkateRamp"); }
    // Turns progress into a world point, and Progress below does the reverse with the nearest
    // point of the spline. Along(0.5f) lies halfway.
    static Vec2 Along(float t) { return The<engine::SplineContainer>("SkateRamp").PointAt(t).XY(); }
    static float Progress(const ItemDraggable& item)
    {
        return The<engine::SplineContainer>("SkateRamp").NearestTo(item.GetTransform().Position());
    }
    static ItemDraggable& Skater() { return Shipped("Avatar_Skye"); } // wears rollerblades
    static ItemDraggable& Boarder() { return Shipped("Avatar_Jax"); }
    // Found through the container Jax stands in, so it works only while he is on it. Tests that
    // lift him off take the reference first.
    static ItemDraggable& Board() { return *Boarder().GetParentContainer()->SelfItem()->As<ItemDraggable>(); }
    static bool IsRiding(const ItemDraggable& person) { return Ramp().RideOf(person.Get<SavableAvatar>()); }
    static bool IsReady(const ItemDraggable& person) { return Ramp().IsReady(*person.Get<SavableAvatar>()); }
    static std::string IdleClip(const ItemDraggable& person)
    {
        return Animations(person).GetTrackEntry(TrackName::Idle)->ClipName();
    }
    // Riding mirrors the x scale and tilts the item along the slope. Both must be undone once it
    // is off the ramp.
    static void ExpectUpright(const ItemDraggable& item)
    {
        EXPECT_EQ(item.GetTransform().WorldScale(), (engine::Vec3{1, 1, 1}));
        EXPECT_NEAR(item.GetTransform().Angles().z, 0, 0.01f);
    }
    // Finds the ramp's id by component type, then sets the field by name.
    void SetRampField(const char* field, bool value)
    {
        const auto ramp = (*play)("find", "type", "SkateRampController")["objects"][size_t(0)]["id"].Whole();
        (*play)("set", "id", ramp, "component", "SkateRampController", "field", field, "value", value);
    }
};

TEST_F(SkateRampTest, ABoardCarriesItsRiderAndShrinksBackWithoutOne)
{
    ItemDraggable& board = Spawn("I_251_0_Skateboard", {-10, -9});
    // Measured before anyone steps on, because a rider makes the bounds grow. They must be equal
    // to this again once the rider is off.
    const Vec2 empty = board.GetBoundsCollider()->GetSize(false);
    ItemDraggable& rider = AddPerson({-10, -8.6f});
    ASSERT_TRUE(board.Get<RideableGearController>()->IsAvatarAvailable());
    EXPECT_THAT(IdleClip(rider), HasSubstr("board/stance"));

    Tap(Middle(board));
    EXPECT_EQ(InfluencerMode::InfluencerModeController::Instance()->GetSavableAvatar(), rider.Get<SavableAvatar>());
    Carry(board, Middle(board) + Vec2{8, 0});
    // The board was at x = -10 and moves by 8, so the rider must arrive near -2 with it.
    EXPECT_NEAR(Place(rider).x, -2, 0.2f);
    EXPECT_GT(board.GetBoundsCollider()->GetSize(false).y, 3);

    Drop(rider, {-14, -9});
    EXPECT_EQ(board.GetBoundsCollider()->GetSize(false), empty);
    EXPECT_THAT(IdleClip(rider), HasSubstr("idle/idle"));
}

TEST_F(SkateRampTest, WhatABoarderHoldsBeforeTheBodyCanBeTaken)
{
    const ItemDraggable& boarder = Boarder();
    // Must stay the same through both drags: the finger takes the thing in his hands and not the
    // person.
    const Vec2 stood = Place(boarder);
    ScrollController::Instance()->SetCameraXPos(stood.x);
    for (const char* name : {"I_257_0_Stopwatch", "I_300_0_Book"}) {
        const ItemDraggable& thing = Spawn(name, stood + Vec2{-6, 0});
        Carry(thing, Middle(boarder));
        ASSERT_TRUE(thing.GetObject().IsUnder(boarder.GetObject())) << name;
        Carry(thing, stood + Vec2{-8, 1});
        EXPECT_FALSE(thing.GetObject().IsUnder(boarder.GetObject())) << name;
        EXPECT_EQ(Place(boarder), stood) << name;
    }
}

TEST_F(SkateRampTest, ATapOnTheHelmetOfABoarderIsAnswered)
{
    const engine::Object& crown = *Boarder().GetObject().FindChild("Figure/Head/Crown");
    ScrollController::Instance()->SetCameraXPos(Place(Boarder()).x);
    int taps = 0;
    Board().OnClick.Add(this, [&taps] { ++taps; });
    // Touches the head and not the board, yet the board's click must fire exactly once and no drag
    // may start.
    Tap(crown.GetTransform().Position().XY());
    Wait(0.5);
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(Board().IsDragging());
}

TEST_F(SkateRampTest, AScooterLetGoOnSomebodyIsRiddenUntilItIsPulledAway)
{
    ItemDraggable& scooter = Spawn("I_252_0_Scooter", {-16, -9});
    ItemDraggable& person = AddPerson({-8, -9});
    const auto& gear = *scooter.Get<RideableGearController>();
    Carry(scooter, Middle(person));
    Wait(1);
    ASSERT_EQ(gear.CurrentAvatar(), person.Get<SavableAvatar>());

    // Two grips with the same pull to the side. Held by the head the scooter keeps its rider, held
    // by the deck it slides away from under them.
    const Vec2 start = Place(scooter), head{0, 5}, deck{1.2f, 0.4f}, aside{-5, 2};
    for (const Vec2 grip : {head, deck}) {
        // Read anew because the first pull has already moved the scooter.
        const Vec2 at = Place(scooter);
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(at + grip));
        // The finger rests long enough to count as a lift before it moves.
        Wait(LiftSeconds());
        CarryTo(at + grip + aside, 0.6);
        EXPECT_TRUE(scooter.IsDragging());
        EXPECT_EQ(gear.CurrentAvatar() != nullptr, grip == head);
        Release(at + grip + aside);
        Wait(1);
    }
    // Both pulls went 5 to the left, so even with some settling the scooter is more than 5 from
    // its start.
    EXPECT_LT(Place(scooter).x, start.x - 5);
    EXPECT_FALSE(person.IsInsideContainer());
}

TEST_F(SkateRampTest, ARiderLetGoOverAPlaceForPeopleStepsOffTheBoard)
{
    for (const char* place : {"ParkSkateArea/TyresRight/Seat", "ParkAreaMain/Trampoline/Top"}) {
        SCOPED_TRACE(place);
        // Splits at the first slash: "ParkAreaMain/Trampoline/Top" gives the room ParkAreaMain and
        // the spot Trampoline/Top. The part of the spot before its own slash names the owner
        // expected below.
        const std::string path(place), room = path.substr(0, path.find('/')), spot = path.substr(path.find('/') + 1);
        // The constructor has already entered the skate area, so the first case stays there.
        if (engine::Scenes::Active().Name() != room)
            Enter(room);
        const Vec2 at = LookAt(spot), start = at + Vec2{-8, -2};
        ItemDraggable& board = Spawn("I_251_0_Skateboard", start);
        const Vec2 empty = board.GetBoundsCollider()->GetSize(false);
        ItemDraggable& rider = AddPerson(start + Vec2{0, 0.4f});
        ASSERT_TRUE(board.Get<RideableGearController>()->IsAvatarAvailable());
        // The start is 8 to the left of the spot and 2 below it, so the board ends under the spot
        // and the rider on it close to the seat.
        Carry(board, Middle(board) + Vec2{8, 0.6f});
        Wait(1);
        ASSERT_TRUE(rider.GetParentContainer());
        EXPECT_EQ(rider.GetParentContainer()->SelfItem()->Name(), spot.substr(0, spot.find('/')));
        EXPECT_EQ(board.GetBoundsCollider()->GetSize(false), empty);
    }
}

TEST_F(SkateRampTest, ARiderGoesThroughAGateAndLeavesTheGearBesideIt)
{
    struct Case {
        const char* gear;
        float height; // where it is let go; from high up, the rider's hand meets the board
    };
    for (const auto& [name, height] :
         {Case{"I_252_0_Scooter", 0}, {"I_251_0_Skateboard", 0}, {"I_251_0_Skateboard", 3}}) {
        SCOPED_TRACE(fmt::format("{} from {}", name, height));
        LookAt("PlaygroundGate/Entrance");
        const Vec2 gate = PointOf("PlaygroundGate"), start = gate + Vec2{-8, -6};
        ItemDraggable& gear = Spawn(name, start);
        // Kept as text because the gear is looked for again after two changes of room.
        const std::string id = gear.InstanceID();
        AddPerson(start + Vec2{0, 0.4f});
        ASSERT_TRUE(gear.Get<RideableGearController>()->IsAvatarAvailable());
        // The start is 8 left of the gate and 6 below it, so the gear is let go at the gate, or 3
        // above it in the last case.
        Carry(gear, Middle(gear) + Vec2{8, 6 + height});
        Wait(3);
        ASSERT_EQ(engine::Scenes::Active().Name(), "ParkAreaMain");
        GoTo("ParkSkateArea");
        ASSERT_TRUE(SavableItemLoader::GetItemByID(id)) << "it came along";
        EXPECT_GT(std::abs(Place(ItemById(id)).x - gate.x), 3); // else the next person would step onto it
    }
}

TEST_F(SkateRampTest, ARiderPutBesideAFriendKeepsTheBoard)
{
    ItemDraggable& board = Spawn("I_251_0_Skateboard", {-16, -9});
    const ItemDraggable& rider = AddPerson({-16, -8.6f});
    ItemDraggable& friendly = AddPerson({-6, -9});
    // Lets the board go 2.5 to the left of the friend and 1.5 higher. With the friend at -6 and
    // the board at -16, it moves by 7.5.
    Carry(board, Middle(board) + Vec2{Place(friendly).x - 2.5f - Place(board).x, 1.5f});
    Wait(1);
    EXPECT_FALSE(board.IsInsideContainer());
    EXPECT_EQ(board.Get<RideableGearController>()->CurrentAvatar(), rider.Get<SavableAvatar>());
}

TEST_F(SkateRampTest, TheMiddleTakesOnlyRiders)
{
    ItemDraggable& smallBoard = Spawn("I_251_0_Skateboard", {-16, -9});
    AddPerson({-16, -8.6f}, "Avatar_Toddler");
    ASSERT_TRUE(smallBoard.HasItemsInsideContainer());
    // The skater and the ridden board are accepted. A board with a toddler, an empty board and a
    // person without gear are not.
    const std::pair<ItemDraggable*, bool> cases[] = {{&Skater(), true},
                                                     {&Board(), true},
                                                     {&smallBoard, false},
                                                     {&Spawn("I_251_0_Skateboard", {-4, -9}), false},
                                                     {&AddPerson({2, -9}), false}};
    const auto& middle = The<PlacementBase>("SkateRamp/Middle/Place");
    for (const auto& [item, isTaken] : cases) {
        // Moved directly, without a drag, to 2 above the ramp. From 3 below it, even a rider is
        // refused.
        item->GetTransform().SetPosition(Along(0.4f) + Vec2{0, 2});
        EXPECT_EQ(middle.CanInteractWith(*item), isTaken) << item->Name();
        item->GetTransform().SetPosition(Along(0.4f) + Vec2{0, -3});
        EXPECT_FALSE(middle.CanInteractWith(*item)) << item->Name();
    }
}

TEST_F(SkateRampTest, ARiderStartsTowardsTheFarEndAndComesBack)
{
    // The two start just on either side of the halfway point: 0.495 heads towards 1 and 0.52
    // towards 0. The board's x scale is negative while it heads towards 0.
    LetGoAt(Skater(), Along(0.495f));
    LetGoAt(Board(), Along(0.52f));
    Wait(0.3);
    EXPECT_GT(Progress(Skater()), 0.55f);
    EXPECT_LT(Progress(Board()), 0.45f);
    EXPECT_LT(Board().GetTransform().LocalScale().x, 0);

    // The scale turning positive marks the moment the board turns round, which must be at the end
    // of the ramp.
    FramesUntil([] { return Board().GetTransform().LocalScale().x > 0; });
    EXPECT_NEAR(Progress(Board()), 0, 0.01f);
    FramesUntil([] { return Progress(Board()) > 0.2f; });
    EXPECT_LT(engine::AngleStep(0, Board().GetTransform().Angles().z), -20); // downhill
    EXPECT_GT(engine::AngleStep(0, Skater().GetTransform().Angles().z), 20); // the other way, but not upside down
    EXPECT_LT(engine::AngleStep(0, Skater().GetTransform().Angles().z), 90);
}

TEST_F(SkateRampTest, OnTheWayBackItsOwnEventsFireAtTheMirroredPoint)
{
    // Builds a condition for FramesUntil. The name is captured by value, as the parameter is gone
    // by the time the condition runs.
    const auto plays = [](AnimationName name) {
        return [name] { return Animations(Boarder()).IsAnimationActive(name); };
    };
    LetGoAt(Board(), Along(0.12f));
    FramesUntil(plays(AnimationName::SkateboardJumpingOnRail));
    EXPECT_NEAR(Progress(Board()), 0.3f, 0.01f);
    FramesUntil(plays(AnimationName::SkateboardGoingDownRamp));
    FramesUntil(plays(AnimationName::SkateboardKickflip));
    // On the way back, distance counts from the other end: 0.3 of that way is 1 - 0.3 = 0.7 on the
    // spline.
    EXPECT_NEAR(Progress(Board()), 0.7f, 0.01f);
}

TEST_F(SkateRampTest, OnTheEdgeRidersWaitForTheirStartAnimation)
{
    const Vec2 edge = PointOf("SkateRamp/Left");
    // Standing on the edge is not enough: this person has no gear and must be neither ready nor
    // offered the start animation.
    ItemDraggable& walker = AddPerson(PointOf("SkateRamp/Right"));
    Drop(Skater(), edge);
    EXPECT_FALSE(IsReady(walker));
    ASSERT_TRUE(IsReady(Skater()));
    AnimationData& start = Animation("RollerbladesStartSequence");
    EXPECT_FALSE(start.IsAnimationAvailable(nullptr, Animations(walker)));
    EXPECT_TRUE(start.IsAnimationAvailable(nullptr, Animations(Skater())));

    // Another animation must not set the rider off. The start animation does, and from then on the
    // skater is riding and no longer ready.
    Animations(Skater()).PlayAnimation(Animation("Wave"));
    EXPECT_FALSE(IsRiding(Skater()));
    Animations(Skater()).PlayAnimation(start);
    EXPECT_TRUE(IsRiding(Skater()));
    EXPECT_FALSE(IsReady(Skater()));
    Wait(0.7);
    EXPECT_TRUE(Animations(Skater()).IsAnimationActive(AnimationName::RollerbladesGoingDownRamp));

    Wait(1);
    // Lifted off in the middle of a ride, which must end the ride, clear the ramp animations and
    // bring back the usual stance on skates.
    Drop(Skater(), {-10, -9});
    EXPECT_FALSE(IsRiding(Skater()));
    EXPECT_FALSE(Animations(Skater()).IsAnimationActive(TrackName::RampAnimations));
    EXPECT_THAT(IdleClip(Skater()), HasSubstr("skate/balance"));
    ExpectUpright(Skater());
}

TEST_F(SkateRampTest, ABoardWaitsForRidersOnlyWhileItLiesOnTheEdge)
{
    const Vec2 edge = PointOf("SkateRamp/Left");
    ItemDraggable& board = Board();
    Drop(board, edge);
    EXPECT_TRUE(IsReady(Boarder()));
    EXPECT_THAT(IdleClip(Boarder()), HasSubstr("board/brink"));
    // The board stays on the edge without him, so the next person set down just above it steps on
    // and is ready at once.
    Drop(Boarder(), {0, -9});
    EXPECT_FALSE(IsReady(Boarder()));

    ItemDraggable& next = AddPerson(edge + Vec2{0, 0.6f});
    EXPECT_TRUE(IsReady(next));
    EXPECT_THAT(IdleClip(next), HasSubstr("board/brink"));
    Drop(next, {-5, -9});
    Drop(board, {-14, -9});
    // The same person on the same board, but on the ground, must not be listed as ready.
    Drop(next, {-14, -8.6f});
    ASSERT_TRUE(board.HasItemsInsideContainer());
    EXPECT_TRUE(Ramp().ReadyAvatars().empty());
}

TEST_F(SkateRampTest, AToddlerOnGearForGrownUpsStandsThereButRidesNothing)
{
    // Jax steps off his own board first, so that he is free to take the new one at the end.
    Drop(Boarder(), {0, -9});
    ItemDraggable& board = Spawn("I_251_2_Skateboard", PointOf("SkateRamp/Left"));
    const Vec2 bounds = board.GetBoundsCollider()->GetSize(false);
    ItemDraggable& toddler = AddPerson(Place(board) + Vec2{0, 0.6f}, "Avatar_Toddler");
    const auto& gear = *board.Get<RideableGearController>();
    // Standing on the gear and being able to ride it are separate: the toddler is the current
    // avatar but not an available one, and the bounds do not grow as they do for a rider.
    EXPECT_EQ(gear.CurrentAvatar(), toddler.Get<SavableAvatar>());
    EXPECT_FALSE(gear.IsAvatarAvailable());
    EXPECT_FALSE(IsReady(toddler));
    EXPECT_EQ(board.GetBoundsCollider()->GetSize(false), bounds);

    Drop(toddler, {-6, -9});
    // The same board at the same place accepts Jax, so it was the toddler who was refused and not
    // the spot.
    Drop(Boarder(), Place(board) + Vec2{0, 0.6f});
    EXPECT_TRUE(IsReady(Boarder()));
}

TEST_F(SkateRampTest, ABoardWhoseRiderIsLiftedOffFallsFromTheRamp)
{
    // Taken while Jax is still on it, because Board() finds it through him.
    ItemDraggable& board = Board();
    Drop(board, Along(0.8f));
    ASSERT_TRUE(IsRiding(Boarder()));
    Drop(Boarder(), {0, -9});
    EXPECT_FALSE(IsRiding(Boarder()));
    EXPECT_FALSE(board.IsInsideContainer());
    ExpectUpright(board);
    ExpectUpright(Boarder());
}

TEST_F(SkateRampTest, WithoutLoopingRidesEndOffTheRampAndShareThePool)
{
    SetRampField("loopInteraction", false);
    for (int round = 0; round < 3; ++round) {
        // Three rounds make six rides, two at a time. The ramp must still have just two ride
        // objects in the end, so later rounds use the earlier ones again.
        LetGoAt(Skater(), Along(0.8f));
        LetGoAt(Board(), Along(0.6f));
        Wait(3);
        for (const ItemDraggable* item : {&Skater(), &Board()}) {
            EXPECT_FALSE(item->IsInsideContainer());
            // Without looping, both must come to rest on the ground within 3 of the end at
            // progress 1.
            EXPECT_NEAR(Place(*item).x, Along(1).x, 3);
        }
    }
    EXPECT_EQ(At("SkateRamp/Rides").Children().size(), 2u);
}

TEST_F(SkateRampTest, TheKeyFallsOutOnceAndOpensTheLockerWhileRidesGoOnNextTime)
{
    // Looked up at each call, so that it also works after the room has been entered again.
    const auto key = [] { return Items("LockerKey").front(); };
    EXPECT_FALSE(key()->GetObject().IsActive());
    // Without the key a tap must leave the locker shut.
    TapOn("RampLocker/Door/Touch");
    EXPECT_EQ(StateOf("RampLocker/Door"), 0);

    Drop(Board(), Along(0.4f));
    ASSERT_TRUE(key()->GetObject().IsActive());
    // Moved away while the ride goes on. Four seconds later it must still lie there, so further
    // rides do not drop it again.
    Drop(*key(), {-20, -9});
    Wait(4);
    EXPECT_EQ(Place(*key()), (Vec2{-20, -9}));
    Carry(*key(), LookAt("RampLocker/Door/Keyhole"));

    // The ride must go on after the restore, without a second key, and the cable from the locker
    // must be out.
    Enter("ParkSkateArea");
    EXPECT_TRUE(IsRiding(Boarder()));
    EXPECT_EQ(Items("LockerKey").size(), 1u);
    EXPECT_TRUE(Items("SpeakerCable").front()->GetObject().IsActive());
}

TEST_F(SkateRampTest, ADraggedRiderKeepsToTheRampAndFreezesWhileTheFingerIsOutside)
{
    Drop(Board(), {-9, -9});
    // The finger holds the board by its middle, while the ramp is compared with its place. Adding
    // this offset to a target puts the place itself on the spline.
    const Vec2 grip = Middle(Board()) - Place(Board());
    PickUp(Board());
    CarryTo(Along(0.5f) + grip, 0.6);
    // The finger ends a little above the slope, yet the board must stay on the spline near 0.22.
    // Moving towards 0 mirrors it, hence the scale of -1 below.
    CarryTo(Along(0.22f) + grip + Vec2{0.7f, 1}, 0.8);
    const Vec2 onSlope = Place(Board());
    EXPECT_LT(Distance(onSlope, Along(Progress(Board()))), 0.05f);
    EXPECT_NEAR(Progress(Board()), 0.22f, 0.02f);
    EXPECT_LT(engine::AngleStep(0, Board().GetTransform().LocalAngles().z), -20);
    EXPECT_EQ(Board().GetTransform().LocalScale().x, -1);
    EXPECT_TRUE(Animations(Boarder()).IsAnimationActive(AnimationName::SkateboardGoingDownRamp));

    // Now the finger is too far from the ramp, and the board must not move at all, so the places
    // are compared exactly.
    CarryTo(onSlope + grip + Vec2{1.5f, 3.45f}, 0.5);
    EXPECT_EQ(Place(Board()), onSlope);
    // Back within reach, the board follows the finger again, here up to the rail at 0.45.
    CarryTo(Along(0.3f) + grip, 0.3);
    CarryTo(Along(0.45f) + grip, 0.6);
    EXPECT_NEAR(Progress(Board()), 0.45f, 0.01f);
    EXPECT_TRUE(Animations(Boarder()).IsAnimationActive(AnimationName::SkateboardSlidingOnRail));

    CarryTo({-9, 8}, 0.8); // a long pull takes the rider off
    EXPECT_GT(Place(Board()).y, 4);
    // Off the ramp the board can be used normally again, and neither ramp animation nor tilt or
    // mirroring may remain.
    EXPECT_FALSE(Board().InteractionsDisabled());
    EXPECT_FALSE(Animations(Boarder()).IsAnimationActive(TrackName::RampAnimations));
    ExpectUpright(Board());
}

} // namespace
