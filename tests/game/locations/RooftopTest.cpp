/*
 * Plays the hospital roof's set pieces: helicopter, fuel pump, oxygen mask, monitor, fan, sign,
 * lift and drone. SetUp enters the roof, and a later Start on it restores the saved state, often
 * in the middle of a movement, to show that the outcome is kept and not the moment. The helicopter
 * ties several parts together: a flight sends the pump back to its hook, shuts the flap and
 * changes which surfaces can hold items. The helpers look objects up by path on each call, so they
 * can be used again after a Start.
 */
#include "engine/text/Text.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/lights/GlobalLightsData.h"
#include "game/locations/hospital/hoses/FuelStationController.h"
#include "game/locations/hospital/rooftop/LiftController.h"
#include "game/locations/hospital/rooftop/MedicopterController.h"
#include "game/locations/hospital/rooftop/RooftopDroneController.h"
#include "game/placement/containers/Contents.h"
#include "tests/support/SetPieces.h"

#include <algorithm>

using namespace VidorudIvode;

namespace {

class RooftopTest : public SetPieces {
protected:
    static constexpr const char* kRoof = "HospitalRooftop";
    static constexpr const char* kNozzle = "Heliport/Helicopter/Nozzle";

    void SetUp() override { Enter(kRoof); }

    static ItemDraggable& Pump() { return *Items("FuelPump").front(); }
    static Vec2 PlaceOf(const std::string& path) { return At(path).GetTransform().Position().XY(); }
    static MedicopterState State() { return MedicopterController::Instance()->GetCurrentState(); }
    static std::string Gauge() { return The<engine::Text>("FuelStation/Display/Percentage").GetText(); }
    static float Alpha(const std::string& path) { return The<engine::SpriteRenderer>(path).GetColor().a; }
    static ItemDraggable& Pilot() { return ItemById("Avatar_Asha"); }

