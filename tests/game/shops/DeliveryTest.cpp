/*
 * Exercises the delivery station: orders that are filled from a belt and paid for, and a second
 * belt that brings new boxes and returns what was not wanted. Tests put things on the order belt,
 * pull a lever and wait for the run to end, then check the rewards, the returned items and the
 * next order. Several kill or restart the game in between, because orders and rewards must survive
 * that. Others set the order through the station's own save record, which makes the wanted items
 * known.
 */
#include "engine/reflection/Records.h"
#include "game/core/records/DataManager.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/PersistentItemsData.h"
#include "game/shops/delivery/DeliveryController.h"
#include "game/shops/delivery/DeliveryScreenController.h"
#include "tests/support/Calendar.h"

#include <algorithm>

using namespace Delivery;
using namespace engine;
using namespace VidorudIvode;

namespace {

class DeliveryTest : public Calendar {
protected:
    using Names = std::vector<std::string>;
    static constexpr Vec2 kOrderLever{50.5f, 1.8f}, kRestockLever{50.5f, -2.8f}, kOrderBelt{54, 1}, kBin{67.4f, -5};

    void SetUp() override
    {
        StartAt("ZudUveRavazoMain", 57);
        Frames(2);
    }

    DeliveryController& Station() const { return *Find("DeliveryStation").Get<DeliveryController>(); }
    // Goes through the save record to turn the order into prefab names, the same form that
    // SetOrder() writes.
    Names Order() const { return OrderSaveData(Station().CurrentOrder()).orderPrefabNames; }

    void SetOrder(Names names)
    {
        OrderSaveData record;
        record.orderPrefabNames = std::move(names);
        // Loading a record replaces the current order as a saved game would, so names without a
        // template are dropped here too.
        Station().LoadComponentDataFromJSON(ToJson(record));
    }

    std::vector<ItemBase*> Returned() const
    {
        return Find("RestockBelt").FindChild("Items")->Get<ItemsContainer>()->GetAllItemsInside(false);
    }

    void Pull(Vec2 lever)
    {
        Tap(lever);
        // Six seconds let a whole run finish. Tests that need to catch a run midway tap the lever
        // themselves.
        Wait(6);
    }

