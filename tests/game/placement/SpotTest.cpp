/*
 * Checks placements that put an item at a fixed point: single spots, stacks, blocks that snap
 * together and racks with one point per item. Spot and Block build the JSON for the objects, and
 * Drop lets an item go near a target, usually a little off, so that the final position shows the
 * snapping. Whereabouts then names the holder, with an empty text for none. Several tests go on to
 * remove an item, because a spot must be usable again afterwards.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/SortingGroup.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/placements/PlacementSnap.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementStackable.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;

namespace {

class SpotTest : public TableStage {
protected:
    // Builds three siblings: an area of 3 by 3 that notices items, the container that holds them,
    // and the spot, one unit above the parent's origin, with the placement of the given type.
    // Extra fields have to start with a comma, as they follow the last fixed field. Doubled braces
    // are literal ones for fmt.
    static std::string Spot(const std::string& type, const std::string& fields)
    {
        return fmt::format(R"({{"name": "Near", "layer": "Overlap", "tag": "Overlap", "components": {{
                "BoxCollider": {{"size": [3, 3]}}, "OverlapCollider": {{}}, "OverlapInteraction": {{}}}}}},
            {{"name": "Items", "components": {{"ItemsContainer": {{"itemsParent": "."}}}}}},
            {{"name": "Spot", "position": [0, 1], "components": {{"{}": {{
                "placeSpot": ".", "objectContainer": "../Items"{}}}}}}})",
                           type, fields);
    }
    /// A block with a snap placement at each end.
    static ItemDraggable& Block(const char* name, Vec2 at)
    {
        // Each end has a container of its own and an interaction limited to its own placement, so
        // that the left and the right side accept neighbours independently.
        const auto end = [](const char* side, float x) {
            return fmt::format(
                R"({{"name": "{0}", "position": [{1}, 0], "layer": "Overlap", "tag": "Overlap", "components": {{
                    "BoxCollider": {{"size": [1, 1], "isTrigger": true}}, "OverlapCollider": {{}},
                    "OverlapInteraction": {{"useSpecificActions": true, "specificActions": "."}},
                    "PlacementSnap": {{"objectContainer": "Items", "overlapBounds": "AnyTouch"}}}},
                "children": [{{"name": "Items", "components": {{"ItemsContainer": {{"itemsParent": "."}}}}}}]}})",
                side, x);
        };
        ItemDraggable& block = Thing(name, at, end("Left", -1) + "," + end("Right", 1));
        // The bounds are widened to 2 by 1, so the block reaches from its centre to the two ends
        // at -1 and 1.
        block.GetBoundsCollider()->GetBoxCollider().SetSize({2, 1});
        return block;
    }
};

} // namespace

TEST_F(SpotTest, ANewItemReplacesTheOldOne)
{
    Table("stand", {0, 0}, Spot("PlacementSpecificSpot", R"(, "allowOnlyOne": true, "replaceExistingItem": true)"));
    ItemDraggable& old = Thing("old", {}, Top(2));
    ItemDraggable& tray = Thing("tray", {}, Top(2));
    Drop(old, {0.3f, 0});
    ASSERT_EQ(Whereabouts(old), "stand");
    auto& spot = *old.GetParentContainer()->SelfItem()->GetActionOfType<PlacementSpecificSpot>();
    // The spot must say yes although it is occupied, since the old item would be replaced. Asking
    // alone must not throw that item out yet; the drop does that.
    EXPECT_TRUE(spot.CanInteractWith(tray));
    EXPECT_EQ(Whereabouts(old), "stand"); // the query has no side effects

    Drop(tray, {0, 0.5f});
    EXPECT_EQ(Whereabouts(tray), "stand");
    EXPECT_EQ(Place(tray), (Vec2{0, 1}));
    EXPECT_EQ(Whereabouts(old), "");
}

TEST_F(SpotTest, AnOccupiedSpotRefusesOtherItems)
{
    // Without replaceExistingItem the first item stays and the second, dropped at the same point,
    // is turned away.
    Table("stand", {0, 0}, Spot("PlacementSpecificSpot", R"(, "allowOnlyOne": true)"));
    ItemDraggable& first = Thing("first", {});
    ItemDraggable& second = Thing("second", {});
    Drop(first, {});
    Drop(second, {});
    EXPECT_EQ(Whereabouts(first), "stand");
    EXPECT_EQ(Whereabouts(second), "");
}

TEST_F(SpotTest, AnItemDropsItsStackAndIsDisabledUntilItLeaves)
{
    Table("press", {0, 0}, Spot("PlacementWithoutStacks", ""));
    ItemDraggable& tray = Thing("tray", {5, 0}, Top(2));
    ItemDraggable& cup = Thing("cup", {5, 0});
    On(tray).AddItem(cup);
    Drop(tray, {});
    EXPECT_EQ(Whereabouts(tray), "press");
    EXPECT_EQ(Whereabouts(cup), "");
    EXPECT_TRUE(tray.InteractionsDisabled());
    // The tray is taken straight out of the container, without a drag. Leaving must enable it
    // again, or nobody could use it afterwards.
    tray.GetParentContainer()->RemoveItem(tray);
    EXPECT_FALSE(tray.InteractionsDisabled());
}

TEST_F(SpotTest, StacksGrowUpwards)
{
    ItemDraggable* cups[] = {&Thing("a", {}, Spot("PlacementStackable", "")),
                             &Thing("b", {5, 0}, Spot("PlacementStackable", "")),
                             &Thing("c", {-5, 0}, Spot("PlacementStackable", ""))};
    Drop(*cups[1], {0, 0.5f});
    ASSERT_EQ(Whereabouts(*cups[1]), "a");
    // The first cup already carries the second, so it refuses a third. Dropped at a height of 1.5,
    // that one lands on the second cup instead, and the heights become 0, 1 and 2.
    EXPECT_FALSE(cups[0]->GetActionOfType<PlacementStackable>()->CanInteractWith(*cups[2]));
    Drop(*cups[2], {0, 1.5f});
    EXPECT_EQ(Whereabouts(*cups[2]), "b");
    EXPECT_EQ(Place(*cups[2]), (Vec2{0, 2}));
    // Asked at the bottom, the search for the top has to follow the whole stack and not stop at
    // the next cup.
    EXPECT_EQ(cups[0]->GetActionOfType<PlacementStackable>()->GetTopStackItem(), cups[2]);
}

TEST_F(SpotTest, BlocksJoinSideBySide)
{
    ItemDraggable& block = Block("block", {4, 1});
    ItemDraggable& other = Block("other", {-5, 0});
    // The block's centre is at 4 and both blocks are 2 wide, so the neighbour snaps from 6.2 to 6.
    // It sits 0.01 lower, while one on the left sits 0.01 higher, as the third block shows.
    Drop(other, {6.2f, 1});
    EXPECT_EQ(Whereabouts(other), "block");
    EXPECT_EQ(Place(other), (Vec2{6, 0.99f}));
    EXPECT_FALSE(other.Get<engine::SortingGroup>()->IsEnabled()); // drawn as one

    ItemDraggable& third = Block("third", {-5, 0});
    // The free right end of the second block would put a neighbour at 8, but that block is itself
    // attached and refuses. The left end of the first one still accepts, and 1.8 becomes 2.
    Drop(third, {8.3f, 1}); // only the root block accepts neighbours
    EXPECT_EQ(Whereabouts(third), "");
    Drop(third, {1.8f, 1});
    EXPECT_EQ(Place(third), (Vec2{2, 1.01f}));

    // Once detached, the block has its own sorting group back. Switching the first block off and
    // on must not break the joining, so the same drop has to work again.
    Drop(other, {-5, -3});
    EXPECT_TRUE(other.Get<engine::SortingGroup>()->IsEnabled());
    block.GetObject().SetActive(false);
    block.GetObject().SetActive(true);
    Drop(other, {6.2f, 1});
    EXPECT_FALSE(other.Get<engine::SortingGroup>()->IsEnabled());
}

TEST_F(SpotTest, EachAcceptedItemGetsItsOwnPoint)
{
    Table("rack", {0, 0}, R"({"name": "Near", "layer": "Overlap", "tag": "Overlap", "components": {
            "BoxCollider": {"size": [6, 6]}, "OverlapCollider": {}, "OverlapInteraction": {}}},
        {"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}},
        {"name": "Left", "position": [-2, 1]}, {"name": "Right", "position": [2, 1]},
        {"name": "Spots", "components": {
            "ItemIDMapperContainer": {"allowedItems": [{"allowType": "AllowVariation", "mainID": 7}]},
            "PlacementSpecificItem": {"objectContainer": "../Items", "allowedItems": ".",
                "placePositions": [["../Left"], ["../Right"]]}}})");
    ItemDraggable* skis[] = {&Thing("a", {}), &Thing("b", {}), &Thing("c", {}), &Thing("fish", {})};
    for (ItemDraggable* ski : {skis[0], skis[1], skis[2]})
        Field<int>(ski->GetItemID(), "mainId") = 7;
    // The fish goes first and is refused, because its main ID was not set to 7. From 0.5 the right
    // point is 1.5 away horizontally and the left one 2.5, so the first ski goes right, the second
    // takes the remaining left point and the third finds none.
    for (ItemDraggable* thing : {skis[3], skis[0], skis[1], skis[2]})
        Drop(*thing, {0.5f, 0});
    EXPECT_EQ(Whereabouts(*skis[3]), "");
    EXPECT_EQ(Place(*skis[0]), (Vec2{2, 1}));
    EXPECT_EQ(Place(*skis[1]), (Vec2{-2, 1}));
    EXPECT_EQ(Whereabouts(*skis[2]), "");

    // Taking the first ski away must free its point, which the third then gets.
    Drop(*skis[0], {0, -5});
    Drop(*skis[2], {0.5f, 0});
    EXPECT_EQ(Place(*skis[2]), (Vec2{2, 1}));
}