    void PressHeliportButton() { TapOn("Heliport/Post/Button"); }
    // One call is one leg, away or back, so two calls bring the helicopter home. The wait has to
    // outlast the flight, because a press during it is ignored.
    void Fly()
    {
        PressHeliportButton();
        Wait(5);
    }
    // The flap is tapped just in state 0, so this can be called again while it is already open.
    // The pump is let go one unit below the nozzle and has to find its way in.
    void PlugIn()
    {
        if (StateOf("Heliport/Helicopter/Flap") == 0)
            TapOn("Heliport/Helicopter/Flap");
        Drop(Pump(), PlaceOf(kNozzle) - Vec2{0, 1});
        ASSERT_EQ(Contents(kNozzle).size(), 1u);
    }
};

TEST_F(RooftopTest, TheChargeCountsUpAndStartsAgainWhenThePumpIsPutBack)
{
    PlugIn();
    EXPECT_EQ(Gauge(), "50%");
    Wait(5.5);
    EXPECT_EQ(Gauge(), "60%");
    // The waits add up: 60% at 5.5 seconds and 80% at 17.5 seconds after plugging in.
    Wait(12);
    EXPECT_EQ(Gauge(), "80%");

    Drop(Pump(), {34, -10});
    Wait(1);
    EXPECT_EQ(Contents("FuelStation/Hook").size(), 1u) << "from the floor it flies to its hook";
    EXPECT_FALSE(At("FuelStation/Display").IsActive());

    // The earlier 80% is not carried over: after the pump has been on its hook, charging begins at
    // 50% again.
    PlugIn();
    EXPECT_EQ(Gauge(), "50%");
    Wait(30);
    // Looks three times, 2.3 seconds apart, to show that a full charge stays full and the bolt
    // stays lit.
    for (int look = 0; look < 3; ++look, Wait(2.3)) {
        EXPECT_EQ(Gauge(), "100%");
        EXPECT_EQ(Alpha("FuelStation/Display/Bolt"), 1);
    }

    Start(kRoof);
    Frames(2);
    EXPECT_TRUE(At("FuelStation/Display").IsActive()) << "a restored pump charges again";
    EXPECT_EQ(Items("FuelPump").size(), 1u);
}

TEST_F(RooftopTest, PumpAndMaskStayOnTheirCirclesWhileTheFingerGoesOn)
{
    // Each finger position must lie farther from the origin than the hose is long. Within that
    // length the item would simply follow the finger, and its distance would not equal the length.
    const struct {
        const char* item;
        const char* origin;
        float cameraX, length;
        Vec2 finger;
    } cases[] = {{"FuelPump", "FuelStation/Hook/Place", 24, 25, {10, 6}},
                 {"OxygenMask", "Heliport/Helicopter/Oxygen/Holder", 24, 7, {33, 6}}};
    for (const auto& hose : cases) {
        ScrollController::Instance()->SetCameraXPos(hose.cameraX);
        Frames(1);
        ItemDraggable& item = *Items(hose.item).front();
        PickUp(item);
        CarryTo(hose.finger, 1);
        EXPECT_NEAR(Distance(Place(item), PlaceOf(hose.origin)), hose.length, 0.01) << hose.item;
        Release(hose.finger);
        Wait(2);
    }
}

TEST_F(RooftopTest, AnAvatarKeepsThePumpInHandButCannotCarryItOff)
{
    Drop(Pilot(), {36, -9.5f});
    Drop(Pump(), Pilot().GetObject().FindChild("RightHand")->GetTransform().Position().XY());
    Wait(1);
    ASSERT_EQ(CarrierOf(Pump()), &Pilot());
    EXPECT_EQ(The<engine::SortingGroup>("FuelStation/Hose").Order(), -400);

    (*play)("scene", "name", "HospitalFirstFloor");
    Wait(2.5);
    // The roof was left with the pump in the pilot's hand, yet on return it must hang on its hook.
    Start(kRoof);
    Wait(2);
    EXPECT_EQ(Contents("FuelStation/Hook").size(), 1u);
}

TEST_F(RooftopTest, AFlightIsSavedAsItsOutcome)
{
    PlugIn();
    PressHeliportButton();
    // The press itself unplugs the pump and shuts the flap; neither waits for the flight to end.
    EXPECT_EQ(Contents("FuelStation/Hook").size(), 1u);
    EXPECT_EQ(StateOf("Heliport/Helicopter/Flap"), 0);
    EXPECT_EQ(std::ranges::count(events, "made_helicopter_fly_away_once"), 1);
    Wait(2);
    PressHeliportButton(); // ignored
    // The helicopter is still flying, but the save already holds the outcome: 2 is what the next
    // Start restores as OffScreen.
    EXPECT_EQ(The<MedicopterStateSavableComponent>("Heliport/Helicopter").GetComponentDataJSON(),
              R"({"savedState":2})");

    Start(kRoof);
    EXPECT_EQ(State(), MedicopterState::OffScreen);
    EXPECT_FLOAT_EQ(At("Heliport/Helicopter").GetTransform().LocalScale().x, 0.3f);
    // With the helicopter away, the surface behind the pad holds items and the cabin floor does
    // not, so nothing can come to rest in a cabin that is not there.
    EXPECT_TRUE(The<engine::Collider>("Heliport/BackOfPad").IsEnabled());
    EXPECT_FALSE(The<engine::Collider>("Heliport/CabinFloor").IsEnabled());
    Put("I_200_0_Teddy", "Heliport/Pad/Top");
    EXPECT_EQ(Alpha("Heliport/Scenery/Shadow"), 0);
    ASSERT_EQ(Contents("Heliport/Pad/Top").size(), 1u);

    PressHeliportButton();
    // Calling the helicopter back clears the pad at once, before it arrives.
    EXPECT_TRUE(Contents("Heliport/Pad/Top").empty());
    Wait(1);
    // Left one second into the return flight, it must be restored as landed and exactly in its
    // place.
    Start(kRoof);
    EXPECT_EQ(State(), MedicopterState::Landed);
    EXPECT_EQ(PlaceOf("Heliport/Helicopter"), PlaceOf("Heliport/Landed"));
}

TEST_F(RooftopTest, TheFirstReturnBringsAFerretWhoseKeyOpensTheLocker)
{
    // The first call flies away and the second returns; the ferret comes with the return.
    Fly();
    Fly();
    EXPECT_EQ(State(), MedicopterState::Landed);
    EXPECT_EQ(PlaceOf("Heliport/Helicopter"), PlaceOf("Heliport/Landed"));
    ASSERT_EQ(Items("Ferret").size(), 1u);
    // The second visit taps the ferret again after a restart: the key must neither vanish nor be
    // given twice.
    for (int visit = 0; visit < 2; ++visit) {
        LookAt("Heliport/Helicopter/Hatch");
        Tap(Middle(*Items("Ferret").front()));
        Wait(1);
        EXPECT_EQ(Items("LockerKey").size(), 1u);
        Start(kRoof);
    }
    // A further round trip must not bring a second ferret.
    Fly();
    Fly();
    EXPECT_EQ(Items("Ferret").size(), 1u);

    Drop(*Items("LockerKey").front(), PlaceOf("PilotLocker/Keyhole"));
    Wait(0.5);
    EXPECT_TRUE(At("PilotLocker/Open").IsActive());
}

TEST_F(RooftopTest, ThePatientOnTheStretcherShowsOnTheMonitorAndWearsTheMask)
{
    const std::string monitor = "Heliport/Helicopter/Monitor";
    const auto afterTap = [&] {
        TapOn(monitor);
        return StateOf(monitor);
    };
    // Without a patient, taps switch the monitor between 0 and 1.
    EXPECT_EQ(afterTap(), 0);
    EXPECT_EQ(afterTap(), 1);

    Drop(Pilot(), PlaceOf("Heliport/Helicopter/Bay") + Vec2{0, 1.5f});
    EXPECT_EQ(StateOf(monitor), 2);
    const auto& hand = *Pilot().GetObject().FindChild("LeftHand")->Get<engine::SortingGroup>();
    EXPECT_FALSE(hand.SortsAtRoot()) << "the cabin hides what the patient holds";
    // The patient has set the monitor to 2 without a tap. From there the taps lead through 1 and 0
    // back to 2, a round of three.
    for (const int expected : {1, 0, 2})
        EXPECT_EQ(afterTap(), expected);

    ItemDraggable& mask = *Items("OxygenMask").front();
    const auto& hose = The<engine::SortingGroup>("Heliport/Helicopter/Oxygen/Hose");
    Carry(mask, Pilot().GetObject().FindChild("MaskSpot/Place")->GetTransform().Position().XY());
    EXPECT_EQ(CarrierOf(mask), &Pilot());
    EXPECT_EQ(hose.Order(), 5);

    // Taking the patient out undoes both: the monitor leaves state 2, and the mask goes back to
    // its holder with the hose in its former order.
    Drop(Pilot(), {3, -10});
    Wait(1);
    EXPECT_EQ(StateOf(monitor), 1);
    EXPECT_EQ(Contents("Heliport/Helicopter/Oxygen/Holder").size(), 1u);
    EXPECT_EQ(hose.Order(), 2);
}

TEST_F(RooftopTest, TheFanGuardsItsPrizeWhileTheFuseIsIn)
{
    // The same prize is watched throughout, as it has to follow the fuse both ways: locked, free
    // and locked again.
    const ItemBase& prize = *Contents("AirConditioner/Inside").front();
    EXPECT_TRUE(prize.ClicksDisabled());
    TakeOutOf("FuseBox/Socket");
    EXPECT_FALSE(prize.ClicksDisabled());
    Drop(*Items("Fuse").front(), PlaceOf("FuseBox/Socket"));
    EXPECT_TRUE(prize.ClicksDisabled());
}

TEST_F(RooftopTest, TheSignGlowsAtNightAndLessWithEachLamp)
{
    EXPECT_EQ(Alpha("HeroSign/Glow"), 0);
    LightsSystem::GlobalLightsData::ChangeDayCycle();
    // The change to night is gradual, so the glow is read after it has settled.
    Wait(2.5);
    EXPECT_FLOAT_EQ(Alpha("HeroSign/Glow"), 0.85f);

    The<ClickActionStateChanger>("BeaconLeft").HandleClick(); // takes the other lamp of the pad with it
    Frames(2);
    // Both lamps of the pad go out together and the glow rises from 0.85 to 0.95, which is 0.05
    // for each.
    EXPECT_FLOAT_EQ(Alpha("HeroSign/Glow"), 0.95f);
}

TEST_F(RooftopTest, TheLiftMovesWhileItsButtonIsHeldAndStaysWhereItStopped)
{
    const auto position = [] { return The<LiftController>("PlatformLift").GetNormalizedPosition(); };
    EXPECT_FALSE(At("PlatformLift/Down/Face/Lit").IsActive());
    const Vec2 up = LookAt("PlatformLift/Up");
    // Touches down without letting go, since a tap would end the hold at once.
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(up));
    Wait(1.35);
    CarryTo(up + Vec2{0, 3}, 1); // slides off the button
    Release(up + Vec2{0, 3});
    // The lift must have stopped when the finger slid off the button, although it was still
    // touching the screen; otherwise it would be well past the middle.
    EXPECT_NEAR(position(), 0.5, 0.02);

