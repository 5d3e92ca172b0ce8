/*
 * Taps the machines of a café room and checks what is heard, shown and saved. The fixture starts
 * the room for each test and talks to it through Play's commands: find locates a thing, tap and
 * step act and let time pass, and sounds lists what is playing. Room music and jukebox share the
 * group Soundtrack, so Music() tells which of them has the floor. Fades take time, so a check of
 * the sound usually follows a step.
 */
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/drag/ScrollController.h"
#include "game/lights/GlobalLightsData.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundManager.h"
#include "services/base/SavedData.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using Kivorra::SavedData;
using SoundSystem::MusicObjectsController;
using testing::ElementsAre;

namespace {

constexpr const char* kOwnMusic = "Soundtrack_SoundtrackVerurEvez";
constexpr const char* kJukebox = "Soundtrack_JukeboxRock";

/// The café's machines: their sounds, animations and saved state.
class CafeMachinesTest : public testing::Test {
protected:
    // The member play is initialised before this body runs, so the room is already there to be
    // stepped.
    CafeMachinesTest() { play("step", "seconds", 0.2); }

    static ClickActionStateChanger& Machine(const char* name)
    {
        // Looks below the root named Furniture and throws the machine's name if it is not there.
        for (engine::Object* root : engine::Scenes::Active().Roots())
            if (engine::Object* found = root->Name() == "Furniture" ? root->FindChild(name) : nullptr)
                return *found->Get<ClickActionStateChanger>();
        throw std::runtime_error(name);
    }
    // Asks for the machine's place twice: first for its world x, to bring the camera there, then
    // for its point on the screen, which the scrolling has changed. The wait gives the sounds time
    // to change before the next check.
    void Tap(const std::string& machine, double seconds = 1.2)
    {
        const std::string touch = "/Furniture/" + machine + "/Touch";
        const auto place = play("find", "path", touch);
        ScrollController::Instance()->SetCameraXPos(static_cast<float>(place["objects"][0]["world"][0].Number()));
        const auto seen = play("find", "path", touch);
        const engine::Node screen = seen["objects"][0]["screen"];
        play("tap", "x", screen[0].Number(), "y", screen[1].Number());
        play("step", "seconds", seconds);
    }
    std::vector<std::string> Heard(std::string_view group)
    {
        std::vector<std::string> heard;
        const auto all = play("sounds");
        // Muted sounds are left out, so a source that runs at volume 0 does not count as heard.
        // The clip is cut after its last slash; without a slash rfind gives npos, npos + 1 is 0
        // and the whole text stays.
        for (const engine::Node sound : all["sounds"])
            if (sound["group"].Text() == group && sound["volume"].Number() > 0)
                heard.emplace_back(sound["clip"].Text().substr(sound["clip"].Text().rfind('/') + 1));
        return heard;
    }
    std::string Music()
    {
        const auto heard = Heard("Soundtrack");
        // Silence gives an empty string, which the tests compare like a name.
        return heard.empty() ? "" : heard.front();
    }

    Play play{{.scene = "VerurEvezMain"}};
};

} // namespace

TEST_F(CafeMachinesTest, TheRadioSwitchesTheMusicOfThePlace)
{
    EXPECT_EQ(Music(), kOwnMusic);
    EXPECT_THAT(Heard("Ambient"), ElementsAre("Ambient_AmbianceVerurEvez"));
    Tap("Radio");
    // The default -1 would show that nothing was saved, which a default of 0 could not.
    EXPECT_EQ(SavedData::GetInt("Verur Evez_music_enabled", -1), 0);
    EXPECT_EQ(Music(), "");
    Tap("Radio");
    EXPECT_EQ(SavedData::GetInt("Verur Evez_music_enabled", -1), 1);
    EXPECT_EQ(Music(), kOwnMusic);
}

TEST_F(CafeMachinesTest, AfterTheJukeboxTheRoomsMusicReturnsOnlyIfItWasOn)
{
    // In the first round the room's music is on and returns after the jukebox. The radio then
    // turns it off, so the second round has to end in silence.
    for (const char* before : {kOwnMusic, ""}) {
        Tap("Jukebox");
        EXPECT_EQ(Music(), kJukebox);
        EXPECT_FALSE(MusicObjectsController::Instance()->IsMusicEnabled());
        Tap("Jukebox");
        EXPECT_EQ(Music(), before);
        if (*before)
            Tap("Radio");
    }
    // The room's music is off here and the jukebox plays. One tap on the radio turns the music on
    // and sets the jukebox back to state 0.
    Tap("Jukebox");
    Tap("Radio"); // which takes over
    EXPECT_EQ(Music(), kOwnMusic);
    EXPECT_EQ(Machine("Jukebox").CurrentState(), 0);
}

TEST_F(CafeMachinesTest, AJukeboxIsHeardAgainAfterAnAlarmAndWithTheSound)
{
    Tap("Jukebox");
    engine::Object& alarm = engine::NewObject("Alarm");
    MusicObjectsController& music = *MusicObjectsController::Instance();
    music.AddMusicBlocker(alarm);
    // Blocking twice with the same object counts once: a single removal brings the jukebox back.
    music.AddMusicBlocker(alarm);
    play("step", "seconds", 1);
    EXPECT_EQ(Music(), "");
    music.RemoveMusicBLocker(alarm);
    play("step", "seconds", 1);
    EXPECT_EQ(Music(), kJukebox);
    SoundSystem::SoundManager::Instance()->OnToggleSound();
    play("step", "seconds", 1);
    EXPECT_EQ(Music(), "");
    SoundSystem::SoundManager::Instance()->OnToggleSound();
    play("step", "seconds", 1);
    EXPECT_EQ(Music(), kJukebox);
}

