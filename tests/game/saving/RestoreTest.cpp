/*
 * Tests how a room gets its things and people back from the records, also when records are
 * damaged, missing or contradict each other. The game starts at home, so a test can change the
 * records of the café while that room is closed; GoTo then opens it, and the loader, Find and
 * NameIn show what came back and where. Leaving a room saves it, which is why many tests go home
 * before they look at records again. Census compares what all records list before and after, so
 * that nothing is lost or doubled.
 */
#include "tests/support/Town.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/clothes/ActionStylingItemReceiver.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorView.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "services/base/SavedData.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/FullDisk.h"

#include <gmock/gmock.h>

#include <array>
#include <filesystem>
#include <optional>

using namespace VidorudIvode;
using engine::Vec3;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace fs = std::filesystem;

namespace {

constexpr const char* kCafe = "VerurEvezMain";

/// Changes the records of the café while the player is at home.
class RestoreTest : public Town {
protected:
    RestoreTest() { Start("HomeAreaMain"); }

    // The record is neither stored nor listed yet: Put stores it, and a room finds it through
    // AddLoose or through the list of a container.
    static SavableItemData Thing(const std::string& id, const std::string& prefab, Vec3 position = {})
    {
        SavableItemData thing;
        thing.id = id;
        thing.prefabName = prefab;
        thing.position = position;
        return thing;
    }
    static void Put(const SavableItemData& thing) { SavableItem::SaveData(thing); }
    static SavableItemData Person(const std::string& id) { return *AvatarSceneInfo{id, {}}.GetAvatarData(); }
    static std::string FirstIn(const char* container, const char* scene)
    {
        const auto record = DataManager::LoadData<SavableStaticContainerData>(container, scene);
        // Takes the first id in the first list that is not empty, so the container must hold
        // something.
        return std::ranges::find_if(record->containersData.list, [](auto& ids) { return !ids.list.empty(); })->list[0];
    }
    static std::vector<std::string> IdsOf(const std::vector<SavableItemData>& records)
    {
        std::vector<std::string> ids;
        for (const SavableItemData& record : records)
            ids.push_back(record.id);
        return ids;
    }
    static void AddLoose(const std::vector<std::string>& ids) { SceneSavableItemsData::UpdateData(ids, kCafe); }
    template <class F>
    static void ChangeContainer(const std::string& id, F&& change)
    {
        // Works on the stored record and not on an open room, so the café has to be closed.
        auto record = *DataManager::LoadData<SavableStaticContainerData>(id, kCafe);
        change(record.containersData.list);
        DataManager::SaveSceneItem(id, record, kCafe);
    }
    void Write(const std::string& path, std::string_view content)
    {
        // Files::Write returns an error, so false means success. It goes straight to the disk,
        // past RecordFiles, as damage from outside would.
        EXPECT_FALSE(engine::Files::Write(DataFolder() + "/Data/" + path, content));
    }
    // Names the item whose container holds the thing, or gives an empty string if it is loose.
    static std::string NameIn(const engine::Object& thing)
    {
        const ItemsContainer* container = thing.Get<ItemBase>()->GetParentContainer();
        return container ? container->SelfItem()->Name() : "";
    }
};

/// Calls whenStarted when its scene starts.
class Witness final : public engine::Component {
public:
    void Fields(engine::FieldVisitor&) override {}
    void Started() override { whenStarted(); }
    // Static because the engine starts the component and the test has no other hold on it. It has
    // to be set before a room with a Witness starts.
    static inline std::function<void()> whenStarted;
};

} // namespace

/// Also checks the content: each shipped item is in exactly one place and has a unique id.
TEST_F(RestoreTest, EveryItemIsListedExactlyOnce)
{
    const std::vector<std::string> all = Census();
    EXPECT_EQ(std::ranges::adjacent_find(all), all.end());
    // People have their records in a folder of their own. As no id is listed twice, a record that
    // is listed nowhere makes the two counts differ.
    const size_t records = DataManager::GetAllFiles<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS)->size() +
                           DataManager::GetAllFiles<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA)->size();
    EXPECT_EQ(all.size(), records);
}

TEST_F(RestoreTest, ItemsAreRestoredBeforeTheRoomStarts)
{
    // Looks the lamp up on each call, because the component from the previous visit is gone with
    // its room.
    const auto lamp = [this] { return Find("LampLeft").Get<ClickActionStateChanger>(); };
    GoTo(kCafe);
    // Turns 0 into 1 and 1 into 0, so the lamp differs from its shipped state whichever that is.
    const int switched = 1 - lamp()->CurrentState();
    lamp()->SetClickState(switched, true);
    GoTo("HomeAreaMain");

    engine::Types::Known().Add<Witness>();
    // Added while the room loads, so that its Started runs together with the start of the room.
    engine::Scenes::OnLoaded().Add(this, [](engine::Scene& room) { room.NewObject("Witness").Add<Witness>(); });
    bool hasStarted = false;
    Witness::whenStarted = [&] {
        hasStarted = true;
        EXPECT_EQ(NameIn(Find("I_12_0_Cup")), "LowerShelf");
        EXPECT_EQ(lamp()->CurrentState(), switched);
        EXPECT_FALSE(SavableItemsManager::OnItemsLoaded().HasFired()); // fires a frame later
    };
    GoTo(kCafe);
    // Without hasStarted, the checks in the callback could be skipped unnoticed.
    EXPECT_TRUE(hasStarted && SavableItemsManager::OnItemsLoaded().HasFired());
}

