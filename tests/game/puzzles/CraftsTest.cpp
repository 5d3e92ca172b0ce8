/*
 * Uses tools on paper and figures on a worktop and checks how long each has to be held before it
 * works, and that the result is still there after a reload. Every tool is tried for 0.35 seconds,
 * which is enough for pencil and crayon but too short for dipping a brush or cutting. Items are
 * looked up again by name after a reload, since the earlier references belong to the old scene.
 */
#include "game/puzzles/painting/ActionPaintColorReceive.h"
#include "game/puzzles/painting/PaintBrush.h"
#include "tests/support/Worktop.h"

using namespace VidorudIvode;

namespace {

class CraftsTest : public Worktop {};

TEST_F(CraftsTest, OnlyABrushThatWasDippedLongEnoughPaintsAndThePaintStays)
{
    ItemDraggable& pot = Spawn("I_3120_0_PaintPot", kMiddle);
    ItemDraggable& figure = Spawn("I_3122_0_PlasterFigure", kRight);
    ItemDraggable& egg = Spawn("I_3123_0_WoodenEgg", {3, -8});
    const engine::Color red = Action<ActionPaintBrushColorProvide>(pot).GetColor();
    PickUp(Spawn("I_3121_0_Brush", kLeft));
    // The brush stays in the hand throughout, so one dip has to serve both targets and only the
    // length of the dip changes between the two calls.
    const auto paintBothAfterADipOf = [&](double seconds) {
        HoldAgainst(pot, seconds);
        HoldAgainst(figure, 0.5);
        HoldAgainst(egg, 0.5);
    };
    paintBothAfterADipOf(0.35);
    EXPECT_EQ(Picture(figure).GetColor(), engine::kWhite);
    EXPECT_FALSE(Picture(egg, "Painted").IsOn());

    paintBothAfterADipOf(0.9);
    Reload();
    // Paint shows in two ways: the figure's picture takes on the pot's colour, while the egg turns
    // its plain picture off and a painted one on.
    EXPECT_EQ(Picture(Only("PlasterFigure")).GetColor(), red);
    EXPECT_TRUE(Picture(Only("WoodenEgg"), "Painted").IsOn());
    EXPECT_FALSE(Picture(Only("WoodenEgg")).IsOn());

    // A record that can't be parsed has to be reported as false and must leave the colour already
    // set.
    EXPECT_FALSE(Action<ActionPaintColorReceive>(Only("PlasterFigure")).LoadComponentDataFromJSON("{oops"));
    EXPECT_EQ(Picture(Only("PlasterFigure")).GetColor(), red);
}

TEST_F(CraftsTest, APencilColoursAtOnceAndScissorsNeedAMoment)
{
    Use(Spawn("I_360_0_Pencil", kLeft), Spawn("I_3130_1_Outline", kMiddle), 0.35);
    EXPECT_EQ(Count("FishDrawing"), 1u);
    EXPECT_EQ(Count("Outline"), 0u);

    ItemDraggable& crayon = Spawn("I_5150_1_WaxCrayon", {-16, -8});
    Use(crayon, Only("FishDrawing"), 0.35);
    // The colour is read before the reload, while the crayon's reference still holds.
    const engine::Color orange = Action<ActionPaintColorProvide>(crayon).Color;
    Reload();
    EXPECT_EQ(Picture(Only("FishDrawing"), "Picture/Tint").GetColor(), orange);

    ItemDraggable& scissors = Spawn("I_363_0_Scissors", {-13, -8});
    ItemDraggable& paper = Spawn("I_3133_0_CraftPaper", kRight);
    Use(scissors, paper, 0.35);
    // Asserted so that the cut below can be credited to the longer hold. Cutting replaces the
    // paper, so its count drops to zero.
    ASSERT_EQ(Count("CutOut"), 0u);
    Use(scissors, paper, 0.9);
    EXPECT_EQ(Count("CutOut"), 1u);
    EXPECT_EQ(Count("CraftPaper"), 0u);
}

} // namespace
