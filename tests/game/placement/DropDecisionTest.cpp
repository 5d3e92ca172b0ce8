/*
 * Checks how it is decided what happens to an item when it is let go: which target takes it, which
 * actions run, and when nothing may take it at all. Simple targets are probed by dropping a new
 * cup at a point and reading the name of what holds it afterwards, where an empty name means the
 * floor. The other tests steer the finger step by step, as the result also depends on how far the
 * item has followed and whether it is still in flight. Two small components defined here stand in
 * for real actions and hooks and are created from JSON like the others.
 */
#include "game/placement/InteractionsController.h"
#include "tests/support/Table.h"

using engine::PerRun;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

// Kept outside the fixture because the ActionGreet objects are created from JSON and have no way
// to reach the members of a test.
PerRun<std::vector<std::string>> heard;

/// Records StartAction and StopAction calls.
class ActionGreet final : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return true; }
    void StartAction(ItemBase& other) override { heard->push_back(Name() + " hello " + other.Name()); }
    void StopAction(ItemBase& other) override { heard->push_back(Name() + " bye " + other.Name()); }
};

// Places an item at its own position and keeps it in the container found among its children, so
// the choice between two hooks shows in the name of the holder.
class TestHook final : public PlacementBase, public IHookPosHandler {
public:
    Vec2 GetPlacePos(ItemBase&) const override { return GetTransform().Position().XY(); }
    ItemsContainer* GetItemsContainer(ItemBase&) const override { return GetInChildren<ItemsContainer>(); }
};

class DropDecisionTest : public TableStage {
protected:
    // The types have to be known before any JSON that names them is read. The constructor runs
    // ahead of SetUp and of the test body.
    DropDecisionTest()
    {
        engine::Types::Known().Add<ActionGreet>();
        engine::Types::Known().Add<TestHook>();
    }

    /// Drops a cup there and returns the name of what takes it.
    std::string Taker(Vec2 at)
    {
        ItemDraggable& cup = Thing("cup", at);
        Drop(cup, at);
        const std::string taker = Whereabouts(cup);
        // The cup is removed again, so every probe meets the same scene and no earlier cup fills a
        // place. The name was copied before that.
        cup.DestroyItem(false, false);
        Frames(1);
        return taker;
    }
    // Presses, waits until the press has become a drag, then moves the finger in one jump. The
    // item follows over the given frames, so a small number leaves it behind the finger. The
    // finger stays down; letting go is up to the caller.
    void Carry(Vec2 from, Vec2 to, int frames)
    {
        Down(from);
        Frames(20);
        Move(to);
        Frames(frames);
    }
    static std::vector<std::string> Heard() { return std::exchange(*heard, {}); }
};

} // namespace

TEST_F(DropDecisionTest, TargetsAreChosenByPriorityThenDistanceThenTheFloor)
{
    Table("near", {0, 0}, Top(2, R"("priority": 1)"));
    Table("nearer", {0.4f, 0}, Top(2, R"("priority": 1)"));
    // From 0.5 the middles are 0.5 and 0.1 away, so the second table wins at equal priority. The
    // table added next is 0.7 away and still wins, because priority is compared before distance.
    EXPECT_EQ(Taker({0.5f, 0.7f}), "nearer");
    Table("far", {1.2f, 0}, Top(2, R"("priority": 2)"));
    EXPECT_EQ(Taker({0.5f, 0.7f}), "far");
    // Too high to touch any of the tables, so the cup goes to the floor.
    EXPECT_EQ(Taker({0.5f, 3}), "");
}

TEST_F(DropDecisionTest, HooksMeasureFromTheItemsHookPoint)
{
    const auto hook = [](const char* name, float x) {
        Table(name, {x, 0}, R"({"name": "Hook", "layer": "Overlap", "tag": "Overlap", "components": {
                "BoxCollider": {"size": [3, 3]}, "OverlapCollider": {}, "OverlapInteraction": {}, "TestHook": {}},
            "children": [{"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}}]})");
    };
    hook("left", -1);
    hook("right", 1);
    ItemDraggable& bag = Thing("bag", {}, R"({"name": "Handle", "position": [0.5, 1], "components": {
        "ActionGetHooked": {"HookPos": "."}}})");
    // The handle is 0.5 to the right, at x 0.3: 1.3 from the left hook and 0.7 from the right one.
    // Measured from the bag itself at -0.2, the left hook would be nearer.
    Drop(bag, {-0.2f, 0});
    EXPECT_EQ(Whereabouts(bag), "right");
}