TEST_F(RestoreTest, WhatFurnitureHidesComesIntoView)
{
    GoTo(kCafe);
    // Slightly higher than the foot of the planter counts as behind it.
    const engine::Vec2 behind = Find("GardenPlanter").GetTransform().Position().XY() + engine::Vec2{0, 0.2f};
    const auto isSeen = [this](const char* thing) {
        const engine::Vec2 at = Find(thing).GetTransform().Position().XY();
        return FloorView(at.x, at.x).Shows(*Find(thing).Get<ItemDraggable>(), at);
    };
    const std::array things{"I_203_0_Train", "I_201_0_Ball"};
    for (const char* thing : things) {
        // Takes the toy out of whatever holds it before it is moved.
        Find(thing).Get<OrderController>()->ResetOrder(*Find(thing).Get<ItemBase>());
        Find(thing).GetTransform().SetPosition(behind);
        // Confirms that the toy is really hidden, so that seeing it later is the work of the
        // restore.
        EXPECT_FALSE(isSeen(thing));
    }
    // Leaving saves the hidden places, and the return restores from them.
    GoTo("HomeAreaMain");
    GoTo(kCafe);
    Frames(60);
    for (const char* thing : things)
        EXPECT_TRUE(isSeen(thing)) << thing;
}

TEST_F(RestoreTest, WhatADamagedRecordPutsOutsideTheRoomComesBack)
{
    // Covers values that are huge in each direction, one that is no number, and two ordinary ones
    // that lie beside and above the room.
    const struct {
        const char* id;
        Vec3 position;
    } cases[] = {{"high", {4, 1.2e21f, 0}}, {"far", {-3e30f, -8, 0}}, {"deep", {4, -8, 1.2e21f}},
                 {"nowhere", {NAN, -8, 0}}, {"beside", {500, -8, 0}}, {"above", {4, 9, 0}}};
    for (const auto& [id, position] : cases)
        Put(Thing(id, "I_210_0_Sailboat", position));
    AddLoose({"high", "far", "deep", "nowhere", "beside", "above"});
    GoTo(kCafe);
    Frames(120);
    for (const auto& [id, position] : cases) {
        const SavableItem* boat = SavableItemLoader::GetItemByID(id);
        ASSERT_TRUE(boat) << id;
        const engine::Vec2 place = boat->GetTransform().Position().XY();
        // A NaN fails this as well, since comparisons with it are false.
        EXPECT_LT(std::abs(place.x), 100) << id;
        // Below -3 means on the floor and not up on the wall.
        EXPECT_LT(place.y, -3) << id;
        EXPECT_TRUE(FloorView(place.x, place.x).Shows(*boat->Get<ItemDraggable>(), place)) << id;
    }
}

TEST_F(RestoreTest, WhoComesThroughADoorStandsBesideThoseWhoCameBefore)
{
    std::vector<std::string> family{"Avatar_Ana", "Avatar_Tom", "Avatar_Mia"};
    for (const std::string& id : family) {
        SavableItemData person = Person(id);
        // The three start from the same spot in the café, standing free and in nobody's arms.
        person.position = {-16, -7, 0};
        person.isInsideOtherObject = false;
        Put(person);
        AvatarsSceneDataManager::SetAvatarsSceneName(id, kCafe);
    }
    // Each visit to the bakery settles and saves one arrival before the next person comes through
    // the same door.
    for (const std::string& id : family) { // one by one
        GoTo(kCafe);
        // The target is the same for each of them, so without making room they would stand inside
        // one another.
        AvatarsSceneDataManager::MoveAvatarToOtherScene(*SavableItemLoader::GetItemByID(id)->GetItemBase(),
                                                        "VerurEvezBakery", {-24.8f, -7.8f, 0});
        GoTo("VerurEvezBakery");
        Frames(60);
    }
    const auto boxOf = [](const std::string& id) {
        const ItemBase& person = *SavableItemLoader::GetItemByID(id)->GetItemBase();
        const BoundsCollider& bounds = *person.GetBoundsCollider();
        return Picture{engine::Rect::At(bounds.GetCenterPos(), bounds.GetSize(true)),
                       person.GetTransform().Position().y};
    };
    // Compares each pair once. A small overlap is allowed, as people may stand close.
    for (size_t i = 0; i < family.size(); ++i)
        for (size_t other = 0; other < i; ++other)
            EXPECT_LT(boxOf(family[i]).Overlap(boxOf(family[other])), 0.2f) << family[i] << " and " << family[other];
}

TEST_F(RestoreTest, DrawOrderIsRestored)
{
    GoTo(kCafe);
    const engine::Vec2 foot = Find("Jukebox").GetTransform().Position().XY();
    // The toys are put down at one spot in this order; each later one has to end up with a smaller
    // z than the one before.
    for (const char* thing : {"I_203_0_Train", "I_201_0_Ball", "I_202_0_ToyCar"}) {
        auto& order = *Find(thing).Get<OrderController>();
        order.ResetOrder(*Find(thing).Get<ItemBase>());
        order.GetTransform().SetPosition(foot);
        order.SetCorrectOrder(foot);
    }
    const auto depth = [this](const char* name) { return Find(name).GetTransform().Position().z; };
    // The first pass checks the order as it was made, the second what was restored after a visit
    // home.
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_GT(depth("Jukebox"), depth("I_203_0_Train"));
        EXPECT_GT(depth("I_203_0_Train"), depth("I_201_0_Ball"));
        EXPECT_GT(depth("I_201_0_Ball"), depth("I_202_0_ToyCar"));
        GoTo("HomeAreaMain");
        GoTo(kCafe);
    }
}

