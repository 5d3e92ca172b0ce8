/*
 * Starts a small game several times over one temporary folder and checks how shipped items are
 * merged with what the player has saved. Ship and ShipPlaces only fill a map; Launch ends the run
 * before, opens the map as content and adds a DefaultItemsLoader, which fills the rooms. Between
 * launches the tests edit the saved records directly, call BeOlder to make the next launch an
 * update, or reset rooms through AreaReset. Loose, Load and Inside then read the records back.
 */
#include "app/Types.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/reflection/Document.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Types.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"
#include "tests/support/TestContent.h"
#include "tools/support/TempFolder.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <optional>

using namespace VidorudIvode;
using Kivorra::SavedData;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Launches a game whose shipped content is a few test records.
class ShippedTest : public testing::Test {
protected:
    // The room that Ship fills by default and that BeOlder, Loose, Inside and Filled refer to.
    static constexpr const char* kScene = "ParkAreaMain";

    // Ends the run while the folder still exists, since ending it writes the last files there.
    ~ShippedTest() override { End(); }

    /// "cup" in version 8: {"id": "cup", "version": 8, …}
    static std::string Thing(const std::string& id, int version = 8, const std::string& inside = "",
                             const std::string& more = "")
    {
        // The text in `more` follows a closed object, so it must begin with a comma. An empty
        // `inside` gives an item with no container at all, while List("") gives it one empty
        // container; Inside and other readers of at(0) need the latter.
        return fmt::format(
            R"({{"id": "{}", "version": {}, "prefabName": "Thing", "containersData": {{"list": [{}]}}{}}})", id,
            version, inside, more);
    }
    // The ids must bring their own quotes, as in List("\"tea\"").
    static std::string List(const std::string& ids) { return "{\"list\": [" + ids + "]}"; }

    // Nothing reaches the game before the next Launch. A second call for the same scene replaces
    // its content, and a call for another scene adds to it.
    void Ship(const std::string& things, const std::string& containers = "", const std::string& scene = kScene)
    {
        shipped[fmt::format("CustomData/{}/SceneData/sceneData", scene)] = fmt::format(
            R"({{"sceneDataObjects": {{"list": [{}]}}, "sceneContainerData": {{"list": [{}]}}}})", things, containers);
    }
    void ShipPlaces(const std::string& places)
    {
        for (const char* name : {"avatar_scene_info", "avatars_orginal_locations"})
            shipped[std::string("CustomData/Avatars Slots Data/AvatarsSceneData/") + name] =
                "{\"avatarSceneInfo\": [" + places + "]}";
    }

    // The folders stay the same from one call to the next, so a second call is a restart with the
    // player's records and not a new player. Saved data is read and an interrupted save finished
    // before the loader looks at the rooms.
    void Launch()
    {
        End();
        run.emplace();
        engine::Folders::Set(
            {.data = folder / "data", .preferences = folder / "preferences", .content = folder.Path()});
        town::RegisterTypes(engine::Types::Known());
        for (const auto& [path, json] : shipped)
            OpenContent(path, "record", json);
        SavedData::Init();
        RecordFiles::FinishInterrupted();
        engine::NewObject("Loader").Add<DefaultItemsLoader>();
    }
    void End()
    {
        // There is no run yet at the first Launch.
        if (!run)
            return;
        // What quitting still writes has to reach the folder before the run is dropped, because
        // the next Launch reads it from there.
        engine::Frame::Quit();
        engine::Preferences::Flush();
        engine::Background::Finish();
        run.reset();
    }
    /// Pretends that an older version filled the rooms.
    static void BeOlder()
    {
        // With these two marks the next Launch takes both the room and the people for the work of
        // version 0.0.1, and so as due for an update.
        RecordFiles::SetValue(std::string(kScene) + "_scene_modified", "0.0.1");
        RecordFiles::SetValue("is_custom_avatars_loaded", "0.0.1");
        const SaveScene now;
    }

    // The ids in the room's index. The index must exist, as the result of the load is used
    // unchecked.
    static std::vector<std::string> Loose() { return SceneSavableItemsData::Load(kScene)->savableItems.list; }
    static std::optional<SavableItemData> Load(const std::string& id)
    {
        return DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    }
    static std::vector<std::string> Inside(const std::string& container)
    {
        return DataManager::LoadData<SavableStaticContainerData>(container, kScene)->containersData.list.at(0).list;
    }
    // The version that last filled the room; empty while a reset is unfinished.
    static std::string Filled() { return SavedData::GetString(std::string(kScene) + "_scene_modified"); }

