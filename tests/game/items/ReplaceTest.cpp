/*
 * Checks how items turn into others: by a tap, by being held against a swapper, by being dropped
 * on one, or under a condition, and what is left when food is eaten. The first group plays in real
 * rooms with seconds of carrying, the second on a bare table with single frames. A Ref turns false
 * once its item is destroyed, so most tests keep one to the old item and look the new one up by
 * name.
 */
#include "game/items/spawning/ItemDestroyController.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/placement/placements/PlacementStackable.h"
#include "tests/support/Playroom.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;
using engine::Ref;

namespace {

class ReplaceTest : public Playroom {
protected:
    /// An empty cone, carried by finger 1 to the strawberry tub.
    Ref<ItemDraggable> HoldConeToTub(double seconds)
    {
        StartAt("ParkAreaMain", -27);
        const Ref<ItemDraggable> cone = Spawn("I_2035_0_Cone", {-28, -9.6f});
        PickUp(*cone, 1);
        // The duration is what the callers vary: 1.2 seconds are enough for the swap, 0.1 are not.
        // The returned Ref is false if the cone was replaced on the way.
        CarryTo(Find("Strawberry").GetTransform().Position().XY() - Vec2{0, 0.6f}, seconds, 1);
        return cone;
    }
};

TEST_F(ReplaceTest, TwoTapsInOneFrameYieldOneStackOfThree)
{
    StartAt(kEmptyRoom, -8);
    const Ref<ItemDraggable> pack = Spawn("I_2040_0_PancakePack", {-8, -8});
    pack->GetClickActionOfType<ClickActionReplace>()->HandleClick();
    // The pack still exists for the second call, since it goes away later. Without a guard the two
    // calls would make six pancakes.
    pack->GetClickActionOfType<ClickActionReplace>()->HandleClick();
    Wait(1);

    EXPECT_FALSE(pack);
    const auto pancakes = Items("I_2034_0_Pancake");
    ASSERT_EQ(pancakes.size(), 3u);
    EXPECT_EQ(pancakes[0]->GetActionOfType<PlacementStackable>()->GetTopStackItem(), pancakes[2]);
    EXPECT_GT(Middle(*pancakes[2]).y, Middle(*pancakes[1]).y);
}

TEST_F(ReplaceTest, ASwappedItemFollowsTheFingerAndDropsWhenItLiftsEvenWithoutItsSwapper)
{
    EXPECT_FALSE(HoldConeToTub(1.2));
    ASSERT_EQ(Items("IceCreamCone").size(), 1u);
    const ItemDraggable& full = *Items("IceCreamCone")[0];
    engine::Destroy(Find("Strawberry"));

    // Finger 1 has not been lifted since it held the empty cone, so the full one must have taken
    // over the running drag, and must keep it after the tub is gone.
    CarryTo({-20, 4}, 1, 1);
    EXPECT_TRUE(full.IsDragging());
    EXPECT_LT(Distance(Middle(full), Vec2{-20, 4}), 2.5f);
    Release({-20, 4}, 1);
    Wait(1.5);
    EXPECT_FALSE(full.IsDragging());
    EXPECT_LT(full.GetTransform().Position().y, -4);
}

TEST_F(ReplaceTest, AShortContactSwapsNothing)
{
    const Ref<ItemDraggable> cone = HoldConeToTub(0.1);
    CarryTo({-27, 7}, 0.1, 1);
    EXPECT_TRUE(cone);
    EXPECT_TRUE(Items("IceCreamCone").empty());
}

TEST_F(ReplaceTest, AThrownConeIsFilledAtTheTubWhereItIsLetGo)
{
    StartAt("ParkAreaMain", -27);
    for (const auto& [tub, full] :
         {std::pair{"Strawberry", "I_2036_0"}, {"Chocolate", "I_2036_1"}, {"Mint", "I_2036_2"}}) {
        const Ref<ItemDraggable> cone = Spawn("I_2035_0_Cone", {-30, -9.6f});
        const Vec2 target = Find(tub).GetTransform().Position().XY();
        PickUp(*cone);
        // This is too quick for a swap by contact, so it is the release over the tub that fills
        // the cone. Each tub gives its own variation of item 2036.
        CarryTo(target, 0.15);
        Release(target);
        Wait(1);
        EXPECT_FALSE(cone);
        EXPECT_EQ(Items(full).size(), 1u);
    }
}

using ReplaceRulesTest = TableStage;

TEST_F(ReplaceRulesTest, ABlockConditionHoldsTheReplacementBack)
{
    Thing("New", {20, 0});
    // The switch starts in state 0, the value that blocks, so the first click leaves the old item
    // in place.
    const Ref<ItemDraggable> old = Thing("Old", {0, 0}, R"(
        {"name": "Switch", "components": {"ClickActionStateChanger": {}}},
        {"components": {"ClickActionReplaceWithCondition": {"replacePrefab": "/New",
            "blockConditions": [{"targetComponent": "../Switch", "selectedMember": "CurrentState", "comparisonValue": "0"}]}}})");
    old->GetClickActionOfType<ClickActionReplace>()->HandleClick();
    Frames(1);
    ASSERT_TRUE(old);

    // Clicking the switch as well moves it off 0, and the replacement goes through.
    for (const auto& action : old->GetClickActions())
        action->HandleClick();
    Frames(1);
    EXPECT_FALSE(old);
}

TEST_F(ReplaceRulesTest, EatingSetsDownEverythingThatIsNotFood)
{
    const auto item = [](const char* name, ItemType type, ItemBase* on) -> ItemDraggable& {
        ItemDraggable& made = Thing(name, {0, 0.6f}, Top(4));
        Field<ItemType>(made, "ItemType") = type;
        if (on)
            On(*on).AddItem(made);
        return made;
    };
    // Two stacks stand on the cake: cream with a candle, and a plate with a spoon. The cream goes
    // with the cake, while the candle has to survive the loss of what it stood on.
    ItemDraggable& cake = item("Cake", ItemType::Food, nullptr);
    const Ref<ItemDraggable> cream = item("Cream", ItemType::WhippedCream, &cake);
    const Ref<ItemDraggable> candle = item("Candle", ItemType::Default, cream.Get());
    const Ref<ItemDraggable> plate = item("Plate", ItemType::Default, &cake);
    const Ref<ItemDraggable> spoon = item("Spoon", ItemType::Default, plate.Get());
    Frames(1);

    // Has to come before the cake is destroyed, while the things on it can still be set down.
    ItemDestroyController::DestroyFoodItems(cake, 1.6f); // right over the cake's own receiver
    cake.DestroyItem(false, false);
    Frames(60);
    EXPECT_FALSE(cream);
    ASSERT_TRUE(candle && plate && spoon);
    // The plate is set down with its load, so the spoon stays on it and can be used again.
    EXPECT_EQ(Whereabouts(*spoon), "Plate");
    EXPECT_FALSE(spoon->InteractionsDisabled());
}

} // namespace