TEST_F(RestoreTest, AnItemThatCannotBeRestoredStaysListed)
{
    // Three kinds of entries: "old" has a prefab that does not exist, "lost" is listed without any
    // record, and "boat" is fine.
    Put(Thing("old", "I_9999_0_NoLongerMade"));
    Put(Thing("boat", "I_210_0_Sailboat", {1, -8, 0}));
    AddLoose({"old", "lost", "boat"});
    // Inserted in front, so the check at the end also shows that the order in the shelf is kept.
    ChangeContainer("LowerShelf", [](auto& lists) { lists[0].list.insert(lists[0].list.begin(), "old2"); });
    Put(Thing("old2", "I_9999_0_NoLongerMade"));
    GoTo(kCafe);
    // The boat comes after the two bad entries in the list, so these must not stop the loading.
    EXPECT_FLOAT_EQ(Find("I_210_0_Sailboat").GetTransform().Position().x, 1);
    Find("I_12_0_Cup").Get<ItemDraggable>()->FindPlacementAtTargetPos({}, {-4, -4.5f}); // forces a rewrite
    GoTo("HomeAreaMain");
    EXPECT_THAT(SceneSavableItemsData::Load(kCafe)->savableItems.list, testing::IsSupersetOf({"old", "lost", "boat"}));
    // The cup has left the shelf, so the unknown thing is now followed directly by the second cup.
    EXPECT_THAT(Record("VerurEvezMain/SavableStaticContainerData/LowerShelf"),
                HasSubstr(R"([{"list":["old2","I_12_1_Cup)"));
}

TEST_F(RestoreTest, OnlySmallAvatarsStayInSomeonesArms)
{
    SavableItemData ana = Person("Avatar_Ana"), tom = Person("Avatar_Tom"), mia = Person("Avatar_Mia");
    ana.position = {-16, -7, 0};
    // One list for each hand: Tom in the first, Mia in the second.
    ana.containersData.list = {{{"Avatar_Tom"}}, {{"Avatar_Mia"}}};
    tom.isInsideOtherObject = mia.isInsideOtherObject = true;
    for (const SavableItemData& person : {ana, tom, mia})
        Put(person);
    GoTo(kCafe);
    // Avatars are copies of a prefab, so this is the name of whoever holds her.
    EXPECT_EQ(NameIn(SavableItemLoader::GetItemByID("Avatar_Mia")->GetObject()), "Avatar (copy)");
    const engine::Object& grownUp = SavableItemLoader::GetItemByID("Avatar_Tom")->GetObject();
    EXPECT_EQ(NameIn(grownUp), "");
    Frames(90);
    const Vec3 landed = grownUp.GetTransform().Position();
    // Ana stands at -16, so Tom has to land between -13.5 and -10.5, beside her and not on top of
    // her.
    EXPECT_NEAR(landed.x, ana.position.x + 4, 1.5);
    EXPECT_LT(landed.y, -5); // on the floor, though the room was not complete yet
}

TEST_F(RestoreTest, AnAvatarTakesWhatItCarriesThroughADoor)
{
    SavableItemData ana = Person("Avatar_Ana"), mia = Person("Avatar_Mia"), boat = Thing("boat", "I_210_0_Sailboat");
    ana.position = {-16, -7, 0};
    // The boat is in one hand and Mia in the other, as a thing and a person may be stored in
    // different ways.
    ana.containersData.list = {{{"boat"}}, {{"Avatar_Mia"}}};
    mia.isInsideOtherObject = boat.isInsideOtherObject = true;
    for (const SavableItemData& record : {ana, mia, boat})
        Put(record);
    GoTo(kCafe);
    // Needs the live avatar, so the café has to be open at this point.
    AvatarsSceneDataManager::MoveAvatarToOtherScene(*SavableItemLoader::GetItemByID("Avatar_Ana")->GetItemBase(),
                                                    "VerurEvezBakery", {1, -4, 0});
    // The second visit restores from what the bakery itself has saved after the first.
    for (int visit = 0; visit < 2; ++visit) {
        GoTo("VerurEvezBakery");
        for (const char* id : {"boat", "Avatar_Mia"}) {
            const SavableItem* carried = SavableItemLoader::GetItemByID(id);
            ASSERT_TRUE(carried) << id;
            EXPECT_EQ(NameIn(carried->GetObject()), "Avatar (copy)") << id;
        }
        GoTo(kCafe);
        // What went along must not turn up in the café again, or it would exist twice.
        EXPECT_FALSE(SavableItemLoader::GetItemByID("boat"));
        EXPECT_FALSE(SavableItemLoader::GetItemByID("Avatar_Mia"));
    }
}

TEST_F(RestoreTest, ItemsOfARemovedContainerAreRestoredLoose)
{
    // The shelf has no container for this extra list, as if an update had taken one away.
    ChangeContainer("LowerShelf", [](auto& lists) { lists.push_back({{"boat"}}); });
    SavableItemData boat = Thing("boat", "I_210_0_Sailboat", {2, -8, 0});
    boat.isInsideOtherObject = true;
    Put(boat);
    GoTo(kCafe);
    EXPECT_EQ(NameIn(Find("I_210_0_Sailboat")), "");
    // The position in the boat's own record applies once its container is gone.
    EXPECT_FLOAT_EQ(Find("I_210_0_Sailboat").GetTransform().Position().x, 2);
    GoTo("HomeAreaMain");
    // After the save the boat belongs to the loose things of the room, so later visits no longer
    // depend on the extra list.
    EXPECT_THAT(SceneSavableItemsData::Load(kCafe)->savableItems.list, Contains("boat"));
}

TEST_F(RestoreTest, ThingsOnFurnitureThatAnUpdateRemovedAreOnTheFloor)
{
    SavableItemData boat = Thing("boat", "I_210_0_Sailboat");
    boat.isInsideOtherObject = true;
    Put(boat);
    SavableStaticContainerData shelf;
    // No object in the café has this id, so nothing in the room asks for the record by itself.
    shelf.id = "ShelfOfLongAgo";
    shelf.containersData.list = {{{"boat"}}};
    DataManager::SaveSceneItem(shelf.id, shelf, kCafe);
    GoTo(kCafe);
    Frames(90);
    EXPECT_EQ(NameIn(Find("I_210_0_Sailboat")), "");
    // The boat has no position of its own, so it starts at 0 and has to fall to the floor within
    // the 90 frames.
    EXPECT_LT(Find("I_210_0_Sailboat").GetTransform().Position().y, -4);
    GoTo("HomeAreaMain");
    // Once and not twice: the boat must move from the old container to the loose things instead of
    // being listed in both.
    EXPECT_THAT(Census(), Contains("boat").Times(1));
}

/// A portal at home shows a shelf of the café, mirrored.
TEST_F(RestoreTest, APortalShowsAnotherRoomsThingsMirrored)
{
    engine::Object& object = engine::NewObject("Portal");
    object.Add<ItemBase>();
    auto& container = object.Add<ItemsContainer>();
    auto& portal = object.Add<SavableStaticContainerPortal>();
    // Sets a field by its name, also a private one, from the same JSON that content would use.
    const auto set = [&](auto& component, const char* field, const std::string& json) {
        const engine::Value value = engine::FieldByName(engine::ValueOf(component), field);
        EXPECT_TRUE(engine::ReadJson(value, json));
    };
    set(portal, "isFromOtherScene", "true");
    set(portal, "originalScene", "\"VerurEvezMain\"");
    engine::FieldByName(engine::ValueOf(container), "itemsParent").As<engine::Ref<engine::Object>>() = object;
    engine::FieldByName(engine::ValueOf(container), "selfItem").As<engine::Ref<ItemBase>>() = object.Get<ItemBase>();
    engine::FieldByName(engine::ValueOf(portal), "containers").As<std::vector<ContainerData>>() = {
        {container, nullptr}};
    // Takes the id of the real shelf, so the portal stands for the same record.
    portal.SetItemID("LowerShelf");

    const std::string shelf = "VerurEvezMain/SavableStaticContainerData/LowerShelf";
    const auto record = *DataManager::LoadData<SavableStaticContainerData>("LowerShelf", kCafe);
    const std::string cupPath = "DraggableItems/SavableItemData/" + record.containersData.list[0].list[0];
    const std::string shelfBefore = Record(shelf);
    SavableItemsManager& manager = *SavableItemsManager::Instance();
    // The room at home was loaded before the portal existed, so it is registered and filled by
    // hand.
    manager.AddSavableStaticItemToSavableList(&portal);
    manager.LoadSavableStaticItemContainer(record, nullptr, true, false);
    engine::Transform& cup = Find("I_12_0_Cup").GetTransform();
    EXPECT_NEAR(cup.LocalPosition().x, 2.4, 0.001); // -2.4 in the café
    (*play)("pause");
    (*play)("resume");
    // The pause saves while the portal shows the things. Neither the shelf nor the stored position
    // may take over the mirrored side.
    EXPECT_EQ(Record(shelf), shelfBefore);
    EXPECT_NE(Record(cupPath).find(R"("position":{"x":-2.4,)"), std::string::npos) << Record(cupPath);
    // Moving the cup to 0.5 in the mirror has to arrive as -0.5 on the real shelf.
    cup.SetLocalPosition({0.5f, 0, 0});
    GoTo(kCafe);
    EXPECT_NEAR(Find("I_12_0_Cup").GetTransform().LocalPosition().x, -0.5, 0.001);
}

TEST_F(RestoreTest, DamagedRecordsAreSetAsideAndTheRestLoads)
{
    // The two cups contain each other. Loading has to break this circle instead of following it
    // forever.
    SavableItemData bag = Thing("bag", "I_12_0_Cup"), box = Thing("box", "I_12_0_Cup");
    bag.containersData.list = {{{"box"}}};
    box.containersData.list = {{{"bag"}}};
    Put(bag);
    Put(box);
    AddLoose({"bag", "cut", "empty", "foreign", "folder"});
    std::string whole;
    // Halves of a real record look valid up to the cut, which random text would not.
    engine::Files::Read(DataFolder() + "/Data/DraggableItems/SavableItemData/bag.data", whole);
    const std::string things = "DraggableItems/SavableItemData/";
    Write(things + "cut.data", whole.substr(0, whole.size() / 2));
    Write(things + "empty.data", "");
    Write(things + "foreign.data", "GIF89a");
    // A folder with the name of a record cannot be read as a file.
    fs::create_directory(DataFolder() + "/Data/" + things + "folder.data");
    Write("VerurEvezMain/SavableStaticContainerData/Sofa.data", "damaged");
    Write("VerurEvezMain/SavableStaticItemData", "a file in the place of a folder");
    Write("Avatars Slots Data/SavableItemData/Avatar_Tom.data", "damaged");
    Write("VerurEvezMain/SceneSavableItemsData/SceneSavableItemsData.data", whole.substr(0, 40));
    Write("HomeAreaMain/SavableStaticContainerData/Bookcase.data", "damaged");
    GoTo(kCafe);
    // Nothing readable lists the bag any longer, so it has to be found through its own record.
    EXPECT_TRUE(SavableItemLoader::GetItemByID("bag"));
    EXPECT_TRUE(SavableItemLoader::GetItemByID("Avatar_Tom"));
    EXPECT_TRUE(SavableItemLoader::GetItemByID("Avatar_Ana"));
    Find("I_201_0_Ball"); // also without a list
    GoTo("HomeAreaMain");
    EXPECT_TRUE(Find("Bookcase").IsActive());
    // Files that were set aside keep their content under a longer name, which leaves the original
    // name free for a new record.
    for (const char* damaged :
         {"VerurEvezMain/SavableStaticContainerData/Sofa.data", "VerurEvezMain/SavableStaticItemData",
          "VerurEvezMain/SceneSavableItemsData/SceneSavableItemsData.data"})
        EXPECT_TRUE(fs::exists(DataFolder() + "/Data/" + damaged + ".damaged")) << damaged;
    // The record of a single item stays under its own name, unlike those above.
    EXPECT_TRUE(fs::exists(DataFolder() + "/Data/" + things + "cut.data"));
}

TEST_F(RestoreTest, WhoeverTheBarOffersComesBackOnceWithoutTheirRecord)
{
    const std::string made = AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Adult);
    SavableItemData tom = Person("Avatar_Tom"); // carries Mia
    // Tom's intact record claims Mia, who is also in the bar herself. The empty first list leaves
    // his other hand free.
    tom.containersData.list = {{}, {{"Avatar_Mia"}}};
    Put(tom);
    for (const char* id : {"Avatar_Tom", "Avatar_Mia", "Avatar_Ana"})
        AvatarsSceneDataManager::SetAvatarsSceneName(id, AvatarsSceneData::SLOTS_CONTAINER);
    // Tom is left out here: his claim on Mia has to stay readable.
    for (const std::string& id : {made, std::string("Avatar_Ana"), std::string("Avatar_Mia")})
        Write("Avatars Slots Data/SavableItemData/" + id + ".data", "damaged");
    for (const char* room : {kCafe, "HomeAreaMain"}) { // before and after the records were written anew
        GoTo(room);
        const AvatarsDataController& bar = *AvatarSelectionManager::Instance()->Data();
        // An avatar that the player made has to stay among the created ones, even though its
        // record is unreadable.
        EXPECT_THAT(IdsOf(bar.CreatedAvatarsData()), testing::ElementsAre(made));
        EXPECT_THAT(IdsOf(bar.NpcData()), testing::IsSupersetOf({"Avatar_Ana", "Avatar_Mia", "Avatar_Tom"}));
        // Mia is offered by herself, so nobody else in the bar may carry a second one.
        for (const SavableItemData& listed : bar.NpcData())
            for (const auto& hand : listed.containersData.list)
                EXPECT_THAT(hand.list, Not(Contains("Avatar_Mia"))) << listed.id;
    }
}

