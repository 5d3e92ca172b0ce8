/*
 * Drives the elevators of two buildings through player actions: open the doors, drop people or
 * things on the car's floor, choose a button, wait, and look at what the next scene holds. Shut
 * doors let nothing in, so the tests that fill the car open them first. References taken before a
 * ride belong to the scene that was left, so the later checks look things up again by name or
 * path. The remaining tests cover how the doors behave on arrival and what stays in the car
 * between visits.
 */
#include "game/doors/AutomaticDoorController.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/map/reset/ResetDataController.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;

namespace {

class ElevatorTest : public SetPieces {
protected:
    // The right door has to have slid more than 3 units along x in its parent's space to count as
    // open.
    static bool AreDoorsOpen() { return At("Elevator/Doors/Right").GetTransform().LocalPosition().x > 3; }
};

TEST_F(ElevatorTest, APatientRidesInAWheelchairOrOnAStretcher)
{
    for (const char* vehicle : {"I_5612_0_Wheelchair", "I_5602_0_Stretcher"}) {
        SCOPED_TRACE(vehicle);
        Enter("HospitalFirstFloor");
        TapOn("Elevator/Doors/WhenShut");
        ItemDraggable& ridden = Spawn(vehicle, {24, -9});
        // The patient is seated before the vehicle moves, so the patient reaches the car as
        // content of the seat and not by a drop of their own.
        Drop(ItemById("Avatar_Ada"), ridden.GetObject().FindChild("Seat")->GetTransform().Position().XY());
        Drop(ridden, At("Elevator/Car/Floor").GetTransform().Position().XY());
        The<ClickHandler>("Elevator/ToWard").OnClick();
        Wait(3);

        // The vehicle is found through its rider, since `ridden` was taken before the scene
        // changed. The name is compared by its beginning for the same reason.
        const ItemBase* seat = ItemById("Avatar_Ada").GetParentContainer()->SelfItem();
        EXPECT_THAT(seat->Name(), testing::StartsWith(vehicle));
        EXPECT_THAT(Contents("Elevator/Car/Floor"), testing::Contains(seat));
        GoTo("MainMap");
    }
}

TEST_F(ElevatorTest, WhoPushesAWheelchairStandsInTheCarWithIt)
{
    Enter("HospitalFirstFloor");
    TapOn("Elevator/Doors/WhenShut");
    ItemDraggable &wheelchair = Spawn("I_5612_0_Wheelchair", {24, -9}), &helper = ItemById("Avatar_Ada");
    Drop(helper, wheelchair.GetObject().FindChild("Handle")->GetTransform().Position().XY());
    Drop(wheelchair, At("Elevator/Car/Floor").GetTransform().Position().XY());
    // ElementsAre allows nothing besides the wheelchair: the helper belongs to the wheelchair and
    // must not be listed as content of the floor as well.
    EXPECT_THAT(Contents("Elevator/Car/Floor"), testing::ElementsAre(&wheelchair));
    EXPECT_EQ(HolderOf(helper), wheelchair.Name());
    const engine::Rect car = The<engine::Collider>("Elevator/Car/Floor/Area").Bounds();
    // Middle minus half the width is the helper's left edge, which may not stick out of the car;
    // 0.01 allows for rounding.
    EXPECT_GE(Middle(helper).x - helper.GetBoundsCollider()->GetWidth(false) / 2, car.min.x - 0.01f);
}

} // namespace

TEST_F(ElevatorTest, AnArrivalOpensTheDoorsAndTheFirstTapShutsThem)
{
    Enter("DizerovEzavFirstFloor");
    EXPECT_FALSE(AreDoorsOpen());
    TapOn("Elevator/ToHall");
    // The hall button starts no journey from this floor, while the upstairs button below does.
    EXPECT_FALSE(ScenesManagement::Instance()->IsLoading());
    TapOn("Elevator/ToUpstairs");
    Wait(3);

    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "DizerovEzavSecondFloor");
    // The view has to start exactly at the elevator, so the player sees where they came out.
    EXPECT_EQ(ScrollController::Instance()->GetCameraXPos(), At("Elevator").GetTransform().Position().x);
    EXPECT_TRUE(At("Elevator/AtUpstairs").IsActive() && !At("Elevator/AtHall").IsActive());
    EXPECT_TRUE(AreDoorsOpen());
    // The doors stand open although their state is still 0: the opening on arrival is not recorded
    // as a change of state.
    EXPECT_EQ(StateOf("Elevator/Doors"), 0);
    TapOn("Elevator/Doors/WhenOpen");
    EXPECT_FALSE(AreDoorsOpen());
    EXPECT_EQ(Playing("SFX_ElevatorDoorClose"), 1);
    TapOn("Elevator/Doors/WhenShut");
    EXPECT_TRUE(AreDoorsOpen());
    EXPECT_EQ(Playing("SFX_ElevatorDoorOpen"), 1);

    // The doors are open when the floor is left. Coming back by way of the map, and not by the
    // elevator, must find them shut.
    GoTo("MainMap");
    GoTo("DizerovEzavSecondFloor");
    Wait(1);
    EXPECT_FALSE(AreDoorsOpen());
}

