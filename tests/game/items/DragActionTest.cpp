/*
 * Checks what dragging does to an item besides moving it: its sorting order, its rotation, the
 * size of its box, its particles and its flips. Most tests enter and leave the dragging state
 * directly on a bare stage and count frames to catch a change before, during or after it happens.
 * The trolley test carries a real prefab with a finger instead.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "game/food/ItemIngredients.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/items/looks/OnItemFlip.h"
#include "game/items/looks/OrderController.h"
#include "tests/support/Playroom.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;
using testing::ElementsAre;

namespace {

class DragActionTest : public TableStage {
protected:
    static constexpr const char* kVisual = R"({"name": "Visual", "components": {"ItemVisualController": {}}})";

    static Vec2 BoxSize(const ItemDraggable& item) { return item.GetBoundsCollider()->GetBoxCollider().Size(); }
    // The turn is applied to the child that is shown, not to the item itself, so the angle is read
    // there.
    static float Angle(const ItemDraggable& item)
    {
        return item.GetObject().FindChild("Visual")->GetTransform().LocalAngles().z;
    }
};

TEST_F(DragActionTest, TheRugDraggedLastLiesOnTop)
{
    std::vector<DragActionUpdateSortOrderForRug*> rugs;
    for (int i = 0; i < 3; ++i)
        rugs.push_back(
            Thing("Rug", {0, 0},
                  fmt::format(R"({{"components": {{"DragActionUpdateSortOrderForRug": {{"orderIndex": {}}}}}}})", i),
                  R"("OrderController.overrideSortingOrder": true)")
                .GetActionOfType<DragActionUpdateSortOrderForRug>());
    const auto orders = [&] {
        std::vector<int> all;
        for (const auto* rug : rugs)
            all.push_back(rug->SelfItem()->GetOrderController()->GetSortingOrder());
        return all;
    };
    rugs[1]->SelfItem()->As<ItemDraggable>()->EnterDraggingState();
    // The dragged rug takes the highest order, 2, and the one that was above it moves down to 1.
    // The depth follows the order.
    EXPECT_THAT(orders(), ElementsAre(0, 2, 1));
    EXPECT_FLOAT_EQ(rugs[1]->GetTransform().Position().z, 2 * tuning.zAxisIncrement);

    // Indexes outside the range are brought to its ends: -3 acts as 0 and 99 as 2. The other rugs
    // close up, so the orders remain 0, 1 and 2 without gaps.
    rugs[1]->InsertItemAtIndex(-3);
    EXPECT_THAT(orders(), ElementsAre(1, 0, 2));
    rugs[0]->InsertItemAtIndex(99);
    EXPECT_THAT(orders(), ElementsAre(2, 0, 1));

    // A huge index from a save must not push the rug far out in depth.
    rugs[1]->LoadComponentDataFromJSON(R"({"orderIndex":2000000000})");
    EXPECT_GT(rugs[1]->GetTransform().Position().z, -2);
}

TEST_F(DragActionTest, AnItemStandsUpWhenLiftedUnlessItHoldsSomething)
{
    ItemDraggable& tray = Thing("Tray", {0, 0}, Top(2) + "," + kVisual + R"(, {"components": {"ActionFullyRotate": {
        "verticalRotation": {"LocalRot": [0, 0, 90], "BoundsSize": [1, 3]}}}})");
    auto& turning = *tray.GetActionOfType<ActionFullyRotate>();
    ItemDraggable& cup = Thing("Cup", {5, 0});
    // The cup lands on the tray's top, which must keep the tray from turning when it is lifted.
    Drop(cup, {0, 0.6f});
    int turns = 0;
    turning.OnItemRotated.Add(&turning, [&](ItemRotation) { ++turns; });
    tray.EnterDraggingState();
    Frames(20);
    EXPECT_EQ(turns, 0);
    tray.ExitDraggingState();

    // With the cup taken off, the same lift turns the tray upright within 19 frames, gives it the
    // tall box and saves the new rotation.
    Drop(cup, {8, -4});
    tray.EnterDraggingState();
    Frames(19);
    EXPECT_FLOAT_EQ(Angle(tray), 90);
    EXPECT_EQ(BoxSize(tray), Vec2(1, 3));
    EXPECT_EQ(turning.GetComponentDataJSON(), R"({"itemRotation":1})");
}

TEST_F(DragActionTest, AQuickDropCancelsThePendingChangeOfTheBox)
{
    ItemDraggable& can = Thing("Can", {0, 0}, std::string(kVisual) + R"(, {"components": {"DragActionSlightRotation": {
        "targetRot": [0, 0, -40], "boundsColSet": true, "boundsTargetSize": [2, 2]}}})");
    // The box changes some time after the lift: it has done so by frame 25 but not by frame 5.
    // After the short hold, 40 more frames go well past that moment, so a change that was still
    // pending would show.
    for (const int framesHeld : {25, 5}) {
        can.EnterDraggingState();
        Frames(framesHeld);
        EXPECT_EQ(BoxSize(can), framesHeld > 18 ? Vec2(2, 2) : Vec2(1, 1));
        can.ExitDraggingState();
        Frames(40);
        EXPECT_EQ(BoxSize(can), Vec2(1, 1));
        EXPECT_NEAR(Angle(can), 0, 0.01f);
    }
}

TEST_F(DragActionTest, ATiltedShakerPoursOnlyWhileItHoldsAnIngredient)
{
    ItemDraggable& shaker = Thing("Shaker", {0, 0}, std::string(kVisual) + R"(, {"components": {
        "ItemIngredients": {}, "ParticleSystem": {"playsAtOnce": false},
        "DragActionSlightRotation": {"particles": ".", "itemIngredient": ".", "particlesColorCurrIngredient": true}}})");
    const auto& particles = *shaker.GetInChildren<engine::ParticleSystem>();
    ItemIngredientSO cocoa;
    cocoa.Color = {0.4f, 0.2f, 0};
    shaker.EnterDraggingState();
    // By now the shaker is tilted, but it is empty and must not pour.
    Frames(25);
    EXPECT_FALSE(particles.IsPlaying());

    shaker.GetInChildren<ItemIngredients>()->AddIngredient(&cocoa, true);
    // No frame runs in between: adding the ingredient starts the particles at once and in its
    // colour, and using it up stops them at once.
    EXPECT_TRUE(particles.IsPlaying());
    EXPECT_EQ(particles.GetStartColor().first, cocoa.Color);
    shaker.GetInChildren<ItemIngredients>()->ConsumeIngredient();
    EXPECT_FALSE(particles.IsPlaying());
}

TEST_F(DragActionTest, AFlipIsReportedOnceAndOnlyIfItLastsToTheNextFrame)
{
    ItemDraggable& item = Thing("Item", {0, 0}, R"({"components": {"OnItemFlip": {}}})");
    std::vector<bool> flips;
    item.GetInChildren<OnItemFlip>()->OnFlip.Add(&item, [&](bool isFlipped) { flips.push_back(isFlipped); });
    // Each group is set within one frame. The group {1, -1} turns the item back and forth and ends
    // flipped as before, so it reports nothing; just {-1} and {1} are reported.
    for (const auto& scales : std::vector<std::vector<float>>{{}, {-1}, {1, -1}, {1}}) {
        for (const float x : scales)
            item.GetTransform().SetLocalScale({x, 1, 1});
        Frames(3);
    }
    EXPECT_THAT(flips, ElementsAre(true, false));
}

using TrolleyTest = Playroom;

TEST_F(TrolleyTest, OnTheFloorItSortsByItsFootAndRollsAndInTheAirItIsOnTop)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& trolley = Spawn("I_2053_0_Trolley", {-12, -8});
    const engine::Transform& wheel = trolley.GetObject().FindChild("RearWheel")->GetTransform();
    const auto order = [&] { return trolley.GetOrderController()->GetSortingOrder(); };
    PickUp(trolley);
    CarryTo({-4, -7}, 1);
    // Although it is being dragged, the trolley near the floor sorts by its height like a standing
    // object, and moving right turns the wheel to negative angles.
    EXPECT_EQ(order(), OrderController::GetSortingOrderAtY(trolley.GetTransform().Position().y));
    EXPECT_LT(wheel.LocalAngles().z, 0);

    CarryTo({-4, 5}, 0.6);
    EXPECT_EQ(order(), OrderController::DRAGGING_SORTING_ORDER);
    // The angle is kept from when the trolley is already in the air; moving 6 units to the left
    // there must not turn the wheel.
    const float angle = wheel.LocalAngles().z;
    CarryTo({-10, 5}, 0.5);
    EXPECT_EQ(wheel.LocalAngles().z, angle);
}

} // namespace