TEST_F(RestoreTest, OneDamagedFileStrandsNothingElse)
{
    const std::string index = "VerurEvezMain/SceneSavableItemsData/SceneSavableItemsData.data";
    const std::string pastryCase = "VerurEvezMain/SavableStaticContainerData/PastryCase.data";
    const auto cut = [](const std::string& file) { fs::resize_file(file, fs::file_size(file) / 2); };
    const auto remove = [](const std::string& file) { fs::remove(file); };
    const auto empty = [](const std::string& file) { fs::resize_file(file, 0); };
    // Valid JSON that lacks the list, which is a different case from an unreadable file.
    const auto withoutList = [&](const std::string&) { RecordFiles::Write("Data/" + index, "{}"); };
    const std::pair<std::string, std::function<void(const std::string&)>> cases[] = {
        {pastryCase, cut},
        {pastryCase, remove},
        {index, remove},
        {index, withoutList},
        {"Avatars Slots Data/SavableItemData/Avatar_Ana.data", empty}};
    GoTo(kCafe);
    // The hat leaves the rack and is worn before any damage is done. A rescue that looks for
    // things missing from their containers could take it for lost.
    const std::string hat =
        DataManager::LoadData<SavableStaticContainerData>("CoatRack", kCafe)->containersData.list[0].list[0];
    const auto itemOf = [](const std::string& id) { return SavableItemLoader::GetItemByID(id)->GetItemBase(); };
    EXPECT_TRUE(
        itemOf("Avatar_Tom")
            ->GetActionOfType<ActionStylingItemReceiver>()
            ->TryStartActionFromAnimation(
                *itemOf(hat)->GetActionOfType<ActionStylingItemProvider>())); // is worn, so it must not come back
    GoTo("HomeAreaMain");
    const std::vector<std::string> all = Census();
    int lines = 0;
    // Counts warnings and errors, so that a silent repair fails as well.
    engine::Log::OnLine().Add(this, [&](const engine::LogLine& line) { lines += line.kind != engine::LogKind::Info; });
    for (const auto& [file, damage] : cases) {
        SCOPED_TRACE(file);
        // The player is at home now, so the café does not write over the damage before it is
        // loaded.
        damage(DataFolder() + "/Data/" + file);
        lines = 0;
        GoTo(kCafe);
        EXPECT_GT(lines, 0);
        Frames(90);
        EXPECT_EQ(NameIn(Find("I_103_0_Cupcake")), "PastryCase");
        GoTo("HomeAreaMain");
        // Has to hold after each case, which also means that the next one begins with complete
        // records.
        EXPECT_EQ(Census(), all);
    }
}