TEST_F(DropDecisionTest, ATargetStandingOnATableWinsOverTheTable)
{
    ItemBase& table = Table("table", {0, 0}, Top(4, R"("priority": 5)"));
    ItemDraggable& tray = Thing("tray", {}, Top(2));
    Drop(tray, {0, 0.6f});
    ASSERT_EQ(Whereabouts(tray), "table");
    // The tray wins although the table has priority 5: standing on the table counts for more. At x
    // 1.8 the cup covers 1.3 to 2.3 and misses the tray, which ends at 1.
    EXPECT_EQ(Taker({0, 1}), "tray");
    EXPECT_EQ(Taker({1.8f, 1}), "table");

    Drop(tray, {0, -3});
    EXPECT_EQ(Whereabouts(tray), "");
    // Once the tray has left, the table must take items at that spot again, and no longer when its
    // interactions are disabled.
    EXPECT_EQ(Taker({0, 0.8f}), "table");
    table.AddDisableState(ItemDisableType::DisableInteractions, table.GetObject());
    EXPECT_EQ(Taker({0, 0.8f}), "");
}

TEST_F(DropDecisionTest, EachOverlapModeNeedsItsShareOfTheItemInside)
{
    struct Case {
        const char* overlap;
        const char* place;
        Vec2 at;
        bool isTaken;
    };
    const char* const full = R"("overlapBounds": "FullBounds")";
    const char* const any = R"("overlapBounds": "AnyTouch")";
    const char* const feet = R"("overlapBounds": "Ground")";
    int number = 0;
    for (const Case& c : {
             // The surface ends at x 2 and the cup is 1 wide. At 1.9 it has 0.6 of its width
             // inside and is taken; at 2.1 only 0.4 remains.
             Case{"", full, {1.9f, 0.7f}, true}, // more than half of its width
             Case{"", full, {2.1f, 0.7f}, false},
             Case{"", full, {0, 0.05f}, true}, // half of its height, but not its base
             Case{"", full, {0, -0.2f}, false},
             Case{"", any, {2.4f, 1.4f}, true},
             Case{"", any, {2.6f, 1.4f}, false},
             Case{"", feet, {0, 0.45f}, true},
             Case{"", feet, {0, 0.05f}, false},
             Case{R"("useSizeLimit": true, "sizeLimit": [1, 0.9])", full, {0, 0.7f}, false},
             Case{R"("useMinSize": true, "minSize": [1.1, 0])", full, {0, 0.7f}, false},
             Case{R"("blockInteraction": true)", full, {0, 0.7f}, false},
         }) {
        ItemBase& table = Table("table", {0, 0}, Top(4, c.overlap, c.place));
        EXPECT_EQ(Taker(c.at), c.isTaken ? "table" : "") << "case " << number;
        // The table has to be gone before the next one is built on the same spot, or both would
        // compete for the cup.
        DestroyNow(table.GetObject());
        ++number;
    }
}

TEST_F(DropDecisionTest, ABlockedReceiverStaysBlockedWhenItsItemIsReenabled)
{
    ItemBase& box = Table("box", {0, 0});
    auto& lid = *box.GetObject().GetInChildren<OverlapInteraction>();
    // The block and the disabled state are kept apart: taking the state away must not lift the
    // block, which ends only when it is cleared itself.
    lid.BlockInteraction = true;
    box.AddDisableState(ItemDisableType::DisableInteractions, box.GetObject());
    box.RemoveDisableState(ItemDisableType::DisableInteractions, box.GetObject());
    EXPECT_EQ(Taker({0, 0.7f}), "");
    lid.BlockInteraction = false;
    EXPECT_EQ(Taker({0, 0.7f}), "box");
}

TEST_F(DropDecisionTest, EveryDropActionRunsButOnlyOnePlacementTakesTheItem)
{
    const std::string bell = R"(, {"name": "bell", "components": {"ActionGreet": {}}})";
    ItemBase& left = Table("left", {-0.3f, 0}, Top(4) + bell);
    ItemBase& right = Table("right", {0.3f, 0}, Top(4) + bell);
    Thing("cup", {0, -3}, R"({"name": "spoon", "components": {"ActionGreet": {}}})");
    Frames(1);
    Carry({0, -2.5f}, {0.1f, 1.2f}, 30);
    // Nothing is heard while the cup is over both tables, as these actions wait for the drop.
    EXPECT_THAT(Heard(), IsEmpty());
    Up({0.1f, 1.2f});
    Frames(60);
    // Actions run in both directions: the cup's spoon greets each table, and the bell of each
    // table greets the cup. The order between the tables is left open.
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("spoon hello left", "spoon hello right", "bell hello cup",
                                                       "bell hello cup"));
    EXPECT_EQ(On(left).GetItemsCount() + On(right).GetItemsCount(), 1);
}

