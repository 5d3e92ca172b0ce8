/*
 * Tests things that open and shut: boxes with a lid, a cupboard with a lock, a padlock and a piggy
 * bank. The tests put items on, into or next to them, tap them, and check whether the contents are
 * hidden and whether the state outlives a restart or a change of scene. Items are found again by
 * id afterwards. The last test feeds damaged records to saved components and expects the items to
 * stay usable.
 */
#include "game/items/actions/contact/ActionObjectLock.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Playroom.h"

using namespace VidorudIvode;

namespace {

class ClosableTest : public Playroom {
protected:
    static ClickClosableContainerBase& Lid(const ItemDraggable& box)
    {
        return *box.GetClickActionOfType<ClickClosableContainerBase>();
    }
    // Taps just above the item's position, not at its middle, to hit the box itself when something
    // lies on it or in it.
    void TapFoot(const ItemDraggable& box) { Tap(box.GetTransform().Position().XY() + Vec2{0, 0.2f}); }
};

TEST_F(ClosableTest, ABoxStaysShutUnderALoadAndIsFoundOpenAfterASceneChange)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& box = Spawn("I_2000_0_LunchBox", {-8, -8});
    const ItemDraggable& apple = Spawn("I_130_0_Apple", {-8, -6});
    ASSERT_TRUE(apple.IsInsideContainer());

    // The apple rests on the shut box, so the tap must neither open it nor make the opening sound.
    // Once the apple is carried off, the same tap works.
    TapFoot(box);
    EXPECT_FALSE(Lid(box).IsOpen());
    EXPECT_EQ(Playing("SFX_SmallPlasticBoxOpen"), 0);

    Carry(apple, {-14, -8});
    TapFoot(box);
    EXPECT_TRUE(Lid(box).IsOpen());
    EXPECT_EQ(Playing("SFX_SmallPlasticBoxOpen"), 1);

    const std::string id = box.InstanceID();
    GoTo("ParkAreaMain");
    GoTo(kEmptyRoom);
    EXPECT_EQ(Lid(ItemById(id)).GetComponentDataJSON(), R"({"isOpen":true})");
}

TEST_F(ClosableTest, AShutBoxHidesItsContentsAlsoAfterARestartAndGivesThemBack)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& box = Spawn("I_2000_0_LunchBox", {-8, -8});
    Lid(box).OnOpen();
    const ItemDraggable& apple = Spawn("I_130_0_Apple", {-8, -7});
    ASSERT_EQ(apple.GetParentContainer(), box.GetContainers()[0].Get());
    Lid(box).OnClose();
    EXPECT_FALSE(apple.GetObject().IsActive());
    // Dropped at the shut box, the pear must not end up in the hidden container beside the apple.
    ItemDraggable& pear = Spawn("I_145_0_Pear", {-8, -7.6f});
    EXPECT_NE(pear.GetParentContainer(), apple.GetParentContainer());
    // Removed again because a load would keep the box from opening below, as the test above shows.
    pear.DestroyItem(true, true);

    const std::string boxId = box.InstanceID(), appleId = apple.InstanceID();
    StartAt(kEmptyRoom, -8);
    EXPECT_FALSE(ItemById(appleId).GetObject().IsActive());
    TapFoot(ItemById(boxId));
    Wait(0.5);
    PickUp(ItemById(appleId));
}