    TempFolder folder;
    std::map<std::string, std::string> shipped;
    std::optional<engine::Run> run;
};

} // namespace

TEST_F(ShippedTest, AnUpdateAddsOnlyItsNewItems)
{
    Ship(Thing("cup") + "," + Thing("jug"));
    Launch();
    EXPECT_THAT(Loose(), ElementsAre("cup", "jug"));
    EXPECT_EQ(engine::Preferences::Text("last_data_version"), "8");
    DataManager::DeleteDataFile<SavableItemData>("jug", SaveFolders::DRAGGABLE_ITEMS); // destroyed
    // The index has to forget the jug too, as it would after real play.
    SceneSavableItemsData{{{"cup"}}}.Save(kScene);

    Launch(); // the same version
    EXPECT_THAT(Loose(), ElementsAre("cup"));

    BeOlder();
    // The stored data version is 8, so only the hat, with 9, counts as new. The jug has 8 and
    // stays destroyed although it is still shipped.
    Ship(Thing("cup") + "," + Thing("jug") + "," + Thing("hat", 9));
    Launch();
    EXPECT_THAT(Loose(), ElementsAre("cup", "hat"));
    EXPECT_FALSE(Load("jug"));
    EXPECT_EQ(engine::Preferences::Text("last_data_version"), "9");
    BeOlder();
    Launch();
    EXPECT_THAT(Loose(), ElementsAre("cup", "hat"));
    EXPECT_EQ(engine::Preferences::Text("last_data_version"), "9"); // never decreases
}

TEST_F(ShippedTest, ANewCartDoesNotTakeWhatThePlayerAlreadyHas)
{
    const std::string inside = R"(, "isInsideOtherObject": true)";
    Ship(Thing("cup"));
    Launch();
    BeOlder();
    // The cup was loose in version 8 and now ships inside the cart. The player's cup stays where
    // it is, and the cart arrives with the hat alone, so that no cup exists twice.
    Ship(Thing("cart", 9, List(R"("cup", "hat")")) + "," + Thing("cup", 8, "", inside) + "," +
         Thing("hat", 9, "", inside));
    Launch();
    EXPECT_THAT(Loose(), ElementsAre("cup", "cart"));
    EXPECT_THAT(Load("cart")->containersData.list.at(0).list, ElementsAre("hat"));
}

TEST_F(ShippedTest, AnUpdateFillsOldHolders)
{
    const std::string inside = R"(, "isInsideOtherObject": true)";
    const std::string old = Thing("tray", 8, List("\"tea\""), inside) + "," + Thing("tea", 8, "", inside);
    Ship(old, Thing("Shelf", 8, List("\"tray\"")));
    Launch();
    // After this the player has tray_1 and tea_1, while the content goes on calling them tray and
    // tea. The update must match the two to find the holders for the book and the bun.
    AreaReset::DeleteAreaData(kScene); // renames the tray
    BeOlder();
    Ship(old + "," + Thing("book", 9, "", inside) + "," + Thing("bun", 9, "", inside),
         Thing("Shelf", 8, List(R"("tray", "book")")) + "," + Thing("Rack", 8, List("")));
    // The map has a single entry, this room. The first "tea" in its text, 5 characters with the
    // quotes, is the one in the tray's list, so the bun is added there and not to the tea's own
    // record.
    shipped.begin()->second.replace(shipped.begin()->second.find("\"tea\""), 5, R"("tea", "bun")");
    Launch();
    EXPECT_THAT(Inside("Shelf"), ElementsAre("tray_1", "book"));
    EXPECT_THAT(Load("tray_1")->containersData.list.at(0).list, ElementsAre("tea_1", "bun"));
    EXPECT_THAT(Inside("Rack"), IsEmpty()); // has a record: without one it would seem damaged
}

/// Earlier versions kept the records of clothes that were put on, which a rescue would bring back.
TEST_F(ShippedTest, AnUpdateForgetsWhatWasUsedUpButNotWhatIsStranded)
{
    Ship(Thing("hat") + "," + Thing("cup") + "," + Thing("tea"), Thing("Shelf", 8, List("\"tea\"")));
    Launch();
    // The hat's record now stands without any place that names it, just as if it had been put on.
    // The tea is in a different position: its shelf is about to lose its record, so nothing shows
    // that it was used up.
    SceneSavableItemsData{{{"cup"}}}.Save(kScene);
    DataManager::DeleteDataFile<SavableStaticContainerData>("Shelf", kScene); // damage
    BeOlder();
    Launch();
    EXPECT_FALSE(Load("hat"));
    EXPECT_TRUE(Load("cup") && Load("tea"));
    EXPECT_FALSE(DataManager::HasData<SavableStaticContainerData>("Shelf", kScene)); // so the tea will be rescued
}

