/*
 * Covers items that come into being in flight and items whose carrier is destroyed. The first test
 * follows copies to their target and checks the place they remember as valid. The second fills a
 * plate's container and destroys the plate both ways, with its contents kept or not.
 */
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class SpawnTest : public Stage {
protected:
    static Vec2 Place(const ItemBase& item) { return item.GetTransform().Position().XY(); }
};

} // namespace

TEST_F(SpawnTest, ASpawnedItemFliesToItsTarget)
{
    const ItemDraggable& original = Thing("Cup", {-5, 0});
    Frames(1);
    ItemDraggable& fast = ItemDraggable::InstantiateItemAtTargetPos(original, {0, 0}, {4, 0});
    // The extra argument slows the flight: after six frames this copy has made less than a quarter
    // of the way, the other more than half.
    ItemDraggable& slow = ItemDraggable::InstantiateItemAtTargetPos(original, {0, 0}, {4, 0}, 2);
    EXPECT_EQ(fast.Name(), "Cup (copy)");
    Frames(6);
    EXPECT_GT(Place(fast).x, 2);
    EXPECT_LT(Place(slow).x, 1);
    EXPECT_GT(Place(slow).x, 0);
    slow.FindPlacementAtTargetPos({}, {-4, 0}); // refused: it is still on its way
    Frames(60);
    for (const ItemDraggable* cup : {&fast, &slow}) {
        EXPECT_EQ(Place(*cup), (Vec2{4, 0}));
        ASSERT_TRUE(cup->LastValidPosition());
        EXPECT_EQ(cup->LastValidPosition()->position.XY(), (Vec2{4, 0}));
    }
    slow.DropItemWithOffset({1, 0});
    Frames(60);
    // The offset is subtracted: 4 - 1 = 3.
    EXPECT_EQ(Place(slow), (Vec2{3, 0}));
}

TEST_F(SpawnTest, ItemsOnADestroyedItemAreDestroyedOrDropped)
{
    for (const bool stays : {false, true}) {
        ItemDraggable& plate = Thing("Plate", {}, R"({"name": "Items", "components": {
                "ItemsContainer": {"itemsParent": ".", "stackInFront": true}}})");
        ItemsContainer& items = *plate.GetContainers().front();
        const engine::Ref<ItemDraggable> cups[] = {Thing("Cup", {-0.2f, 0}), Thing("Cup", {0.2f, 0})};
        Frames(1);
        for (const auto& cup : cups)
            items.AddItem(*cup);
        // The copy of a contained cup joins the same container, hence three items.
        engine::Ref<ItemDraggable> third = ItemDraggable::InstantiateAndInheritParams(*cups[0], *cups[0]);
        EXPECT_EQ(items.GetItemsCount(), 3);

        plate.DestroyItem(stays, false);
        EXPECT_EQ(items.GetItemsCount(), stays ? 0 : 3);
        Frames(60);
        for (const auto& cup : {cups[0], cups[1], third}) {
            // A reference to a destroyed item compares equal to null, so `cups` can be examined
            // after the plate and its contents have gone.
            EXPECT_EQ(cup != nullptr, stays);
            EXPECT_TRUE(!cup || !cup->IsInsideContainer());
        }
    }
}
