/*
 * Plays scripted visits to a town and checks what lands in its save records, and what comes back
 * when the town is started again. A test starts a scene, changes items through the game's own
 * calls, triggers a save by pausing, by changing scene or directly, then reads the record or
 * restarts and looks at the items. Since a restart or scene change reloads the items, names are
 * looked up afresh afterwards, and ids, paths or positions needed later are copied beforehand.
 */
#include "tests/support/Town.h"

#include "engine/core/Log.h"
#include "engine/scene/FindAll.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "tests/support/ErrorLog.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <set>

using namespace VidorudIvode;
using engine::Vec3;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace fs = std::filesystem;

namespace {

class SaveTest : public Town {
protected:
    SavableItem& Item(const std::string& name) { return *Find(name).Get<SavableItem>(); }
    // Records are keyed by instance id, not by name, so the item must still exist when this is
    // called. A test that destroys an item takes the path first.
    std::string ItemPath(const std::string& name)
    {
        return "DraggableItems/SavableItemData/" + Item(name).InstanceID();
    }
    void PauseAndResume()
    {
        (*play)("pause");
        (*play)("resume");
    }
    static void Save() { SavableItemsManager::Instance()->TrySaveData(true, true); }
    static void Move(engine::Object& object, Vec3 by)
    {
        object.GetTransform().SetPosition(object.GetTransform().Position() + by);
    }
};

} // namespace

TEST_F(SaveTest, EachItemHasItsOwnFile)
{
    Start();
    SavableItem& ball = Item("I_201_0_Ball");
    ball.GetTransform().SetPosition({1.25f, -4.5f, -45});
    Save();
    // The whole text is compared, so a change in field order or number format fails here too. The
    // coordinates 1.25 and -4.5 are exact in binary and print without rounding noise.
    EXPECT_EQ(
        Record(ItemPath("I_201_0_Ball")),
        "{\"id\":\"" + ball.InstanceID() +
            R"(","componentsData":{"_serializedList":[]},"version":0.0,"containersData":{"list":[]},)"
            R"("prefabName":"I_201_0_Ball","position":{"x":1.25,"y":-4.5,"z":-45.0},"isInsideOtherObject":false})");
}

TEST_F(SaveTest, OnlyAVisibleMoveIsWritten)
{
    Start();
    const std::string path = ItemPath("I_201_0_Ball"), before = Record(path);
    Move(Find("I_201_0_Ball"), {0.09f, 0, 0});
    PauseAndResume();
    EXPECT_EQ(Record(path), before);
    // This step is smaller than the last one, yet it must cause a write: 0.09 + 0.02 = 0.11 away
    // from the saved position. Movement is therefore measured from what was last saved, not from
    // the previous pause.
    Move(Find("I_201_0_Ball"), {0.02f, 0, 0});
    PauseAndResume();
    EXPECT_NE(Record(path), before);
}

TEST_F(SaveTest, AVisitIsSavedOnceAndAgainAfterAPause)
{
    Start();
    const std::string path = ItemPath("I_201_0_Ball");
    // Tells whether the record changed since the previous call, not since the start: std::exchange
    // stores the new text and hands back the old one for the comparison.
    auto isSaved = [&, last = Record(path)]() mutable {
        const std::string now = Record(path);
        return std::exchange(last, now) != now;
    };
    const auto leave = [this] {
        Move(Find("I_201_0_Ball"), {1, 0, 0});
        Save();
    };
    Move(Find("I_201_0_Ball"), {1, 0, 0});
    (*play)("pause");
    EXPECT_TRUE(isSaved());
    leave();
    // The ball has moved one more unit, but this visit was already saved by the pause, so the
    // record keeps the earlier position until play resumes.
    EXPECT_FALSE(isSaved());
    (*play)("resume");
    leave();
    EXPECT_TRUE(isSaved());
}

/// An unchanged room rewrites no file, not even its list of loose items.
TEST_F(SaveTest, LeavingARoomAsItWasWritesNothing)
{
    // Both rooms are visited before the times are noted, so that files written on a first visit
    // don't count as changes.
    Start("VerurEvezBakery");
    GoTo("VerurEvezMain");
    PauseAndResume(); // writes first-time records, such as lamps
    std::map<std::string, fs::file_time_type> before, after;
    const auto note = [this](auto& times) {
        for (const auto& entry : fs::recursive_directory_iterator(DataFolder() + "/Data"))
            times[entry.path()] = entry.last_write_time();
    };
    note(before);
    // Guards against an empty or wrong folder, where the comparison below would pass without
    // checking anything.
    ASSERT_GT(before.size(), 200u);
    GoTo("VerurEvezBakery");
    GoTo("VerurEvezMain");
    PauseAndResume();
    note(after);
    // Going through the later list also catches new files: before[path] then yields a default
    // time, which doesn't match.
    for (const auto& [path, time] : after)
        EXPECT_EQ(before[path], time) << path;
}

TEST_F(SaveTest, DataDeletedDuringPlayIsThereAgainEachThingOnce)
{
    Start();
    const std::vector<std::string> all = Census();
    ASSERT_GT(all.size(), 200u);
    const std::string ball = Item("I_201_0_Ball").InstanceID();
    // The ball is moved to the other room first, so the deleted data includes a change from the
    // starting layout.
    SavableItemLoader::SaveItemToOtherScene("VerurEvezBakery", {2, -8, 0}, Item("I_201_0_Ball"));
    GoTo("VerurEvezBakery");
    ASSERT_TRUE(SavableItemLoader::GetItemByID(ball));
    const ErrorLog errors;
    fs::remove_all(folder / at); // the preferences, too
    GoTo("VerurEvezMain");
    EXPECT_FALSE(SavableItemLoader::GetItemByID(ball));
    EXPECT_EQ(errors.Text(), "");
    Quit();
    Start();
    // Comparing full lists shows both a missing thing and a doubled one. The ball must be back in
    // its first room as well.
    EXPECT_EQ(Census(), all);
}

