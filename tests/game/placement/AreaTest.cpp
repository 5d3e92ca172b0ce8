/*
 * Checks where an item comes to rest once a surface has accepted it: shifted inside the edges,
 * beside other items, stacked on an equal plate, sunk into a box or fitted into an outline. Each
 * test builds its surface from JSON, lets an item go at a chosen point and compares the resting
 * place or the planned target with a position worked out from the sizes. An item's position is the
 * middle of its base, so half its width counts towards each side and its whole height lies above.
 */
#include "engine/physics/BoxCollider.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;

namespace {

class AreaTest : public TableStage {
protected:
    // The size is changed after the item is made, so it has to be set before the item is dropped
    // for the placement to see it.
    static ItemDraggable& Wide(float width)
    {
        ItemDraggable& item = Thing("thing", {});
        item.GetBoundsCollider()->GetBoxCollider().SetSize({width, 1});
        return item;
    }
};

} // namespace

TEST_F(AreaTest, AnItemIsShiftedJustEnoughToLieInside)
{
    const std::string wider = R"("overlapBounds": "AnyTouch", "allowWiderItems": true, "allowWiderMaxWidth": 6)";
    Table("table", {10, 0}, Top(4, "", wider));
    struct Case {
        float width;
        float x;
        float lands;
    };
    // The surface reaches from 8 to 12. An item 1 wide must have its middle between 8.5 and 11.5,
    // so 11.8 and 8.1 are moved to those limits and 10.3 stays. The item 5 wide cannot fit, but is
    // within the allowed width of 6 and is centred at 10.
    for (const Case& c : {Case{1, 11.8f, 11.5f}, Case{1, 10.3f, 10.3f}, Case{1, 8.1f, 8.5f}, Case{5, 11, 10}}) {
        ItemDraggable& item = Wide(c.width);
        Drop(item, {c.x, 0.8f});
        EXPECT_EQ(Place(item), (Vec2{c.lands, 0.5f}));
        // Clears the surface, so that no earlier item can affect where the next one lands.
        item.DestroyItem(false, false);
        Frames(1);
    }
}

TEST_F(AreaTest, ItemsLetGoBeyondTheEndLieSideBySide)
{
    Table("table", {0, 0});
    // The end of the surface is at 2, so the first item is moved to 1.5. The next ones go half a
    // width further in each time, then into the middle of a gap: 1.25 lies between 1.0 and 1.5,
    // and 0.75 between 0.5 and 1.0.
    for (const float lands : {1.5f, 1.0f, 0.5f, 1.25f, 0.75f}) { // the last two in the gaps
        ItemDraggable& item = Wide(1);
        item.FindPlacementAtTargetPos({1.9f, 9}, {1.9f, 0.8f});
        Frames(2); // the others are still in flight
        // The planned target is compared because nothing has landed yet. Items in flight must
        // already count as occupying their targets, or all five would be sent to the same spot.
        EXPECT_NEAR(item.PlacementTargetPos.value().x, lands, 0.001f);
    }
}

