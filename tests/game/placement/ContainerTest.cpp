/*
 * Checks the bookkeeping of item containers: which events they send and in which order, which
 * items they list, how they pass on disabled states and how they order what they hold. Events are
 * written to one shared list as text with the owner's name in front, and every look at the list
 * empties it, so each expectation covers only what happened since the previous one. Containers can
 * be nested, and a change deep inside must be reported by each container up to the outermost.
 */
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementCurves.h"
#include "tests/support/Table.h"

using engine::PerRun;
using testing::ElementsAre;
using namespace VidorudIvode;

namespace {

// The handlers write into the fixture through its pointer, so a followed container may send events
// only while the fixture exists.
class ContainerTest : public TableStage {
protected:
    /// Records all events of a container, prefixed with its owner's name.
    void Follow(ItemsContainer& container)
    {
        // The container must already belong to an item, as its name is read once, here.
        const std::string owner = container.SelfItem()->Name();
        const auto note = [this, owner](const char* what) {
            return [this, text = owner + " " + what](ItemBase&) { heard.push_back(text); };
        };
        // Two of the events pass an extra bool, so they need a handler of their own shape.
        const auto noteStart = [this, owner](const char* what) {
            return [this, text = owner + " " + what](ItemBase&, bool) { heard.push_back(text); };
        };
        container.OnItemPlacementStart.Add(&container, noteStart("start"));
        container.OnItemPlacementBeforeBounce.Add(&container, note("before bounce"));
        container.OnItemPlaced.Add(&container, note("placed"));
        container.OnItemPlacedViaSave.Add(&container, noteStart("placed via save"));
        container.OnItemPlacedToRootsChain.Add(&container, note("placed to root's chain"));
        container.OnItemPlacedToChain.Add(&container, note("placed to chain"));
        container.OnItemRemoved.Add(&container, note("removed"));
        container.OnItemRemovedFromRootsChain.Add(&container, note("removed from root's chain"));
        container.OnItemRemovedFromChain.Add(&container, note("removed from chain"));
    }
    // Hands over the list and leaves an empty one behind in a single step.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
};

} // namespace

TEST_F(ContainerTest, AContainerChainReportsAddedAndRemovedItems)
{
    tuning.useBounce = true;
    PlacementBounceSO bounce;
    bounce.BounceDuration = 0.25f;
    tuning.placementBounce = bounce;
    ItemBase& shelf = Table("shelf", {5, 0}, Top(4, "", R"("overlapBounds": "FullBounds", "useBounce": true)"));
    ItemBase& table = Table("table", {-5, 0});
    ItemDraggable& tray = Thing("tray", {-5, 3}, Top(2));
    ItemDraggable& plate = Thing("plate", {-5, 3}, Top(1));
    ItemDraggable& cup = Thing("cup", {-5, 3});
    Frames(1);
    On(table).AddItem(tray);
    On(tray).AddItem(plate);
    On(plate).AddItem(cup);
    // Following begins only after the stack is built, so the events of building it are not
    // recorded. The casts give all elements of the list one type.
    for (const ItemBase* item : {&shelf, &table, static_cast<ItemBase*>(&tray), static_cast<ItemBase*>(&plate)})
        Follow(On(*item));

    // The middle of the cup, which is 1 high and measured from its base.
    const Vec2 finger = Place(cup) + Vec2{0, 0.5f};
    Down(finger);
    Frames(20);
    // The cup stood on the plate, on the tray, on the table. The container that held it reports
    // first, then the outermost one for the root's chain, and then the whole chain from the inside
    // out.
    EXPECT_THAT(Heard(), ElementsAre("plate removed", "table removed from root's chain", "plate removed from chain",
                                     "tray removed from chain", "table removed from chain"));
    Move({5, 1.2f});
    Frames(30);
    Up({5, 1.2f});
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("shelf start"));
    // Steps one frame at a time up to the first event, so that the check sees the moment before
    // the bounce and nothing after it. If no event ever came, this would not end.
    while (heard.empty())
        Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("shelf before bounce"));
    Frames(30);
    // The placed events wait for the end of the bounce. The shelf is both the holder and the root
    // here, so it sends all of them.
    EXPECT_THAT(Heard(), ElementsAre("shelf placed", "shelf placed via save", "shelf placed to root's chain",
                                     "shelf placed to chain"));

    // A direct add sends everything at once, without a frame passing. There is no flight and so no
    // event before a bounce, while the chain is again reported from the plate out to the table.
    On(plate).AddItem(cup);
    EXPECT_THAT(Heard(),
                ElementsAre("plate start", "plate placed", "plate placed via save", "table placed to root's chain",
                            "plate placed to chain", "tray placed to chain", "table placed to chain"));
}