TEST_F(RestoreTest, ARescuedThingTakesNothingFromOtherRooms)
{
    const std::string atHome = FirstIn("Bookcase", "HomeAreaMain"), lost = FirstIn("PastryCase", kCafe);
    SavableItemData cup = Thing(lost, "I_12_0_Cup");
    cup.isInsideOtherObject = true;
    // The cup claims something that the bookcase at home lists as its own.
    cup.containersData.list = {{{atHome}}};
    Put(cup);
    // Without this record the cup is listed nowhere and has to be rescued.
    fs::remove(DataFolder() + "/Data/VerurEvezMain/SavableStaticContainerData/PastryCase.data");
    GoTo(kCafe);
    EXPECT_TRUE(SavableItemLoader::GetItemByID(lost));
    // Rescuing the cup must not bring along what another room still holds.
    EXPECT_FALSE(SavableItemLoader::GetItemByID(atHome));
}

TEST_F(RestoreTest, ARescueTakesNothingFromTheTrolleysOfARoomThatHasLostItsIndex)
{
    const std::vector<std::string> all = Census();
    Write("GlamMainArea/SceneSavableItemsData/SceneSavableItemsData.data", "damaged");
    fs::remove(DataFolder() + "/Data/VerurEvezMain/SavableStaticContainerData/PastryCase.data");
    // The café comes first, so its rescue runs while the list of the other room is still
    // unreadable and cannot say what belongs there.
    for (const char* room : {kCafe, "GlamMainArea", "HomeAreaMain"})
        GoTo(room);
    EXPECT_EQ(Census(), all);
}

