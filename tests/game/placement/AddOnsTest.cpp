/*
 * Puts one extra component at a time on a table, or on an item that can hold others, and checks
 * what it does to the things placed there: destroying, replacing, sorting, masking or disabling
 * them, or changing bounds and depth. The components are described in JSON and find the container
 * through relative paths. Items then arrive by a simulated drag, by a placement request or by a
 * direct call to the container, because a component has to react in the same way to each route.
 * Several tests also take the item away again and check that the effect is undone.
 */
#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/TransformExtensions.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/effects/ItemReplaceContainer.h"
#include "game/saving/SavableItemsManager.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;
using engine::Ref;

namespace {

class AddOnsTest : public TableStage {
protected:
    /// A table at the origin whose top is at y 0.5. The components stand beside it.
    static ItemBase& TableWith(const std::string& components, const std::string& top = Top(4))
    {
        // AddOn becomes a sibling of Top, which is why the components reach the table's container
        // as "../Top/Items".
        ItemBase& table = Table("table", {0, 0}, top + R"(, {"name": "AddOn", "components": {)" + components + "}}");
        Frames(1);
        return table;
    }
    // Slightly above the surface at 0.5, so that an item let go here comes to rest on it.
    static constexpr Vec2 kOnTop{0, 0.6f};
    static constexpr Vec2 kFloor{7, -3};
};

} // namespace

TEST_F(AddOnsTest, AnItemDestroyedOnArrivalGetsNoFlightAndNoPlacedEvents)
{
    ItemBase& table = TableWith(R"("DestroyOnPlacement": {"placementContainer": "../Top/Items"})");
    int placed = 0;
    On(table).OnItemPlacedToChain.Add(&table, [&](ItemBase&) { ++placed; });
    // Held by Ref because the tray is going to be destroyed: a Ref can be tested afterwards, while
    // a plain reference would dangle.
    const Ref<ItemDraggable> tray = Thing("tray", kFloor, Top(2));
    ItemDraggable& cup = Thing("cup", kFloor);
    On(*tray).AddItem(cup);
    // The table reaches from -2 to 2, so a cup 3 units from the middle of the tray has no surface
    // under it once the tray is gone.
    TransformExtensions::SetLocalPosition(cup.GetTransform(), {3, 0, 0}); // falls beside the table

    tray->FindPlacementAtTargetPos({0, 4}, kOnTop);
    // An empty target right after the request shows that no flight was begun.
    EXPECT_FALSE(tray->PlacementTargetPos);
    Frames(60);
    EXPECT_FALSE(tray);
    EXPECT_EQ(Whereabouts(cup), "");

    // Adding directly skips the search for a placement, and the item must still be destroyed
    // without a placed event being sent.
    On(table).AddItem(cup);
    EXPECT_TRUE(cup.IsBeingDestroyed());
    EXPECT_EQ(placed, 0);
}

TEST_F(AddOnsTest, AMovingDestroyerTakesWhatIsStillInItAtTheEnd)
{
    TableWith(R"("PositionRecorder": {"animationDuration": 3, "ignoreTimeAdjustments": true},
        "DestroyOnPlacement": {"placementContainer": "../Top/Items", "objectMoveAnim": "."})");
    // All three are on the table while the destroyer's animation runs. Destruction waits for its
    // end, which leaves time to drag one of them away.
    const Ref<ItemDraggable> things[] = {Thing("a", kFloor), Thing("b", kFloor), Thing("rescued", kFloor)};
    for (const Ref<ItemDraggable>& thing : things)
        thing->FindPlacementAtTargetPos(kOnTop, kOnTop);
    Frames(30);
    Drop(*things[2], kFloor);
    Frames(60);
    EXPECT_FALSE(things[0]);
    EXPECT_FALSE(things[1]);
    EXPECT_TRUE(things[2]);
}

TEST_F(AddOnsTest, AMatchingItemIsReplacedOnceEvenWhenItsReplacementMatches)
{
    // The replacement has the same allowed type as the item it replaces. If the copy were checked
    // like any other arrival, it would be replaced in turn without end.
    ItemBase& table = TableWith(R"("ItemReplaceContainer": {
        "container": "../Top/Items", "allowItemByTypes": true, "allowedItemTypes": ["PackagedFood"]})");
    const std::string packaged = R"("ItemDraggable.ItemType": "PackagedFood")";
    Field<Ref<ItemDraggable>>(*table.GetInChildren<ItemReplaceContainer>(), "replacementPrefab") =
        Thing("toast", kFloor, "", packaged);
    const Ref<ItemDraggable> bread = Thing("bread", kFloor, "", packaged);
    Drop(Thing("shoe", kFloor), kOnTop);
    Drop(*bread, kOnTop);
    EXPECT_FALSE(bread);
    // The shoe is not of the allowed type and stays first; the bread's place is taken by exactly
    // one copy.
    ASSERT_EQ(On(table).GetItemsCount(), 2);
    EXPECT_EQ(On(table).GetItems()[0]->Name(), "shoe");
    EXPECT_EQ(On(table).GetItems()[1]->Name(), "toast (copy)");
}