TEST_F(ContainerTest, ItemsPresentAtTheStartBelongToTheContainer)
{
    const ItemBase& shelf = *Make(R"({"name": "shelf", "components": {"ItemBase": {}, "ItemID": {}},
        "children": [{"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}, "children": [
            {"name": "cup", "components": {"ItemBase": {}, "ItemID": {}, "OrderController": {}, "SortingGroup": {}}}
        ]}]})")
                                 .Get<ItemBase>();
    // Must come before the first frame: that is when the container takes in the cup it was created
    // with and sends the same events as for an item added later.
    Follow(On(shelf));
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("shelf start", "shelf placed", "shelf placed via save",
                                     "shelf placed to root's chain", "shelf placed to chain"));
    EXPECT_EQ(Whereabouts(*On(shelf).GetItems().front()), "shelf");
}

TEST_F(ContainerTest, EachItemIsListedOnceAndInOrder)
{
    ItemBase& table = Table("table", {0, 0});
    ItemDraggable* things[] = {&Thing("cup", {}), &Thing("jug", {}), &Thing("pot", {})};
    for (ItemDraggable* thing : things)
        On(table).AddItem(*thing);
    // The jug is already there, so adding it again must not list it twice.
    On(table).AddItem(*things[1]);
    EXPECT_EQ(On(table).GetItemsCount(), 3);

    things[1]->GetOrderController()->ResetOrder(*things[1]);
    EXPECT_EQ(things[0]->GetOrderController()->GetSortingOrder(), 0);
    // With the jug out of the order, the pot comes directly after the cup's 0 and no gap is left
    // at 1. Its smaller z puts it in front of the cup.
    EXPECT_EQ(things[2]->GetOrderController()->GetSortingOrder(), 1);
    EXPECT_LT(things[2]->GetTransform().Position().z, things[0]->GetTransform().Position().z);

    // Switching the container off and on must not make it lose track of its items: it still has to
    // notice when one is destroyed without being removed first.
    On(table).GetObject().SetActive(false);
    On(table).GetObject().SetActive(true);
    engine::Destroy(things[0]->GetObject()); // without removing it from the table
    Frames(1);
    EXPECT_EQ(On(table).GetItemsCount(), 1);
}

TEST_F(ContainerTest, AnItemAddedToAClosedContainerIsDisabledToo)
{
    ItemBase& cupboard = Table("cupboard", {0, 0});
    ItemDraggable& tray = Thing("tray", {}, Top(2));
    ItemDraggable& cup = Thing("cup", {});
    On(tray).AddItem(cup);
    // The state is set while the cupboard is empty, so it can reach the tray only when the tray is
    // added, and the cup only through the tray.
    On(cupboard).AddDisableStateToAllItemsInside(ItemDisableType::DisableBoth, cupboard.GetObject());
    On(cupboard).AddItem(tray);
    EXPECT_TRUE(cup.InteractionsDisabled());
    // Removal names the same type and the same source object as the adding did, and must reach the
    // nested cup as well.
    On(cupboard).RemoveDisableStateFromAllItemsInside(ItemDisableType::DisableBoth, cupboard.GetObject());
    EXPECT_FALSE(cup.InteractionsDisabled());
    EXPECT_FALSE(tray.ClicksDisabled());
}

TEST_F(ContainerTest, OnACarpetLowerItemsAreDrawnInFront)
{
    const ItemBase& carpet = *Make(R"({"name": "carpet", "components": {"ItemBase": {}, "ItemID": {}}, "children": [
        {"name": "Area", "components": {"BoxCollider": {"size": [4, 2]}, "PlacementCollider": {}}},
        {"name": "Place", "components": {"PlacementWithinArea": {"placementArea": "../Area"}}},
        {"name": "Items", "components": {"ItemsContainerWithDepth": {
            "itemsParent": ".", "stackInFront": true, "areaWithDepth": "../Place"}}}]})")
                                  .Get<ItemBase>();
    float last = 0;
    // The order is the height times -100, rounded with halves going to the even number: -37.5
    // becomes -38, but -12.5 becomes -12. The two toys at 0.125 share an order.
    for (const auto& [y, order] : {std::pair{0.375f, -38}, {0.125f, -12}, {0.125f, -12}, {-1.0f, 100}}) {
        ItemDraggable& toy = Thing("toy", {0, y});
        On(carpet).AddItem(toy);
        EXPECT_EQ(toy.GetOrderController()->GetSortingOrder(), order);
        // Depth must separate even toys of equal order: each toy is nearer than the one before it
        // by more than 0.00005.
        EXPECT_LT(toy.GetTransform().Position().z, last - 0.00005f);
        last = toy.GetTransform().Position().z;
    }
}