TEST_F(ClosableTest, ALockedCupboardRattlesUntilItsKeyOpensIt)
{
    const char* room = "MoonlitManorSecondFloor";
    // Looks the cupboard up on every call, so it stays usable after StartAt has replaced the
    // scene.
    const auto door = [&] { return Find("CurioCupboard").GetInChildren<ClickClosableContainerBase>(); };
    const auto tapDoor = [&] { Tap(Find("CurioCupboard").GetTransform().Position().XY() + Vec2{-1.5f, 6}); };
    StartAt(room, -18);
    const Vec2 keyhole = Find("CurioCupboard").GetInChildren<ActionObjectLock>()->GetTransform().Position().XY();

    Spawn("I_6702_0_BoatKey", keyhole); // another key
    tapDoor();
    EXPECT_FALSE(door()->IsOpen());
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 1);

    // The right key opens the door when it is dropped on the keyhole, with no tap on the door.
    Carry(*Items("BrassKey").front(), keyhole);
    EXPECT_TRUE(door()->IsOpen());
    StartAt(room, -18);
    EXPECT_TRUE(door()->IsOpen());

    // From here the door goes open, shut by this tap, open by a tap on the key in its lock, and
    // shut again. Then the key is carried away: tapping it no longer opens anything, and the door
    // only rattles.
    tapDoor();
    Wait(0.5);
    const ItemDraggable& key = *Items("BrassKey").front();
    Tap(Middle(key));
    EXPECT_TRUE(door()->IsOpen());
    tapDoor();
    Wait(0.5);
    Carry(key, {-14, -8});
    Tap(Middle(key));
    EXPECT_FALSE(door()->IsOpen());
    tapDoor();
    EXPECT_FALSE(door()->IsOpen());
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 1);
}

TEST_F(ClosableTest, AKeyOpensAPadlockAlsoIfItWasLeftOpen)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& padlock = Spawn("I_1042_0_Padlock", {-8, -8});
    ItemDraggable& key = Spawn("I_545_0_Key", {-12, -8});
    // The padlock stays in state 1 when the key is taken off, so the second round shows that the
    // key sets this state and does not toggle it back to 0.
    for (int time = 0; time < 2; ++time) {
        Drop(key, Place(padlock));
        EXPECT_EQ(padlock.GetInChildren<ClickActionStateChanger>()->CurrentState(), 1) << time;
        Drop(key, {-12, -8});
    }
}

TEST_F(ClosableTest, APiggyBankKeepsItsCoinHiddenOverARestartUntilItIsTapped)
{
    StartAt(kEmptyRoom, -8);
    const std::string bankId = Spawn("I_2055_0_PiggyBank", {-8, -8}).InstanceID();
    // Spawned above the bank so that it lands inside; after the restart it has to be hidden there
    // without a tap.
    const std::string coinId = Spawn("I_319_0_Coin", {-8, -6.4f}).InstanceID();
    StartAt(kEmptyRoom, -8);
    EXPECT_FALSE(ItemById(coinId).GetObject().IsActive());

    Tap(Middle(ItemById(bankId)));
    Wait(1);
    EXPECT_TRUE(ItemById(coinId).GetObject().IsActive());
    // Being visible is not enough: the coin must have left the bank's container too.
    EXPECT_FALSE(ItemById(coinId).IsInsideContainer());
}

TEST_F(ClosableTest, DamagedComponentRecordsLeaveItemsVisibleAndUsable)
{
    StartAt(kEmptyRoom, -8);
    // Covers wrong types, indexes below and above the range, ids of items that do not exist, a
    // list cut short and an empty text.
    const std::vector<std::string> records{
        R"({"itemRotation":99,"currSequentialIndex":-4,"isOpen":"yes","isRepaired":[]})",
        R"({"spawnedItems":["nobody","nobody",7],"currSequentialIndex":2000000000})",
        R"({"spawnedItems":3,"itemRotation":-1})", "[", ""};
    float x = -18;
    for (const char* name : {"I_2043_0_Lemonade", "I_2025_0_CrayonBox", "I_2000_0_LunchBox", "I_2052_0_Toaster"}) {
        // x grows before it is used, so the items stand at -12, -6, 0 and 6.
        const ItemDraggable& item = Spawn(name, {x += 6, -8});
        for (const std::string& record : records) {
            // Every savable part gets every record, also those with fields meant for other
            // components, and the item is tapped after each one.
            for (ISavableComponent* part : item.GetAllInChildren<ISavableComponent>())
                part->LoadComponentDataFromJSON(record);
            Tap(Middle(item));
            Wait(1);
        }
        PickUp(item);
        Release(Middle(item));
    }
    EXPECT_EQ(Items("I_2038_0_WaxCrayon").size(), 2u) << "a bad index starts the sequence again";
}

} // namespace