TEST_F(RestoreTest, LostHooksAtHomeLoseNoCoat)
{
    // Home has to be closed while its record is deleted, since leaving it later would write the
    // record anew.
    GoTo(kCafe);
    const std::string coat = FirstIn("CoatHooks", "HomeAreaMain");
    fs::remove(DataFolder() + "/Data/HomeAreaMain/SavableStaticContainerData/CoatHooks.data");
    GoTo("HomeAreaMain");
    const SavableItem* found = SavableItemLoader::GetItemByID(coat);
    ASSERT_TRUE(found);
    // Lying on the floor would not be enough: the coat has to hang where it was.
    EXPECT_EQ(NameIn(found->GetObject()), "CoatHooks");
}

TEST_F(RestoreTest, AHomeThatLostItsRecordsHasItsFurnitureAgainAndAllThatLayInIt)
{
    const std::string home = "HomeAreaMain";
    GoTo(kCafe);
    const std::string book = FirstIn("Bookcase", home.c_str());
    const Vec3 place = DataManager::LoadData<SavableItemData>(book, SaveFolders::DRAGGABLE_ITEMS)->position;
    // A cup that is not part of the shipped contents, so filling the home anew could not bring it
    // back by itself.
    SavableItemData made = Thing("made", "I_12_0_Cup");
    made.isInsideOtherObject = true;
    Put(made);
    auto bookcase = *DataManager::LoadData<SavableStaticContainerData>("Bookcase", home);
    bookcase.containersData.list[0].list.push_back(made.id);
    DataManager::SaveSceneItem("Bookcase", bookcase, home);
    const std::vector<std::string> all = Census();

    // The game must not be running, or it could write the records again from memory.
    Quit();
    fs::remove_all(DataFolder() + "/Data/" + home);
    Start(home);
    EXPECT_TRUE(Find("Bookcase").IsActive());
    const SavableItem* found = SavableItemLoader::GetItemByID(book);
    ASSERT_TRUE(found);
    EXPECT_EQ(NameIn(found->GetObject()), "Bookcase");
    // The book has to lie where it lay in the bookcase, and not just somewhere inside it.
    EXPECT_LT(Distance(found->GetTransform().LocalPosition().XY(), place.XY()), 0.01f);
    // Leaving saves the rebuilt home. The census then has to contain the added cup as well as the
    // shipped things.
    GoTo(kCafe);
    EXPECT_EQ(Census(), all);
}

TEST_F(RestoreTest, ACorruptedAvatarLocationListLosesNobody)
{
    const std::string file = "Avatars Slots Data/AvatarsSceneData/avatar_scene_info";
    for (const std::string word : {"avatarSceneInfo", "Avatar_Ana", kCafe}) {
        std::string json = Record(file);
        // Flips the lowest bit of the first letter, so the JSON stays readable but says something
        // else: A becomes @ and V becomes W. The three words damage the name of the list, the id
        // of a person and the name of a scene.
        json[json.find(word)] ^= 1;
        RecordFiles::Write("Data/" + file + ".data", json);
        GoTo(kCafe);
        for (const char* person : {"Avatar_Ana", "Avatar_Mia", "Avatar_Tom"})
            EXPECT_TRUE(SavableItemLoader::GetItemByID(person)) << word;
        GoTo("HomeAreaMain");
    }
}

