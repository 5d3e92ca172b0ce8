/*
 * Exercises small fixtures such as clocks, a washing machine, a television, doors and containers,
 * mostly by tapping them and dropping items on them. Each test enters a room, acts through the
 * shared helpers, waits in game time and then reads states, angles, container contents or the
 * number of sounds playing. Entering the same room a second time is how several tests check what
 * was saved. The waits belong to the checks, because taps start movements that take time.
 */
#include "engine/render/DrawnAt.h"
#include "engine/render/Renderer.h"
#include "engine/time/Time.h"
#include "game/animation/AnimationsController.h"
#include "game/locations/fixtures/FanController.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/SetPieces.h"

#include <utility>

using namespace VidorudIvode;

namespace {

class FixturesTest : public SetPieces {
protected:
    void SetTime(int hour, int minute)
    {
        // Milliseconds since the epoch, a whole number of days, so adding hours and minutes gives
        // that time of day in UTC. For 15:40 it adds 940 minutes, or 56,400,000 ms. The expected
        // digits equal the UTC time, so the tests rely on a local zone without an offset.
        constexpr int64_t kMidnight = 1'780'272'000'000;
        engine::Time::SetDeviceUtc(kMidnight + (hour * 60 + minute) * 60'000);
        Wait(6);
    }
    static float Angle(const engine::Object& object) { return object.GetTransform().LocalAngles().z; }
    static std::string ShownDigits(const engine::Object& face)
    {
        // Joins the names of the active digit objects in child order. The result reads correctly
        // as long as the positions are ordered from left to right and one digit is active in each.
        std::string shown;
        for (const engine::Object* position : face.Children())
            for (const engine::Object* digit : position->Children())
                if (digit->IsActive())
                    shown += digit->Name();
        return shown;
    }
};

} // namespace

TEST_F(FixturesTest, ClocksShowTheLocalTime)
{
    Enter("VerurEvezMain");
    const engine::Object& twelveHours = *Items("AlarmClock").front()->GetObject().FindChild("Picture/Face");
    const engine::Object& wholeDay = *Furnish("DigitalClock", {0, 8}).FindChild("Face");
    SetTime(15, 40);
    // Clockwise is negative. Forty minutes at 6 degrees make 240, and 3 hours 40 minutes at 30
    // degrees an hour make 110, so the hour hand also moves between the hours.
    EXPECT_FLOAT_EQ(Angle(At("Clock/Hands/Minute")), -240);
    EXPECT_FLOAT_EQ(Angle(At("Clock/Hands/Hour")), -110);
    EXPECT_EQ(ShownDigits(twelveHours), "0340");
    EXPECT_EQ(ShownDigits(wholeDay), "1540");
    // Midnight separates the two faces: the twelve-hour one has to show 12, the other 00.
    SetTime(0, 0);
    EXPECT_EQ(ShownDigits(twelveHours), "1200");
    EXPECT_EQ(ShownDigits(wholeDay), "0000");
}

TEST_F(FixturesTest, AnAlarmClockFallsSilentByItself)
{
    Enter("VerurEvezMain");
    ItemDraggable& clock = *Items("AlarmClock").front();
    for (const int taps : {1, 2, 3}) { // the second tap stops it, and the third starts a whole ringing
        // The clock must be in view before it can be tapped, and the frame lets the camera arrive.
        ScrollController::Instance()->SetCameraXPos(Place(clock).x);
        Frames(1);
        Tap(Middle(clock));
        Wait(3.5);
        EXPECT_EQ(Playing("SFX_AlarmClock"), taps % 2) << taps;
    }
    // The third ringing was still heard after 3.5 seconds and must be over after about 6.5, with
    // the state back at 0 and no further tap.
    Wait(3);
    EXPECT_EQ(clock.GetInChildren<ClickActionStateChanger>()->CurrentState(), 0);
}

TEST_F(FixturesTest, ThingsReturnToTheirPlacesWithoutASound)
{
    Enter("GlamMainArea");
    // Loading the scene directly lets the loop listen from the first frames on, when items are put
    // back into their containers. It samples every second frame for 200 frames.
    ScenesManagement::Instance()->LoadScene("ZudUveRavazoMain");
    for (int i = 0; i < 100; ++i) {
        Frames(2);
        ASSERT_EQ(Playing("SFX_AtmCardInsert") + Playing("SFX_CashRegisterBeep"), 0) << i;
    }
    // Without a card in the slot the silence above would prove nothing.
    EXPECT_FALSE(Contents("CashMachine/CashDesk/CardSlot").empty());
}

TEST_F(FixturesTest, TheWashingMachineRunsOnlyWithItsDoorShut)
{
    Enter("HomeAreaMain");
    std::pair<int, bool> reported;
    // Keeps the last change reported by the switch, so the test can tell both the new state and
    // whether it counted as the player's doing.
    The<ClickActionStateChanger>("WashingMachine/Switch").OnClickStateChanged.Add(this, [&](int state, bool byPlayer) {
        reported = {state, byPlayer};
    });
    TapOn("WashingMachine/Door/Touch");
    TapOn("WashingMachine/Switch");
    // With the door open the switch does not stay on.
    EXPECT_EQ(StateOf("WashingMachine/Switch"), 0);
    EXPECT_EQ(Playing("SFX_WashingMaschineSpin"), 0);

    Put("I_513_0_Ribbon", "WashingMachine/Drum");
    TapOn("WashingMachine/Door/Touch");
    // Shutting the door on a filled drum turns the switch on without a tap on it, and the change
    // still counts as made by the player.
    EXPECT_EQ(reported, std::pair(1, true));
    Wait(0.3);
    EXPECT_EQ(Playing("SFX_WashingMaschineSpin"), 1);
    EXPECT_NE(Angle(At("WashingMachine/Drum/Spin")), 0);

    TapOn("WashingMachine/Door/Touch");
    Wait(1);
    EXPECT_EQ(Playing("SFX_WashingMaschineSpin"), 0);
    // Opening the door has to bring the drum back to exactly 0, not just halt it where it was.
    EXPECT_EQ(Angle(At("WashingMachine/Drum/Spin")), 0);
}

TEST_F(FixturesTest, WhatTurnsInTheWashingMachineIsSeenOnlyThroughItsDoor)
{
    Enter("HomeAreaMain");
    TapOn("WashingMachine/Door/Touch");
    Put("I_3401_0_Towel", "WashingMachine/Drum");
    const ItemDraggable& pillow = Spawn("I_325_0_Pillow", LookAt("WashingMachine/Drum"));
    TapOn("WashingMachine/Door/Touch");
    const Vec2 door = LookAt("WashingMachine/Drum");
    for (int turned = 0; turned < 8; ++turned) {
        // A point 1.7 units from the middle of the door, in the direction of the pillow. It is
        // worked out anew for each sample, so it follows the pillow round, and nothing belonging
        // to the pillow may be drawn there.
        const Vec2 beside = door + (Middle(pillow) - door).Normalized() * 1.7f;
        for (const engine::Renderer* seen : engine::DrawnAt(beside))
            EXPECT_FALSE(seen->GetObject().IsUnder(pillow.GetObject())) << turned;
        Wait(0.1);
    }
}

TEST_F(FixturesTest, AFullWashingMachineRunsOrRestsAsItWasLeft)
{
    Enter("HomeAreaMain");
    TapOn("WashingMachine/Door/Touch");
    Put("I_513_0_Ribbon", "WashingMachine/Drum");
    TapOn("WashingMachine/Door/Touch");
    // The first return finds the machine running, and the tap at the end of that pass stops it, so
    // the second return must find it at rest.
    for (const int left : {1, 0}) {
        Enter("HomeAreaMain");
        EXPECT_EQ(StateOf("WashingMachine/Switch"), left);
        EXPECT_EQ(Playing("SFX_WashingMaschineSpin"), left);
        TapOn("WashingMachine/Switch");
    }
}

TEST_F(FixturesTest, ATelevisionRunsThroughItsChannelsAndOff)
{
    Enter("HospitalFirstFloor");
    const engine::Object& screen = At("Television/Screen/Programme");
    // The channel is compared before the tap, so the first entry is what plays on arrival. The
    // empty name stands for a screen that is off, and the tap after it starts again with the first
    // channel.
    for (const std::string channel : {"meadow", "space", "football", "", "meadow"}) {
        EXPECT_EQ(screen.IsActive() ? screen.Get<AnimationsController>()->GetAnimationName(0) : "", channel);
        TapOn("Television/Tap");
    }
}

TEST_F(FixturesTest, AFanThatWasLeftOnRunsAgainWithoutStartingUp)
{
    Enter("ZudUveRavazoSecurity");
    TapOn("StandingFan/Tap");
    // The saved text is compared literally, so renaming the stored field breaks this check as well
    // as existing saves.
    EXPECT_EQ(The<FanController>("StandingFan").GetComponentDataJSON(), R"({"<IsOn>k__BackingField":true})");
    Enter("ZudUveRavazoSecurity");
    // A restored fan goes straight to its loop: the starting clip and its sound belong to a tap,
    // not to a load.
    EXPECT_EQ(The<AnimationsController>("StandingFan/Figure").GetAnimationName(0), "on_loop");
    EXPECT_EQ(Playing("SFX_CoolingFanStart"), 0);
    Wait(1);
    EXPECT_EQ(Playing("SFX_CoolingFanLoop"), 1);
}

TEST_F(FixturesTest, WipersReturnToRestWhenStopped)
{
    Enter("ZudUveRavazoSecurity");
    TapOn("WindowWipers");
    Wait(1.2); // past the top, and on the way down
    EXPECT_THAT(Angle(At("WindowWipers/Left")), testing::AllOf(testing::Gt(30), testing::Lt(150)));
    TapOn("WindowWipers");
    Wait(1);
    EXPECT_EQ(Angle(At("WindowWipers/Left")), 0);
}

TEST_F(FixturesTest, AnUnfoldedNewspaperThrowsOffWhatLayOnIt)
{
    Enter(kEmptyRoom);
    ItemDraggable& paper = Spawn("I_3621_0_Newspaper", {-10, -9});
    // Spawned slightly above the paper's place so that it comes to rest on it. The assertion below
    // confirms this before the paper is opened.
    const ItemDraggable& apple = Spawn("I_130_0_Apple", Place(paper) + Vec2{0, 0.4f});
    ASSERT_TRUE(apple.IsInsideContainer());
    // The click is handed to the action directly, so it does not matter that the apple lies where
    // a finger would tap.
    paper.GetClickActionOfType<ClickActionStateChanger>()->HandleClick();
    Wait(1);
    EXPECT_FALSE(apple.IsInsideContainer());
}

TEST_F(FixturesTest, AWheeledToyThatWasPutAwayHasItsRollingSoundAgain)
{
    StartAt(kEmptyRoom, -10);
    ItemDraggable& trolley = Spawn("I_2053_0_Trolley", {-16, -9});
    // Switching the object off and on again stands for putting the toy away and taking it out. The
    // rolling sound has to work after that, and to end once the toy is let go.
    trolley.GetObject().SetActive(false);
    trolley.GetObject().SetActive(true);
    PickUp(trolley);
    CarryTo(Middle(trolley) + Vec2{10, 0}, 0.3);
    EXPECT_GT(Playing("SFX_Wheelchair"), 0);
    Release(Middle(trolley));
    Wait(3);
    EXPECT_EQ(Playing("SFX_Wheelchair"), 0);
}

TEST_F(FixturesTest, ASlidingDoorRefusesWhatIsPutBehindIt)
{
    Enter("VerurEvezMain");
    // The door starts in front of the right half, so the apple is refused there until the door has
    // been tapped.
    Put("I_130_0_Apple", "CafeCupboard/Right");
    EXPECT_TRUE(Contents("CafeCupboard/Right").empty());
    TapOn("CafeCupboard/Door");
    Put("I_130_0_Apple", "CafeCupboard/Right");
    ASSERT_FALSE(Contents("CafeCupboard/Right").empty());
    // The left half may already hold things, so the refusal is checked by an unchanged count
    // instead of by emptiness.
    const size_t onTheLeft = Contents("CafeCupboard/Left").size();
    Put("I_130_0_Apple", "CafeCupboard/Left"); // the door has slid in front of it
    EXPECT_EQ(Contents("CafeCupboard/Left").size(), onTheLeft);
    TapOn("CafeCupboard/Door");
    // The apple stays inside when the door slides back over it, but it can no longer be touched.
    EXPECT_TRUE(Contents("CafeCupboard/Right").front()->InteractionsDisabled());
}

TEST_F(FixturesTest, TheLollyMakerFreezesOnlyFruitOneAtATime)
{
    Enter("ZudUveRavazoFreezer");
    for (const auto& [put, found] :
         {std::pair{"I_130_0_Apple", "I_1021_0_IceLolly"}, {"I_107_0_Cookie", "I_107_0_Cookie"}}) {
        Put(put, "LollyMaker/Top");
        Wait(1);
        // On the second pass this also demands that the lolly from the first is no longer on top:
        // a single item is there, and it is the cookie, unchanged.
        ASSERT_EQ(Contents("LollyMaker/Top").size(), 1u) << put;
        EXPECT_THAT(Contents("LollyMaker/Top").front()->Name(), testing::StartsWith(found));
    }
}

TEST_F(FixturesTest, ThePostBoxSwallowsCardsAndNothingElse)
{
    Enter("GlimmosGifts");
    const Vec2 slot = LookAt("PostBox/Slot");
    // Held through Ref because the card is destroyed when swallowed. A Ref then tests false, where
    // a plain reference would dangle.
    const engine::Ref<ItemDraggable> card = Spawn("I_1067_0_GreetingCard", {slot.x, -10});
    const engine::Ref<ItemDraggable> apple = Spawn("I_130_0_Apple", slot);
    Drop(*card, slot);
    Wait(2);
    EXPECT_FALSE(card);
    EXPECT_TRUE(apple);
}

TEST_F(FixturesTest, TheMoleStaysInWhileSomethingCoversItsHill)
{
    Enter("ParkPicnicArea");
    // A point low on the left of the hill, away from its top, so the tap is meant for the hill and
    // not for the apple.
    const Vec2 foot = LookAt("Molehill/Touch") + Vec2{-1.3f, -0.9f};
    Put("I_130_0_Apple", "Molehill/Top");
    Tap(foot);
    EXPECT_EQ(StateOf("Molehill"), 0);
    ASSERT_FALSE(Contents("Molehill/Top").empty());
    Drop(*Contents("Molehill/Top").front()->As<ItemDraggable>(), foot + Vec2{-4, 2});
    Tap(foot);
    EXPECT_EQ(StateOf("Molehill"), 1);
    Put("I_130_0_Apple", "Molehill/Top");
    // The rule holds both ways: with the mole out, nothing can be put on top.
    EXPECT_TRUE(Contents("Molehill/Top").empty());
}
