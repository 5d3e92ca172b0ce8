/*
 * Checks where drag controllers let an item go and what position a finger reports. Each height
 * test builds a thing with one controller, drags it with a simulated touch and compares the y at
 * the end. The last test follows a single InputHandler before, during and after its touch.
 */
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class DragControllerTest : public Stage {
protected:
    /// Drags a box of 1 by 2 to `at` and returns its resulting y.
    static float HeightUnder(const char* controller, Vec2 at)
    {
        // The controller's text goes in as one more component beside the item and its box; doubled
        // braces are escapes for fmt.
        const engine::Object& thing = Make(fmt::format(R"({{"components": {{
                "ItemBase": {{}}, "BoxCollider": {{"size": [1, 2]}}, "BoundsCollider": {{}}, {}}}, "children": [
                {{"position": [0, 90], "components": {{"BoxCollider": {{"size": [1, 0.5]}}, "ObstacleColliderBox": {{}}}}}}]}})",
                                                       controller));
        auto& drag = *thing.Get<DragControllerBase>();
        const auto finger = std::make_shared<InputHandler>();
        finger->SetTouchId({.position = Pixel({})});
        // The controller needs its finger and its box before the drag starts.
        drag.Initialize(finger, thing.Get<BoundsCollider>());
        Down({});
        Frames(1);
        drag.StartDragging();
        Move(at);
        // Half a second lets the thing settle at its final height before it is read.
        Frames(30);
        drag.StopDragging();
        // Lifting the finger and running a frame ends the touch, so the next call starts with a
        // fresh one.
        Up(at);
        Frames(1);
        return thing.GetTransform().Position().y;
    }
};

} // namespace

TEST_F(DragControllerTest, DragControllersKeepItemsOnTheFloorOrNearTheCeiling)
{
    Make(R"({"components": {"GroundHeightManager": {"groundHeight": -1}}})");
    const char* rolls = R"("DragControllerGroundLevel": {"groundLevelOffset": 0.5})";
    // The finger's height of 3 is ignored: the ground at -1 plus the offset of 0.5 gives -0.5.
    EXPECT_NEAR(HeightUnder(rolls, {2, 3}), -0.5, 1e-5);

    const char* hangs = R"("DragControllerScreenTop": {"animateScale": false})"; // the view reaches up to 5.4
    // The height follows the finger but stays between 2 and 0.5 below the top of the view. A
    // finger at 0 gives 5.4 - 2 = 3.4, one at 4 is followed exactly, and one at 5.3 stops at 5.4 -
    // 0.5 = 4.9.
    EXPECT_NEAR(HeightUnder(hangs, {2, 0}), 3.4, 1e-5);
    EXPECT_NEAR(HeightUnder(hangs, {2, 4}), 4, 1e-5);
    EXPECT_NEAR(HeightUnder(hangs, {2, 5.3f}), 4.9, 1e-5);
}

TEST_F(DragControllerTest, ATouchThatTheDeviceLosesKeepsItsLastPosition)
{
    InputHandler finger;
    finger.SetTouchId({.finger = 3, .position = {100, 200}});
    // Before the device knows finger 3, the handler answers with the position it was given.
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{100, 200}));
    engine::Touches::Down(3, {300, 400});
    Frames(1);
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{300, 400}));
    engine::Touches::Up(3, {300, 400});
    Frames(2);
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{300, 400}));
}