TEST_F(ShippedTest, ARoomThatLostOnlyItsIndexIsNotFilledAgain)
{
    Ship(Thing("bun", 8, "", R"(, "isInsideOtherObject": true)"),
         Thing("Shelf", 8, List("\"bun\"")) + "," + Thing("Rack"));
    // Leaves the records of Shelf and Rack, which show that the room had been filled before.
    const auto loseIndex = [] {
        DataManager::DeleteDataFile<SceneSavableItemsData>("SceneSavableItemsData", kScene);
        DataManager::DeleteDataFile<SavableItemData>("bun", SaveFolders::DRAGGABLE_ITEMS); // eaten, or lost too
    };
    Launch();
    loseIndex();
    Launch();
    EXPECT_FALSE(Load("bun"));
    loseIndex();
    // Now a piece of furniture is missing as well and the launch is an update, so the room is
    // filled again and the bun returns to its shelf.
    DataManager::DeleteDataFile<SavableStaticContainerData>("Rack", kScene);
    BeOlder();
    Launch();
    EXPECT_TRUE(Load("bun"));
    EXPECT_THAT(Inside("Shelf"), ElementsAre("bun"));
}

TEST_F(ShippedTest, WithoutItemRecordsEachRoomIsFilledAgainAndKeepsItsFurniture)
{
    const std::string home = "HomeAreaMain";
    Ship(Thing("cup") + "," + Thing("bun", 8, "", R"(, "isInsideOtherObject": true)"),
         Thing("Shelf", 8, List("\"bun\"")));
    Ship(Thing("ball"), Thing("Bed") + "," + Thing("Sofa"), home);
    Launch();
    SceneSavableItemsData{}.Save(kScene);
    SceneSavableItemsData{{{"ball", "cup"}}}.Save(home);                   // carried there
    DataManager::DeleteDataFile<SavableStaticContainerData>("Sofa", home); // thrown away
    // The colour marks the player's own record of the bed. If the bed were filled from the content
    // again, the mark would be gone.
    auto bed = *DataManager::LoadData<SavableStaticContainerData>("Bed", home);
    bed.SetComponentJSON("Colour", "pink");
    DataManager::SaveSceneItem("Bed", bed, home);
    for (const bool isUpdate : {false, true}) {
        // Done anew in each pass, because the launch in the first pass has restored the records.
        // The cup must then return to the room that ships it, and not to the home it was carried
        // to.
        DataManager::DeleteAllData("Data/DraggableItems");
        if (isUpdate)
            BeOlder();
        Launch();
        EXPECT_THAT(Loose(), ElementsAre("cup"));
        EXPECT_THAT(Inside("Shelf"), ElementsAre("bun"));
        EXPECT_THAT(SceneSavableItemsData::Load(home)->savableItems.list, ElementsAre("ball"));
        EXPECT_TRUE(Load("cup") && Load("bun") && Load("ball"));
        EXPECT_FALSE(DataManager::HasData<SavableStaticContainerData>("Sofa", home));
        EXPECT_TRUE(DataManager::LoadData<SavableStaticContainerData>("Bed", home)->componentsData.Contains("Colour"));
    }
}

TEST_F(ShippedTest, AResetLeavesItemsInOtherRoomsAlone)
{
    Ship(Thing("cup") + "," + Thing("tray", 8, List("\"tea\"")) + "," +
             Thing("tea", 8, "", R"(, "isInsideOtherObject": true)"),
         Thing("Shelf", 8, List("\"tray\"")));
    Launch();
    // The cup keeps its id in the home, so the copy that the reset puts into the park needs a new
    // one: cup_1, and cup_2 after the next reset.
    SceneSavableItemsData{{{"cup"}}}.Save("HomeAreaMain"); // moved to the home
    SceneSavableItemsData{}.Save(kScene);
    AreaReset::DeleteAreaData(kScene);
    EXPECT_TRUE(Load("cup"));
    // The tray ships without isInsideOtherObject, so the index lists it although the shelf holds
    // it too.
    EXPECT_THAT(Loose(), ElementsAre("cup_1", "tray_1"));
    EXPECT_THAT(Inside("Shelf"), ElementsAre("tray_1"));
    EXPECT_THAT(Load("tray_1")->containersData.list.at(0).list, ElementsAre("tea_1"));
    AreaReset::DeleteAreaData(kScene);
    EXPECT_THAT(Loose(), ElementsAre("cup_2", "tray_2"));
    EXPECT_FALSE(Load("cup_1"));
    // The first copy lay in the room when it was reset again, so its record was moved and not just
    // deleted.
    EXPECT_TRUE(DataManager::HasData<SavableItemData>("cup_1", SaveFolders::REMOVED_DRAGGABLE_ITEMS));
}