TEST_F(DropDecisionTest, AThrownItemIsLetGoUnderTheFinger)
{
    Table("table", {4, 0}, Top(2) + R"(, {"name": "bell", "components": {"ActionGreet": {}}})");
    for (const bool isCancelled : {false, true}) {
        ItemDraggable& cup = Thing("cup", {0, -3});
        Frames(1);
        // After one frame the cup lags far behind the finger. Letting go must count at the
        // finger's position, not at the cup's.
        Carry({0, -2.5f}, {4, 1.2f}, 1); // it is still on its way
        // Losing the focus ends the drag without a drop: the cup goes to no table and the bell
        // stays silent.
        isCancelled ? engine::Frame::Focus(false) : Up({4, 1.2f});
        Frames(60);
        EXPECT_EQ(Whereabouts(cup), isCancelled ? "" : "table");
        EXPECT_EQ(std::ranges::count(Heard(), "bell hello cup"), isCancelled ? 0 : 1);
        cup.DestroyItem(false, false);
        Frames(1);
    }
}

TEST_F(DropDecisionTest, AWhileDraggingActionEndsWithTheContact)
{
    Table("dog", {0, 0},
          Top(4) + R"(, {"name": "tail", "components": {"ActionGreet": {"activateTime": "WhileDragging"}}})");
    Thing("bone", {0, -3});
    Frames(1);
    Carry({0, -2.5f}, {0, 1.2f}, 10);
    EXPECT_THAT(Heard(), ElementsAre("tail hello bone"));
    Move({0, -3});
    Frames(7);
    EXPECT_THAT(Heard(), ElementsAre("tail bye bone"));
    Move({0, 1.2f});
    Frames(10);
    Up({0, 1.2f});
    Frames(1);
    // Letting go ends the contact too, so the action that began during the drag is stopped and
    // does not run on.
    EXPECT_THAT(Heard(), ElementsAre("tail hello bone", "tail bye bone"));
}

TEST_F(DropDecisionTest, ACarriedItemAcceptsNoDrops)
{
    ItemDraggable& tray = Thing("tray", {0, -3}, Top(2));
    Frames(1);
    Carry({0, -2.9f}, {0, 1.1f}, 30);
    // The finger is still down, so the tray is in the air right under the cup and must not take
    // it.
    EXPECT_EQ(Taker(Place(tray) + Vec2{0, 0.7f}), "");
}

TEST_F(DropDecisionTest, AnItemInFlightRefusesAnotherPlacementButCanBePickedUp)
{
    Table("table", {0, 0});
    ItemDraggable& cup = Thing("cup", {0, 0});
    cup.FindPlacementAtTargetPos({0, 5}, {0, 0.7f});
    Frames(3);
    EXPECT_TRUE(cup.GetInteractionsController()->IsItemBeingPlaced());
    // The second request must be ignored. The cup belongs to the table from the start of its
    // flight, before it has landed.
    cup.FindPlacementAtTargetPos({5, -3}, {5, -3});
    EXPECT_EQ(Whereabouts(cup), "table");

    Down(Place(cup) + Vec2{0, 0.5f});
    Frames(1);
    // Picking the cup up has to clear the flight, the target and the holder together. If the
    // flight went on, it would keep moving the cup, which the last check rules out.
    cup.EnterDraggingState();
    const Vec2 caught = Place(cup);
    EXPECT_FALSE(cup.GetInteractionsController()->IsItemBeingPlaced());
    EXPECT_FALSE(cup.PlacementTargetPos);
    EXPECT_EQ(Whereabouts(cup), "");
    Frames(1);
    EXPECT_NEAR(Place(cup).y, caught.y, 0.01);
}

TEST_F(DropDecisionTest, ASlidingDoorMustBeOpenWideEnough)
{
    const ItemBase& shop =
        Table("shop", {0, 0}, R"({"name": "Opening", "layer": "Overlap", "tag": "Overlap", "components": {
            "BoxCollider": {"size": [4, 3]}, "OverlapCollider": {},
            "SlidingDoorOverlapInteraction": {"slidingDoors": ["../Leaf"], "maxOverlapXSize": 0.5}}},
        {"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}},
        {"name": "Place", "components": {"PlacementSpecificSpot": {"placeSpot": ".", "objectContainer": "../Items"}}},
        {"name": "Leaf", "components": {"BoxCollider": {"size": [4, 3]}, "BoundsCollider": {}, "SlidingDoorController": {"boundsCollider": "."}}})");
    engine::Transform& leaf = shop.GetObject().FindChild("Leaf")->GetTransform();
    // Moving the leaf by x uncovers a gap x wide at the left. The cup covers -1.9 to -0.9: a gap
    // of 0.8 is narrower than the cup, while 1.2 uncovers -2 to -0.8 and leaves room for it.
    for (const auto& [x, taker] : {std::pair{0.0f, ""}, {0.8f, ""}, {1.2f, "shop"}, {4.0f, "shop"}}) {
        leaf.SetLocalPosition({x, 0});
        EXPECT_EQ(Taker({-1.4f, 0}), taker) << x;
    }
}