TEST_F(RestoreTest, LosingTheFirstRunFlagsDoesNotRefillIntactRooms)
{
    GoTo(kCafe);
    const std::string cup = Find("I_12_0_Cup").Get<SavableItem>()->InstanceID();
    // The café now lacks a shipped cup. Filling it a second time would bring the cup back and
    // double it.
    SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {2, -8, 0}, *SavableItemLoader::GetItemByID(cup));
    GoTo("HomeAreaMain");
    const std::vector<std::string> all = Census();
    Quit();
    fs::remove_all(folder / (at + "/preferences"));
    // The values are also kept in a backup, so both files have to go for the flags to be lost.
    for (const char* store : {"/saved_data.json", "/saved_data_backup.json"})
        fs::remove(DataFolder() + store);
    Start();
    EXPECT_EQ(Census(), all);
    EXPECT_FALSE(SavableItemLoader::GetItemByID(cup));
}

TEST_F(RestoreTest, OnlyRoomsWithContentsAreMarkedAsFilled)
{
    EXPECT_FALSE(DefaultItemsLoader::TryCopyDefaultData("NotBuiltYet"));
    // A flag for a room without contents would keep it from being filled once it has some.
    EXPECT_EQ(RecordFiles::Value("NotBuiltYet_scene_modified"), "");
}

TEST_F(RestoreTest, AHomeThatWasNotEnteredSinceTheWipeTakesAGift)
{
    GoTo(kCafe);
    // Without records and flag the home counts as never filled, so it is filled when it is
    // entered.
    DataManager::DeleteAllData("Data/HomeAreaMain");
    Kivorra::SavedData::SetJSON("HomeAreaMain_scene_modified", "");
    SavableItem& cup = *Find("I_12_0_Cup").Get<SavableItem>();
    const std::string id = cup.InstanceID();
    // A scene without contents refuses the cup, which then has to stay where it is.
    EXPECT_FALSE(SavableItemLoader::SaveItemToOtherScene("NotBuiltYet", {}, cup));
    EXPECT_TRUE(cup.IsOn());
    // Home accepts it although it has no records yet. Filling the room afterwards must not wipe
    // out the gift.
    EXPECT_TRUE(SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {2, -8, 0}, cup));
    GoTo("HomeAreaMain");
    EXPECT_TRUE(SavableItemLoader::GetItemByID(id));
}

TEST_F(RestoreTest, AnItemMovedAfterItsCarrierLeftIsSavedWhereItWasLastSeen)
{
    SavableItemData ana = Person("Avatar_Ana"), boat = Thing("boat", "I_210_0_Sailboat");
    ana.containersData.list.front().list = {"boat"};
    boat.isInsideOtherObject = true;
    Put(ana);
    Put(boat);
    const std::vector<std::string> all = Census();
    GoTo(kCafe);
    const auto item = [](const char* id) -> ItemBase& { return *SavableItemLoader::GetItemByID(id)->GetItemBase(); };
    // From here on Ana is recorded in the bakery, while the café stays open and the things in her
    // hands can still be moved.
    AvatarsSceneDataManager::MoveAvatarToOtherScene(item("Avatar_Ana"), "VerurEvezBakery", {1, -8, 0});
    ItemsContainer& hand = *item("boat").GetParentContainer();
    // The boat is taken out of the hand after she has left, so it has to stay in the café.
    item("boat").As<ItemDraggable>()->FindPlacementAtTargetPos({}, {-25, -9});
    ItemBase& cup = *Find("I_12_0_Cup").Get<ItemBase>();
    cup.GetOrderController()->ResetOrder(cup); // off its shelf
    // The cup and Mia take the opposite way, into the hands of someone who is already gone.
    hand.AddItem(cup, true);
    item("Avatar_Ana").GetContainers().back()->AddItem(item("Avatar_Mia"), true);
    GoTo("VerurEvezBakery");
    // However the moves are settled, each thing has to be listed once and no more.
    EXPECT_EQ(Census(), all);
    EXPECT_TRUE(SavableItemLoader::GetItemByID("Avatar_Mia"));
    EXPECT_FALSE(SavableItemLoader::GetItemByID("boat"));
}

TEST_F(RestoreTest, WhatWasTakenHomeOutlivesTheResetOfItsRoom)
{
    GoTo(kCafe);
    SavableItem& cup = *Find("I_12_0_Cup").Get<SavableItem>();
    const Vec3 shelf = cup.GetTransform().Position();
    const std::string record = "DraggableItems/SavableItemData/" + cup.InstanceID();
    // The cup leaves the café but keeps its id and its record.
    SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {2, -8, 0}, cup);
    for (const char* scene : {"HomeAreaMain", kCafe, "HomeAreaMain"}) // the first visit settles its depth
        GoTo(scene);
    const std::string before = Record(record);
    // Resetting the café fills it again from the shipped contents, which include a cup of the same
    // name.
    AreaReset::DeleteAreaData(kCafe);
    GoTo(kCafe);
    EXPECT_EQ(Find("I_12_0_Cup").GetTransform().Position(), shelf); // a new cup
    GoTo("HomeAreaMain");
    EXPECT_EQ(Find("I_12_0_Cup").GetTransform().Position().XY(), engine::Vec2(2, -8));
    // The new cup must not write over the record of the one that was taken home.
    EXPECT_EQ(Record(record), before);
}

