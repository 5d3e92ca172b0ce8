/*
 * Listens to the music of several park rooms and a cottage: instruments in people's hands, record
 * players, the DJ booth and its secret speaker. The fixture's helpers hand out instruments, place
 * records and move the slider, waiting long enough for the sound to change. The tests then count
 * playing clips by part of their name, or compare positions within a clip. Several enter a room
 * again to check that the music, the slider and the speaker are as they were left.
 */
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "game/items/clicks/ClickActionToggleMusic.h"
#include "game/locations/park/music/DJBoothDiscSpot.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/sound/MusicObjectsController.h"
#include "tests/support/Park.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace VidorudIvode;

namespace {

class ParkMusicTest : public Park {
protected:
    /// How far into its clip the sound is; -1 if it does not play.
    float PositionOf(std::string_view clip)
    {
        const Play::Answer answer = (*play)("sounds");
        // Compares the end of the clip's name, and the first sound that matches gives the
        // position.
        for (const engine::Node sound : answer["sounds"])
            if (sound["clip"].Text().ends_with(clip))
                return static_cast<float>(sound["position"].Number());
        return -1;
    }
    // Reads where the left hand is now and spawns the instrument just below it, so that the hand
    // takes it.
    void Give(const std::string& instrument, const ItemDraggable& person)
    {
        const Vec2 hand = person.GetObject().FindChild("LeftHand")->GetTransform().Position().XY();
        Spawn(instrument, hand - Vec2{0, 0.7f}); // people who chat move their hands
    }
    // Variation 3 and "Left" put I_2313_3_Record at DJBooth/Left/Place. The wait gives the music
    // time to change.
    void PutRecord(int variation, const std::string& turntable)
    {
        Put(fmt::format("I_2313_{}_Record", variation), "DJBooth/" + turntable + "/Place");
        Wait(1);
    }
    // The tap moves the slider on by one turntable: left, middle, right, then left again. The wait
    // outlasts the fade, so the old track no longer counts as playing.
    void Slide()
    {
        TapOn("DJBooth/Slider");
        Wait(1.2);
    }
    static ItemDraggable& Prize() { return *Items("I_2313_5_Record").front(); }
};

TEST_F(ParkMusicTest, ANewcomerJoinsTheBandInStepAndItPlaysOnAtTheNextVisitWithoutTheRoomsMusic)
{
    Enter("ParkPicnicArea");
    Drop(Shipped("Avatar_Tess"), {-42, -10});
    Give("I_5760_0_AcousticGuitar", Shipped("Avatar_Tess"));
    // Lets the guitar get well into its clip before the drum joins.
    Wait(6.5);
    Give("I_230_0_Drum", Shipped("Avatar_Kofi"));
    const float guitar = PositionOf("MusicGuitarAcc");
    EXPECT_GT(guitar, 7);
    const float drumLength = Shipped("Avatar_Kofi").GetInChildren<engine::SoundSource>()->Clip()->Length();
    // The drum must be where the guitar's time falls within its own clip. With a guitar at 7.2
    // seconds and a drum clip of 4, that is 3.2.
    EXPECT_NEAR(PositionOf("MusicDrums"), std::fmod(guitar, drumLength), 0.04f);

    GoTo("ParkAreaMain");
    EXPECT_EQ(Playing("SFX_Music"), 0);
    EXPECT_EQ(Playing("SoundtrackPark"), 1);
    GoTo("ParkPicnicArea");
    Wait(1);
    EXPECT_EQ(Playing("SFX_Music"), 2);
    // One player is left, so the guitar goes on and the room's music stays off. It comes back when
    // the guitar is dropped too.
    Animations(Shipped("Avatar_Kofi")).Hands().DropHeldItems();
    Wait(1.5);
    EXPECT_EQ(Playing("MusicDrums"), 0);
    EXPECT_EQ(Playing("MusicGuitarAcc"), 1);
    EXPECT_EQ(Playing("SoundtrackPark"), 0);
    Animations(Shipped("Avatar_Tess")).Hands().DropHeldItems();
    Wait(1.5);
    EXPECT_EQ(Playing("SoundtrackPark"), 1);
}

TEST_F(ParkMusicTest, ATappedInstrumentPlaysAFewNotesUnlessItIsLiftedOrItsHolderPlaysIt)
{
    Enter("ParkPicnicArea");
    ItemDraggable& violin = Spawn("I_231_1_Violin", {-38, -10});
    Tap(Middle(violin));
    Wait(1);
    EXPECT_EQ(Playing("MusicViolin"), 1);
    Wait(1.5);
    EXPECT_EQ(Playing("MusicViolin"), 0);
    // This tap starts the notes again, and the carry that follows at once must cut them off.
    Tap(Middle(violin));
    Carry(violin, {-36, -10});
    EXPECT_EQ(Playing("MusicViolin"), 0);

    Drop(Shipped("Avatar_Tess"), {-42, -10});
    Give("I_231_1_Violin", Shipped("Avatar_Tess"));
    Wait(1);
    // Two violins exist by now, and the last is the one in Tess's hand. The tap must not add a
    // second sound to the one she plays.
    Tap(Middle(*Items("Violin").back()));
    EXPECT_EQ(Playing("MusicViolin"), 1);
}

TEST_F(ParkMusicTest, ADiscInOnePlayerTurnsTheOtherOff)
{
    Enter("RiversideCottageFirstFloor");
    const auto& gramophone = *Items("Gramophone").front();
    auto& power = *gramophone.GetInChildren<ClickActionStateChanger>();
    const auto& turntable = *gramophone.GetInChildren<DJBoothDiscSpot>();
    power.SetClickState(1, true);
    Wait(2);
    EXPECT_EQ(Playing("JukeboxClassic"), 1);
    EXPECT_EQ(turntable.CurrentState(), DJBoothDiscSpot::State::Playing);

    ItemDraggable& player = *Items("RecordPlayer").front();
    // The record goes onto the other player, which must switch the gramophone off and leave its
    // turntable empty.
    ItemDraggable& record = Spawn("I_2313_0_Record", Place(player));
    Wait(2);
    EXPECT_EQ(power.CurrentState(), 0);
    EXPECT_EQ(turntable.CurrentState(), DJBoothDiscSpot::State::Empty);
    EXPECT_EQ(Playing("JukeboxRock"), 1);

    Drop(record, {34, -10});
    Wait(1);
    EXPECT_EQ(Playing("StartScene"), 1);
    auto& emptyPower = *player.GetInChildren<ClickActionStateChanger>();
    // The player has lost its record, so switching it on is refused and its state stays 0.
    emptyPower.SetClickState(1, true);
    EXPECT_EQ(emptyPower.CurrentState(), 0);
}

TEST_F(ParkMusicTest, TheSliderResumesEachTrackWhereItPaused)
{
    Enter("ParkSkateArea"); // the middle turntable has a record
    PutRecord(3, "Left");
    EXPECT_EQ(Playing("AreaPunk"), 0);
    const float left = PositionOf("HipHop");
    Slide();
    EXPECT_EQ(Playing("HipHop"), 0);
    EXPECT_EQ(Playing("Electro"), 1);
    Slide(); // to the empty one
    // No record lies on the right turntable, so the area's own music takes over, the lights have
    // no clip and the knob stands at the right end.
    EXPECT_EQ(Playing("Electro"), 0);
    EXPECT_EQ(Playing("AreaPunk"), 1);
    EXPECT_EQ(ClipOf("DJBooth/Lights"), "");
    EXPECT_FLOAT_EQ(PointOf("DJBooth/Slider/Knob").x, PointOf("DJBooth/Right").x);
    Slide();
    // The track ran on for about 0.5 seconds of fade and for 1.2 after the last tap, while the
    // slides between add nothing. Left at 1.0, it would now be near 2.7.
    EXPECT_NEAR(PositionOf("HipHop"), left + 0.5f + 1.2f, 0.2f); // it played on while it faded

    // Removing the selected record moves the slider to state 1, the middle turntable. With that
    // record gone too, the area's music returns.
    TakeOutOf("DJBooth/Left");
    EXPECT_EQ(StateOf("DJBooth/Slider"), 1);
    EXPECT_EQ(Playing("HipHop"), 0);
    TakeOutOf("DJBooth/Middle");
    Wait(1);
    EXPECT_EQ(Playing("Electro"), 0);
    EXPECT_EQ(Playing("AreaPunk"), 1);
}

TEST_F(ParkMusicTest, TheSelectedTurntableIsHeardAtTheNextVisitAndAfterTheMusicSwitch)
{
    Enter("ParkSkateArea");
    PutRecord(3, "Left");
    Enter("ParkSkateArea");
    Wait(1.5);
    EXPECT_EQ(StateOf("DJBooth/Slider"), 0);
    EXPECT_EQ(Playing("HipHop"), 1);
    EXPECT_EQ(Playing("Electro") + Playing("AreaPunk"), 0);
    EXPECT_LT(Distance(Middle(*Contents("DJBooth/Left").front()->As<ItemDraggable>()), PointOf("DJBooth/Left")), 0.1f);

    auto& radio = *Furnish("Radio", {-40, -9}).Get<ClickActionToggleMusic>();
    // This radio is furnished by the test, so it is registered with the music controller by hand.
    SoundSystem::MusicObjectsController::Instance()->AddDraggableMusicObject(radio);
    const auto toggleRadio = [&] {
        radio.HandleClick();
        Wait(1.2);
    };
    toggleRadio();
    // The slider moves while the radio keeps the music off, so switching it back must bring up the
    // middle track and not the one that was silenced.
    Slide();
    EXPECT_EQ(Playing("Soundtrack_"), 0);
    toggleRadio();
    EXPECT_EQ(Playing("Electro"), 1);
    EXPECT_EQ(Playing("Soundtrack_"), 1);
}

TEST_F(ParkMusicTest, TheSpeakerOpensOnlyWithItsCable)
{
    const auto isFixed = testing::Contains(testing::HasSubstr("fixed_DJ_booth"));
    Enter("ParkSkateArea");
    TapOn("DJBooth/SecretSpeaker/Shut");
    EXPECT_FALSE(Prize().GetObject().IsActive());
    // The first tap must not count as opening the speaker later, when the room is restored.
    Enter("ParkSkateArea"); // with the tap's state
    EXPECT_FALSE(Prize().GetObject().IsActive());

    Put("I_5752_0_SpeakerCable", "DJBooth/SecretSpeaker/Socket");
    EXPECT_TRUE(Prize().GetObject().IsActive());
    EXPECT_TRUE(Contents("DJBooth/SecretSpeaker/Socket").front()->DraggingDisabled());
    EXPECT_THAT(events, isFixed);
    // This tap shuts the speaker, which hides the prize again although the cable is in.
    Tap(LookAt("DJBooth/SecretSpeaker/Open") + Vec2{1.6f, 0});
    EXPECT_FALSE(Prize().GetObject().IsActive());
    Slide();
    EXPECT_EQ(ClipOf("DJBooth/SecretSpeaker/Door"), "00_active");

    Enter("ParkSkateArea");
    // The last check of the prize found it hidden, yet on the new visit it is out. The cable is
    // still in its socket and refuses clicks.
    EXPECT_TRUE(Prize().GetObject().IsActive());
    EXPECT_TRUE(Contents("DJBooth/SecretSpeaker/Socket").front()->ClicksDisabled());
}

} // namespace