    Start(kRoof);
    // Halfway between the two ends, as saved; the shadow's 0.75 belongs to this same height.
    EXPECT_NEAR(PlaceOf("PlatformLift/Platform").y,
                (PlaceOf("PlatformLift/Top").y + PlaceOf("PlatformLift/Bottom").y) / 2, 0.15);
    EXPECT_NEAR(Alpha("PlatformLift/Shadow"), 0.75, 0.01);
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(LookAt("PlatformLift/Up")));
    // Longer than the remaining half needs, so the lift has to stop exactly at 1, where the up
    // button goes dark.
    Wait(3);
    EXPECT_EQ(position(), 1);
    EXPECT_FALSE(At("PlatformLift/Up/Face/Lit").IsActive());
}

TEST_F(RooftopTest, TheDroneBringsTenBoxesEvenIfOneIsSavedInMidAir)
{
    TapOn("DroneCall/Button");
    Wait(0.5);
    TapOn("DroneCall/Button"); // ignored
    EXPECT_EQ(std::ranges::count(events, "spawned_drone_1_times"), 1);
    // Restarts while the first parcel is still in the air. It must be restored near the ground,
    // hence a height below -5, and it counts as the first box.
    Start(kRoof);
    ASSERT_EQ(Items("DroneParcel").size(), 1u);
    EXPECT_LT(Place(*Items("DroneParcel").front()).y, -5);

    for (int press = 0; press < 10; ++press) {
        TapOn("DroneCall/Button");
        // Covers one delivery, because a press while the drone is busy is ignored.
        Wait(3.7);
    }
    // One box from before and ten presses would make eleven, so the last press must bring nothing.
    EXPECT_EQ(Items("DroneParcel").size(), 10u);
    Start(kRoof);
    EXPECT_FALSE(At("DroneCall/Button/Face/Lit").IsActive());
    // The limit has to survive the restart: the button stays dark and a press adds no box.
    TapOn("DroneCall/Button");
    EXPECT_EQ(Items("DroneParcel").size(), 10u);
}

} // namespace