TEST_F(ShippedTest, AResetThatWasCutOffIsFinishedAtTheNextLaunch)
{
    Ship(Thing("cup"));
    Launch();
    SceneSavableItemsData{{{"cup", "mine"}}}.Save(kScene);
    // Only the first half of a reset: the number for new ids goes up to 1 and the mark of the last
    // filling is cleared. The empty mark tells the next launch that there is work left.
    DefaultItemsLoader::BeginReset(kScene);
    EXPECT_EQ(SavedData::GetInt(std::string(kScene) + "_reset_version"), 1);
    EXPECT_EQ(Filled(), "");
    Launch(); // the reset was interrupted
    EXPECT_THAT(Loose(), ElementsAre("cup_1"));
    // Finishing must not count as another reset, or the cup would become cup_2.
    EXPECT_EQ(SavedData::GetInt(std::string(kScene) + "_reset_version"), 1);
    EXPECT_EQ(Filled(), Kivorra::SystemUtils::GetVersion());
}

TEST_F(ShippedTest, GiftsOutliveResets)
{
    Ship(Thing("cup"), Thing("Shelf", 8, List("")));
    Launch();
    const auto add = [](const char* id, std::vector<std::string> inside) {
        SavableItemData thing;
        thing.id = id;
        thing.containersData.list = {{std::move(inside)}};
        DataManager::SaveData(id, thing, SaveFolders::DRAGGABLE_ITEMS);
    };
    add("box", {});
    add("plate", {"gift"});
    add("gift", {"plate"}); // a cycle: impossible in play, but the walk must end
    add("ring", {});
    SavableStaticContainerData shelf;
    shelf.id = "Shelf";
    shelf.containersData.list = {{{"plate"}}};
    // The shelf holds the plate and the plate holds the gift, so the gift is found only by
    // following containers downwards. The plate is not on the persistent list and is not reported.
    DataManager::SaveSceneItem("Shelf", shelf, kScene);
    SceneSavableItemsData{{{"box"}}}.Save(kScene);
    SceneSavableItemsData{{{"ring"}}}.Save("RiversideCottageFirstFloor");
    for (const char* id : {"box", "gift", "ring"})
        PersistentItemsData::SaveToList(id);

    AreaReset::DeleteAreaData(kScene);
    EXPECT_THAT(PersistentItemsData::GetDeletedIds(), ElementsAre("box", "gift"));
    EXPECT_TRUE(Load("box") && Load("gift"));
    // Takes both ids off the list, so that what it holds below was put there by DeleteAllData.
    PersistentItemsData::ClearDeletedIds({"box", "gift"});

    AreaReset::DeleteAllData();
    // The ring is in a home, so it survives the reset.
    EXPECT_THAT(PersistentItemsData::GetDeletedIds(), ElementsAre("box", "gift"));
}

TEST_F(ShippedTest, WhatHangsInTheHomesKeepsItsPicture)
{
    Ship("");
    Launch();
    // The print refers to its picture in two ways: the photo by the file name in its component,
    // and the drawing by the print's own id. Both files must share the fate of the print.
    const auto hang = [](const std::string& photo, const char* scene) {
        SavableItemData print;
        print.id = "print_of_" + photo;
        print.componentsData["ClickViewPhoto"] = "{\"pictureFileName\":\"" + photo + "\"}";
        DataManager::SaveData(print.id, print, SaveFolders::DRAGGABLE_ITEMS);
        SceneSavableItemsData{{{print.id}}}.Save(scene);
    };
    hang("photo1", kScene);
    hang("photo2", "RiversideCottageFirstFloor");
    const auto file = [&](const char* path) { return std::filesystem::path(folder / "data") / path; };
    const std::map<const char*, bool> isKept = {{"Photos/Other/photo1.png", false},
                                                {"Photos/Other/photo2.png", true},
                                                {"FreestyleDrawings/print_of_photo1.png", false},
                                                {"FreestyleDrawings/print_of_photo2.png", true}};
    for (const auto& [path, kept] : isKept) {
        std::filesystem::create_directories(file(path).parent_path());
        engine::Files::Write(file(path), "a picture");
    }

    AreaReset::DeleteAllData();
    for (const auto& [path, kept] : isKept)
        EXPECT_EQ(std::filesystem::exists(file(path)), kept) << path;
}

