/*
 * Plays doors from the tap or drag to the scene behind them. DoorTest builds two small rooms in
 * memory and adds door templates as needed, so positions and timings are known exactly; the last
 * test uses the game's regular scenes instead. Time passes just through "step" calls, so a check
 * sees the state at that very moment of an animation or a scene load.
 */
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "game/animation/AnimationsController.h"
#include "game/doors/DoorKinds.h"
#include "game/doors/ILockable.h"
#include "game/items/drag/ScrollController.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"
#include "tests/support/TestContent.h"

#include <fmt/format.h>

using namespace VidorudIvode;
using engine::Vec3;

namespace {

/// Two rooms, 40 units wide, joined by a door each.
class DoorTest : public testing::Test {
protected:
    // Both rooms have to be in the pack before its bytes are taken, and the pack has to be open
    // before Hall is loaded. The game itself is already running by then, because the member play
    // is constructed before this body. The last step gives the load time to finish.
    DoorTest()
    {
        AddRoom("Hall", "_Start", 8);
        AddRoom("_Start", "_Start", -6); // leads back: a scene that SceneNames lacks counts as _Start
        std::string error;
        engine::Assets::Open(engine::Pack::FromBytes(content.Bytes(), error));
        play("step", "frames", 3);
        ScenesManagement::Instance()->LoadScene("Hall");
        play("step", "seconds", 2.2);
    }
    void AddRoom(const std::string& name, const std::string& leadsTo, float doorX)
    {
        // Doubled braces are literal ones for fmt; the two single pairs take doorX and leadsTo, in
        // this order. A "." refers to a component on the same object, a name to a child. The leaf
        // is laid out at 0.5, its open position.
        const std::string json = fmt::format(R"({{"objects": [
            {{"extends": "SoundManager"}}, {{"extends": "SoundLoadController"}}, {{"components": {{"Camera": {{"size": 5.4}}}}}},
            {{"name": "Area", "components": {{"BoxCollider": {{"size": [40, 10]}}, "ScrollController": {{}},
                "AreaBoundsManager": {{"areaBoundsCol": ".", "scrollBoundsExtraOffset": [0, 0]}}}}}},
            {{"name": "Door", "position": [{}, 0], "components": {{
                "BoxCollider": {{"size": [1, 2]}}, "ClickPointerEvents": {{}}, "ClickHandler": {{"pointerEvents": "."}},
                "DoorSceneLoadController": {{"sceneToLoad": "{}", "clickHandler": ".", "moveContainer": "Leaf"}}}},
              "children": [{{"name": "Leaf", "position": [0.5, 0], "scale": [0.2, 1]}}]}}
        ]}})",
                                             doorX, leadsTo);
        // std::get throws if the text did not parse, so a typo in the JSON stops the test here.
        content.Add("Scenes/" + name, "scene", std::get<engine::Document>(engine::Document::Parse(json)).Bytes());
    }
    static void AddTemplate(const char* name, const char* json) { OpenContent(name, "template", json); }
    // Fetches the door through its base class, which lets one helper serve the different kinds.
    static DoorSceneLoadController& Spawn(const char* name)
    {
        return *engine::Copy(engine::Assets::Find<engine::Template>(name)->Root()).Get<DoorSceneLoadController>();
    }
    float CameraX() { return engine::Camera::Main()->GetTransform().Position().x; }
    double LeafX() { return play("find", "name", "Leaf")["objects"][0]["world"][0].Number(); }

    engine::PackWriter content;
    Play play;
};

} // namespace

TEST_F(DoorTest, AnAvatarArrivesBesideTheDoorThatLeadsBack)
{
    ScrollController::Instance()->SetCameraXPos(5);
    play("step", "frames", 1);
    // The door starts closed with its leaf at 0 inside the door, so its world x is 8. Opening
    // moves it to the laid-out 0.5, giving 8.5 further down.
    EXPECT_NEAR(LeafX(), 8, 1e-4);
    const auto door = play("find", "name", "Door");
    const engine::Node at = door["objects"][0]["screen"];
    play("tap", "x", at[0].Number(), "y", at[1].Number());
    play("step", "seconds", 0.6);
    EXPECT_NEAR(LeafX(), 8.5, 1e-4);
    play("step", "seconds", 0.6);
    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "_Start");
    // The door of _Start that leads back stands at -6, and the camera arrives 3 units to its
    // right.
    EXPECT_NEAR(CameraX(), -6 + 3, 1e-3);
    const auto sounds = engine::Sound::AllPlaying();
    EXPECT_TRUE(std::ranges::any_of(sounds, [](const auto& s) { return s.clip.ends_with("SFX_ExitRoom"); }));
}

