/*
 * Checks which sound effects a running game plays when item states change, animation clips raise
 * events, particles expire or an item is dragged. Each test builds an object from JSON with a
 * trigger component beside the component it listens to, changes that one, steps the game and asks
 * it what can be heard. Loops take about half a second to fade, so the tests wait longer than that
 * before they expect silence.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/sound/SoundManager.h"
#include "tests/support/Play.h"
#include "tests/support/Stage.h"
#include "tests/support/TestContent.h"

using namespace VidorudIvode;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The number after "start_sound_" picks a list in `audioClipNameData`. The events of "odd" have no
// number, an index past the two lists of the test, and a negative index; none of them may sound.
constexpr std::string_view kBell = R"({"bones": {"root": {}}, "clips": {
    "ring": {"seconds": 2, "events": [[0.1, "start_sound_1"], [1, "stop_sound_1"]]},
    "odd": {"seconds": 1, "events": [[0.1, "start_sound_x"], [0.2, "start_sound_2"], [0.3, "start_sound_-1"]]}}})";

/// Test objects in a running game with all its sounds.
class SoundTriggersTest : public testing::Test {
protected:
    // Makes `Make` callable from this fixture, which is not a Stage itself: the objects go into
    // the scene of `play`.
    struct Builder : Stage {
        using Stage::Make;
    };

    SoundTriggersTest()
    {
        OpenContent("Bell", "skeleton", kBell);
        play("step", "seconds", 2); // the scale robot greets with a sound
    }

    template <class T>
    static T& MakeWith(const std::string& components, const std::string& children = "")
    {
        return *Builder::Make(R"({"components": {)" + components + R"(}, "children": [)" + children + "]}").Get<T>();
    }
    // Names the effects playing now, without their folders. For a clip without a slash, `rfind`
    // gives npos, and adding 1 wraps to 0, which keeps the whole name.
    std::vector<std::string> Heard()
    {
        std::vector<std::string> heard;
        const auto all = play("sounds");
        for (const engine::Node sound : all["sounds"])
            if (sound["group"].Text() == "SFX")
                heard.emplace_back(sound["clip"].Text().substr(sound["clip"].Text().rfind('/') + 1));
        return heard;
    }

    Play play{{.scene = "VerurEvezBakery"}};
};

} // namespace

TEST_F(SoundTriggersTest, StatesSoundOnceOrAsLongAsTheyLast)
{
    auto& changer = MakeWith<ClickActionStateChanger>(R"("ClickActionStateChanger": {"loopStates": true},
        "SoundOnStateChange": {"states": [["SFX_DrawerOpen", 1], ["SFX_CoolingFanLoop", 1, true], ["SFX_DrawerClose", 0]]})");
    play.Frames(1);
    EXPECT_THAT(Heard(), IsEmpty()); // the initial state is silent
    // With false, the loop of the state begins but its one-shot sound stays out. With true below,
    // the one-shot is added, and neither the repeated call nor the running loop doubles anything.
    changer.SetClickState(1, false);
    play.Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop"));
    changer.SetClickState(1, true);
    changer.SetClickState(1, true);
    play.Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop", "SFX_DrawerOpen"));
    changer.HandleClick();
    play.Frames(45);
    // The closing sound may still be playing, so the check is just that the loop has gone.
    EXPECT_THAT(Heard(), testing::Not(testing::Contains("SFX_CoolingFanLoop")));
}

TEST_F(SoundTriggersTest, ALoopIsHeardAgainAfterASilenceThatItsStateOutlives)
{
    auto& changer = MakeWith<ClickActionStateChanger>(
        R"("ClickActionStateChanger": {}, "SoundOnStateChange": {"states": [["SFX_CoolingFanLoop", 1, true]]})");
    play.Frames(1);
    changer.SetClickState(1, true);
    play.Frames(1);
    changer.GetObject().SetActive(false); // a shut box
    play.Frames(2);
    EXPECT_THAT(Heard(), IsEmpty());
    // The state was 1 all along, so activating the object is enough to bring its loop back.
    changer.GetObject().SetActive(true);
    play.Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop"));

    // Ends the loop first, so that state 1 is entered while sound is off. The loop must then begin
    // when sound is switched on again, without another change of state.
    changer.SetClickState(0, true);
    play.Frames(60);
    SoundSystem::SoundManager::Instance()->OnToggleSound();
    changer.SetClickState(1, true);
    play.Frames(2);
    SoundSystem::SoundManager::Instance()->OnToggleSound();
    play.Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop"));
}

TEST_F(SoundTriggersTest, ClipsBeginAndEndTheirSounds)
{
    auto& bell =
        MakeWith<AnimationsController>(R"("ItemBase": {}, "Skeleton": {"data": "Bell"}, "AnimationsController": {},
        "SoundOnItemAnimationsController": {"audioClipNameData": [[], [["SFX_CoolingFanLoop", true], ["SFX_BrushLoop", true]]]})");
    const auto both = ElementsAre("SFX_CoolingFanLoop", "SFX_BrushLoop");
    play.Frames(1);
    bell.SetAnimation("ring", 0);
    play.Frames(30);
    EXPECT_THAT(Heard(), both);
    // 95 frames are 1.58 s: past the stop event at 1 s and its fade, but before the clip ends at 2
    // s, so the event is what silenced the bell.
    play.Frames(65); // "stop", and half a second to fade
    EXPECT_THAT(Heard(), IsEmpty());

    bell.SetAnimation("odd", 0);
    play.Frames(30);
    EXPECT_THAT(Heard(), IsEmpty());
    bell.SetAnimation("ring", 0).SetLoop(true);
    // 155 frames are 2.58 s. The second round starts its sounds at 2.1 s and stops them at 3 s, so
    // they must be playing in between.
    for (const int frames : {30, 155}) { // in its first round and in a later one
        play.Frames(frames);
        EXPECT_THAT(Heard(), both);
        bell.SetAnimation("odd", 0); // interrupting stops all sounds
        play.Frames(35);
        EXPECT_THAT(Heard(), IsEmpty());
        bell.SetAnimation("ring", 0).SetLoop(true);
    }
}

TEST_F(SoundTriggersTest, EachBubblePops)
{
    auto& bubbles = MakeWith<engine::ParticleSystem>(R"("ParticleSystem": {"loops": false, "duration": 0.1, "rate": 0,
            "bursts": [{"min": 3, "max": 3}], "lifetime": [0.5, 0.5]},
        "SoundOnParticlesEnd": {"particlesSystem": ".", "audioName": "SFX_BubblePop"})");
    // 28 frames are 0.47 s, just short of the lifetime of 0.5 s. Five more take all three
    // particles past it, and each gives a sound of its own.
    play.Frames(28);
    EXPECT_THAT(Heard(), IsEmpty());
    play.Frames(5);
    EXPECT_EQ(Heard().size(), 3u);
    bubbles.Play();
    // Ten frames leave the new particles well short of their half second, so they are still alive
    // when the system is stopped.
    play.Frames(10);
    bubbles.Stop();
    play.Frames(60);
    EXPECT_THAT(Heard(), IsEmpty()); // they expire silently
}

TEST_F(SoundTriggersTest, ADragSoundPlaysUntilTheItemIsReleased)
{
    auto& drag = MakeWith<DragController>(R"("DragController": {}, "SoundDraggableItem": {"dragController": ".",
        "activateSounds": [["SFX_CoolingFanLoop", "WhileDragging", true], ["SFX_DrawerClose", "OnDragFinish"]]})");
    play.Frames(1);
    drag.OnDraggingStarted();
    play.Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop"));
    drag.OnDraggingStopped();
    // Three frames after the release the loop is still fading, so it is heard beside the finishing
    // sound. Thirty frames later it must be gone.
    play.Frames(3);
    EXPECT_THAT(Heard(), ElementsAre("SFX_CoolingFanLoop", "SFX_DrawerClose"));
    play.Frames(30);
    EXPECT_THAT(Heard(), testing::Not(testing::Contains("SFX_CoolingFanLoop")));
}
