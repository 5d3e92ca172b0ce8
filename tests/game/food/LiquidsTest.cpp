/*
 * Pours, dissolves, mixes and wipes up liquids on a worktop by carrying one item to another for a
 * set time, then compares the ids of what the vessels hold. Contact time matters: a touch that is
 * too short gives nothing, and a long one still gives a single portion. After a reload, items are
 * looked up again instead of being used through the old references.
 */
#include "game/food/liquids/ActionLiquidTransfer.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/colliders/BoundsCollider.h"
#include "tests/support/Worktop.h"

using namespace VidorudIvode;

namespace {

class LiquidsTest : public Worktop {
protected:
    static constexpr const char* kGlass = "I_2300_0_Glass";
};

TEST_F(LiquidsTest, SugarNeedsADrinkAndSweetensOnlyOne)
{
    ItemDraggable& glass = Spawn(kGlass, kMiddle);
    DropOn(Spawn("I_3086_0_SugarLump", kLeft), glass);
    // The glass is still empty, so the lump must survive the drop. It dissolves once there is
    // milk, without changing the milk's id.
    ASSERT_EQ(Count("SugarLump"), 1u);
    Drop(Only("SugarLump"), kLeft);
    DropOn(Only("SugarLump"), Fill(glass, "milk00"));
    EXPECT_EQ(Count("SugarLump"), 0u);
    EXPECT_EQ(Contents(glass), "milk00");

    ItemDraggable& beans = Spawn("I_4903_0_Beans", kLeft);
    DropOn(beans, Fill(glass, "water0"));
    EXPECT_EQ(Contents(glass), "water0") << "beans, too, leave the drink as it is";

    ItemDraggable& other = Fill(Spawn(kGlass, kMiddle), "water0");
    DropOn(Spawn("I_3087_0_TeaBag", kLeft), Fill(glass, "water0"));
    // Both glasses stand at the same spot and either may get the tea bag. The two comparisons add
    // up as 0 or 1 each, so 1 means exactly one glass turned to tea.
    EXPECT_EQ((Contents(glass) == "tea000") + (Contents(other) == "tea000"), 1);
}

TEST_F(LiquidsTest, MilkAndCoffeeMakeALatteThatStaysLayered)
{
    ItemDraggable& glass = Spawn("I_3083_0_LatteGlass", kMiddle);
    Use(Spawn("I_3085_0_CoffeePot", kLeft), glass, 1.2);
    EXPECT_EQ(Contents(glass), "espres");
    // Taken while the coffee is the lower layer. Once milk is added, this colour must be found on
    // top, with white below it, even after the reload.
    const engine::Color coffee = Picture(glass, "Bottom").GetColor();
    Use(Spawn("I_151_0_Milk", kRight), glass, 1.2);

    Reload();
    const ItemDraggable& latte = Only("LatteGlass");
    EXPECT_EQ(Contents(latte), "latte0");
    EXPECT_TRUE(Picture(latte, "Bottom").IsOn());
    EXPECT_EQ(Picture(latte, "Bottom").GetColor(), engine::kWhite);
    EXPECT_EQ(Picture(latte, "Top").GetColor(), coffee);
}

TEST_F(LiquidsTest, ALyingBottlePoursAndLiesDownAgain)
{
    ItemDraggable& glass = Spawn(kGlass, kMiddle);
    ItemDraggable& bottle = Spawn("I_2043_0_Lemonade", kLeft);
    Use(bottle, glass, 1.2);
    EXPECT_EQ(Contents(glass), "lorang");
    // The rotation state, the collider, now wider than tall, and the angle of the picture must
    // agree that the bottle lies down again.
    EXPECT_EQ(Action<ActionFullyRotate>(bottle).ActiveRotation(), ItemRotation::Horizontal);
    const Vec2 size = bottle.GetBoundsCollider()->GetSize(false);
    EXPECT_GT(size.x, size.y);
    EXPECT_NEAR(bottle.GetObject().FindChild("Picture")->GetTransform().Angles().z, -90, 0.1);
}

TEST_F(LiquidsTest, CoffeeIsStillThereAfterARestart)
{
    Fill(Spawn(kGlass, kMiddle), "espres");
    Reload();
    EXPECT_EQ(Contents(Only(kGlass)), "espres");
    EXPECT_TRUE(Picture(Only(kGlass), "Liquid").IsOn());
    // Loading a filled glass must restore its picture without playing the pouring sound.
    EXPECT_EQ(Playing("WaterPour"), 0);
}

TEST_F(LiquidsTest, AJugGivesOnePortionPerContactEvenToACupThatRefusesIt)
{
    ItemDraggable& jug = Fill(Spawn("I_3080_0_Jug", kLeft), "milk00");
    ItemDraggable& glass = Spawn(kGlass, kMiddle);
    Action<ActionLiquidTransfer>(jug).StartAction(glass);
    // Too short a contact: the glass must still be empty after 0.3 s.
    Wait(0.3);
    Action<ActionLiquidTransfer>(jug).StopAction(glass);
    EXPECT_EQ(Contents(glass), "");
    Use(jug, glass, 2);
    Use(jug, glass, 1);
    EXPECT_EQ(Contents(glass), "milk00");
    // Two seconds of contact gave one portion, not several. The next contact found the glass
    // already full and cost the jug a portion all the same, which leaves 2.
    EXPECT_EQ(jug.Get<ItemIngredients>()->GetComponentDataJSON(), R"({"Id":"milk00","CurrHoldAmount":2})");

    // Three cups at once, and two portions left.
    const std::vector cups{&Spawn(kGlass, kRight), &Spawn(kGlass, kRight), &Spawn(kGlass, kRight)};
    for (ItemDraggable* cup : cups)
        Action<ActionLiquidTransfer>(jug).StartAction(*cup);
    Wait(0.5);
    // Joining the ids makes it irrelevant which cup goes without: two cups with milk, one empty
    // cup and an empty jug give milk00 twice.
    EXPECT_EQ(Contents(*cups[0]) + Contents(*cups[1]) + Contents(*cups[2]) + Contents(jug), "milk00milk00");
}

TEST_F(LiquidsTest, ABowlFillsACupAndASpongeEmptiesIt)
{
    ItemDraggable& glass = Spawn(kGlass, kMiddle);
    // The glass is the item being carried here and yet the one that is filled, the reverse of a
    // bottle or a jug.
    Use(glass, Spawn("I_3088_0_PunchBowl", kLeft), 0.5);
    EXPECT_EQ(Contents(glass), "punch0");
    Use(Spawn("I_341_0_Sponge", kRight), glass, 0.5);
    EXPECT_EQ(Contents(glass), "");
}

TEST_F(LiquidsTest, ATiltedReagentFillsBothVesselsWithinReachAndRightsItself)
{
    ItemDraggable& flask = Spawn("I_3110_0_Flask", kMiddle - Vec2{0.5f, 0});
    ItemDraggable& beaker = Fill(Spawn("I_3111_0_Beaker", kMiddle + Vec2{0.5f, 0}), "chblue");
    ItemDraggable& bottle = Spawn("I_3112_1_Reagent", kLeft);
    const auto tilt = [&] { return Picture(bottle).GetTransform().LocalAngles().z; };
    PickUp(bottle);
    // Held between the two vessels, which stand one unit apart, long enough to tip over and pour
    // into both.
    CarryTo(kMiddle + Vec2{0.3f, 3}, 1.2);
    EXPECT_GT(tilt(), 90);
    CarryTo(kAway, 0.8);
    EXPECT_EQ(tilt(), 0);
    EXPECT_EQ(Contents(flask), "chyell");
    // The empty flask takes the reagent as it is, while the beaker's chblue mixes with it into
    // chgren.
    EXPECT_EQ(Contents(beaker), "chgren");
}

TEST_F(LiquidsTest, AVesselKeepsChemicalsAndDrinksApart)
{
    ItemDraggable& beaker = Spawn("I_3111_0_Beaker", kLeft);
    ItemDraggable& flask = Spawn("I_3110_0_Flask", kMiddle);
    ItemDraggable& glass = Spawn(kGlass, kRight);
    Use(Fill(beaker, "chred0"), glass, 1.3);
    Use(Fill(beaker, "water0"), flask, 1.3);
    // Neither the chemical in the drinking glass nor the water in the flask is accepted. Both must
    // stay empty for the second half to mean anything.
    EXPECT_EQ(Contents(glass) + Contents(flask), "");

    // The beaker still holds the water that the flask refused.
    Use(beaker, glass, 1.3);
    Use(Fill(beaker, "chred0"), flask, 1.3);
    EXPECT_EQ(Contents(glass), "water0");
    EXPECT_EQ(Contents(flask), "chred0");
}

TEST_F(LiquidsTest, TheLabsDispenserFillsOnlyVessels)
{
    constexpr Vec2 kOutlet{-9, 0};
    Furnish("ReagentDispenser", kOutlet);
    // Naming std::pair in the first entry fixes the list's type; the bare braces of the second
    // could not be deduced alone.
    for (const auto& [name, contents] : {std::pair{kGlass, ""}, {"I_366_0_TestTube", "chgren"}}) {
        ItemDraggable& cup = Spawn(name, kLeft);
        PickUp(cup);
        CarryTo(kOutlet - Vec2{0, 1}, 1.2);
        Release(kOutlet - Vec2{0, 1});
        EXPECT_EQ(Contents(cup), contents);
    }
}

} // namespace