TEST_F(DoorTest, EachDoorKindShowsItsOpenState)
{
    AddTemplate("Gate", R"({"components": {"ClickHandler": {}, "MultipleDoorSceneLoadController": {"clickHandler": ".",
        "moveContainers": [{"MoveContainer": "Left", "ClosedPosition": [0.5, 0]}, {"MoveContainer": "Right"}]}},
        "children": [{"name": "Left", "position": [-2, 0]}, {"name": "Right", "position": [2, 0], "scale": [0.5, 1]}]})");
    AddTemplate("Signed",
                R"({"components": {"ClickHandler": {}, "IndicatorDoorSceneLoadController": {"clickHandler": ".",
        "onActiveIndicators": ["Sign"]}}, "children": [{"name": "Sign", "components": {"SpriteRenderer": {}}}]})");
    AddTemplate("Guarded", R"({"components": {"ClickHandler": {}, "DoorSceneLoadControllerSpineIndicator": {
        "clickHandler": ".", "animationsControl": "Guard", "openStartAnim": "03pose_upper/wave/wave_full",
        "openLoopAnim": "05miscellaneous/walk/walk_loop", "openEndAnim": "04pose_body/jump/jump_full",
        "idleAnim": "05miscellaneous/idle/idle_loop", "activateObjects": ["Lantern"]}}, "children": [{"name": "Lantern"},
        {"name": "Guard", "components": {"Skeleton": {"data": "People/Person"}, "AnimationsController": {}}}]})");

    auto& gate = Spawn("Gate");
    const engine::Object& left = *gate.GetObject().FindChild("Left");
    const engine::Object& right = *gate.GetObject().FindChild("Right");
    // Spawning closes the gate at once: Left goes from its laid-out -2 to its ClosedPosition.
    // Right names none and closes at 0.
    EXPECT_EQ(left.GetTransform().LocalPosition(), Vec3(0.5f, 0));
    gate.PlayDoorOpenAnimation(true);
    play("step", "seconds", 0.6);
    // Opening ends exactly on the laid-out position, so no tolerance is needed.
    EXPECT_EQ(left.GetTransform().LocalPosition(), Vec3(-2, 0));
    EXPECT_EQ(right.GetTransform().LocalScale(), Vec3(0.5f, 1, 1));
    gate.PlayDoorCloseAnimation(true);
    play("step", "seconds", 0.6);
    EXPECT_EQ(right.GetTransform().LocalPosition(), Vec3());

    auto& signedDoor = Spawn("Signed");
    const engine::Object& sign = *signedDoor.GetObject().FindChild("Sign");
    EXPECT_FALSE(sign.IsActive());
    signedDoor.PlayDoorOpenAnimation(false);
    // The sign fades in for a second, out for a second and in again. The tolerance covers a step
    // that ends slightly off the turning point.
    for (const float alpha : {1, 0, 1}) {
        play("step", "seconds", 1);
        EXPECT_NEAR(sign.Get<engine::SpriteRenderer>()->GetColor().a, alpha, 0.06);
    }
    signedDoor.PlayDoorCloseAnimation(false);
    play("step", "seconds", 1.1);
    // The sign is switched off after fading out, not at the moment of closing.
    EXPECT_FALSE(sign.IsActive());

    auto& guarded = Spawn("Guarded");
    const engine::Object& lantern = *guarded.GetObject().FindChild("Lantern");
    auto& guard = *guarded.GetObject().FindChild("Guard")->Get<AnimationsController>();
    guarded.PlayDoorOpenAnimation(false);
    EXPECT_TRUE(lantern.IsActive());
    // Long enough for the opening wave to end and hand over to the walking loop.
    play("step", "seconds", 2.5);
    EXPECT_EQ(guard.GetAnimationName(0), "05miscellaneous/walk/walk_loop");
    // Closing acts at once on both: the lantern goes dark and the jump replaces the loop. The idle
    // animation follows when the jump has ended.
    guarded.PlayDoorCloseAnimation(false);
    EXPECT_FALSE(lantern.IsActive());
    EXPECT_EQ(guard.GetAnimationName(0), "04pose_body/jump/jump_full");
    play("step", "seconds", 2);
    EXPECT_EQ(guard.GetAnimationName(0), "05miscellaneous/idle/idle_loop");
}

// Stands outside the fixture because it needs the real bakery door rather than the rooms built
// above.
TEST(CafeDoorTest, APersonLetGoAtTheBakeryDoorGoesThroughIt)
{
    Play play;
    play("step", "frames", 5);
    ScrollController::Instance()->SetCameraXPos(40);
    // The door is lockable, so it is unlocked first; the drag below expects it to open.
    engine::Scenes::Active().Roots().front()->FindChild("/Furniture/DoorToBakery")->Get<ILockable>()->UnlockViaSave();
    play("spawn", "template", "Avatar", "x", 22, "y", -9.2);
    play("step", "frames", 5);
    // Converts on each call, so the finger stays on the world position even if the camera has
    // moved. World-to-screen y counts from the bottom and touch y from the top, hence the
    // subtraction. One frame per phase lets the game react.
    const auto touch = [&](const char* phase, Vec3 at) {
        const engine::Vec2 pixel = engine::Camera::Main()->WorldToScreen(at);
        play("touch", "phase", phase, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        play("step", "frames", 1);
    };
    const auto isOpen = [&] {
        const int64_t door = play("find", "name", "DoorToBakery")["objects"][0]["id"].Whole();
        return play("get", "id", door, "component", "LockedDoorSceneLoadController")["value"]["doorState"].Text() ==
               "Open";
    };
    const Vec3 head{22, -5.2f}, doorway{31.2f, -0.4f};
    touch("down", head);
    // The finger has to rest on the person before the drag counts as lifting. That alone must not
    // open the door.
    play("step", "seconds", LiftSeconds());
    EXPECT_FALSE(isOpen());
    // Twenty small steps, each 0.46 across and 0.24 up, imitate a real drag instead of one jump.
    for (int way = 1; way <= 20; ++way)
        touch("move", engine::Lerp(head, doorway, static_cast<float>(way) / 20));
    play("step", "seconds", 0.2);
    // The door opens while the person is still held over it; letting go is what changes the scene.
    EXPECT_TRUE(isOpen());
    touch("up", doorway);
    play("step", "seconds", 1.5);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "VerurEvezBakery");
}
