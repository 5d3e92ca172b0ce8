/*
 * Checks what happens when items touch or are used on one another. The repair tests carry a wrench
 * to a toaster in a playroom and watch the time, the sound and the saved result. The contact tests
 * work on a bare stage: they start actions directly, run frames, and look at snapped neighbours, a
 * blinking light and which items a receiver accepts.
 */
#include "game/items/actions/contact/ActionRepairReceiver.h"
#include "game/items/actions/contact/ActionSnapToSide.h"
#include "game/items/actions/contact/ContactReactions.h"
#include "game/items/actions/contact/Scanners.h"
#include "tests/support/Playroom.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;

namespace {

// The tests begin with the wrench already in the finger's grip, so they go straight to carrying
// it.
class RepairTest : public Playroom {
protected:
    void SetUp() override
    {
        StartAt(kEmptyRoom, -8);
        toaster = Spawn("I_2052_0_Toaster", kAt);
        wrench = Spawn("I_2051_0_Wrench", {-13, -8});
        PickUp(*wrench);
    }
    bool IsRepaired() const { return toaster->GetActionOfType<ActionRepairReceiver>()->IsRepaired(); }

    static constexpr Vec2 kAt{-8, -8};
    engine::Ref<ItemDraggable> toaster, wrench;
};

TEST_F(RepairTest, ARepairNeedsItsWholeDurationAndThenLasts)
{
    // A visit of 1.7 is too short, and leaving stops the sound and discards the progress. If it
    // were kept, 1.7 + 1.9 would pass the 2.5 that is enough further down.
    CarryTo(kAt, 1.7);
    EXPECT_EQ(Playing("SFX_ToolRepair"), 1);
    CarryTo({-13, 0}, 0.9);
    EXPECT_FALSE(IsRepaired());
    EXPECT_EQ(Playing("SFX_ToolRepair"), 0);
    // Until it is repaired, the toaster must neither make toast on a click nor take in bread that
    // appears above it.
    toaster->GetClickActions()[1]->HandleClick();
    ItemDraggable& bread = Spawn("I_3010_0_BreadSlice", kAt + Vec2{0, 1.5f});
    EXPECT_TRUE(Items("I_2032_0_Toast").empty());
    EXPECT_FALSE(bread.IsInsideContainer());
    Drop(bread, {0, -8}); // away from where fresh toast lands

    // 1.9 in one go is still too little, and 0.6 more completes the repair.
    CarryTo(kAt, 1.9);
    EXPECT_FALSE(IsRepaired());
    Wait(0.6);
    EXPECT_TRUE(IsRepaired());
    CarryTo({-14, -8}, 0.6);
    Release({-14, -8});

    // The restart replaces the objects, so the toaster is found again by its id rather than
    // through the fixture's reference.
    const std::string id = toaster->InstanceID();
    StartAt(kEmptyRoom, -8);
    EXPECT_EQ(ItemById(id).GetActionOfType<ActionRepairReceiver>()->GetComponentDataJSON(), R"({"isRepaired":true})");
    // The tap gives a toast without using up the slice, which is then carried in to make the
    // second one.
    Tap(Middle(ItemById(id)));
    EXPECT_EQ(Items("I_2032_0_Toast").size(), 1u);
    Carry(*Items("BreadSlice").front(), kAt + Vec2{0, 1.5f});
    ASSERT_EQ(Items("I_2032_0_Toast").size(), 2u);

    ItemDraggable& toast = *Items("I_2032_0_Toast").back();
    EXPECT_TRUE(toast.IsInsideContainer());
    // Another slice over the occupied toaster must push the finished toast out, and far enough to
    // the side.
    Spawn("I_3010_0_BreadSlice", kAt + Vec2{0, 1.5f});
    Wait(1);
    EXPECT_FALSE(toast.IsInsideContainer());
    EXPECT_GT(std::abs(Middle(toast).x - kAt.x), 2); // not in front of the toaster
}

TEST_F(RepairTest, ARepairEndsWithItsTool)
{
    CarryTo(kAt, 1);
    wrench->DestroyItem(true, true);
    // 1 + 2 would be long enough for a repair, so a timer that outlived the wrench would show up
    // here.
    Wait(2);
    EXPECT_FALSE(IsRepaired());
    EXPECT_EQ(Playing("SFX_ToolRepair"), 0);
}

class ContactTest : public TableStage {
protected:
    /// 2 wide, with a snap point at either side.
    static ItemDraggable& Wagon(Vec2 at)
    {
        // The snap points sit at the side edges of the box, one unit from its centre, so two
        // snapped wagons stand 2 apart.
        return Thing("Wagon", at,
                     R"({"name": "Left", "position": [-1, 0], "components": {"ActionSnapToSide": {}}},
                        {"name": "Right", "position": [1, 0], "components": {"ActionSnapToSide": {}}})",
                     R"("Bounds/BoxCollider.size": [2, 1])");
    }
    static ActionSnapToSide& Left(const ItemBase& item) { return *item.GetActionsOfType<ActionSnapToSide>()[0]; }
    static ActionSnapToSide& Right(const ItemBase& item) { return *item.GetActionsOfType<ActionSnapToSide>()[1]; }
    // Picks the item up and puts it down with no frame in between, which is enough to break a
    // snap.
    static void Lift(ItemDraggable& item)
    {
        item.EnterDraggingState();
        item.ExitDraggingState();
    }
};