/// Ana stands at home with a filled basket, Tom lies there in bed with a boat, and Mia waits in the avatar bar with a
/// duck.
TEST_F(RestoreTest, WhatPeopleHoldElsewhereOutlivesTheResetOfTheirRoom)
{
    const char* kHome = "HomeAreaMain";
    GoTo("ParkAreaMain");
    SavableItemData basket = Thing("basket", "I_308_0_Basket"), ball = Thing("ball", "I_201_0_Ball"),
                    boat = Thing("boat", "I_210_0_Sailboat"), duck = Thing("duck", "I_209_0_RubberDuck");
    // The basket brings something of its own, so the reset has to keep what lies inside a held
    // thing too.
    basket.containersData.list = {{{"ball"}}};
    for (SavableItemData* thing : {&basket, &ball, &boat, &duck}) {
        thing->isInsideOtherObject = true;
        Put(*thing);
    }
    const auto give = [](const char* who, const char* where, const char* thing) {
        AvatarsSceneDataManager::SetAvatarsSceneName(std::string(who), where);
        SavableItemData person = Person(who);
        person.containersData.list[0].list = {thing};
        // Of the three, just Ana, who has the basket, stands free. Comparing with a std::string
        // compares the text and not the pointers.
        person.isInsideOtherObject = thing != std::string("basket");
        person.position = {10, -8, -80};
        // Who is inside something gets the name of the bed, who stands free an empty name.
        AvatarParentData{person.isInsideOtherObject ? "Bed" : ""}.AddTo(person);
        Put(person);
    };
    give("Avatar_Ana", kHome, "basket");
    give("Avatar_Tom", kHome, "boat");
    give("Avatar_Mia", AvatarsSceneData::SLOTS_CONTAINER, "duck");

    // Created before the reset, as it is meant to catch the errors of that call.
    const ErrorLog errors;
    AreaReset::DeleteAreaData(kCafe);
    EXPECT_EQ(errors.Text(), "");
    const auto item = [](const char* id) -> ItemBase& { return *SavableItemLoader::GetItemByID(id)->GetItemBase(); };
    // Loose, on the floor, and within 5 of the given place.
    const auto expectOnFloor = [&](const char* id, float x) {
        ASSERT_TRUE(SavableItemLoader::GetItemByID(id)) << id;
        EXPECT_FALSE(item(id).IsInsideContainer()) << id;
        EXPECT_LT(item(id).GetTransform().Position().y, -3) << id;
        EXPECT_NEAR(item(id).GetTransform().Position().x, x, 5) << id;
    };
    GoTo(kHome);
    Frames(90);
    // Ana stood at 10, so that is where her basket has to be.
    expectOnFloor("basket", 10);
    // Tom's recorded position is 10 too, but he lay in the bed, so the place of the bed counts.
    expectOnFloor("boat", SavableIDs::Find("Bed")->GetTransform().Position().x);
    // Mia was in the bar and in no place of the room, so the duck is expected near the middle.
    expectOnFloor("duck", 0);
    ASSERT_TRUE(SavableItemLoader::GetItemByID("ball"));
    // The ball has to stay in the basket and not be spread on the floor beside it.
    EXPECT_EQ(item("ball").GetParentContainer()->SelfItem(), &item("basket"));
}

TEST_F(RestoreTest, WhatAResidentHoldsInTheAvatarBarOutlivesTheResetOfTheHome)
{
    GoTo(kCafe);
    Put(Thing("duck", "I_209_0_RubberDuck"));
    SavableItemData person = Person("Avatar_Eva");
    // The duck is held by someone in the bar, so no room lists it.
    person.containersData.list = {{{"duck"}}};
    Put(person);
    AvatarsSceneDataManager::SetAvatarsSceneName(std::string("Avatar_Eva"), AvatarsSceneData::SLOTS_CONTAINER);

    AreaReset::DeleteAreaData("HomeAreaMain");
    // Resetting her home renews Eva's record, which was the one place that still mentioned the
    // duck.
    EXPECT_THAT(Census(), Contains("duck"));
}

/// Changes are kept in memory while the disk is full, and written once there is space again.
TEST_F(RestoreTest, AFullDiskIsLoggedOnceAndSavingRecovers)
{
    GoTo(kCafe);
    std::vector<std::string> errors;
    engine::Log::OnLine().Add(this, [&](const engine::LogLine& line) {
        if (line.kind == engine::LogKind::Error)
            errors.push_back(line.text);
    });
    // Optional so that the disk can get its space back in the middle of the test.
    std::optional<FullDisk> full(std::in_place);

    Find("I_201_0_Ball").GetTransform().SetPosition({3, -4.5f, 0});
    // Leaving and coming back makes the café save and load while nothing can be written, so the
    // new place has to come from memory.
    GoTo("HomeAreaMain");
    GoTo(kCafe);
    EXPECT_FLOAT_EQ(Find("I_201_0_Ball").GetTransform().Position().x, 3);
    // Several saves fail on the way, yet the message may appear just once.
    EXPECT_EQ(std::ranges::count_if(errors, [](const std::string& e) { return e.find("in memory only") != e.npos; }),
              1);

    // Space has to be back before the new start. The ball is then found at 3 only if the change
    // has reached the disk after all.
    full.reset();
    Start(kCafe);
    EXPECT_FLOAT_EQ(Find("I_201_0_Ball").GetTransform().Position().x, 3);
}
