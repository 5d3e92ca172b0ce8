/*
 * Checks what spawners make and what they take back once too much has piled up. The rule tests
 * click a bare dispenser, collect each item it reports in a list of references, and read that list
 * as a string of letters and dashes. Others drive SpawnedItemList directly, through Add, Load and
 * MakeRoom. The playroom tests use real prefabs and restart the room, to see that sequence, limit
 * and list survive saving.
 */
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/items/spawning/SpawnOnStart.h"
#include "game/placement/InteractionsController.h"
#include "game/saving/SavableItemsManager.h"
#include "tests/support/Playroom.h"
#include "tests/support/Table.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using engine::Ref;

namespace {

class SpawnRulesTest : public TableStage {
protected:
    // The templates must exist before a dispenser looks them up by path, as "/A" or "/Special".
    // They stand far off to the side, away from the spawning place.
    SpawnRulesTest()
    {
        for (const char* name : {"A", "Special"})
            Thing(name, {25, 0});
    }

    /// Spawns at (-5, -3) unless the fields say otherwise.
    ClickActionSpawn& Dispenser(const std::string& fields)
    {
        auto& dispenser = *Make(R"({"position": [-5, -3], "components": {"ClickActionSpawn": {)" + fields + "}}}")
                               .Get<ClickActionSpawn>();
        // Items are recorded in the order they are made, so a position in the string from Made()
        // is the number of the spawn.
        dispenser.OnItemSpawnAction.Add(&dispenser, [this](ItemDraggable& item) { made.emplace_back(item); });
        return dispenser;
    }
    static void Tap(ClickActionSpawn& dispenser, int times)
    {
        // The half second between clicks gives each item time to come out before the next.
        for (int i = 0; i < times; ++i) {
            dispenser.HandleClick();
            Frames(30);
        }
    }
    /// The first letter of each item made; a dash for one that is gone.
    std::string Made() const
    {
        std::string letters;
        for (const Ref<ItemDraggable>& item : made)
            letters += item ? item->Name()[0] : '-';
        return letters;
    }