TEST_F(ContactTest, ASnapPointTakesOneNeighbourUntilEitherIsPickedUp)
{
    ItemDraggable &first = Wagon({6, 1}), &second = Wagon({3, 2}), &third = Wagon({-4, 1});
    Left(first).StartAction(second);
    Frames(60);
    // The second wagon comes to 6 - 1 - 1 = 4. A left neighbour rests 0.01 higher than the wagon
    // it snapped to, and the right one below rests 0.01 lower.
    EXPECT_EQ(Place(second), Vec2(4, 1.01f));
    EXPECT_EQ(Right(second).TryGetSnappedItem(), &first);
    EXPECT_FALSE(Left(first).CanInteractWith(third));
    Lift(second);
    EXPECT_TRUE(Left(first).CanInteractWith(third));

    Drop(first, {4, 1});
    Right(first).StartAction(third);
    Frames(90);
    EXPECT_EQ(Place(third), Vec2(6, 0.99f));
    // Lifting the wagon that did the snapping must clear the link at both ends, as lifting the
    // neighbour did above.
    Lift(first);
    EXPECT_FALSE(Right(first).AreAnyItemsSnapped() || Left(third).AreAnyItemsSnapped());
    // A ball has no snap point of its own, so a free point still refuses it.
    EXPECT_FALSE(Right(first).CanInteractWith(Thing("Ball", {0, 0})));
}

TEST_F(ContactTest, AnItemThatWasHiddenStillLetsGoOfItsNeighbour)
{
    ItemDraggable &first = Wagon({6, 1}), &second = Wagon({3, 1});
    // Hiding and showing the wagon first checks that its response to being lifted survives being
    // switched off and on.
    first.GetObject().SetActive(false);
    first.GetObject().SetActive(true);
    Left(first).StartAction(second);
    Lift(first);
    EXPECT_FALSE(Right(second).AreAnyItemsSnapped());
}

TEST_F(ContactTest, AGateBlinksTwiceWhateverPassesMeanwhileAndRecoversFromBeingHidden)
{
    ItemBase& gate = Table("Gate", {0, 0},
                           R"({"name": "Light"}, {"components": {"ActionStoreItemsDetect": {"lights": "../Light"}}})");
    ItemDraggable& item = Thing("Item", {5, 0});
    const auto pass = [&] { gate.GetActions()[0]->StartAction(item); };
    // Reads the light in the middle of each half second of 30 frames, so that a reading does not
    // fall on the moment of a change. A star means lit, a dot dark.
    const auto watch = [&](int halfSeconds) {
        std::string light;
        for (int i = 0; i < halfSeconds; ++i) {
            Frames(15);
            light += gate.GetObject().FindChild("Light")->IsActive() ? '*' : '.';
            Frames(15);
        }
        return light;
    };
    pass();
    EXPECT_EQ(watch(1), "*");
    pass();
    // With the first reading this gives "*.*...", two blinks in total: the second pass neither
    // restarts nor lengthens them.
    EXPECT_EQ(watch(5), ".*...");

    pass();
    // Hiding the gate in mid-blink must leave the light off and the gate ready, so the next pass
    // gives a full "*.*" again.
    gate.GetObject().SetActive(false);
    gate.GetObject().SetActive(true);
    EXPECT_EQ(watch(1), ".");
    pass();
    EXPECT_EQ(watch(3), "*.*");
}

TEST_F(ContactTest, ScannersAndAppearingObjectsAnswerOnlyTheItemsMeantForThem)
{
    ItemDraggable& plain = Thing("Plain", {5, 0});
    ItemDraggable& food = Thing("Food", {5, 0});
    Field<ItemType>(food, "ItemType") = ItemType::Food;
    // Each row holds the action, then whether it takes the plain item and whether it takes the
    // food. The last two rows show that a list of allowed types has no effect until
    // allowItemByTypes is set.
    const std::tuple<const char*, bool, bool> cases[] = {
        {R"("ActionAppear": {})", true, true},
        {R"("ActionAppear": {"appearForType": "ShowForTypes", "itemTypes": "Food"})", false, true},
        {R"("ActionAppear": {"appearForType": "HideForTypes", "itemTypes": "Food"})", true, false},
        {R"("ActionAppear": {"BlockInteraction": true})", false, false},
        {R"("ActionScanReceiver": {})", true, true},
        {R"("ActionScanReceiver": {"requireActionProvider": true})", false, false},
        {R"("ActionItemSwapAfterTime": {"allowItemByTypes": true, "allowedItemTypes": "Food"})", false, true},
        {R"("ActionItemSwapAfterTime": {"allowedItemTypes": "Food"})", false, false},
    };
    for (const auto& [action, takesPlain, takesFood] : cases) {
        const ItemBase& receiver = Table("Receiver", {0, 0}, fmt::format(R"({{"components": {{{}}}}})", action));
        EXPECT_EQ(receiver.GetActions()[0]->CanInteractWith(plain), takesPlain) << action;
        EXPECT_EQ(receiver.GetActions()[0]->CanInteractWith(food), takesFood) << action;
    }
}

} // namespace
