/*
 * Builds a piece of furniture from JSON with one placement component on it, drops items on it and
 * checks which ones it takes and where they come to rest. The fixture creates both sides: Target
 * makes the furniture, With makes an item that carries one action, and Takes drops the item and
 * asks whether the furniture now holds it. A parameter table covers plain yes-or-no acceptance,
 * and the single tests cover position, size, rotation and side effects. Target has to run before
 * the drop, since Takes recognises success by the name "target".
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/locations/hospital/hoses/FuelStationController.h"
#include "game/locations/hospital/hoses/IVBagConnector.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;

namespace {

class TargetsTest : public TableStage {
protected:
    /// Furniture at the origin with one placement at (0, 1), which takes what is dropped within 3 of the origin.
    static ItemBase& Target(const std::string& type, const std::string& fields = "", const std::string& beside = "")
    {
        // The third argument is put in front of the placement as a sibling component and the
        // second inside it, ahead of objectContainer. Both therefore have to be empty or end in a
        // comma, or the JSON breaks. The box of 6 by 6 is what gives the reach of 3 to each side.
        ItemBase& target = Table("target", {0, 0},
                                 fmt::format(R"({{"name": "Near", "layer": "Overlap", "tag": "Overlap", "components": {{
                "BoxCollider": {{"size": [6, 6]}}, "OverlapCollider": {{}}, "OverlapInteraction": {{}}}}}},
            {{"name": "Items", "components": {{"ItemsContainer": {{"itemsParent": "."}}}}}},
            {{"name": "Place", "position": [0, 1], "components": {{{2} "{0}": {{{1} "objectContainer": "../Items"}}}}}})",
                                             type, fields, beside));
        Frames(1);
        return target;
    }
    // The action sits on a child at (0.25, 0.8), away from the item's own origin, so a test can
    // tell whether an item was aligned by its origin or by that point. The fields go in last, so
    // they take no trailing comma.
    static ItemDraggable& With(const std::string& action, const std::string& fields = "")
    {
        return Thing("thing", {8, -3},
                     fmt::format(R"({{"position": [0.25, 0.8], "components": {{"{}": {{{}}}}}}})", action, fields));
    }
    static bool Takes(ItemDraggable& item, Vec2 at = {})
    {
        Drop(item, at);
        return Whereabouts(item) == "target";
    }
};

// Ends in a comma because Target writes another field after it, while kHangerOnly goes to With and
// has none.
constexpr const char* kSpot = R"("placeSpot": ".",)";
constexpr const char* kHangerOnly = R"("HookPos": ".", "IsHangable": true, "OnlyClothingHangers": true)";

// One row drops two separate items of the same make. The second verdict shows whether the target
// still has room after the first, so a row that refuses the first also expects false for the
// second.
struct AcceptCase {
    const char* placement;
    const char* fields;
    const char* action; // null: a plain item
    const char* actionFields;
    bool isTaken;
    bool takesSecond;
};

class AcceptTest : public TargetsTest, public testing::WithParamInterface<AcceptCase> {};

} // namespace

// The row index is part of each test name because several rows share a placement, and GoogleTest
// requires unique names within a suite.
INSTANTIATE_TEST_SUITE_P(
    All, AcceptTest,
    testing::Values(
        AcceptCase{"PlacementActionMoney", "", "ActionMoneyProvider", "", true, false},
        AcceptCase{"PlacementActionMoney", "", "ActionMusicDisc", "", false, false},
        AcceptCase{"PlacementActionMusicDisc", "", "ActionMusicDisc", "", true, false},
        AcceptCase{"PlacementActionMusicDisc", "", nullptr, "", false, false},
        AcceptCase{"PlacementActionCreditCard", "", "ActionCreditCardProvider", "", true, false},
        AcceptCase{"PlacementActionCreditCard", "", "ActionMoneyProvider", "", false, false},
        AcceptCase{"PlacementPictureFrame", R"("placementPos": ".",)", "ClickViewPicture", "", true, true},
        AcceptCase{"PlacementPictureFrame", R"("placementPos": ".",)", nullptr, "", false, false},
        AcceptCase{"PlacementPackingArea", kSpot, nullptr, "", true, false},
        AcceptCase{"PlacementUILuggage", "", nullptr, "", true, true},
        AcceptCase{"PlacementUILuggage", "", "ActionBlockPlacements", R"("placements": ["UILuggage"])", false, false},
        AcceptCase{"PlacementOnWall", R"("placementArea": "../Near",)", nullptr, "", false, false},
        AcceptCase{"PlacementHook", "", "ActionStylingItemGetHooked", kHangerOnly, false, false},
        AcceptCase{"PlacementClothesHanger", "", "ActionStylingItemGetHooked", kHangerOnly, true, true},
        AcceptCase{"PlacementClothesHanger", "", "ActionStylingItemGetHooked", R"("IsHangable": true)", false, false}),
    [](const auto& row) { return fmt::format("{}_{}", row.param.placement, row.index); });

TEST_P(AcceptTest, EachTargetTakesItsOwnKind)
{
    const AcceptCase& row = GetParam();
    Target(row.placement, row.fields);
    // Makes a new item at each call, so the first one is still in the target when the second is
    // dropped.
    const auto item = [&]() -> ItemDraggable& {
        return row.action ? With(row.action, row.actionFields) : Thing("thing", {8, -3});
    };
    EXPECT_EQ(Takes(item()), row.isTaken);
    EXPECT_EQ(Takes(item()), row.takesSecond);
}

TEST_F(TargetsTest, ALineKeepsItemsBetweenItsEndsAndCentresWiderOnes)
{
    Target("PlacementInLine", R"("width": 4,)");
    ItemDraggable& item = Thing("thing", {8, -3});
    Drop(item, {1.8f, 0});
    // A width of 4 around x = 0 ends at 2. An item reaching 0.5 to each side can go no further
    // than 1.5, so the drop at 1.8 is pulled back, and y becomes the placement's 1.
    EXPECT_EQ(Place(item), (Vec2{1.5f, 1}));
    // At 5 wide the item no longer fits into 4, so there is no valid range to clamp to and the
    // middle, 0, is expected wherever it is dropped.
    item.GetBoundsCollider()->GetBoxCollider().SetSize({5, 1});
    Drop(item, {1, 0});
    EXPECT_EQ(Place(item), (Vec2{0, 1}));
}

TEST_F(TargetsTest, APictureStaysWhollyOnItsWall)
{
    // The wall is the placement's own box, 4 by 3 around (0, 1), so it spans x from -2 to 2 and y
    // from -0.5 to 2.5.
    Target("PlacementOnWall", R"("placementArea": ".",)",
           R"("BoxCollider": {"size": [4, 3]}, "PlacementCollider": {},)");
    ItemDraggable& picture = With("ActionGetPlacedOnWall");
    Drop(picture, {-1.9f, 2.4f});
    const engine::Rect box = picture.GetBoundsCollider()->GetBoxCollider().Bounds();
    // The drop point is 0.1 from the left and top edges, so the picture has to move inwards. A
    // lower left corner at (-2, 1.5) leaves a height of 1 below the wall's top at 2.5.
    EXPECT_LT(Distance(box.min, {-2, 1.5f}), 0.001) << "in the upper left corner";
}

TEST_F(TargetsTest, AHangerTakesClothesByTheirHookPointAndIsNeverMirrored)
{
    ItemBase& hanger = Target("PlacementClothesHanger");
    // Mirrors the furniture, which would turn the placement's world scale negative unless the
    // placement makes up for it.
    hanger.GetTransform().SetLocalScale({-1, 1, 1});
    ItemDraggable& dress = With("ActionStylingItemGetHooked", kHangerOnly);
    Drop(dress, {});
    // The hook point, not the dress's origin, has to meet the placement: (0, 1) minus (0.25, 0.8)
    // gives (-0.25, 0.2).
    EXPECT_LT(Distance(Place(dress), {-0.25f, 0.2f}), 0.001);
    EXPECT_GT(hanger.GetObject().FindChild("Place")->GetTransform().WorldScale().x, 0);
}

TEST_F(TargetsTest, ACardIsTurnedAndResizedOnlyWhileItIsInTheSlot)
{
    Target("PlacementActionCreditCard", R"("cardOnPlacedRotation": [0, 0, 90], "cardDrawSize": [0.5, 0.3],)");
    // The sprite is Sliced so that it has a draw size of its own, apart from the transform's
    // scale. The test compares that size before, during and after the stay in the slot.
    ItemDraggable& card = Thing("card", {8, -3}, R"({"components": {
        "SpriteRenderer": {"fill": "Sliced", "size": [2, 1]}, "ActionCreditCardProvider": {"cardVisual": "."}}})");
    const auto& picture = *card.GetInChildren<engine::SpriteRenderer>();
    card.FindPlacementAtTargetPos({0, 5}, {}); // taken back before it has landed
    // No frame is run between the two calls, so the card is still on its way. Cancelling then must
    // leave the size at 2 by 1, as nothing has been applied that would need undoing.
    card.StopActivePlacementInteraction();
    Drop(card, {8, -3});
    EXPECT_EQ(picture.Size(), (Vec2{2, 1}));

    Drop(card, {});
    EXPECT_NEAR(picture.GetTransform().Angles().z, 90, 0.01);
    EXPECT_EQ(picture.Size(), (Vec2{0.5f, 0.3f}));
    EXPECT_TRUE(card.InteractionsDisabled());
    Drop(card, {8, -3});
    EXPECT_NEAR(picture.GetTransform().Angles().z, 0, 0.01);
    EXPECT_EQ(picture.Size(), (Vec2{2, 1}));
}

TEST_F(TargetsTest, TheFuelPumpChargesInAnOpenTankAndKeepsItOpen)
{
    // The station has to exist before the pump is placed, because the test reads the charging
    // state from it.
    const auto& station = engine::NewObject("Station").Add<FuelStationController>();
    ItemBase& tank = Target("PlacementFuelPump", R"("placeSpot": ".", "clickActionStateChanger": ".",)",
                            R"("ClickActionStateChanger": {},)");
    auto& flap = *tank.GetInChildren<ClickActionStateChanger>();
    ItemDraggable& pump = With("ActionFuelPumpPlacement", R"("PlaceSpot": ".")");
    // The flap starts shut, and the same pump that is refused here is accepted after one click on
    // the flap.
    EXPECT_FALSE(Takes(pump));

    flap.HandleClick();
    ASSERT_TRUE(Takes(pump));
    // The height follows the pump's PlaceSpot, 1 - 0.8 = 0.2, while x is expected at the
    // placement's own 0.
    EXPECT_LT(Distance(Place(pump), {0, 0.2f}), 0.001);
    EXPECT_TRUE(station.IsCharging());
    // The flap is blocked as long as the pump is in, so a click can't shut the tank on it. Taking
    // the pump out has to lift the block again.
    EXPECT_TRUE(flap.BlockInteraction);
    Drop(pump, {8, -3});
    EXPECT_FALSE(station.IsCharging());
    EXPECT_FALSE(flap.BlockInteraction);
}

TEST_F(TargetsTest, AnIVStandTakesOnlyItsOwnConnector)
{
    Target("PlacementIVConnector", R"("placeSpot": ".", "bagController": ".",)",
           R"("SavableStaticItem": {"id": "DripLeft"}, "IVBagController": {"savableItem": "."},)");
    ItemDraggable& line = With("IVBagConnector");
    auto& connector = *line.GetActionOfType<IVBagConnector>();
    // The same line is tried three times: with no bag ID loaded, with another stand's, and with
    // the ID of this stand's SavableStaticItem. The last alone is a match.
    EXPECT_FALSE(Takes(line));
    connector.LoadComponentDataFromJSON(R"({"bagID":"DripRight"})");
    EXPECT_FALSE(Takes(line));
    connector.LoadComponentDataFromJSON(R"({"bagID":"DripLeft"})");
    EXPECT_TRUE(Takes(line));
}

TEST_F(TargetsTest, ThePackingAreaDropsALoadUnlessTheItemBlocksPacking)
{
    Target("PlacementPackingArea", kSpot);
    for (const bool blocks : {false, true}) {
        ItemDraggable& tray =
            Thing("tray", {8, -3}, Top(2) + (blocks ? R"(, {"components": {"ActionBlockPacking": {}}})" : ""));
        ItemDraggable& cup = Thing("cup", {8, -3});
        On(tray).AddItem(cup);
        EXPECT_TRUE(Takes(tray));
        // An empty name means that the cup is in no container. The tray is taken in both rounds,
        // and the blocking action decides only whether its load stays on it.
        EXPECT_EQ(Whereabouts(cup), blocks ? "tray" : "");
        // Clears the spot, which holds one item at a time, before the next round drops its own
        // tray.
        Drop(tray, {-8, -3});
    }
}