TEST_F(ShippedTest, APackedGiftReturnsOnlyWhenItsBoxIsResetAway)
{
    Ship(Thing("cup"));
    Launch();
    // The gift gets no record of its own here. Its id stands only in the data of the box, so a
    // reset has to look into the box to notice that the gift is lost.
    const auto pack = [](const std::string& gift, const char* scene) {
        SavableItemData box;
        box.id = "box_of_" + gift;
        box.componentsData[PackedItemData::COMPONENT_KEY] = engine::ToJson(PackedItemData{gift});
        DataManager::SaveData(box.id, box, SaveFolders::DRAGGABLE_ITEMS);
        SceneSavableItemsData{{{box.id}}}.Save(scene);
        PersistentItemsData::SaveToList(gift);
    };
    pack("kite", kScene);
    pack("ring", "RiversideCottageFirstFloor");

    AreaReset::DeleteAreaData(kScene);
    EXPECT_THAT(PersistentItemsData::GetDeletedIds(), ElementsAre("kite"));
    AreaReset::DeleteAllData();
    // The kite is still listed from the first reset, as the list was not cleared in between. The
    // ring is not added, because its box is in a home.
    EXPECT_THAT(PersistentItemsData::GetDeletedIds(), ElementsAre("kite"));
}

TEST_F(ShippedTest, PeopleGoHomeOrIntoTheAvatarBar)
{
    const auto place = [](const char* who, const char* where) {
        return fmt::format(R"({{"avatarID": "Avatar_{}", "sceneName": "{}"}})", who, where);
    };
    const auto placeOf = [](const char* who) {
        return AvatarsSceneDataManager::LoadData().Find(std::string("Avatar_") + who)->sceneName;
    };
    Ship("");
    // Ana is the only one whose shipped place is the room that will be reset. Kim starts in the
    // avatar bar, which is stored as the scene name "slots".
    ShipPlaces(place("Ana", kScene) + "," + place("Tom", "GlamMainArea") + "," + place("Kim", "slots") + "," +
               place("Eva", "HomeAreaMain"));
    Launch();
    EXPECT_EQ(placeOf("Kim"), "slots");
    AvatarsSceneData places = AvatarsSceneDataManager::LoadData();
    places.Find("Avatar_Ana")->sceneName = "HomeAreaMain";
    places.Find("Avatar_Tom")->sceneName = kScene;
    places.avatarSceneInfo.push_back({"Avatar_0", "APlaceOfLongAgo"});
    AvatarsSceneDataManager::SaveSceneInfoData(places);
    SavableItemData madeByPlayer;
    madeByPlayer.id = "Avatar_0";
    DataManager::SaveData("Avatar_0", madeByPlayer, SaveFolders::AVATARS_SLOTS_DATA);
    SavableItemData ana; // carrying a child whose home is elsewhere
    ana.id = "Avatar_Ana";
    ana.containersData.list = {{{"Avatar_Eva"}}};
    DataManager::SaveData(ana.id, ana, SaveFolders::AVATARS_SLOTS_DATA);
    // Ana returns to the park from the home. Tom was in the park but does not belong there, so he
    // goes to the bar, and so does Eva, whom Ana was carrying.
    AreaReset::DeleteAreaData(kScene);
    EXPECT_EQ(placeOf("Ana"), kScene);
    EXPECT_EQ(placeOf("Tom"), "slots");
    EXPECT_EQ(placeOf("Eva"), "slots");

    BeOlder();
    Launch();
    EXPECT_EQ(placeOf("Ana"), kScene);
    EXPECT_EQ(placeOf("0"), "slots"); // unknown scene: the avatar is kept
}

TEST_F(ShippedTest, ASingleContainerCanBeRefilled)
{
    Ship(Thing("tray", 8, List("\"tea\"")) + "," + Thing("tea") + "," + Thing("cup"),
         Thing("Shelf", 8, List("\"tray\"")));
    Launch();
    // The shelf's tray is copied together with the tea inside it, both under new ids. The cup is
    // not in the shelf, so it gets no copy.
    DefaultItemsLoader::TryCopyStaticContainerData(kScene, "Shelf");
    EXPECT_THAT(Inside("Shelf"), ElementsAre("tray_1"));
    EXPECT_TRUE(Load("tray_1") && Load("tea_1"));
    EXPECT_FALSE(Load("cup_1"));
}
