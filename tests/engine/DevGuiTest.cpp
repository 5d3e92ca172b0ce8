/*
 * Puts an ImGui window over part of the game and checks that touches and typed text inside it stay
 * there, while a touch beside it reaches the game. Tool counts the uses of its button and text
 * field, and Bell counts the touches that get through.
 */
#include "engine/devgui/DevGui.h"
#include "engine/input/Pointer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Types.h"
#include "tests/support/Play.h"

#include <imgui/imgui.h>

using namespace engine;

namespace {

/// A developer tool window over the left part of the café.
struct Tool final : Referable {
    char text[32] = "";
    int submitted = 0;
    int pressed = 0;

    void Draw()
    {
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({640, 720});
        ImGui::Begin("Tool", nullptr, ImGuiWindowFlags_NoDecoration);
        ImGui::SetCursorPos({100, 100});
        submitted += ImGui::InputText("##text", text, sizeof text, ImGuiInputTextFlags_EnterReturnsTrue);
        ImGui::SetCursorPos({100, 400});
        pressed += ImGui::Button("Press", {200, 200});
        ImGui::End();
    }
};

struct Bell final : Component, PointerTarget {
    int rung = 0;
    void PointerDown(const PointerEvent&) override { ++rung; }
};

} // namespace

TEST(DevGuiTest, ToolsConsumeTheirTouchesAndKeysAndPassTheRestToTheGame)
{
    Play play;
    play("step", "frames", 5);
    // This point lies inside the later tool window, so its colour must change and come back.
    const Pixel before = Screen::Read().At(20, 20);
    const auto cup = [&] { return play("find", "name", "I_11_0_Mug").text; };
    const std::string cupBefore = cup();
    // No text field has the focus yet, so typing is refused.
    EXPECT_FALSE(play.Line(R"({"do":"type","text":"x"})").IsOk());

    Types::Known().Add<Bell>();
    Bell& bell = NewObject("Bell").Add<Bell>();
    bell.GetObject().Add<BoxCollider>();
    Tool tool;
    DevGui::OnDraw().Add(&tool, &Tool::Draw);
    play("step", "frames", 2);
    EXPECT_NE(Screen::Read().At(20, 20), before);
    play("tap", "x", 200, "y", 110);
    // The backspace removes the q, which leaves help, and the line break submits it.
    play("type", "text", "helq\bp\n");
    play("step", "frames", 10);
    EXPECT_STREQ(tool.text, "help");
    EXPECT_EQ(tool.submitted, 1);
    // The middle of the button, which spans x 100 to 300 and y 400 to 600.
    play("tap", "x", 200, "y", 500);
    EXPECT_EQ(tool.pressed, 1);

    play("touch", "phase", "down", "x", 200, "y", 650); // a second finger does not reach through the tool either
    const int rung = bell.rung;
    // 300 is under the tool, which is 640 wide, and 900 is beside it.
    for (const int x : {300, 900}) {
        // The touch below at 300 from the top is 720 - 300 = 420 from the bottom.
        const Vec2 at = Camera::Main()->ScreenToWorld({float(x), 420}).XY();
        bell.GetObject().GetTransform().SetPosition({at.x, at.y, -100}); // in front of the room
        play("step", "frames", 2);
        play("touch", "phase", "down", "x", x, "y", 300, "finger", 1);
        play("step", "frames", 2);
        play("touch", "phase", "up", "x", x, "y", 300, "finger", 1);
        // The comparison counts as 0 for x 300 and as 1 for x 900.
        EXPECT_EQ(bell.rung - rung, x == 900);
    }
    play("touch", "phase", "up", "x", 200, "y", 650);
    play("step", "frames", 2);

    DevGui::OnDraw().Remove(&tool, &Tool::Draw);
    play("step", "frames", 2);
    EXPECT_EQ(Screen::Read().At(20, 20), before);
    // The mug is unchanged, so the touches on the tool did not drag it.
    EXPECT_EQ(cup(), cupBefore);
}
