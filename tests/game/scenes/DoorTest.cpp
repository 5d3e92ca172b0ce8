/*
 * Goes through doors by simulated taps and touches and checks the room change that follows. The
 * fixture writes two small rooms into a pack in memory, each with a door that names the other
 * room, and loads the first of them. A separate test without that fixture drags a person to the
 * bakery door in the scene that is open after the start. Both step the game by hand, so the
 * lengths of the steps decide which stage of the change is seen.
 */
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/sound/Sound.h"
#include "game/items/ScrollController.h"
#include "game/scenes/DoorKinds.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/Play.h"

#include <fmt/format.h>

using namespace VidorudIvode;
using engine::Vec3;

namespace {

/// Two rooms, 40 units wide, joined by a door each.
class DoorTest : public testing::Test {
protected:
    DoorTest()
    {
        // The door stands at x = 8 here and at x = -6 in the other room; the expected leaf and
        // camera positions follow from these two numbers.
        AddRoom("ParkAreaMain", "ParkPicnicArea", 8);
        AddRoom("ParkPicnicArea", "ParkAreaMain", -6);
        std::string error;
        // Both rooms must have been added before the bytes are taken, and the pack must be open
        // before LoadScene asks for a room in it.
        engine::Assets::Open(engine::Pack::FromBytes(content.Bytes(), error));
        play("step", "frames", 3);
        ScenesManagement::Instance()->LoadScene(SceneNames::ParkAreaMain);
        play("step", "seconds", 2.2);
    }
    void AddRoom(const std::string& name, const std::string& leadsTo, float doorX)
    {
        // Doubled braces are literal braces to fmt. The two single pairs take doorX and leadsTo,
        // in this order.
        const std::string json = fmt::format(R"({{"objects": [
            {{"extends": "SoundManager"}}, {{"extends": "SoundLoadController"}}, {{"components": {{"Camera": {{}}}}}},
            {{"name": "Area", "components": {{"BoxCollider": {{"size": [40, 10]}}, "ScrollController": {{}},
                "AreaBoundsManager": {{"areaBoundsCol": ".", "scrollBoundsExtraOffset": [0, 0]}}}}}},
            {{"name": "Door", "position": [{}, 0], "components": {{
                "BoxCollider": {{"size": [1, 2]}}, "ClickPointerEvents": {{}}, "ClickHandler": {{"pointerEvents": "."}},
                "DoorSceneLoadController": {{"sceneToLoad": "{}", "clickHandler": ".", "moveContainer": "Leaf"}}}},
              "children": [{{"name": "Leaf", "position": [0.5, 0], "scale": [0.2, 1]}}]}}
        ]}})",
                                             doorX, leadsTo);
        content.Add("Scenes/" + name, "scene", std::get<engine::Document>(engine::Document::Parse(json)).Bytes());
    }
    float CameraX() { return engine::Camera::Main()->GetTransform().Position().x; }
    // The leaf's authored offset of 0.5 is where it stands when open: the test expects world x = 8
    // while the door is shut and 8.5 once it has opened.
    double LeafX() { return play("find", "name", "Leaf")["objects"][0]["world"][0].Number(); }

    engine::PackWriter content;
    Play play;
};

} // namespace

TEST_F(DoorTest, WhoeverGoesThroughArrivesBesideTheDoorThatLeadsBack)
{
    ScrollController::Instance()->SetCameraXPos(5);
    play("step", "frames", 1);
    EXPECT_NEAR(LeafX(), 8, 1e-4);
    // Looked up after the camera has moved and a frame has passed, since the door's place on the
    // screen depends on the camera.
    const auto door = play("find", "name", "Door");
    const engine::Node at = door["objects"][0]["screen"];
    play("tap", "x", at[0].Number(), "y", at[1].Number());
    // Stops while the door is open but the first room is still there; the next 0.6 seconds bring
    // the change.
    play("step", "seconds", 0.6);
    EXPECT_NEAR(LeafX(), 8.5, 1e-4);
    play("step", "seconds", 0.6);
    ASSERT_EQ(ScenesManagement::GetActiveSceneName(), "ParkPicnicArea");
    // The door that leads back stands at -6 and the camera arrives 3 units to its right, at -3, so
    // the place comes from the target room's door and not from the 5 set above.
    EXPECT_NEAR(CameraX(), -6 + 3, 1e-3);
    const auto sounds = engine::Sound::AllPlaying();
    EXPECT_TRUE(std::ranges::any_of(sounds, [](const auto& s) { return s.clip.ends_with("SFX_ExitRoom"); }));
}

TEST(CafeDoorTest, APersonLetGoAtTheBakeryDoorGoesThroughIt)
{
    Play play;
    play("step", "frames", 5);
    ScrollController::Instance()->SetCameraXPos(20);
    play("spawn", "template", "Avatar", "x", 11, "y", -4.6);
    play("step", "frames", 5);
    // WorldToScreen counts y from the bottom and a touch from the top, hence the subtraction from
    // the screen's height. The pixel is worked out anew for each touch, so a camera that has moved
    // in between is allowed for, and the frame afterwards lets the game handle one phase before
    // the next.
    const auto touch = [&](const char* phase, Vec3 at) {
        const engine::Vec2 pixel = engine::Camera::Main()->WorldToScreen(at);
        play("touch", "phase", phase, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        play("step", "frames", 1);
    };
    const auto isOpen = [&] {
        const int64_t door = play("find", "name", "DoorToBakery")["objects"][0]["id"].Whole();
        return play("get", "id", door, "component", "DoorSceneLoadController")["value"]["doorState"].Text() == "Open";
    };
    const Vec3 head{11, -2.6f}, doorway{15.6f, -0.2f};
    touch("down", head);
    // Merely holding the person, away from the door, must not open it.
    play("step", "seconds", 0.3);
    EXPECT_FALSE(isOpen());
    // Twenty small moves, a frame each, instead of one jump: x grows by 4.6 / 20 = 0.23 a step and
    // y by 0.12, and the last step lands exactly on the doorway.
    for (int way = 1; way <= 20; ++way)
        touch("move", engine::Lerp(head, doorway, static_cast<float>(way) / 20));
    play("step", "seconds", 0.2);
    EXPECT_TRUE(isOpen());
    // The door is already open, and only letting go sends the person through.
    touch("up", doorway);
    play("step", "seconds", 1.5);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "VerurEvezBakery");
}
