/*
 * Checks which items a placement accepts, what happens to the load of an item that is put down,
 * and which positions a spawn area yields. The scenes are assembled from JSON fragments for
 * tables, trays and things, with the rule under test written into the placement's fields. A test
 * either asks the placement directly through CanInteractWith or drops an item and reads
 * Whereabouts, which gives the holder's name or an empty text. Loads are put on trays with
 * AddItem, so the drop that follows is the step being tested.
 */
#include "engine/physics/BoxCollider.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/SpawnAreaInfo.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;

/// Which items a placement accepts, and what happens to an item placed there.
class RulesTest : public TableStage {
protected:
    // The item type alone makes this thing an avatar. No age is set, but placements that allow
    // "Adult" do accept it, as the sledge below does.
    static ItemDraggable& Person(Vec2 at) { return Thing("person", at, "", R"("ItemDraggable.ItemType": "Avatar")"); }
};

TEST_F(RulesTest, PlacementRulesFilterByTypeAgeAndCount)
{
    // The path leads from the placement to the sibling object named Seven, whose mapper matches
    // variations of main ID 7.
    const std::string seven = R"("../../Seven")";
    // A rule is either empty or starts with a comma, because it is appended directly behind
    // "useBounce": true in the placement's fields.
    struct Case {
        std::string rule;
        const char* type;
        bool isTaken;
    };
    // Two cases are easy to misread: a placement without rules still refuses avatars, and
    // allowOnlyByType without a list of types lets a pet in. A maxCount of 0 turns away even the
    // first item.
    for (const Case& c : {
             Case{"", "Default", true},
             Case{"", "Avatar", false},
             Case{R"(, "allowAddAvatarOfType": "Adult|Baby")", "Avatar", true},
             Case{R"(, "allowAddAvatarOfType": "Toddler")", "Avatar", false},
             Case{R"(, "allowAddAvatarOfType": "Adult", "blockNonAvatar": true)", "Default", false},
             Case{R"(, "limitItemCount": true, "maxCount": 0)", "Default", false},
             Case{R"(, "blockByType": true, "blockTypes": ["PackagedFood"])", "PackagedFood", false},
             Case{R"(, "blockByType": true, "blockTypes": ["PackagedFood"])", "Pet", true},
             Case{R"(, "allowOnlyByType": true, "allowTypes": ["PackagedFood"])", "Pet", false},
             Case{R"(, "allowOnlyByType": true)", "Pet", true},
             Case{R"(, "allowOnlySpecificItems": true, "allowedItemsMapper": )" + seven, "PackagedFood", true},
             Case{R"(, "allowOnlySpecificItems": true, "allowedItemsMapper": )" + seven, "Pet", false},
             Case{R"(, "blockSpecificItems": true, "blockedItemsMapper": )" + seven, "PackagedFood", false},
         }) {
        ItemBase& table = Table("table", {},
                                Top(4, "", R"("useBounce": true)" + c.rule) +
                                    R"(, {"name": "Seven", "components": {"ItemIDMapperContainer": {
                                                      "allowedItems": [{"allowType": "AllowVariation", "mainID": 7}]}}})");
        ItemDraggable& item = Thing("item", {}, "", fmt::format(R"("ItemDraggable.ItemType": "{}")", c.type));
        // Packaged food gets main ID 7 and the other types get 8. The type of a case therefore
        // also decides whether the item matches the mapper.
        Field<int>(item.GetItemID(), "mainId") = std::string_view(c.type) == "PackagedFood" ? 7 : 8;
        EXPECT_EQ(table.GetActionOfType<PlacementWithinArea>()->CanInteractWith(item), c.isTaken)
            << c.rule << " " << c.type;
        // The next case builds a table and an item with the same names at the same place, so both
        // have to be gone at once.
        DestroyNow(item.GetObject());
        DestroyNow(table.GetObject());
    }
}

TEST_F(RulesTest, NothingIsPutIntoItself)
{
    ItemDraggable& tray = Thing("tray", {}, Top(2));
    ItemDraggable& plate = Thing("plate", {5, 0}, Top(2));
    // The plate may take the tray while the two are apart. Once the plate is in the tray, the same
    // question must be denied, as each would otherwise contain the other.
    EXPECT_TRUE(plate.GetActionOfType<PlacementWithinArea>()->CanInteractWith(tray));
    On(tray).AddItem(plate);
    EXPECT_FALSE(plate.GetActionOfType<PlacementWithinArea>()->CanInteractWith(tray));
}

TEST_F(RulesTest, ATrayDropsTheItemsThatItsTargetRefuses)
{
    // The ban on pets applies to the tray's load as well. The tray goes in with the milk still on
    // it, while the cat is left without a holder.
    Table("fridge", {}, Top(4, "", R"("overlapBounds": "FullBounds", "blockByType": true, "blockTypes": ["Pet"])"));
    ItemDraggable& tray = Thing("tray", {6, 0}, Top(2));
    ItemDraggable& cat = Thing("cat", {6, 0}, "", R"("ItemDraggable.ItemType": "Pet")");
    ItemDraggable& milk = Thing("milk", {6, 0});
    On(tray).AddItem(cat);
    On(tray).AddItem(milk);
    Drop(tray, {0, 0.7f});
    EXPECT_EQ(Whereabouts(tray), "fridge");
    EXPECT_EQ(Whereabouts(milk), "tray");
    EXPECT_EQ(Whereabouts(cat), "");
}

