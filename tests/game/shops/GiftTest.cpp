/*
 * Follows gifts from the packing robot to the sending station and on to the home where they are
 * opened. An item put on the packing spot ends up in a box, which moves to the sending spot or
 * waits until that is free. The content leaves the room and lives on as a saved record, so tests
 * keep its id and look it up after opening the box. Restarts and room changes in between show that
 * nothing is lost, doubled or packed twice.
 */
#include "engine/input/TouchedAt.h"
#include "engine/platform/Files.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/records/DataManager.h"
#include "game/food/ActionCook.h"
#include "game/items/ItemID.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/PersistentItemsData.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/PackingBoxController.h"
#include "game/shops/storage/StorageClosetController.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/LetGo.h"
#include "tests/support/Playroom.h"

#include <algorithm>

using namespace engine;
using namespace VidorudIvode;

namespace {

class GiftTest : public Playroom {
protected:
    static constexpr Vec2 kPackingSpot{-6.6f, -1}, kSendButton{0.6f, -3.2f}, kNextHome{5.4f, 4.8f};

    void SetUp() override { StartAt("GlimmosGifts", 0); }

    /// Returns the item's id, once its box stands on the sending spot or waits for it.
    std::string Pack(const std::string& prefabName)
    {
        // The id is read before packing, because the item itself cannot be relied on once it is in
        // a box.
        const std::string id = Spawn(prefabName, kPackingSpot).InstanceID();
        Wait(4.5);
        return id;
    }

    int CountOn(const std::string& station) const
    {
        return Find(station).FindChild("Spot/Items")->Get<ItemsContainer>()->GetItemsCount();
    }

    void OpenTheGift()
    {
        const Vec2 box = Middle(*Items("GiftBox").at(0));
        // The camera is moved to the box and given a frame, since a tap reaches only what is on
        // the screen.
        ScrollController::Instance()->SetCameraXPos(box.x);
        Frames(1);
        Tap(box);
        Wait(1);
    }
};

TEST_F(GiftTest, AreOpenedAtHomeWithTheirOwnIdAndState)
{
    // Chooses another home as the target before sending, which is why the gift is later looked for
    // in the cottage.
    Tap(kNextHome);
    ItemDraggable& sausage = Spawn("I_2301_0_Sausage", {2, -6});
    sausage.GetActionOfType<ActionCook>()->SetCookState(ActionCook::CookState::Burnt);
    const std::string id = sausage.InstanceID();
    Carry(sausage, kPackingSpot);
    Wait(4.5);
    ASSERT_EQ(CountOn("SendingStation"), 1);

    Tap(kSendButton);
    Wait(0.5);
    // The second tap comes while the first sending is still under way. It must not send the gift
    // again, which the single census entry and the single box in the cottage confirm.
    Tap(kSendButton);
    Wait(5);
    EXPECT_EQ(CountOn("SendingStation"), 0);

    GoTo("RiversideCottageFirstFloor");
    EXPECT_EQ(std::ranges::count(Census(), id), 1);
    ASSERT_EQ(Items("GiftBox").size(), 1u);
    EXPECT_EQ(Items("GiftBox")[0]->GetActionOfType<ActionPackingPaperReceive>()->PackingPaperData()->Id(), "hearts");
    OpenTheGift();
    EXPECT_TRUE(Items("GiftBox").empty());
    ASSERT_TRUE(SavableItemLoader::GetItemByID(id)) << "something else was packed";
    // The burnt state was set before packing, so finding it again proves that the item itself came
    // back and not a new one from its prefab.
    EXPECT_EQ(ItemById(id).GetActionOfType<ActionCook>()->CurrentCookState(), ActionCook::CookState::Burnt);
    PickUp(ItemById(id));
}

TEST_F(GiftTest, HoldWhatIsInsideTheItemButNotWhatLiesOnIt)
{
    ItemDraggable& box = Spawn("I_2007_0_PresentBox", {2, -9});
    ItemDraggable &teddy = Spawn("I_200_0_Teddy", {6, -9}), &apple = Spawn("I_130_0_Apple", {8, -9});
    const auto container = [&](const char* name) { return box.GetObject().FindChild(name)->Get<ItemsContainer>(); };
    // The teddy goes inside the box and the apple on top of it. Packing must take the first along
    // and leave the second behind.
    container("Inside/Items")->AddItem(teddy);
    container("Top/Items")->AddItem(apple);
    const std::string id = teddy.InstanceID(), boxId = box.InstanceID();
    Carry(box, kPackingSpot);
    Wait(4.5);
    EXPECT_FALSE(container("Top/Items")->ContainsItem(apple));
    SetUp();
    // After a restart the closed gift has not loaded its content, so the teddy cannot be found
    // until the gift is opened. It must then still be inside the same present box.
    ASSERT_FALSE(SavableItemLoader::GetItemByID(id));
    OpenTheGift();
    ASSERT_TRUE(SavableItemLoader::GetItemByID(id));
    EXPECT_EQ(ItemById(id).GetParentContainer()->SelfItem(), &ItemById(boxId));
}

TEST_F(GiftTest, HideNoOtherAtHome)
{
    const auto send = [this](std::initializer_list<const char*> boxes) {
        for (const char* box : boxes)
            SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {48.6f, -9.5f},
                                                    *Spawn(box, {2, -9}).GetSavableItem());
        GoTo("HomeAreaMain");
        Wait(2);
        for (const ItemDraggable* gift : Items("GiftBox")) {
            ScrollController::Instance()->SetCameraXPos(Place(*gift).x);
            Frames(1);
            EXPECT_EQ(TouchedAt(Middle(*gift))->GetInParents<ItemDraggable>(), gift);
        }
    };
    // Three boxes arrive first and two more on a second visit, so the later ones must also avoid
    // those already there, which makes five.
    send({"I_4608_0_GiftBox", "I_4608_1_GiftBox", "I_4608_0_GiftBox"});
    GoTo("GlimmosGifts");
    send({"I_4608_2_GiftBox", "I_4608_1_GiftBox"});
    EXPECT_EQ(Items("GiftBox").size(), 5u);
}

