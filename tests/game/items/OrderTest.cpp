/*
 * Checks how an item's height becomes a sorting order and a depth. The order is the height times
 * -100, rounded, and z is a tenth of it with the sign turned back; items of equal order are kept
 * apart by steps of 0.0001 in z.
 */
#include "engine/core/Log.h"
#include "game/items/looks/OrderController.h"
#include "tests/support/Stage.h"

using VidorudIvode::OrderController;

namespace {

class OrderTest : public Stage {
protected:
    static OrderController& At(float y) { return *Thing("Thing", {0, y}).GetOrderController(); }
    static float Z(const OrderController& order) { return order.GetTransform().Position().z; }
};

} // namespace

TEST_F(OrderTest, LowerItemsAreDrawnInFront)
{
    struct Case {
        float y;
        int order;
        float z;
    };
    // The second item at 1.234 finds the first in its place and moves one step nearer. Ties round
    // to the even number: 2.5 becomes 2, and 3.5 becomes 4.
    for (const Case& c : {Case{1.234f, -123, 12.3f}, Case{1.234f, -123, 12.2999f}, Case{-2.5f, 250, -25},
                          Case{0.025f, -2, 0.2f}, Case{0.035f, -4, 0.4f}}) {
        const OrderController& thing = At(c.y);
        Frames(1);
        EXPECT_EQ(thing.GetSortingOrder(), c.order) << c.y;
        EXPECT_NEAR(Z(thing), c.z, 1e-5) << c.y;
    }
}

TEST_F(OrderTest, ItemsAtOneHeightCloseTheGapWhenOneLeaves)
{
    OrderController &first = At(1), &second = At(1), &third = At(1);
    Frames(1);
    first.PrepareForPickup(*first.Get<ItemDraggable>());
    EXPECT_EQ(first.GetSortingOrder(), 32767);
    EXPECT_NEAR(Z(second), 10, 1e-5);
    EXPECT_NEAR(Z(third), 9.9999, 1e-5);

    second.SetCorrectOrder({0, 2}); // also without being picked up
    third.SetCorrectOrder({0, 1});
    EXPECT_NEAR(Z(third), 9.9999, 1e-5); // counts itself
    // No frame has run for this new item, so its depth is not set yet.
    EXPECT_NEAR(Z(At(2)), 0, 1e-5);
    Frames(1);
}

TEST_F(OrderTest, AFrozenOrderStays)
{
    OrderController& thing = At(1);
    thing.SetOverrideOrder(true);
    Frames(1);
    thing.SetCorrectOrder({0, 3});
    EXPECT_EQ(thing.GetSortingOrder(), 0);
    // Depth takes the first value even while frozen, but the sorting order does not move.
    thing.OverrideOrder(7, 5);
    EXPECT_EQ(thing.GetSortingOrder(), 0);
    EXPECT_NEAR(Z(thing), 7, 1e-5);
}

TEST_F(OrderTest, TheTuningLogsHowManyItemsFitAtOneHeight)
{
    std::string logged;
    const engine::Referable reader;
    engine::Log::OnLine().Add(&reader, [&](const engine::LogLine& line) { logged += line.text; });
    tuning.LogSupportedObjectsCount();
    // Neighbouring orders lie 0.1 apart in z, which leaves room for 1000 steps of 0.0001.
    EXPECT_EQ(logged, "Supported objects: 1000");
}