TEST_F(RulesTest, WhatAMachineRefusesDoesNotGetInOnATray)
{
    Table("machine", {},
          Top(4, R"("useSizeLimit": true, "sizeLimit": [3, 1.5])",
              R"("overlapBounds": "FullBounds", "limitsStacks": true, "blockByType": true, "blockTypes": ["Pet"])"));
    ItemDraggable& tray = Thing("tray", {6, 0}, Top(2));
    // The box is 2 high and the machine's limit is 1.5, so the umbrella is too tall. The offset of
    // 1 puts the lower edge of the box at the item's origin.
    const std::string tall = R"("Bounds/BoxCollider.size": [1, 2], "Bounds/BoxCollider.offset": [0, 1])";
    ItemDraggable& umbrella = Thing("umbrella", {6, 0}, "", tall);
    On(tray).AddItem(umbrella);
    Drop(tray, {0, 0.7f});
    EXPECT_EQ(Whereabouts(tray), "machine");
    EXPECT_EQ(Whereabouts(umbrella), "") << "it went in with the tray";

    // The tray now stands in the machine and could receive things itself. The umbrella and the cat
    // must not get in that way either, while the cup, which breaks no rule, lands on the tray and
    // shows that the tray can be reached.
    Drop(umbrella, {0, 1});
    EXPECT_EQ(Whereabouts(umbrella), "");
    ItemDraggable& cat = Thing("cat", {6, 0}, "", R"("ItemDraggable.ItemType": "Pet")");
    Drop(cat, {0, 1});
    EXPECT_EQ(Whereabouts(cat), "");
    ItemDraggable& cup = Thing("cup", {6, 0});
    Drop(cup, {0, 1});
    EXPECT_EQ(Whereabouts(cup), "tray");
}

TEST_F(RulesTest, AvatarsGetOffAnItemThatIsPlaced)
{
    Table("table", {});
    ItemDraggable& sledge = Thing("sledge", {6, 0},
                                  Top(2, "", R"("overlapBounds": "FullBounds", "allowAddAvatarOfType": "Adult")") +
                                      R"(, {"name": "Seats", "components": {
                                          "ActionOnPlaceDropAvatar": {"containers": ["../Top/Items"]}}})");
    ItemDraggable& rider = Person({6, 0});
    On(sledge).AddItem(rider);
    // The floor is the counterexample: being put down there leaves the rider seated. On the table
    // the rider has to get off, and the sledge then refuses a rider whom the same placement held
    // before.
    Drop(sledge, {6, -3}); // the floor takes both
    EXPECT_EQ(Whereabouts(rider), "sledge");
    Drop(sledge, {0, 0.7f});
    EXPECT_EQ(Whereabouts(sledge), "table");
    EXPECT_EQ(Whereabouts(rider), "");
    EXPECT_FALSE(sledge.GetActionOfType<PlacementWithinArea>()->CanInteractWith(rider));
}

TEST_F(RulesTest, APlacementCanStandAnItemUpright)
{
    Table("stand", {}, Top(4, "", R"("overlapBounds": "FullBounds", "placementRotation": "Vertical")"));
    // The two sizes show which way the board is turned: 2 by 1 lying and 1 by 2 upright. While it
    // stands upright, its top accepts no cup.
    ItemDraggable& board = Thing("board", {6, 0}, Top(2) + R"(, {"name": "Turn", "components": {"ActionFullyRotate": {
        "horizontalRotation": {"BoundsSize": [2, 1]}, "verticalRotation": {"BoundsSize": [1, 2]}}}})");
    ItemDraggable& cup = Thing("cup", {});
    const engine::BoxCollider& bounds = board.GetBoundsCollider()->GetBoxCollider();
    EXPECT_EQ(bounds.Size(), (Vec2{2, 1}));
    Drop(board, {0, 0.7f});
    EXPECT_EQ(bounds.Size(), (Vec2{1, 2}));
    EXPECT_FALSE(board.GetActionOfType<PlacementWithinArea>()->CanInteractWith(cup));

    // The final size of 2 by 1 also depends on this step: the board was upright, so putting it on
    // the floor must have laid it flat again before the cup was added.
    Drop(board, {6, -3});
    On(board).AddItem(cup); // a loaded board is not rotated
    Drop(board, {0, 0.7f});
    EXPECT_EQ(bounds.Size(), (Vec2{2, 1}));
}

TEST_F(RulesTest, EachSpawnAreaTypeGivesPositionsInsideIt)
{
    // The corners are given crosswise: low has the larger x (1 against -1) and high the larger y
    // (4 against 2). The custom area must sort each axis by itself to yield the rectangle from
    // (-1, 2) to (1, 4).
    engine::Object& low = Make(R"({"position": [1, 2, 7]})");
    engine::Object& high = Make(R"({"position": [-1, 4, 7]})");
    SpawnAreaInfo area;
    const auto in = [&](SpawnAreaType type) {
        Field<SpawnAreaType>(area, "spawnAreaType") = type;
        return area.GetPos({3, 4, 5});
    };
    Field<engine::Ref<engine::Object>>(area, "spawnSpecificPos") = low;
    Field<std::vector<CustomArea>>(area, "customAreas") = {{low, high}};
    // The default type keeps x and y of the given position but sets z from 5 to 0. A specific
    // position is taken over whole, including its z of 7.
    EXPECT_EQ(in(SpawnAreaType::Default), (Vec3{3, 4, 0}));
    EXPECT_EQ(in(SpawnAreaType::SpecificPos), (Vec3{1, 2, 7}));
    // These two types pick varying positions, so a hundred draws check the bounds instead of one
    // exact value: at most 2 from the given point, or inside the rectangle with z at 0.
    for (int i = 0; i < 100; ++i) {
        EXPECT_LE(Distance(in(SpawnAreaType::SpawnRadius), Vec3{3, 4, 0}), 2);
        const Vec3 place = in(SpawnAreaType::CustomAreas);
        EXPECT_TRUE((engine::Rect{{-1, 2}, {1, 4}}.Contains(place.XY())) && place.z == 0);
    }
}
