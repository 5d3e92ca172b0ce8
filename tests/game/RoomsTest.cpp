/*
 * Launches the game into a town scene, finds the draggable things below its root objects and lifts
 * them one by one with a simulated finger. Commands go through the Play object, while the results
 * are read straight from the things. The scene name is the test parameter, so a failure names the
 * room. The things share one running game, so one that doesn't return to its place can disturb
 * those after it.
 */
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "game/items/BoundsCollider.h"
#include "game/items/ItemDraggable.h"
#include "game/items/OrderController.h"
#include "game/items/ScrollController.h"
#include "tests/Play.h"

#include <algorithm>

using VidorudIvode::ItemDraggable;

/// Every place of the town.
class RoomsTest : public testing::TestWithParam<const char*> {};

INSTANTIATE_TEST_SUITE_P(All, RoomsTest,
                         testing::Values("VerurEvezMain", "VerurEvezBakery", "HomeAreaMain", "ParkAreaMain",
                                         "DizerovEzavFirstFloor", "HospitalFirstFloor", "ZudUveRavazoMain",
                                         "GlamMainArea", "DizerovEzavStadium", "GlimmosGifts", "ZinnabelFirstFloor",
                                         "RiversideCottageFirstFloor", "MoonlitManorFirstFloor"),
                         [](const auto& room) { return std::string(room.param); });

TEST_P(RoomsTest, AShortHoldLiftsEachOfItsThingsAboveAllOthers)
{
    Play play({.scene = GetParam()});
    play("step", "frames", 3);
    const auto touch = [&](const char* phase, engine::Vec2 at) {
        // WorldToScreen and the touch command count y from opposite edges, hence the subtraction
        // from the screen height below.
        const engine::Vec2 pixel = engine::Camera::Main()->WorldToScreen(at);
        play("touch", "phase", phase, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        play("step", "frames", 1);
    };
    std::vector<ItemDraggable*> things;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        std::ranges::copy(root->GetAllInChildren<ItemDraggable>(), std::back_inserter(things));
    // Without this an empty room would pass, because the loop below would check nothing.
    EXPECT_GE(things.size(), 20u);
    std::ranges::sort(things, std::greater(), [](const auto* thing) { return thing->GetTransform().Position().z; });
    for (const ItemDraggable* thing : things) {
        const engine::Vec2 middle = thing->GetBoundsCollider()->GetCenterPos();
        // The camera has to move before the touch, since touch() converts the position through the
        // camera as it stands then.
        VidorudIvode::ScrollController::Instance()->SetCameraXPos(middle.x);
        touch("down", middle);
        play("step", "seconds", 0.25);
        EXPECT_TRUE(thing->IsDragging()) << thing->Name() << " lies behind something";
        // 32767 is the largest signed 16-bit value, so no order of that width can lie above it.
        EXPECT_EQ(thing->GetOrderController()->GetSortingOrder(), 32767) << thing->Name();
        touch("up", middle);
        play("step", "seconds", 1);
        EXPECT_LT(engine::Distance(thing->GetBoundsCollider()->GetCenterPos(), middle), 1)
            << thing->Name() << " leaves its place";
    }
}
