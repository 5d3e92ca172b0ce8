/*
 * Plays alarms and a freezer panel as a visitor would: enter a room, tap a set piece, then compare
 * sounds, states and events. The walks between rooms matter as much as the taps, since going to a
 * neighbouring room keeps an alarm on, while a detour outside resets it.
 */
#include "engine/particles/ParticleSystem.h"
#include "tests/support/SetPieces.h"

#include <algorithm>

using AlarmsTest = SetPieces;

TEST_F(AlarmsTest, TheSchoolAlarmRingsOnIndoorsAndIsQuietFromTheTown)
{
    const auto expectRinging = [&](bool ringing) {
        // The two seconds let sounds and sprinkler settle. A ringing alarm must also silence the
        // music: no sound in the Soundtrack group may have a volume above zero.
        Wait(2);
        EXPECT_EQ(Playing("SFX_SecurityAlarmVar1"), ringing ? 1 : 0);
        EXPECT_EQ(The<engine::ParticleSystem>("SprinklerLeft/Rain").IsPlaying(), ringing);
        const auto sounds = (*play)("sounds");
        bool isMusicHeard = false;
        for (const engine::Node sound : sounds["sounds"])
            isMusicHeard |= sound["group"].Text() == "Soundtrack" && sound["volume"].Number() > 0;
        EXPECT_NE(isMusicHeard, ringing);
    };
    Enter("DizerovEzavFirstFloor");
    TapOn("FireAlarm");
    expectRinging(true);
    GoTo("DizerovEzavCafeteria");
    expectRinging(true);
    GoTo("MainMap");
    GoTo("DizerovEzavFirstFloor");
    expectRinging(false);
    GoTo("DizerovEzavCafeteria");
    expectRinging(false);
}

TEST_F(AlarmsTest, TheMarketAlarmNeedsItsCoverOpenAndRingsOnInTheHall)
{
    Enter("ZudUveRavazoSecurity");
    TapOn("SecurityAlarm/Button"); // meets the cover
    EXPECT_EQ(StateOf("SecurityAlarm/Button"), 0);
    Wait(0.5);
    TapOn("SecurityAlarm/Button");
    EXPECT_EQ(Playing("SFX_SecurityAlarm"), 1);

    GoTo("ZudUveRavazoMain");
    EXPECT_EQ(Playing("SFX_SecurityAlarmVar2"), 1);
    GoTo("ZudUveRavazoSecurity");
    EXPECT_EQ(StateOf("SecurityAlarm/Button"), 1);
    GoTo("GlamMainArea");
    GoTo("ZudUveRavazoSecurity");
    EXPECT_EQ(StateOf("SecurityAlarm/Button"), 0);
    EXPECT_EQ(StateOf("SecurityAlarm/Cover"), 1);
}

TEST_F(AlarmsTest, TheFreezerPanelStopsTheMachinesAndReportsItOnce)
{
    Enter("ZudUveRavazoFreezer");
    const auto isTurning = [&] {
        const engine::Transform& propeller = At("FreezerMachinery/LeftVent/Propeller").GetTransform();
        const float before = propeller.LocalAngles().z;
        Frames(3);
        return propeller.LocalAngles().z != before;
    };
    // The state is read before the tap, so the passes see it running, stopped and running again.
    // The third tap stops it once more, which is what the next entry must find, and two stops
    // still report a single event.
    for (const bool running : {true, false, true}) {
        EXPECT_EQ(isTurning(), running);
        TapOn("FreezerMachinery");
    }
    Enter("ZudUveRavazoFreezer");
    EXPECT_FALSE(isTurning());
    EXPECT_EQ(std::ranges::count(events, "turned_off_freezer_area_once"), 1);
}
