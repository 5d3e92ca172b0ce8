/*
 * Tests the hospital's vehicles, machines and treatments by dropping people and things on them and
 * asking who carries what. Two floors are used, and many tests leave something in place, call
 * Start to come back as after a restart, and check that it was kept. Objects and items are looked
 * up again after that, often through small lambdas, because references from before the restart are
 * no longer good. Positions are mostly given relative to a part of a person or machine.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/looks/OrderController.h"
#include "game/locations/hospital/SurgeryLightController.h"
#include "game/locations/hospital/hoses/ElectricShockController.h"
#include "game/locations/hospital/hoses/IVBagConnector.h"
#include "tests/support/SetPieces.h"

#include <algorithm>

using namespace VidorudIvode;

namespace {

class HospitalTest : public SetPieces {
protected:
    static constexpr const char* kLobby = "HospitalFirstFloor";
    static constexpr const char* kWard = "HospitalSecondFloor";

    static Vec2 PlaceOf(const engine::Object& object) { return object.GetTransform().Position().XY(); }
    static Vec2 PlaceOf(const ItemBase& item, const char* part) { return PlaceOf(*item.GetObject().FindChild(part)); }
    // Puts a finger down and leaves it there, so the caller has to lift it. Returns the point
    // pressed, from which drags are measured.
    Vec2 Press(const std::string& path, int finger = 0)
    {
        const Vec2 middle = LookAt(path);
        engine::Touches::Down(finger, engine::Camera::Main()->WorldToScreen(middle));
        Frames(2);
        return middle;
    }
};

TEST_F(HospitalTest, TheAmbulanceDrivesOffWithItsDoorShutAndStaysAway)
{
    Enter(kLobby);
    const auto x = [] { return At("Ambulance/Van").GetTransform().LocalPosition().x; };
    TapOn("Ambulance/Post/Back"); // it is here already
    Wait(0.5);
    EXPECT_EQ(StateOf("Ambulance/Van/Headlight"), 0);

    TapOn("Ambulance/Post/Away");
    Wait(1);
    // The van is on its way after a second, with door shut, headlight on and wheels turning.
    EXPECT_LT(x(), -1);
    EXPECT_EQ(StateOf("Ambulance/Van/Door"), 0);
    EXPECT_EQ(StateOf("Ambulance/Van/Headlight"), 1);
    EXPECT_NE(At("Ambulance/Van/RearWheel").GetTransform().LocalAngles().z, 0);
    EXPECT_EQ(std::ranges::count(events, "made_ambulance_drive_away_once"), 1);

    Start(kLobby);
    // After a restart the van is at its far position at once, without driving there, and the post
    // that calls it back is lit.
    EXPECT_EQ(x(), -42);
    EXPECT_TRUE(At("Ambulance/Post/Back/Face/Lit").IsActive());
    TapOn("Ambulance/Post/Back");
    Wait(3.2);
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(StateOf("Ambulance/Van/Headlight"), 0);
    EXPECT_TRUE(At("Ambulance/Post/Away/Face/Lit").IsActive());
    // What stood in the bay has made the trip there and back.
    EXPECT_EQ(Contents("Ambulance/Van/Bay").size(), 1u);
}

TEST_F(HospitalTest, WhoPushesTheStretcherStaysOutsideTheAmbulance)
{
    Enter(kLobby);
    ItemDraggable &stretcher = *Items("Stretcher").front(), &helper = ItemById("Avatar_Ada");
    // Noted before the stretcher is moved, so it can be returned to the same point.
    const Vec2 bay = PlaceOf(stretcher.GetObject());
    Drop(stretcher, {-38, -9.6f});
    Drop(helper, PlaceOf(stretcher, "Handle"));
    ASSERT_EQ(CarrierOf(helper), &stretcher);
    Drop(stretcher, bay);
    ASSERT_EQ(Contents("Ambulance/Van/Bay").size(), 1u);
    // Someone at the handle is let go when the stretcher enters the bay. Someone on the seat, as
    // below, may ride along.
    EXPECT_EQ(CarrierOf(helper), nullptr);
    Drop(helper, PlaceOf(stretcher, "Seat")); // as a patient
    EXPECT_EQ(CarrierOf(helper), &stretcher);
}

TEST_F(HospitalTest, AStretcherIsInViewWhileItIsPushedPastTheAmbulance)
{
    Enter(kLobby);
    ItemDraggable &stretcher = *Items("Stretcher").front(), &helper = ItemById("Avatar_Ada");
    Drop(stretcher, {-38, -9.6f});
    Drop(helper, PlaceOf(stretcher, "Handle"));
    LookAt("Ambulance/Post/Away");
    PickUp(stretcher);
    // Carries the stretcher to a point and reads its drawing order while it is still held.
    const auto orderAt = [&](Vec2 where) {
        CarryTo(where, 0.6);
        return stretcher.GetOrderController()->GetSortingOrder();
    };
    // The two points differ only in height. Low down the stretcher is drawn below the usual
    // dragging order, and at -6.45 it gets the full one.
    EXPECT_LT(orderAt({-33, -8}), OrderController::DRAGGING_SORTING_ORDER);
    EXPECT_EQ(orderAt({-33, -6.45f}), OrderController::DRAGGING_SORTING_ORDER);
    Release({-33, -8});
}

TEST_F(HospitalTest, TheRobotDropsItsTicketBeforeItPrintsTheNext)
{
    Enter(kLobby);
    for (size_t printed = 1; printed <= 2; ++printed) {
        TapOn("TicketRobot/Touch");
        // Checked right after the tap, before a new ticket is out. On the second pass this shows
        // that the old ticket has been let go.
        EXPECT_TRUE(Contents("TicketRobot/Hand").empty());
        Wait(2);
        EXPECT_EQ(Contents("TicketRobot/Hand").size(), 1u);
        // The dropped ticket stays in the room, so the total grows with each pass, while the idle
        // sound must not pile up.
        EXPECT_EQ(Items("I_5609").size(), printed);
        EXPECT_EQ(Playing("SFX_HospitalRobotIdleTicket"), 1);
    }
    TakeOutOf("TicketRobot/Hand");
    EXPECT_EQ(Playing("SFX_HospitalRobotIdleTicket"), 0);
}

TEST_F(HospitalTest, TheScaleMeasuresPeopleAndThings)
{
    Enter(kLobby);
    const auto markerFor = [&](ItemDraggable& item) {
        Drop(item, PlaceOf(At("HeightScale/Stand")));
        Wait(1.5);
        // The marker is read while the item is still on the stand. The item is then moved away, so
        // that the next one is measured alone.
        const float height = At("HeightScale/Stand/Marker").GetTransform().LocalPosition().y;
        Drop(item, {33, -10});
        return height;
    };
    ItemDraggable& teddy = *Items("Teddy").front();
    EXPECT_NEAR(markerFor(teddy), teddy.GetBoundsCollider()->GetSize(false).y, 0.01);
    EXPECT_NEAR(markerFor(ItemById("Avatar_Noa")), 5, 0.6);
    EXPECT_NEAR(markerFor(ItemById("Avatar_Ada")), 7.7, 0.6);
    Wait(1);
    // With nobody on the stand the marker sinks back to its resting height.
    EXPECT_FLOAT_EQ(At("HeightScale/Stand/Marker").GetTransform().LocalPosition().y, 0.6f);
}

TEST_F(HospitalTest, TheBedSinksByAStepAFrameAndUpWinsOverDown)
{
    Enter(kWard);
    // The weight of the clip on track 1 tells how far the back is raised, from 1 when fully up
    // downwards.
    const auto raised = [] { return The<engine::Skeleton>("HospitalBed/Back").GetTracks().Current(1)->weight; };
    EXPECT_EQ(raised(), 1);
    Press("HospitalBed/Down");
    Frames(23);
    // Press already let 2 frames pass, so 25 frames take off half: about 0.02 a frame.
    EXPECT_NEAR(raised(), 0.5, 0.03);
    // A second finger goes on Up while the first still holds Down, and the back must rise to the
    // top again.
    engine::Touches::Down(1, engine::Camera::Main()->WorldToScreen(PlaceOf(At("HospitalBed/Up"))));
    Wait(1);
    EXPECT_EQ(raised(), 1);
    engine::Touches::Up(1, {});
    Release({});

    TapOn("HospitalBed/Down");
    Wait(1);
    // A short tap lowers it by about a third, far more than the single step of 0.02 that one frame
    // gives.
    EXPECT_NEAR(raised(), 0.67, 0.02) << "a tap moves it far enough to be seen";
}

TEST_F(HospitalTest, TheSurgeryLightFollowsItsGripsWithinLimitsAndIsSaved)
{
    Enter(kWard);
    const std::string head = "SurgeryLight/Carriage/Head";
    // Turns the angle into a signed difference from 0, so that a turn the other way reads as -45
    // and not as 315.
    const auto angle = [&] { return engine::AngleStep(0, At(head).GetTransform().LocalAngles().z); };
    EXPECT_EQ(The<SurgeryLightController>("SurgeryLight").IsModified(), ComponentState::Unmodified);

    const Vec2 grip = Press(head);
    for (const float side : {1.0f, -1.0f}) {
        // The drag goes 12 units to either side, further than the head can turn, so the angle has
        // to stop at 45 degrees.
        CarryTo(grip + Vec2{12 * side, 0}, 1.5);
        EXPECT_NEAR(angle(), 45 * side, 0.1);
    }
    Release(grip + Vec2{-12, 0});
    EXPECT_EQ(StateOf(head), 0) << "turning must not count as a tap";
    TapOn(head);
    EXPECT_EQ(StateOf(head), 1);

    // Far past the end of the rail, and reached in 0.05 seconds, so the carriage is let go while
    // moving fast.
    const Vec2 beyond = Press("SurgeryLight/Carriage") + Vec2{15, 2};
    CarryTo(beyond, 0.05);
    Release(beyond);
    Wait(1); // it slides on after the flick

    Start(kWard);
    // The slide must end exactly at the limit, and that position is saved together with the last
    // angle of the head.
    EXPECT_EQ(PlaceOf(At("SurgeryLight/Carriage")), PlaceOf(At("SurgeryLight/Max")));
    EXPECT_NEAR(angle(), -45, 0.1);
}

TEST_F(HospitalTest, AShockPadStaysWithinReachOfItsMachine)
{
    Enter(kWard);
    const auto pad = [] { return Items("I_5604_1").front(); };
    const Vec2 machine = PlaceOf(At("Defibrillator/Middle"));
    LookAt("Defibrillator/Tap");
    PickUp(*pad());
    CarryTo(machine + Vec2{-14, 6}, 1);
    // The finger is about 15.2 units from the machine, but the pad stops at 10, the length of its
    // cable.
    EXPECT_NEAR(Distance(Place(*pad()), machine), 10, 0.01);
    Release(machine + Vec2{-14, 6});
    Wait(2);

    Drop(*pad(), machine + Vec2{0, -8});
    Start(kWard);
    Wait(1);
    // At 8 units the pad is within reach, so it stays where it was dropped, also across a restart,
    // and the cable's end follows it.
    EXPECT_NEAR(Distance(Place(*pad()), machine), 8, 0.3);
    EXPECT_EQ(PlaceOf(At("Defibrillator/CableRight/End")), PlaceOf(*pad(), "HoseEnd"));

    Drop(*pad(), machine + Vec2{-9, -8});
    Wait(1);
    // About 12 units away is out of reach, so the pad goes back to its holder.
    EXPECT_EQ(Contents("Defibrillator/Right").size(), 1u);

    ItemDraggable& nurse = ItemById("Avatar_Ravi");
    Drop(nurse, machine + Vec2{-3, -7});
    Drop(*pad(), PlaceOf(nurse, "RightHand"));
    ASSERT_EQ(CarrierOf(*pad()), &nurse);
    (*play)("scene", "name", kLobby);
    // Gives the change to the other floor time to finish. The nurse held the pad on leaving, and
    // on return it must be in its holder again.
    Wait(2.5);
    Start(kWard);
    EXPECT_EQ(Contents("Defibrillator/Right").size(), 1u);
}

TEST_F(HospitalTest, AShockPadStaysOnTopOfAPatientAndNotInTheHiddenHand)
{
    Enter(kWard);
    Drop(ItemById("Avatar_Ravi"), PlaceOf(At("TheatreBed/Seat")));
    ASSERT_EQ(Contents("TheatreBed/Seat").size(), 1u);
    ItemDraggable& pad = *Items("I_5604_0").front();
    Drop(pad, PlaceOf(ItemById("Avatar_Ravi"), "RightHand"));
    // The drop is aimed at the patient's hand, but for someone in the bed the pad goes to the
    // bed's own place for pads, where it can still be tapped.
    EXPECT_EQ(Contents("TheatreBed/Pads").size(), 1u);
    LookAt("TheatreBed/Tap");

    Tap(Middle(pad));
    EXPECT_EQ(Playing("SFX_ShockPadsShock"), 1);
}

TEST_F(HospitalTest, EachIVStandKeepsItsOwnConnector)
{
    Enter(kWard);
    Wait(1);
    // Picks the stand furthest to the right. Moving it to x 30 further down must leave it the
    // rightmost one.
    const auto stand = [] { return std::ranges::max(Items("IVStand"), {}, [](auto* item) { return Place(*item).x; }); };
    const auto connector = [&] {
        const auto all = Items("IVConnector");
        // A connector remembers its stand by instance id, which is what ties the pair together
        // across restarts. The result is dereferenced unchecked, so a matching connector has to
        // exist.
        return *std::ranges::find(all, stand()->InstanceID(),
                                  [](auto* item) { return item->template GetActionOfType<IVBagConnector>()->BagID; });
    };
    ASSERT_EQ(Items("IVConnector").size(), 2u);
    Drop(*connector(), PlaceOf(ItemById("Avatar_Wren"), "DripSpot/Place"));

    Start(kWard);
    Wait(1);
    ASSERT_EQ(Items("IVConnector").size(), 2u);
    EXPECT_EQ(CarrierOf(*connector()), &ItemById("Avatar_Wren"));

    Drop(*stand(), {30, -9});
    Wait(1);
    // With its stand moved away, the connector leaves the patient and returns to the stand.
    EXPECT_EQ(CarrierOf(*connector()), stand());

    connector()->DestroyItem(false, true);
    Frames(2);
    Start(kWard);
    Wait(1);
    // A destroyed connector is replaced on the next start, so both stands have one again.
    EXPECT_EQ(Items("IVConnector").size(), 2u);
}

TEST_F(HospitalTest, WhoeverStandsLiesOrIsABabyGetsAPlasterThatStaysAndAThermometer)
{
    Enter(kWard);
    Wait(1);
    struct Treated {
        const char *who, *spot;
        // Given in the spot's own space, so it turns with a patient who is lying down.
        Vec2 fromMiddle; // where it sticks
    };
    constexpr Treated kTreated[] = {{"Avatar_Ravi", "FacePlasters", {0.6f, 0.3f}},
                                    {"Avatar_Ravi", "BodyPlasters", {0, -0.3f}},
                                    {"Avatar_Wren", "FacePlasters", {-0.2f, 0.5f}},
                                    {"Avatar_Ivy", "FacePlasters", {0, 0.2f}}};
    const auto spotOf = [](const Treated& treated) {
        return ItemById(treated.who).GetObject().FindChild(std::string(treated.spot) + "/Place");
    };
    for (const Treated& treated : kTreated) {
        const Vec2 wanted = spotOf(treated)->GetTransform().ToWorld(treated.fromMiddle).XY();
        ItemDraggable& plaster = Spawn("I_384_0_Plaster", wanted - Vec2{0, 0.3f});
        EXPECT_EQ(CarrierOf(plaster), &ItemById(treated.who)) << treated.who;
        // The wanted point is worked out again here, as the patient may have moved since the
        // plaster was spawned.
        EXPECT_LT(Distance(Middle(plaster), spotOf(treated)->GetTransform().ToWorld(treated.fromMiddle).XY()), 0.35f)
            << treated.who;
    }
    Start(kWard);
    Wait(1);
    for (const Treated& treated : kTreated) {
        // Place and Items are siblings under the spot. Reading the container itself shows that
        // exactly one plaster was kept there.
        const auto* stuck = spotOf(treated)->Parent()->FindChild("Items")->Get<ItemsContainer>();
        ASSERT_EQ(stuck->GetItemsCount(), 1) << treated.who;
        EXPECT_LT(Distance(Middle(*stuck->GetItems().front()->As<ItemDraggable>()),
                           spotOf(treated)->GetTransform().ToWorld(treated.fromMiddle).XY()),
                  0.35f)
            << treated.who;
    }
    for (const char* who : {"Avatar_Ravi", "Avatar_Wren", "Avatar_Ivy"}) {
        const ItemDraggable& thermometer =
            Spawn("I_382_0_Thermometer", PlaceOf(ItemById(who), "Figure/Head/Mouth") - Vec2{0, 0.3f});
        EXPECT_EQ(CarrierOf(thermometer), &ItemById(who)) << who;
    }
}

TEST_F(HospitalTest, APlasterLetGoOnThePatientsFaceIsNotForTheDoctorBehind)
{
    Enter(kLobby);
    ItemDraggable& patient = ItemById("Avatar_Noa");
    // Puts the stretcher just in front of the doctor, so both people are near the point where the
    // plaster is let go.
    const ItemDraggable& stretcher = Spawn("I_5602_0_Stretcher", Place(ItemById("Avatar_Ada")) - Vec2{0, 0.4f});
    Drop(patient, PlaceOf(stretcher, "Seat"));
    ASSERT_EQ(CarrierOf(patient), &stretcher);
    // Tries the mouth itself and a point up and to the left of it; both must go to the patient.
    for (const Vec2 fromMouth : {Vec2{}, {-0.7f, 0.7f}}) {
        const Vec2 point = PlaceOf(patient, "Figure/Head/Mouth") + fromMouth;
        EXPECT_EQ(CarrierOf(Spawn("I_384_0_Plaster", point - Vec2{0, 0.3f})), &patient) << fromMouth.x;
    }
}

TEST_F(HospitalTest, APatientLiesUnderARaisedQuiltAndKeepsTheDripAfterARestart)
{
    Enter(kWard);
    const auto isSwollen = [] { return At("TheatreBed/Tucked").IsActive(); };
    EXPECT_FALSE(isSwollen());
    Drop(ItemById("Avatar_Ravi"), PlaceOf(At("TheatreBed/Seat")));
    EXPECT_TRUE(isSwollen());
    const auto connector = [] {
        // Takes the connector furthest to the left and asks for it anew on each call, so it also
        // works after the restart.
        return std::ranges::min(Items("IVConnector"), {}, [](auto* i) { return Place(*i).x; });
    };
    Drop(*connector(), PlaceOf(ItemById("Avatar_Ravi"), "DripSpot/Place"));

    Start(kWard);
    Wait(2);
    // The quilt has to be raised again by the restored patient, without a new drop, and must sink
    // once the patient is moved out.
    EXPECT_TRUE(isSwollen());
    EXPECT_EQ(CarrierOf(*connector()), &ItemById("Avatar_Ravi"));
    Drop(ItemById("Avatar_Ravi"), {-30, -9});
    EXPECT_FALSE(isSwollen());
}

} // namespace