TEST_F(ElevatorTest, WhoeverIsSeenToStandInTheOpenCarIsInIt)
{
    Enter("HospitalFirstFloor");
    TapOn("Elevator/Doors/WhenShut");
    const Vec2 foot = At("Elevator").GetTransform().Position().XY();
    ItemDraggable& person = ItemById("Avatar_Ada");
    // Starts 8 units to the side, so the person really has to be carried into the car.
    Drop(person, {foot.x + 8, -8});
    Carry(person, foot - Vec2{0, 0.2f} + Middle(person) - Place(person)); // a carried person is drawn higher than that
    EXPECT_THAT(Contents("Elevator/Car/Floor"), testing::Contains(&person));
}

TEST_F(ElevatorTest, WhatIsInTheCarRidesToTheFirstFloorChosen)
{
    Enter("HospitalFirstFloor");
    Put("I_3622_0_Racer", "Elevator/Car/Floor");
    EXPECT_TRUE(Contents("Elevator/Car/Floor").empty()) << "nothing may enter through shut doors";
    TapOn("Elevator/Doors/WhenShut");
    constexpr float kAside = -2;
    // Looked up at every call, because after the ride the path leads to the car of another scene.
    const auto middle = [] { return At("Elevator/Car/Floor").GetTransform().Position().XY(); };
    Drop(Spawn("I_3403_0_MobilePhone", middle() + Vec2{0, -6}), middle() + Vec2{kAside, 0});
    // Both buttons are clicked with no time in between. The roof comes first and must win; the
    // second click may not redirect the ride.
    for (const char* button : {"Elevator/ToRoof", "Elevator/ToWard"})
        The<ClickHandler>(button).OnClick();
    Wait(3);

    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "HospitalRooftop");
    // The phone was put 2 units left of the middle and must keep that distance in the new car,
    // wherever that car stands.
    EXPECT_NEAR(Place(*Items("MobilePhone").at(0)).x - middle().x, kAside, 0.1f);
    // The phone has to move and not be copied: there is one on the roof, also after it leaves the
    // car, and none on the floor it came from.
    TakeOutOf("Elevator/Car/Floor");
    EXPECT_THAT(Items("MobilePhone"), testing::SizeIs(1));
    GoTo("HospitalFirstFloor");
    EXPECT_TRUE(Items("MobilePhone").empty());
}

TEST_F(ElevatorTest, WhoStandsBehindShutDoorsTakesNothing)
{
    Enter("HospitalFirstFloor");
    auto& doors = The<ClickActionStateChanger>("Elevator/Doors");
    doors.HandleClick();
    ItemDraggable& person = ItemById("Avatar_Ada");
    Drop(person, At("Elevator/Car/Floor").GetTransform().Position().XY());
    ASSERT_THAT(Contents("Elevator/Car/Floor"), testing::Contains(&person));
    ItemDraggable& phone = Spawn("I_3403_0_MobilePhone", {24, -9});
    // The doors are open at this point, so the first click shuts them and the second opens them
    // again. The same drop on the person must fail in the first round and succeed in the second.
    for (const bool isOpen : {false, true}) {
        doors.HandleClick();
        Drop(phone, Middle(person));
        EXPECT_EQ(phone.IsInsideContainer(), isOpen);
    }
}

TEST_F(ElevatorTest, WhoWasSentToAnotherPlaceIsNoLongerInTheCar)
{
    Enter("HospitalFirstFloor");
    TapOn("Elevator/Doors/WhenShut");
    Drop(ItemById("Avatar_Ada"), At("Elevator/Car/Floor").GetTransform().Position().XY());
    ASSERT_THAT(Contents("Elevator/Car/Floor"), testing::SizeIs(1));
    GoTo("MainMap");
    // The person is sent away while the map is the active scene, so the car has to be found empty
    // when a hospital floor is next entered.
    ResetDataController::SavaAvatarToScene("Avatar_Ada", "ParkAreaMain");
    for (const char* floor : {"HospitalSecondFloor", "HospitalFirstFloor"}) {
        GoTo(floor);
        EXPECT_TRUE(Contents("Elevator/Car/Floor").empty()) << floor;
    }
}