    // A reference turns null when its item is destroyed, which is how removals are seen.
    std::vector<Ref<ItemDraggable>> made;
};

TEST_F(SpawnRulesTest, RulesPickTemplatesAndTheLimitDestroysTheOldest)
{
    // Each row is clicked six times. An interval of 3 makes each third item special, and 0 turns
    // the special item off. A limit of 4 costs the first two of six, while -1 means no limit. A
    // custom placement that names no target spawns nothing.
    const std::pair<const char*, const char*> cases[] = {
        {R"("customItemSpawn": "CustomSpawnInterval", "customItemInterval": 3)", "AASAAS"},
        {R"("customItemSpawn": "CustomSpawnInterval", "customItemInterval": 0)", "AAAAAA"},
        {R"("customItemSpawn": "ChanceToSpawn", "percentageChanceToSpawn": 100)", "SSSSSS"},
        {R"("customItemSpawn": "ChanceToSpawn", "percentageChanceToSpawn": 0)", "AAAAAA"},
        {R"("customItemSpawn": "SpawnOnlyOnce")", "A"},
        {R"("maxSpawnCount": 4)", "--AAAA"},
        {R"("maxSpawnCount": -1)", "AAAAAA"},
        {R"("spawnTargetInfo": {"spawnAreaType": "CustomPlacement"})", ""},
    };
    for (const auto& [fields, expected] : cases) {
        // Emptying the list keeps what earlier dispensers made out of this row's result.
        made.clear();
        Tap(Dispenser(std::string(R"("itemPrefabs": "/A", "customItemPrefab": "/Special", )") + fields), 6);
        EXPECT_EQ(Made(), expected) << fields;
    }
    made.clear();
    Tap(Dispenser(R"("customItemSpawn": "Sequentially")"), 1);
    Tap(Dispenser(""), 1);
    EXPECT_EQ(Made(), "") << "an empty template list must spawn nothing";
}

TEST_F(SpawnRulesTest, TheLimitTakesBackOnlyWhatLiesUntouchedWhereItCameOut)
{
    Table("Table", {4, 0});
    Thing("Bag", {25, 0}, R"({"name": "Inside", "components": {"ItemsContainer": {"itemsParent": "."}}})");
    ClickActionSpawn& dispenser = Dispenser(R"("itemPrefabs": "/Bag")");
    Tap(dispenser, 7);
    // Three ways to count as touched: moved to a table, filled with something, and held in a drag.
    // The next two spawns must pass over these and take numbers 3 and 4, the oldest left
    // untouched, so seven of nine remain.
    Drop(*made[0], {4, 0.6f});
    made[1]->GetContainers().front()->AddItem(Thing("Apple", {}));
    made[2]->EnterDraggingState();

    Tap(dispenser, 2);
    EXPECT_EQ(Made(), "BBB--BBBB");
}

TEST_F(SpawnRulesTest, OfManyMovedItemsOneThatLiesAboutGoes)
{
    ClickActionSpawn& dispenser = Dispenser(R"("itemPrefabs": "/A")");
    // Moves the newest item away from where it came out, so that it no longer counts as untouched.
    const auto pullOut = [&](engine::Vec2 to) {
        Tap(dispenser, 1);
        made.back()->GetTransform().SetPosition({to, 0});
    };
    pullOut({0, -2});
    On(Table("Box", {4, 0})).AddItem(*made[0]);
    // The first item is put away in the box, so these fill the allowance for items lying about
    // exactly. The one at 50 is number 10 in the string and lies out of view.
    for (int i = 0; i < SpawnedItemList::kMaxLyingAbout; ++i)
        pullOut({i == 9 ? 50.0f : 0.0f, -2});

    pullOut({0, -2});
    EXPECT_EQ(Made(), "AAAAAAAAAA-AAAAAAAAAAA") << "what is out of view goes first";
    pullOut({0, -2});
    EXPECT_EQ(Made(), "A-AAAAAAAA-AAAAAAAAAAAA") << "then the oldest that was not put away";
}

TEST_F(SpawnRulesTest, WhatFallsIntoABoxByItselfDoesNotPileUpThere)
{
    constexpr const char* kInside = R"({"name": "Inside", "components": {"ItemsContainer": {"itemsParent": "."}}})";
    ItemsContainer& box = *Thing("Box", {4, 0}, kInside).GetContainers().front();
    SpawnedItemList fruit;
    // The order of the steps is what differs. An item that falls in by itself is listed when it
    // already lies in the box; the other is listed outside and moved in afterwards, as a player
    // would do it.
    const auto add = [&](bool byItself) {
        ItemDraggable& item = Thing("Fruit", {byItself ? 4.0f : -4.0f, 0});
        made.emplace_back(item);
        if (!byItself)
            fruit.Add(item);
        item.GetTransform().SetPosition({4, 0, 0});
        box.AddItem(item);
        if (byItself)
            fruit.Add(item);
    };
    for (const bool byItself : {false, true, true, true, true})
        add(byItself);
    // The item that was put in stays, and the two oldest of the four that fell in go. The second
    // call must find nothing more to remove.
    fruit.MakeRoom(1, 3);
    Frames(1);
    EXPECT_EQ(Made(), "F--FF") << "a larger heap shrinks";
    fruit.MakeRoom(1, 3);
    Frames(1);
    EXPECT_EQ(Made(), "F--FF");
}

TEST_F(SpawnRulesTest, ListedReceiversAreBlockedOnlyDuringTheSpawn)
{
    Table("Table", {-5, -3.6f});
    // The table stands right under the spawning place, so an unblocked item lands on it. The
    // second dispenser lists no receivers and its item does land, which also shows that the first
    // block was lifted.
    Tap(Dispenser(R"("itemPrefabs": "/A", "blockInteractionsForSpawn": "/Table/Top")"), 1);
    Tap(Dispenser(R"("itemPrefabs": "/A")"), 1);
    EXPECT_EQ(Whereabouts(*made[0]), "");
    EXPECT_EQ(Whereabouts(*made[1]), "Table");
}

TEST_F(SpawnRulesTest, AnItemPickedUpOnItsWayIntoAPlacementFollowsTheFinger)
{
    Table("Table", {4, 0});
    Dispenser(
        R"("itemPrefabs": "/A", "spawnTargetInfo": {"spawnAreaType": "CustomPlacement", "customPlacement": "/Table/Top/Place"})")
        .HandleClick();
    // After two frames the item already belongs to the table but is still flying there. Picking it
    // up must clear the target, or the flight would pull against the finger.
    Frames(2);
    ASSERT_EQ(Whereabouts(*made[0]), "Table");
    made[0]->EnterDraggingState();
    EXPECT_FALSE(made[0]->PlacementTargetPos) << "the flight goes on";
}

class DispenserTest : public Playroom {
protected:
    // Looks the item up by id before each tap, so it also works after a restart has replaced the
    // objects.
    void TapOn(const std::string& id, int times)
    {
        for (int i = 0; i < times; ++i) {
            Tap(Middle(ItemById(id)));
            Wait(0.6);
        }
    }
};

TEST_F(DispenserTest, SequenceAndLimitHoldOverARestart)
{
    StartAt(kEmptyRoom, -8);
    const std::string id = Spawn("I_2025_0_CrayonBox", {-12, -8}).InstanceID();
    TapOn(id, 2);
    StartAt(kEmptyRoom, -8);
    TapOn(id, 1);
    // Two crayons came before the restart, so the third must be the one numbered 2, not the first
    // of the sequence again.
    EXPECT_EQ(Items("WaxCrayon").back()->GetSavableItem()->PrefabName(), "I_2038_2_WaxCrayon");
    // Twelve taps in total leave seven crayons, so the limit also covers those made before the
    // restart.
    TapOn(id, 9);
    EXPECT_EQ(Items("WaxCrayon").size(), 7u);
}

TEST_F(DispenserTest, TheLimitLeavesWhatAnotherFingerCarriesAndWhatWasPutAside)
{
    StartAt(kEmptyRoom, -8);
    const std::string hen = Spawn("I_2028_0_Hen", {-12, -8}).InstanceID();
    const auto lay = [&] {
        for (int i = 0; i < 8; ++i)
            Tap(Middle(ItemById(hen)));
        Wait(1);
    };
    Tap(Middle(ItemById(hen)));
    Wait(1);
    const std::string egg = Items("Egg").back()->InstanceID();
    // Finger 1 holds the egg while finger 0 goes on tapping the hen, so the limit is reached in
    // the middle of a drag.
    PickUp(ItemById(egg), 1);
    CarryTo({-4, 2}, 0.5, 1);
    lay();
    EXPECT_TRUE(ItemById(egg).IsDragging());
    Release({-4, 2}, 1);
    Wait(1);

    // After the restart the egg is no longer held and is kept just for lying elsewhere, while the
    // total still comes down to seven.
    StartAt(kEmptyRoom, -8);
    lay();
    EXPECT_TRUE(SavableItemLoader::GetItemByID(egg));
    EXPECT_EQ(Items("Egg").size(), 7u);
}

TEST_F(DispenserTest, TheLimitLeavesWhatAPlayerHasMadeOfAThing)
{
    StartAt(kEmptyRoom, -8);
    const std::string box = Spawn("I_3093_0_BunBox", {-14, -8}).InstanceID();
    TapOn(box, 1);
    const std::string burger = Items("Burger").at(0)->InstanceID();
    Carry(Spawn("I_3031_0_CheeseSlice", {-4, -9}), Middle(ItemById(burger)));
    ASSERT_TRUE(Items("CheeseSlice").empty()) << "it is a layer now";

    StartAt(kEmptyRoom, -8);
    TapOn(box, 8);
    EXPECT_TRUE(SavableItemLoader::GetItemByID(burger));
    EXPECT_EQ(Items("Burger").size(), 7u);

    const std::string bun = Items("Burger").back()->InstanceID();
    ASSERT_NE(bun, burger);
    SpawnedItemList fromOlderSave;
    // This record has ids but neither places nor states, so the list has to tell the changed
    // burger from the plain bun by the items themselves.
    fromOlderSave.Load({.spawnedItems = {burger, bun}, .places = {}, .states = {}});
    fromOlderSave.MakeRoom(1, 1);
    Frames(1);
    EXPECT_TRUE(SavableItemLoader::GetItemByID(burger));
    EXPECT_FALSE(SavableItemLoader::GetItemByID(bun));
}

TEST_F(DispenserTest, AGlassThatCameOutFullIsTakenBackOnceItIsDrunkUpButNotRefilled)
{
    StartAt(kEmptyRoom, -8);
    const auto fill = [](const ItemDraggable& glass, const char* drink) {
        glass.Get<ItemIngredients>()->AddIngredient(IngredientsManager::Instance()->TryGetIngredientSO(drink), true);
    };
    for (const char* refill : {"", "milk00"}) {
        const Ref glass = Spawn("I_4905_0_Tumbler", {-12, -8});
        // The drink goes in before the glass is listed, so that full is the state it came out in.
        fill(*glass, "jorang");
        SpawnedItemList machine;
        machine.Add(*glass);
        glass->Get<ItemIngredients>()->ConsumeIngredient();
        if (*refill)
            fill(*glass, refill);
        machine.MakeRoom(1);
        Frames(1);
        // An emptied glass is taken back although its contents changed; one that got a new drink
        // is kept.
        EXPECT_EQ(glass != nullptr, *refill != 0) << refill;
    }
}

TEST_F(DispenserTest, TheLimitCountsWhatTheSpawnerHasCookedItselfAsUntouched)
{
    StartAt(kEmptyRoom, -8);
    // Cooking changes the sausages after they are made, but the pot does that itself, so it must
    // not protect them from the limit.
    TapOn(Spawn("I_3097_0_SausagePot", {-14, -8}).InstanceID(), 8);
    EXPECT_EQ(Items("I_2301_0_Sausage").size(), 7u);
}

TEST_F(DispenserTest, ALockerIsRefilledOnlyWhenItsSnackIsGone)
{
    const char* room = "DizerovEzavSecondFloor";
    // Finds the shelf anew on each call, because each start builds the room again.
    const auto shelf = [&]() -> ItemsContainer& {
        return *Find("LockerLeft").FindChild("Second/Items")->Get<ItemsContainer>();
    };
    Start(room);
    ASSERT_EQ(shelf().GetItemsCount(), 1);
    EXPECT_FALSE(shelf().GetItems()[0]->GetObject().IsActive()) << "the locker is shut";
    const std::string snackId = shelf().GetItems()[0]->InstanceID();

    Start(room);
    ASSERT_EQ(shelf().GetItemsCount(), 1);
    // The same id shows that the snack was loaded from the save, not replaced by a fresh one.
    // After it is destroyed, the next start must bring one with a different id.
    EXPECT_EQ(shelf().GetItems()[0]->InstanceID(), snackId);

    ItemById(snackId).DestroyItem(true, true);
    Frames(1);
    Start(room);
    ASSERT_EQ(shelf().GetItemsCount(), 1);
    EXPECT_NE(shelf().GetItems()[0]->InstanceID(), snackId);
}

TEST_F(DispenserTest, ASaveBeforeTheItemsAreHandedBackKeepsTheList)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& tin = Spawn("I_2020_0_BiscuitTin", {-12, -8});
    const std::string record = R"({"spawnedItems":["one","two"],"places":[],"states":[]})";
    // With its listeners gone, the signal that items are loaded reaches neither part, so both stay
    // in the state between loading and getting their items back. Saving then must return the
    // record unchanged, not an empty list.
    SavableItemsManager::OnItemsLoaded().Clear();
    for (ISavableComponent* part : {tin.GetSavableItem()->GetSavableComponent("SpawnLimitSavableComponent"),
                                    static_cast<ISavableComponent*>(&tin.GetObject().Add<SpawnOnStart>())}) {
        part->LoadComponentDataFromJSON(record);
        Frames(5);
        EXPECT_EQ(part->GetComponentDataJSON(), record);
    }
}

} // namespace