    void FillTheOrder()
    {
        Vec2 place = kOrderBelt;
        // The step is added before each spawn, so the first item lands at x 55.5 and the next at
        // 57. The spot at 54 stays free for an extra item that a test has put there.
        for (const std::string& name : Order())
            Spawn(name, place += {1.5f, 0});
        Pull(kOrderLever);
    }
};

TEST_F(DeliveryTest, AskForOneItemFourTimesAndGiveTheGlimmoOnce)
{
    // Each of the first four orders asks for one item and pays one banknote. The Glimmo comes once
    // among them, and the following orders are larger.
    for (int order = 1; order <= 4; ++order) {
        ASSERT_EQ(Order().size(), 1u) << order;
        FillTheOrder();
    }
    EXPECT_TRUE(Order().size() == 3 || Order().size() == 4);
    EXPECT_EQ(Items("Glimmo").size(), 1u);
    EXPECT_EQ(Items("Banknote").size(), 4u);

    const Names order = Order();
    SetUp();
    EXPECT_EQ(Order(), order);
    FillTheOrder();
    // The four earlier banknotes plus at least three for an order of three or four items make
    // seven or more.
    EXPECT_GE(Items("Banknote").size(), 7u);
    EXPECT_EQ(Items("Glimmo").size(), 1u);
}

TEST_F(DeliveryTest, TheGlimmoIsNotLostWhenTheGameIsKilledBeforeASave)
{
    FillTheOrder();
    ASSERT_EQ(Items("Glimmo").size(), 1u);
    // The game ends after the Glimmo was given but before the room was saved. If the gift were
    // already recorded as given, the second order would bring none and the Glimmo would be gone
    // for good.
    Kill();
    SetUp();
    FillTheOrder();
    EXPECT_EQ(Items("Glimmo").size(), 1u);
}

TEST_F(DeliveryTest, ARewardThatWasOnItsWayWhenTheGameWasKilledArrives)
{
    const auto arrive = [] { return Items("Banknote").empty() ? 0 : Place(*Items("Banknote")[0]).x; };
    FillTheOrder();
    const float wanted = arrive();
    // The first reward has shown where a banknote comes to rest. It is removed so that the next
    // banknote found is the one still on its way.
    Items("Banknote")[0]->DestroyItem(true, true);
    Vec2 place = kOrderBelt;
    for (const std::string& name : Order())
        Spawn(name, place += {1.5f, 0});
    Tap(kOrderLever);
    // Stops at the first frame in which the banknote exists, long before it has arrived, and gives
    // up after 600 frames.
    for (int frame = 0; frame < 600 && Items("Banknote").empty(); ++frame)
        Frames(1);
    (*play)("pause"); // saves the room
    (*play)("resume");
    Kill();
    SetUp();
    Wait(6);
    EXPECT_NEAR(arrive(), wanted, 0.5f);
}

TEST_F(DeliveryTest, AWrongOrderComesBackItselfAndTheExtrasOfACorrectOneAsCopies)
{
    SetOrder({"I_131_0_Banana"});
    const Ref<ItemDraggable> teddy = Spawn("I_200_0_Teddy", kOrderBelt);
    const std::string id = teddy->InstanceID();
    Pull(kOrderLever);
    // For a wrong order the very same object comes back, on the restock belt.
    EXPECT_EQ(Returned(), std::vector<ItemBase*>{teddy.Get()});
    EXPECT_LT(Place(*teddy).x, 55);

    Carry(*teddy, kOrderBelt);
    FillTheOrder();
    // In a correct order the extra teddy is consumed with the rest and a new one with another id
    // is returned. The empty reference and the differing id together prove that it is a copy.
    EXPECT_FALSE(teddy);
    ASSERT_EQ(Items("Teddy").size(), 1u);
    EXPECT_NE(Items("Teddy")[0]->InstanceID(), id);
    EXPECT_EQ(std::ranges::count(Returned(), Items("Teddy")[0]), 1);
}

TEST_F(DeliveryTest, AGiftBesideTheRightOrderComesBackOnceAndIsStillAGift)
{
    // The monkey is listed as persistent before it goes off as an extra. Its returned copy must
    // take over that mark, and the old id must not count as deleted, or the gift would come back
    // twice.
    PersistentItemsData::SaveToList(Spawn("I_6010_0_ToyMonkey", kOrderBelt));
    FillTheOrder();
    ASSERT_EQ(Items("ToyMonkey").size(), 1u);
    EXPECT_TRUE(PersistentItemsData::GetDeletedIds().empty()) << "the gift shop would give it back as well";
    EXPECT_TRUE(PersistentItemsData::IsItemPersistent(Items("ToyMonkey")[0]->InstanceID()));
}

TEST_F(DeliveryTest, ARunEndsAlthoughItsItemIsTakenOff)
{
    Tap(kRestockLever);
    Wait(1.2);
    ItemDraggable& box = *Items("DeliveryBox").at(0);
    EXPECT_GE(Returned().size(), 4u); // the box and its contents
    Wait(5);
    // Neither pull may start anything: the order belt is empty, and the first box still occupies
    // the restock belt. Once the box is dropped elsewhere, the same lever brings a second one.
    Pull(kOrderLever);   // with nothing on its belt
    Pull(kRestockLever); // not before the box is off the belt
    EXPECT_EQ(Items("DeliveryBox").size(), 1u);
    Drop(box, {48, -10});

    Pull(kRestockLever);
    EXPECT_EQ(Items("DeliveryBox").size(), 2u);
}

TEST_F(DeliveryTest, AnOrderStandsWhileItsThingIsInTownAndIsReplacedWhenThatIsBinned)
{
    const Ref<ItemDraggable> fetched = Spawn("I_4611_0_StarCup", {62, -9}); // on no list, and the only one
    SetOrder({"I_4611_0_StarCup"});
    // Binning an unrelated teddy must leave the order alone. Binning the cup itself makes the
    // order impossible to fill, so another must take its place.
    Spawn("I_200_0_Teddy", kBin);
    EXPECT_EQ(Order(), Names{"I_4611_0_StarCup"});
    Drop(*fetched, kBin);
    EXPECT_NE(Order(), Names{"I_4611_0_StarCup"});
}

TEST_F(DeliveryTest, AnOrderStandsWhileItsThingIsInSomebodysHandsElsewhere)
{
    GoTo("VerurEvezMain");
    ItemDraggable& person = *Find("Avatar (copy)").Get<ItemDraggable>();
    ItemDraggable& cup = Spawn("I_4611_0_StarCup", {Place(person).x + 4, -9}); // the only one
    const std::string id = cup.InstanceID();
    // The cup is put in the person's hand before the room is left, so from the shop it can be
    // found only through saved data, inside another item.
    person.GetObject().FindChild("RightHand/Items")->Get<ItemsContainer>()->AddItem(cup);

    GoTo("ZudUveRavazoMain");
    SetOrder({"I_4611_0_StarCup"});
    // Making and destroying a teddy gives the station a reason to look at its order again without
    // touching the cup.
    Spawn("I_200_0_Teddy", {62, -9}).DestroyItem(true, true);
    Frames(2);
    EXPECT_EQ(Order(), Names{"I_4611_0_StarCup"});

    // With its record deleted, the cup no longer exists anywhere, so the same prompt now has to
    // change the order.
    DataManager::DeleteDataFile<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    Spawn("I_200_0_Teddy", {62, -9}).DestroyItem(true, true);
    Frames(2);
    EXPECT_NE(Order(), Names{"I_4611_0_StarCup"});
}

TEST_F(DeliveryTest, PeopleAreNeverCarriedOff)
{
    ItemDraggable& person = ItemById("Avatar_Fay");
    const ItemDraggable& holder = Spawn("I_308_0_Basket", kOrderBelt);
    Drop(person, kOrderBelt + Vec2{3, -1});
    EXPECT_FALSE(person.IsInsideContainer());

    // Putting the person into a basket on the belt goes round the check made on a drop. They must
    // be let out all the same, and the basket must stay usable.
    holder.GetContainers().at(0)->AddItem(person);
    Wait(1);
    EXPECT_FALSE(person.IsInsideContainer());
    EXPECT_FALSE(holder.InteractionsDisabled());
}

TEST_F(DeliveryTest, ARecordKeepsTheTemplatesThatExist)
{
    SetOrder({"I_9999_0_Retired", "I_131_0_Banana"});
    EXPECT_EQ(Order(), Names{"I_131_0_Banana"});

    auto& other = *Copy(Assets::Find<Template>("DeliveryStation")->Root()).Get<DeliveryController>();
    other.LoadComponentDataFromJSON(R"({"orderPrefabNames":["I_9999_0_Retired"]})");
    Frames(2);
    // When none of the saved names has a template, the record would leave an empty order, so a new
    // one-item order is made.
    EXPECT_EQ(other.CurrentOrder().size(), 1u);
}

TEST_F(DeliveryTest, EachThingOnTheBeltTicksOneIcon)
{
    const auto ticks = [this] {
        return std::ranges::count_if(Find("DeliveryStation").FindChild("Screen")->Children(),
                                     [](const Object* child) { return child->Name().starts_with("CheckMark"); });
    };
    // Two icons show the same banana, and one banana on the belt may tick just one of them. The
    // teddy matches no icon, and taking a banana off removes its tick.
    SetOrder({"I_131_0_Banana", "I_131_0_Banana", "I_130_0_Apple"});
    Spawn("I_200_0_Teddy", {60, 1});
    ItemDraggable& banana = Spawn("I_131_0_Banana", kOrderBelt);
    EXPECT_EQ(ticks(), 1);
    Spawn("I_131_0_Banana", {57, 1});
    EXPECT_EQ(ticks(), 2);
    Drop(banana, {48, -10});
    EXPECT_EQ(ticks(), 1);
}

TEST_F(DeliveryTest, IconsShrinkAndShareTheRow)
{
    Object& screen = *Find("DeliveryStation").FindChild("Screen");
    screen.FindChild("Start")->GetTransform().SetPosition({0, 0});
    screen.FindChild("End")->GetTransform().SetPosition({10, 0});
    auto& controller = *screen.Get<DeliveryScreenController>();

    FromJson(R"({"maxSize":[4,4],"itemSizeReductionFactor":0.1,"preferredSpacing":1})", controller);
    const OrderRow row = controller.LayOutRow(3);
    // The figures fit 4 × (1 − 2 × 0.1) = 3.2 for three icons. With gaps of 1 the row would need
    // 11.6 units but has 10, so the icons overlap less than that spacing asks: (10 − 3.2) / 2 =
    // 3.4 from centre to centre.
    EXPECT_FLOAT_EQ(row.iconWidth, 3.2f);
    EXPECT_NEAR(row.firstX, 1.6f, 1e-4f);
    EXPECT_NEAR(row.stepX, 3.4f, 1e-4f);
    EXPECT_EQ(row.iconPixels, 180);
    EXPECT_NEAR(controller.LayOutRow(1).firstX, 5, 1e-4f);

    FromJson(R"({"itemSizeReductionFactor":0.25})", controller);
    EXPECT_EQ(controller.LayOutRow(3).iconPixels, 112);
    // A reduction of 0.25 brings three icons to width 2 and four to width 1. At the same scale as
    // before, width 1 would give about 56 pixels, so the expected 64 is a lower limit.
    EXPECT_EQ(controller.LayOutRow(4).iconPixels, 64);
}

} // namespace