TEST_F(AreaTest, AnIdenticalOrWiderItemTakesTheWholeSurface)
{
    const auto plate = [](float x) -> ItemDraggable& {
        ItemDraggable& made = Thing("plate", {x, 0}, Top(2, "", R"("overlapBounds": "FullBounds",
            "addSameItemInside": true, "sameItemPos": "..", "sameItemContainer": "../Items",
            "addWiderItems": true, "widerItemPos": "..", "widerItemContainer": "../Items")"));
        // Both plates get the same ID, which makes them identical items for the placement.
        Field<int>(made.GetItemID(), "mainId") = 13;
        return made;
    };
    ItemDraggable& below = plate(0);
    ItemDraggable& above = plate(5);
    ItemDraggable& cup = Thing("cup", {-5, 0});
    Drop(above, {0.4f, 0.7f});
    EXPECT_EQ(Place(above), (Vec2{0, 0.5f}));
    Drop(cup, {-0.4f, 0.55f});
    EXPECT_EQ(Whereabouts(cup), "plate");
    // Both plates have the same name, so the container is compared too: the cup must go to the
    // upper plate, as the lower one is covered.
    EXPECT_EQ(cup.GetParentContainer(), &On(above));
    Drop(cup, {0, -4});

    Drop(above, {5, -3});
    ItemDraggable& log = Wide(3);
    // The log is 3 wide on a plate of 2. It is accepted as a wider item and takes the whole
    // surface, so the cup that follows finds no room and ends on the floor.
    Drop(log, {0.2f, 0.7f});
    EXPECT_EQ(log.GetParentContainer(), &On(below));
    Drop(cup, {0.9f, 0.6f});
    EXPECT_EQ(Whereabouts(cup), "");
}

TEST_F(AreaTest, AnItemInABoxShowsAboveTheRim)
{
    const ItemBase& box =
        Table("box", {0, 0}, R"({"name": "Inside", "layer": "Overlap", "tag": "Overlap", "components": {
            "BoxCollider": {"size": [3, 2], "offset": [0, 1]}, "OverlapCollider": {}, "OverlapInteraction": {}}},
        {"name": "Area", "position": [0, 1], "components": {"BoxCollider": {"size": [3, 2]}, "PlacementCollider": {}}},
        {"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}},
        {"name": "Place", "components": {"PlacementWithinBox": {
            "placementArea": "../Area", "areaContainer": "../Items", "objectContainer": "../Items"}}})");
    ItemDraggable& coin = Thing("coin", {});
    Drop(coin, {0.5f, 1.7f});
    // The coin is 1 high and rests at 1.8, so 0.8 of it shows above the rim. The doll below is 3
    // high and rests at 0.2: it ends at 3.2, and 1.2 of 3 is 0.4.
    EXPECT_EQ(Place(coin), (Vec2{0.5f, 1.8f})); // most of it above the rim at 2
    ItemDraggable& doll =
        Thing("doll", {}, "", R"("Bounds/BoxCollider.size": [1, 3], "Bounds/BoxCollider.offset": [0, 1.5])");
    Drop(doll, {-0.5f, 1.7f});
    EXPECT_EQ(Place(doll), (Vec2{-0.5f, 0.2f})); // 0.4 of it

    coin.GetTransform().SetPosition({0.5f, 2.4f, 0}); // saved when the box was another
    doll.GetTransform().SetPosition({-0.5f, -2.8f, 0});
    // Called by hand to repeat what happens at the start: items found too high or too low in the
    // box are brought back to the heights that a drop would give them.
    box.GetActionOfType<PlacementWithinBox>()->Started();
    EXPECT_NEAR(Place(coin).y, 1.8f, 1e-4);
    EXPECT_NEAR(Place(doll).y, 0.2f, 1e-4);
}

TEST_F(AreaTest, AnItemLandsWhereTheOutlineIsWideEnough)
{
    // Makes one horizontal line of the outline from two end points at equal distances from its
    // middle. Doubled braces are literal ones for fmt.
    const auto line = [](const char* name, float y, float halfWidth) {
        return fmt::format(R"({{"name": "{0}", "position": [0, {1}], "components": {{
                "ShapeLine": {{"leftPoint": "Left", "rightPoint": "Right"}}}}, "children": [
                    {{"name": "Left", "position": [-{2}, 0]}}, {{"name": "Right", "position": [{2}, 0]}}]}})",
                           name, y, halfWidth);
    };
    Table("hill", {0, 0},
          R"({"name": "Inside", "layer": "Overlap", "tag": "Overlap", "components": {
            "BoxCollider": {"size": [9, 9]}, "OverlapCollider": {}, "OverlapInteraction": {}}},
        {"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}},
        {"name": "Place", "components": {"PlacementWithinCustomShape": {"customShape": "../Shape", "areaContainer": "../Items"}}},
        {"name": "Shape", "components": {"CustomShape": {"shapeLines": ["Foot", "Peak"]}}, "children": [)" +
              line("Foot", 0, 2) + "," + line("Peak", 2, 0.01f) + "]}");
    ItemDraggable& goat = Thing("goat", {});
    Drop(goat, {0.2f, 0.5f});
    EXPECT_EQ(Place(goat), (Vec2{0.2f, 0.5f}));
    Drop(goat, {0, 1.9f});
    // Half the width shrinks from 2 at the foot to 0.01 at the peak, 2 units higher. It is 0.5,
    // just enough for the goat, at 2 * 1.5 / 1.99, or about 1.508, hence the tolerance.
    EXPECT_NEAR(Place(goat).y, 1.5, 0.02); // where the shape is one unit wide
    Drop(goat, {3, 0});
    // At the foot the outline ends at x 2, so a goat 1 wide can have its middle no further out
    // than 1.5.
    EXPECT_NEAR(Place(goat).x, 1.5, 0.01);
    EXPECT_NEAR(Place(goat).y, 0, 0.01);
}
