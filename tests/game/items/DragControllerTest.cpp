#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/saving/SavableItem.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class DragControllerTest : public Stage {
protected:
    /// A box of 1 by 2, and the height at which it hangs from a finger.
    static float HeightUnder(const char* controller, Vec2 at)
    {
        const engine::Object& thing = Make(fmt::format(R"({{"components": {{
                "ItemBase": {{}}, "BoxCollider": {{"size": [1, 2]}}, "BoundsCollider": {{}}, {}}}, "children": [
                {{"position": [0, 90], "components": {{"BoxCollider": {{"size": [1, 0.5]}}, "ObstacleColliderBox": {{}}}}}}]}})",
                                                       controller));
        auto& drag = *thing.Get<DragControllerBase>();
        drag.Initialize(std::make_shared<InputHandler>(), thing.Get<BoundsCollider>());
        Down({});
        Frames(1);
        drag.StartDragging();
        Move(at);
        Frames(30);
        drag.StopDragging();
        Up(at);
        Frames(1);
        return thing.GetTransform().Position().y;
    }
};

} // namespace

TEST_F(DragControllerTest, SomeThingsStayOnTheFloorOrBelowTheCeiling)
{
    Make(R"({"components": {"GroundHeightManager": {"groundHeight": -1}}})");
    const char* rolls = R"("DragControllerGroundLevel": {"groundLevelOffset": 0.5})";
    EXPECT_NEAR(HeightUnder(rolls, {2, 3}), -0.5, 1e-5);

    const char* hangs = R"("DragControllerScreenTop": {"animateScale": false})"; // the view reaches up to 5.4
    EXPECT_NEAR(HeightUnder(hangs, {2, 0}), 3.4, 1e-5);
    EXPECT_NEAR(HeightUnder(hangs, {2, 4}), 4, 1e-5);
    EXPECT_NEAR(HeightUnder(hangs, {2, 5.3f}), 4.9, 1e-5);
}

TEST_F(DragControllerTest, AFingerThatTheDeviceForgetsStaysWhereItWas)
{
    InputHandler finger;
    finger.SetTouchId({.finger = 3, .position = {100, 200}});
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{100, 200}));
    engine::Touches::Down(3, {300, 400});
    Frames(1);
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{300, 400}));
    engine::Touches::Up(3, {300, 400});
    Frames(2);
    EXPECT_EQ(finger.GetScreenPos(), (Vec2{300, 400}));
}

TEST_F(DragControllerTest, AlongTheOpenAvatarBarOnlyPeopleScrollTheRoom)
{
    SelectionBarController::SetAvatarSelectionActive(true);
    for (const char* prefab : {"Avatar", "I_12_0_Cup"}) {
        ItemDraggable& item = Thing("Thing", {-9, -7}, R"({"name": "Saved", "components": {"SavableItem": {}}})",
                                    R"("ItemDraggable.savableItem": "Saved", "Saved/SavableItem.prefabName": ")" +
                                        std::string(prefab) + '"');
        Frames(1);
        const float before = ScrollController::Instance()->GetCameraXPos();
        Down({-9 + before, -7});
        Frames(1);
        item.GetTransform().SetPosition({-9 + before, -7, 0});
        item.CallOnPointerDown({});
        item.EnterDraggingState();
        Frames(3);
        EXPECT_EQ(ScrollController::Instance()->GetCameraXPos() < before, item.GetSavableItem()->IsAvatarPrefab());
        item.ExitDraggingState();
        Up({});
        Frames(1);
    }
}