TEST_F(GiftTest, OpenedInTheShopAreSavedWithItAgain)
{
    const std::string id = Pack("I_200_0_Teddy");
    OpenTheGift();
    SetUp();
    EXPECT_TRUE(SavableItemLoader::GetItemByID(id));
    EXPECT_TRUE(Items("GiftBox").empty());
}

TEST_F(GiftTest, WaitForTheSendingSpotAndAreNeverPackedTwice)
{
    Pack("I_200_0_Teddy");
    Pack("I_130_0_Apple");
    // The first box takes the sending spot, so the second stays with the robot. The two must also
    // look different.
    EXPECT_EQ(CountOn("PackingRobot"), 1);
    EXPECT_NE(Items("GiftBox").at(0)->GetItemID().VariationID(), Items("GiftBox").at(1)->GetItemID().VariationID());

    GoTo("GlimmosGifts");
    Wait(3);
    EXPECT_EQ(CountOn("PackingRobot"), 1) << "a waiting gift still waits after a change of room";

    // Taking the first box away frees the sending spot, and the waiting one moves up without any
    // further action.
    Carry(*Items("GiftBox")[0], {3, -8});
    Wait(2);
    EXPECT_EQ(CountOn("PackingRobot"), 0);
    EXPECT_EQ(CountOn("SendingStation"), 1);

    const Ref<ItemDraggable> unpackable = Items("GiftBox")[0];
    // A gift put on the packing spot must be turned away. The count of two boxes shows that it was
    // not wrapped again, and it can still be picked up.
    Carry(*unpackable, kPackingSpot);
    Wait(2.5);
    EXPECT_EQ(CountOn("PackingRobot"), 0);
    EXPECT_EQ(Items("GiftBox").size(), 2u);
    PickUp(*unpackable);
}