TEST_F(CafeMachinesTest, TheSettingsTogglesFollowTheMasterSoundSwitch)
{
    const auto tap = [&](const std::string& button) {
        const auto found = play("find", "path", "/Room/Interface/Settings/" + button);
        const engine::Node screen = found["objects"][0]["screen"];
        play("tap", "x", screen[size_t(0)].Number(), "y", screen[size_t(1)].Number());
        play("step", "seconds", 0.7);
    };
    const auto shows = [&](const char* name) {
        const auto found = play("find", "path", std::string("/Room/Interface/Settings/Panel/") + name);
        const auto id = found["objects"][0]["id"].Whole();
        return play("get", "id", id, "component", "SettingsToggle", "field", "isToggleOn")["value"].Bool();
    };
    const SoundSystem::SoundManager& sounds = *SoundSystem::SoundManager::Instance();
    play("step", "seconds", 0.3); // in a room's first moments the gear takes no taps
    tap("Gear");
    tap("Panel/Effects");
    // Both sides of the || must be false, so the toggle on the panel and the manager have to
    // agree.
    EXPECT_FALSE(shows("Effects") || sounds.IsSFXEnabled());
    EXPECT_TRUE(shows("Music") && sounds.IsMusicEnabled());
    tap("Panel/Sound");
    EXPECT_FALSE(shows("Effects") || shows("Music"));
    // While the master switch is off, a tap on Effects must not turn the effects on.
    tap("Panel/Effects");
    EXPECT_FALSE(shows("Effects") || sounds.IsSFXEnabled()); // the master switch is still off
    tap("Panel/Sound");
    // The master switch also brings back the effects, which had been turned off on their own at
    // the start.
    EXPECT_TRUE(shows("Effects") && sounds.IsSFXEnabled());
    EXPECT_TRUE(shows("Music") && sounds.IsMusicEnabled());
}

TEST_F(CafeMachinesTest, MusicAndAmbienceFadeBetweenRooms)
{
    // Gives music and ambience time to reach full volume, so that the value below belongs to the
    // fade-out.
    play("step", "seconds", 1);
    ScenesManagement::Instance()->LoadScene("ParkAreaMain");
    play("step", "seconds", 0.25);
    const auto fading = play("sounds");
    // A quarter of a second after the call the old room's two sounds are about halfway down,
    // between 0.3 and 0.7, and nothing new has joined them.
    EXPECT_EQ(fading["sounds"].Size(), 2u);
    for (const engine::Node sound : fading["sounds"])
        EXPECT_NEAR(sound["volume"].Number(), 0.5, 0.2) << sound["clip"].Text();
    play("step", "seconds", 3);
    EXPECT_EQ(Music(), "Soundtrack_SoundtrackParkArea");
    EXPECT_THAT(Heard("Ambient"), ElementsAre("Ambient_AmbianceOutside"));
    // The ambience follows the time of day within two frames and without a change of room; the
    // daytime clip must be silent by then.
    LightsSystem::GlobalLightsData::SetDayCycle(LightsSystem::DayCycle::Night);
    play("step", "frames", 2);
    EXPECT_THAT(Heard("Ambient"), ElementsAre("Ambient_AmbianceOutsideNight"));
}

TEST_F(CafeMachinesTest, AFanStartsUpAndHums)
{
    const auto clip = [&] {
        const auto figure = play("find", "path", "/Furniture/CeilingFan/Figure")["objects"][0]["id"].Whole();
        // Returns the answer as raw text, which is why the checks look for a part of it.
        return play("get", "id", figure, "component", "Skeleton", "field", "Playing").text;
    };
    Tap("CeilingFan", 0.5);
    EXPECT_THAT(clip(), testing::HasSubstr("00_start"));
    // The hum already runs under the starting sound. Two seconds after the tap the starting sound
    // has ended and the hum is left.
    EXPECT_THAT(Heard("SFX"), ElementsAre("SFX_CoolingFanStart", "SFX_CoolingFanLoop"));
    play("step", "seconds", 1.5);
    EXPECT_THAT(clip(), testing::HasSubstr("00_loop"));
    EXPECT_THAT(Heard("SFX"), ElementsAre("SFX_CoolingFanLoop"));

    ClickActionStateChanger& fan = Machine("CeilingFan");
    EXPECT_EQ(fan.GetComponentDataJSON(), R"({"stateIndex":1})");
    // The sound stops with the switch, but the figure plays its loop to the end before 00_end
    // begins.
    fan.SetClickState(0, false);
    EXPECT_THAT(clip(), testing::HasSubstr("00_loop")) << "the blades finish their turn";
    play("step", "seconds", 1);
    EXPECT_THAT(clip(), testing::HasSubstr("00_end"));
    EXPECT_TRUE(Heard("SFX").empty());
    // Loads the form that GetComponentDataJSON gave above. The figure first finishes 00_end and
    // then plays 00_start, but the hum comes alone, without the starting sound that a tap brings.
    fan.LoadComponentDataFromJSON(R"({"stateIndex":1})");
    play("step", "seconds", 0.5);
    EXPECT_THAT(clip(), testing::HasSubstr("00_end"));
    play("step", "seconds", 1.5);
    EXPECT_THAT(clip(), testing::HasSubstr("00_start"));
    EXPECT_THAT(Heard("SFX"), ElementsAre("SFX_CoolingFanLoop"));
}