TEST_F(SaveTest, AnItemInFlightIsSavedAtItsTarget)
{
    Start();
    auto& ball = *Find("I_201_0_Ball").Get<ItemDraggable>();
    auto& drum = *Find("I_230_0_Drum").Get<ItemDraggable>();
    const Vec3 drumBefore = drum.GetTransform().Position();
    ball.FindPlacementAtTargetPos({-6, -4.8f}, {4, -4.8f}); // in flight
    drum.EnterDraggingState();                              // being dragged
    Move(drum.GetObject(), {3, 2, 0});
    Frames(2);
    // Makes sure the ball is still on its way, otherwise the save would only prove that a landed
    // item is stored.
    ASSERT_LT(ball.GetTransform().Position().x, 3);
    // Copied by value, because the restart below replaces the ball that holds the target.
    const engine::Vec2 end = *ball.PlacementTargetPos;
    Save();
    Start();
    EXPECT_LT(Distance(Find("I_201_0_Ball").GetTransform().Position().XY(), end), 0.01f);
    // A dragged item has no target yet, so it returns to where it was before the drag, not to the
    // spot 3 right and 2 up.
    EXPECT_LT(Distance(Find("I_230_0_Drum").GetTransform().Position().XY(), drumBefore.XY()), 0.01f);
}

TEST_F(SaveTest, DestroyedAndSentItemsReachTheDiskOnlyWithTheSave)
{
    Start();
    const std::string ball = ItemPath("I_201_0_Ball"), drum = Item("I_230_0_Drum").InstanceID();
    Find("I_201_0_Ball").Get<ItemDraggable>()->DestroyItem(true, true);
    SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {2, -4, 0}, Item("I_230_0_Drum"));
    // Lets a few frames run, so that a write made too early would show in the two checks that
    // follow.
    Frames(2);
    const std::string home = "HomeAreaMain/SceneSavableItemsData/SceneSavableItemsData";
    EXPECT_NE(Record(ball), "");
    EXPECT_THAT(Record(home), Not(HasSubstr(drum)));
    PauseAndResume();
    EXPECT_FALSE(fs::exists(DataFolder() + "/Data/" + ball + ".data"));
    EXPECT_THAT(Record(home), HasSubstr(drum));
    EXPECT_THAT(Record("VerurEvezMain/SceneSavableItemsData/SceneSavableItemsData"), Not(HasSubstr(drum)));
    GoTo("HomeAreaMain");
    // The x of 2 is the one given when the drum was sent, so the position travelled with it.
    EXPECT_FLOAT_EQ(Find("I_230_0_Drum").GetTransform().Position().x, 2);
}

/// The pause saves the cup as off the shelf, so putting it back must be saved again.
TEST_F(SaveTest, AnItemPutBackAfterAPauseIsSavedInItsContainer)
{
    Start();
    const std::vector<std::string> all = Census();
    ItemBase& cup = *Find("I_12_0_Cup").Get<ItemBase>();
    ItemsContainer& shelf = *cup.GetParentContainer();
    cup.As<ItemDraggable>()->FindPlacementAtTargetPos({}, {-8, -9});
    PauseAndResume();
    shelf.AddItem(cup, Vec3{8.4f, 2.84f, 0});
    PauseAndResume();
    // The cup must be counted as it was at the start, with no second copy left from its time off
    // the shelf.
    EXPECT_EQ(Census(), all);
    Start();
    EXPECT_EQ(Find("I_12_0_Cup").Get<ItemBase>()->GetParentContainer()->SelfItem()->Name(), "LowerShelf");
}

TEST_F(SaveTest, AnAvatarCarriedOutToTheMapWaitsInTheDoorway)
{
    Start("ZudUveRavazoMain");
    const engine::Vec2 door = Find("MarketDoor").GetTransform().Position().XY();
    const std::string id = Find("Avatar").Get<ItemBase>()->InstanceID();
    Drag("Avatar", door + engine::Vec2{0, 1.5f});
    // Leaves time for the avatar to go through the door and for the map to load.
    Frames(150);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    GoTo("ZudUveRavazoMain");
    EXPECT_NEAR(SavableItemLoader::GetItemByID(id)->GetTransform().Position().x, door.x, 2); // waits in the doorway
    Find("Avatar", 1);
}

TEST_F(SaveTest, NoTwoThingsShareAnId)
{
    Start();
    std::set<std::string> ids;
    // Three characters from 62 give 62 * 62 * 62 = 238328 endings. With 3000 random picks, about
    // 3000 * 3000 / 2 / 238328, or 19, pairs would be expected to match.
    for (int i = 0; i < 3000; ++i) { // of 238328 ids: unchecked, some would collide
        SavableStaticItem& thing = engine::NewObject("Thing").Add<SavableStaticItem>();
        EXPECT_TRUE(ids.insert(thing.InstanceID()).second) << thing.InstanceID();
    }
    EXPECT_EQ(ids.begin()->size(), std::string("Thing_abc").size());
    // The name is cut to 14 characters before the underscore, so the final "n" is dropped.
    EXPECT_EQ(SavableStaticItem::GetRandomItemID("ANameThatGoesOn").substr(0, 15), "ANameThatGoesO_");
}