TEST_F(GiftTest, ADestroyedBoxReturnsOnlyTheRewardsInIt)
{
    ItemDraggable& basket = Spawn("I_308_0_Basket", {2, -9});
    ItemDraggable& teddy = Spawn("I_200_0_Teddy", {6, -9});
    basket.GetContainers().at(0)->AddItem(teddy);
    const std::string ordinary = basket.InstanceID(), reward = teddy.InstanceID();
    // Just the teddy is marked as a reward, although it lies inside an ordinary basket in the box.
    PersistentItemsData::SaveToList(reward);
    ItemDraggable& box = Spawn("I_4608_1_GiftBox", {-2, -9});
    box.Get<PackingBoxController>()->AddGiftItem(basket);
    const std::string boxId = box.InstanceID();
    SetUp();
    ASSERT_FALSE(SavableItemLoader::GetItemByID(reward));

    // Destroying the box destroys what it holds. After a restart the teddy is back in a storage
    // closet, while the basket's record is gone.
    ItemById(boxId).DestroyItem(true, true);
    SetUp();
    ASSERT_TRUE(SavableItemLoader::GetItemByID(reward));
    EXPECT_TRUE(ItemById(reward).GetInParents<StorageClosetController>());
    EXPECT_FALSE(DataManager::HasData<SavableItemData>(ordinary, SaveFolders::DRAGGABLE_ITEMS));
}

TEST_F(GiftTest, KeepTheirContentWhenACloneReplacesTheBox)
{
    const std::string id = Pack("I_200_0_Teddy");
    ItemDraggable& box = *Items("GiftBox").at(0);
    ItemDraggable& clone = *SavableItemLoader::CloneItemNow(*box.GetSavableItem())->Get<ItemDraggable>();
    // The clone is made first and the original destroyed afterwards. Destroying it must not delete
    // the content's record, which the clone now refers to.
    box.DestroyItem(true, true);
    Drop(clone, {3, -8});
    OpenTheGift();
    SetUp();
    EXPECT_EQ(std::ranges::count(Census(), id), 1);
}

TEST_F(GiftTest, PeopleAreThrownOff)
{
    ItemDraggable& person = ItemById("Avatar_Jan");
    LetGoAt(person, kPackingSpot - Vec2{0, 1});
    // The person is accepted on the packing spot at first, then thrown off unharmed with no box
    // made.
    ASSERT_EQ(CountOn("PackingRobot"), 1);
    Wait(3);
    EXPECT_TRUE(Items("GiftBox").empty());
    EXPECT_FALSE(person.IsInsideContainer());
    PickUp(person);
}

TEST_F(GiftTest, StayOnTheSpotWhenTheHomeCannotTakeThem)
{
    Pack("I_200_0_Teddy");
    // Overwriting the home's item list with text that is not a valid record makes the sending
    // fail. The gift must then be back at its place, able to be picked up, and the sending event
    // must not have been counted.
    ASSERT_FALSE(engine::Files::Write(
        DataFolder() + "/Data/HomeAreaMain/SceneSavableItemsData/SceneSavableItemsData.data", "damaged"));
    const Vec2 spot = Place(*Items("GiftBox").at(0));
    Tap(kSendButton);
    Wait(5);
    EXPECT_LT(Distance(Place(*Items("GiftBox").at(0)), spot), 0.01f);
    EXPECT_FALSE(RuvuDiverAnalytics::RuvuDiverWrapper::WasOnceEventSent("any_item_sent_to_home"));
    PickUp(*Items("GiftBox").at(0));
}

TEST_F(GiftTest, OnlyWrappedThingsAreSent)
{
    const ItemDraggable& teddy = Spawn("I_200_0_Teddy", {0.6f, -1});
    // The spot accepts an unwrapped teddy, and pressing the button throws it off instead of
    // sending it.
    ASSERT_EQ(CountOn("SendingStation"), 1);
    Tap(kSendButton);
    Wait(1);
    EXPECT_FALSE(teddy.IsInsideContainer());
}

TEST_F(GiftTest, StayClosedWhileTheirContentHasNoTemplate)
{
    const std::string id = Pack("I_200_0_Teddy");
    SetUp();
    auto record = *DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    // The record is changed after the restart, while the gift is still closed, so opening it reads
    // a prefab name that has no template.
    record.prefabName = "I_9999_0_Retired";
    SavableItem::SaveData(record);

    // The log has to exist before the gift is opened to catch the error. The box remains, so its
    // content is not thrown away with it.
    const ErrorLog errors;
    OpenTheGift();
    EXPECT_EQ(Items("GiftBox").size(), 1u);
    EXPECT_TRUE(errors.Text().starts_with("Couldn't load item for id: " + id));
}

} // namespace
