/*
 * Flies items along a placement curve and checks how long the flight takes, how high it rises and
 * what becomes of it when the target goes away on the way. The fixture's constructor sets speed
 * and curve for the tests, and Fly counts frames and leaves the highest point in a field that a
 * test reads afterwards.
 */
#include "game/placement/InteractionsController.h"
#include "game/placement/PlacementCurves.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;
using engine::Curve;

namespace {

class FlightTest : public TableStage {
protected:
    FlightTest()
    {
        arc.PlaceCurveStrength = 1;
        arc.PlaceYCurve = Curve({{0, 0, 0, 2}, {0.5f, 0.5f, 0, 0}, {1, 0, -2, 0}});
        tuning.placementCurve = arc;
        tuning.placeSpeed = 4;
        // Without acceleration the speed stays at 4, so a flight of 2 units takes about half a
        // second.
        tuning.placeAccelerate = 0;
    }

    /// Returns the number of frames until it rests at the target.
    int Fly(ItemDraggable& item, Vec2 way)
    {
        const Vec2 target{0, -3};
        // Lower than these flights get, so that every call measures a peak of its own.
        highest = -100;
        item.FindPlacementAtTargetPos(target - way, target);
        // Looks before it plays a frame, so a flight without any length counts 0.
        for (int frames = 0;; ++frames) {
            if (!item.GetInteractionsController()->IsItemBeingPlaced())
                return frames;
            highest = std::max(highest, Place(item).y);
            Frames(1);
        }
    }

    PlacementCurveSO arc;
    float highest = 0;
};

} // namespace

TEST_F(FlightTest, ALongerFlightTakesLonger)
{
    ItemDraggable& cup = Thing("cup", {0, 0});
    EXPECT_EQ(Fly(cup, {0, -2}), 29);
    EXPECT_EQ(Place(cup), (Vec2{0, -3}));
    EXPECT_EQ(Fly(cup, {2, 0}), 44); // over a peak of half its length
    // The curve's 0.5 times the length of 2 lifts the cup 1 above the target at -3.
    EXPECT_NEAR(highest, -2, 0.01);
    EXPECT_EQ(Place(cup), (Vec2{0, -3}));
    tuning.placeAccelerate = 50;
    EXPECT_LT(Fly(cup, {0, -2}), 15);
    EXPECT_EQ(Fly(cup, {0, 0}), 0);
}

TEST_F(FlightTest, AnItemBouncesWhenItLandsFromHighEnough)
{
    PlacementBounceSO hop;
    hop.BounceCurve = Curve({{0, 0, 0, 2}, {0.5f, 0.5f, 0, 0}, {1, 0, -2, 0}});
    tuning.useBounce = true;
    tuning.placementBounce = hop;
    Table("table", {0, -3.5f}, Top(4, "", R"("overlapBounds": "FullBounds", "useBounce": true)"));
    ItemDraggable& cup = Thing("cup", {0, 0});
    EXPECT_NEAR(Fly(cup, {0, -2}), 29 + 15, 1);
    EXPECT_EQ(Place(cup), (Vec2{0, -3}));
    EXPECT_EQ(Fly(cup, {0, -0.08f}), 1);
}

TEST_F(FlightTest, AnItemWhoseTargetIsDestroyedFindsAnother)
{
    ItemDraggable& tray = Thing("tray", {0, -3}, Top(2));
    ItemDraggable& cup = Thing("cup", {0, 0});
    std::vector<const ItemBase*> placed;
    On(tray).OnItemPlaced.Add(&cup, [&](ItemBase& item) { placed.push_back(&item); });
    cup.FindPlacementAtTargetPos({0, -2.38f}, {0, -2.3f}); // arrives with the next frame
    // The tray is the holder from the start of the flight, before the cup has arrived.
    ASSERT_EQ(Whereabouts(cup), "tray");
    tray.DestroyItem(true, false);
    Frames(60);
    EXPECT_TRUE(placed.empty());
    EXPECT_EQ(Whereabouts(cup), "");
    EXPECT_NEAR(Place(cup).y, -2.4, 0.1); // where it was
}

TEST_F(FlightTest, NothingStaysInTheAirWhenItsTargetIsHidden)
{
    ItemBase& table = Table("table", {0, -3.5f});
    ItemDraggable& cup = Thing("cup", {0, 0});
    // Five units at speed 4 last more than a second, so the cup is still in the air after three
    // frames.
    cup.FindPlacementAtTargetPos({0, 2}, {0, -3});
    Frames(3);
    table.GetObject().SetActive(false);
    table.GetObject().SetActive(true);
    EXPECT_EQ(Place(cup), (Vec2{0, -3}));
    EXPECT_FALSE(cup.GetInteractionsController()->IsItemBeingPlaced());
}