TEST_F(AddOnsTest, GlobalOrderForgetsAnItemThatLeavesInMidFlight)
{
    SavableItemsManager::OnItemsLoaded().Invoke();
    TableWith(R"("GlobalSortOrderController": {"itemsContainer": "../Top/Items"})");
    Table("other", {-6, 0}, Top(2));
    ItemDraggable& cup = Thing("cup", kFloor);
    cup.FindPlacementAtTargetPos({0, 5}, kOnTop);
    // Ends the flight before the cup arrives. The controller of the first table must let go of it
    // here, or it would go on setting the depth of a cup that now stands on another table.
    cup.StopActivePlacementInteraction();
    // Six units to the left of kOnTop is (-6, 0.6), just above the top of the other table.
    Drop(cup, kOnTop - Vec2{6, 0});
    ASSERT_EQ(Whereabouts(cup), "other");
    const float depth = cup.GetTransform().Position().z;
    EXPECT_NEAR(depth, On(*cup.GetParentContainer()->SelfItem()).GetTransform().Position().z, 0.001);

    ItemBase& raised = Table("raised", {0, 3}, Top(4) + R"(, {"position": [0, 0.5], "components": {
        "GlobalSortOrderController": {"itemsContainer": "../Top/Items"}}})");
    Frames(1);
    Drop(cup, Place(raised) + kOnTop);
    // The raised table stands at y 3 and its top is 0.5 higher, so the cup rests at 3.5 although
    // it was let go at 3.6.
    EXPECT_EQ(cup.GetOrderController()->GetSortingOrder(), OrderController::GetSortingOrderAtY(3.5f));
}

TEST_F(AddOnsTest, ContentsSortByThemselvesExceptWhileTheirOwnerIsCarried)
{
    ItemDraggable& rug = Thing("rug", {0, -3}, Top(4) + R"(, {"components": {"OverrideContainerSort": {
        "selfItem": "..", "selfDragController": "..", "container": "../Top/Items"}}})");
    ItemDraggable& cup = Thing("cup", kFloor);
    const engine::SortingGroup& group = *cup.Get<engine::SortingGroup>();
    Frames(1);
    Drop(cup, {1.5f, -2.4f});
    EXPECT_TRUE(group.SortsAtRoot());
    // The top of the rug is at -3 + 0.5 = -2.5, and the order is that height times -100, so 250.
    // Lower things get higher orders and are drawn in front.
    EXPECT_EQ(group.Order(), 250);

    // The cup covers x 1 to 2, so a press at x 0 takes hold of the rug and not of its content.
    Down({0, -2.8f});
    Frames(20);
    ASSERT_TRUE(rug.IsDragging());
    // While the rug is carried its content has to sort within it; with an order of its own the cup
    // could be drawn apart from the rug.
    EXPECT_FALSE(group.SortsAtRoot());
    Up({0, -2.8f});
    Frames(60);
    EXPECT_TRUE(group.SortsAtRoot());
    Drop(cup, kFloor);
    EXPECT_FALSE(group.SortsAtRoot());
}

TEST_F(AddOnsTest, MaskAndDisablingLastAsLongAsTheItemStays)
{
    ItemBase& table = TableWith(R"("DisableItemOverlapController": {"container": "../Top/Items"},
        "MaskOnPlacementController": {"container": "../Top/Items", "maskInteractionType": "Inside", "maskObject": "../Mask"})",
                                Top(4) + R"(, {"name": "Mask"})");
    const engine::Object& mask = *table.GetObject().FindChild("Mask");
    ItemDraggable& cup = Thing("cup", kFloor, R"({"components": {"SpriteRenderer": {}}})");
    auto& picture = *cup.GetInChildren<engine::SpriteRenderer>();
    // The picture is registered before the drop, so that the item's renderers are known when the
    // mask setting is applied and taken back.
    cup.GetObject().Add<ItemSpriteRenderersOriginal>().TryAddRenderer(&picture);
    EXPECT_FALSE(mask.IsActive());

    Drop(cup, kOnTop);
    EXPECT_EQ(picture.GetMaskMode(), engine::MaskMode::Inside);
    EXPECT_TRUE(mask.IsActive());
    EXPECT_TRUE(cup.InteractionsDisabled());

    // Removing the cup must undo all three effects, including the mask object, which is active
    // only while something is in the container.
    On(table).RemoveItem(cup);
    EXPECT_EQ(picture.GetMaskMode(), engine::MaskMode::None);
    EXPECT_FALSE(mask.IsActive());
    EXPECT_FALSE(cup.InteractionsDisabled());
}

TEST_F(AddOnsTest, SecondBoundsFollowTheRotationsThatTheyKnow)
{
    ItemDraggable& bottle = Thing("bottle", kFloor, R"({"name": "Turn", "components": {"ActionFullyRotate": {}}},
        {"name": "Neck", "components": {"BoxCollider": {}, "BoundsCollider": {}, "ActionFullyRotateAdditionalBounds": {
            "additionalBounds": ".", "actionFullyRotate": "../Turn", "additionalBoundInfo": [["Vertical", [0.5, 2], [0, 3]]]}}})");
    const auto& neck = *bottle.GetObject().FindChild("Neck")->Get<BoundsCollider>();
    // Only Vertical has an entry. Horizontal comes second and finds none, so the neck must keep
    // the size that Vertical gave it.
    for (const ItemRotation rotation : {ItemRotation::Vertical, ItemRotation::Horizontal}) {
        bottle.GetActionOfType<ActionFullyRotate>()->SetRotation(rotation, false);
        EXPECT_EQ(neck.GetSize(false), (Vec2{0.5f, 2}));
    }
}

TEST_F(AddOnsTest, ObjectsChangeTheirDepthAsABoxOpensAndCloses)
{
    const engine::Object& addOn = *TableWith(R"("ClickClosableContainerBox": {}, "ChangeClosableContainerOffset": {
        "gameObjectsToOffset": ".", "openedOffset": 2, "closedOffset": -1})")
                                       .GetObject()
                                       .FindChild("AddOn");
    // The container counts as open from the start: the opened offset is in place before anything
    // was clicked.
    EXPECT_EQ(addOn.GetTransform().LocalPosition().z, 2);
    addOn.Get<ClickClosableContainerBase>()->OnClose();
    EXPECT_EQ(addOn.GetTransform().LocalPosition().z, -1);
}
