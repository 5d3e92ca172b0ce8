/*
 * Runs the content builder on small folders of files and checks the faults, warnings and packs
 * that come out. The fixture lays down a sound minimum, a test adds or replaces files with Write,
 * and Build returns the fault lines, with none meaning success. Output and cache stay in place
 * between the builds of one test, so a second build shows what is kept and what is redone. Tests
 * that look inside a pack open an engine run, register the same kinds the builder used and load
 * the pack as the game would. Others build with the game's own types, to reach the checks that
 * depend on them.
 */
#include "app/Types.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/sound/SoundFile.h"
#include "tools/content/Build.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <array>
#include <fstream>
#include <map>

using namespace engine;
using testing::ElementsAre;
namespace fs = std::filesystem;

namespace {

// A component with a number, a reference and a rule of its own, which covers the main things a
// builder can get wrong about a component. Content addresses its fields by the names given in
// Fields, such as "Lid.tightness".
class Lid final : public Component {
public:
    void Fields(FieldVisitor& f) override
    {
        f("tightness", tightness);
        f("pot", pot);
    }
    void Validate() override
    {
        // The builder reports an error logged here as a fault, with the file and line of the value
        // that caused it.
        if (tightness < 0)
            LogError("a lid cannot be loose");
    }
    // A family row with null in this column keeps this value.
    int tightness = 1;
    Ref<Object> pot;
};

// A data asset, written in content as an object with `"type": "Recipe"`.
class Recipe final : public Asset {
public:
    void Fields(FieldVisitor& f) override { f("minutes", minutes); }
    int minutes = 0;
};

class ItemPrefabsData final : public Asset {
public:
    void Fields(FieldVisitor& f) override { f("itemPrefabData", names); }
    std::vector<std::string> names;
};

// Used on both sides: the builder calls it to check content, and a test calls it on
// `Types::Known()` before it reads packs back.
void RegisterKitchen(Types& types)
{
    types.Add<ItemPrefabsData>();
    types.Add<Lid>();
    types.Add<Recipe>();
    Assets::AddCoreKinds();
}

// Gives each test a content folder with one template, Pot, and an icon set with one icon,
// "set:dot". Tests change these files and build again as often as they like; the folder is removed
// at the end.
class ContentBuilderTest : public testing::Test {
protected:
    ContentBuilderTest()
    {
        // A run that was killed may have left a folder under the same process number.
        fs::remove_all(folder);
        // The "." makes the lid refer to the very object it sits on.
        Write("resources/Pot.prefab.json", R"({"components": {"Lid": {"pot": "."}}})");
        WriteAt(folder / "node_modules/.package-lock.json", "{}");
        WriteAt(folder / "node_modules/@iconify-json/set/info.json",
                R"({"name": "Dots", "author": {"name": "Dotty"}, "license": {"title": "MIT", "spdx": "MIT"}})");
        // The icon is a red square of 2 by 2 in the middle of a 4 by 4 drawing, so there is an
        // empty border to trim.
        WriteAt(folder / "node_modules/@iconify-json/set/icons.json",
                R"({"icons": {"dot": {"body": "<path fill='red' d='M1 1h2v2h-2z'/>"}}, "width": 4, "height": 4})");
    }
    ~ContentBuilderTest() override { fs::remove_all(folder); }

    void Write(const fs::path& file, std::string_view text) const { WriteAt(folder / "content" / file, text); }
    static void WriteAt(const fs::path& file, std::string_view text)
    {
        fs::create_directories(file.parent_path());
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete before a build reads it.
        std::ofstream(file) << text;
    }

    // Takes another registration function for tests that need the game's own types. Warnings are
    // not in the returned lines; they go to stderr.
    std::vector<std::string> Build(void (*registerTypes)(Types&) = RegisterKitchen) const
    {
        content::Faults faults;
        content::Build({.content = folder / "content",
                        .nodeModules = folder / "node_modules",
                        .output = folder / "out",
                        .cache = folder / "cache",
                        .code = code,
                        .registerTypes = registerTypes},
                       faults);
        return faults.Lines();
    }

    // The process number keeps test processes that run side by side out of each other's files.
    const fs::path folder = fs::path(testing::TempDir()) / ("content-builder-" + std::to_string(getpid()));
    // Stays empty unless a test sets it to a folder of source code.
    fs::path code;
};

} // namespace

TEST_F(ContentBuilderTest, TheWardrobeRefusesMistakesThatWouldGoUnnoticed)
{
    // Five files that are sound together. A case below replaces one of them, so its `file` must be
    // one of these keys, or its text would never be written.
    const std::map<std::string, std::string> sound{
        {"resources/People/Person/Slots.part.json", R"({"slots": {"torso": {}}})"},
        {"wardrobe/palettes.json", R"({"groups": [{"for": "Body", "palettes": {"Tan": ["#C9844F"]}}]})"},
        {"wardrobe/cuts/Body.svg", "<svg><g id='torso_c0'><circle r='9'/></g></svg>"},
        {"wardrobe/items/A.json",
         R"({"groups": [{"Category": "Body", "cut": "Body", "items": {"B": {"colors": "Tan"}}}]})"},
        {"wardrobe/outfits.json", R"({"Avatar_Al": ["B"]})"}};
    // The first case turns on spelling: "forearm" contains the letters "rear". In the third, the
    // drawing uses one colour, c0, and the item names no palette to supply it.
    for (const auto& [file, text, fault] : std::vector<std::array<std::string, 3>>{
             {"resources/People/Person/Slots.part.json", R"({"slots": {"torso": {}, "forearm": {}}})",
              "1: the slot \"forearm\" would be mistaken for \"rear\""},
             {"wardrobe/cuts/Body.svg", "<svg>\n<g id='tosro_c0'/></svg>", "2: people have no slot \"tosro\""},
             {"wardrobe/items/A.json", R"({"groups": [{"Category": "Body", "cut": "Body", "items": {"B": {}}}]})",
              "1: B: its drawing needs 1 colors, but 0 are given"},
             {"wardrobe/outfits.json", R"({"Avatar_Al": ["B:Tna"]})", "1: Avatar_Al: there is no palette \"Tna\""},
             {"wardrobe/outfits.json", R"({"Avatar_7": ["B"]})",
              "1: Avatar_7: an id must be \"Avatar_\" and a name; numbers are reserved for player-made avatars"},
         }) {
        // Writing the whole set again also repairs the file that the previous case had broken.
        for (const auto& [path, soundText] : sound)
            Write(path, path == file ? text : soundText);
        EXPECT_THAT(Build(), ElementsAre("content/" + file + ":" + fault));
    }
}

TEST_F(ContentBuilderTest, WarnsOfWhatNeitherContentNorCodeLeadsTo)
{
    // Home leads to Pot, so Pot gets no warning. The three templates below extend Pot too, but
    // that does not make anything lead to them.
    Write("scenes/Home.json", R"({"objects": [{"extends": "Pot"}]})");
    for (const char* name : {"Pan", "Ladle", "Whisk"})
        Write(fs::path("resources") / (std::string(name) + ".template.json"), R"({"children": [{"extends": "Pot"}]})");
    for (const char* layer : {"app", "engine", "services"})
        fs::create_directories(folder / layer);
    // Of the four code folders, this file is the only content. Naming "Ladle" in code counts as a
    // lead to it, but loading everything under "Sounds/" does not count for "Sounds/Chyme", as the
    // expected warnings show.
    WriteAt(folder / "game/Cook.cpp", R"(Assets::Find<Template>("Ladle"); Assets::LoadAll("Sounds/");)");
    Write(
        "bundles/sounds/Sounds/Bells.sounds.json",
        R"({"patches": {"Bell": {"layers": [{"decay": 0.2}]}}, "families": {"Bells": {"sounds": {"Chyme": [[0, "Bell"]]}}}})");
    Write("bundles/items/Assets/Prefabs/Item/Draggables/I_7_0_Cup.prefab.json", "{}");
    // A developer template gets no warning itself, although nothing names it, and its tag does not
    // count as a lead to the cup.
    Write("resources/Interface/Developer/SpawnAny.template.json", R"({"tag": "Scriptable Objects/ItemPrefabsData"})");
    code = folder;
    testing::internal::CaptureStderr();
    // No faults: unused content is worth a warning but does not stop the build.
    EXPECT_THAT(Build(), ElementsAre());
    // The whole output is compared, so an additional warning, or another order, fails the test as
    // well.
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "warning: content/bundles/items/Assets/Prefabs/Item/Draggables/I_7_0_Cup.prefab.json: nothing leads to "
              "\"Assets/Prefabs/Item/Draggables/I_7_0_Cup.prefab\"\n"
              "warning: content/bundles/sounds/Sounds/Bells.sounds.json: nothing leads to \"Sounds/Chyme\"\n"
              "warning: content/resources/Pan.template.json: nothing leads to \"Pan\"\n"
              "warning: content/resources/Whisk.template.json: nothing leads to \"Whisk\"\n");
}

TEST_F(ContentBuilderTest, FaultsNameFileAndLineAndLeaveTheEarlierPacks)
{
    // A first good build, to have packs that the faulty builds below could damage.
    ASSERT_THAT(Build(), ElementsAre());
    const auto before = fs::last_write_time(folder / "out/resources.pack");
    struct Case {
        const char* file;
        const char* text;
        const char* fault;
    };
    for (const Case& c : {
             Case{"resources/A.prefab.json", "{\"components\": {\n\"Lid\": {\n\"tihgtness\": 1}}}",
                  "content/resources/A.prefab.json:3: there is no field \"tihgtness\""},
             Case{"resources/A.prefab.json", "{\"extends\": \"Pot\", \"set\":\n{\"Lid.tightness\": -1}}",
                  "content/resources/A.prefab.json:2: a lid cannot be loose"},
             Case{"scenes/Home.json", "{\"objects\": [\n{\"components\": {\n\"Lid\": {\"tightness\": -1}}}]}",
                  "content/scenes/Home.json:3: a lid cannot be loose"},
             Case{"bundles/items/Assets/Prefabs/Item/Draggables/Twins.family.json",
                  "{\"extends\": \"Pot\", \"columns\": [\"name\"], \"rows\": [[\"I_7_0_Cup\"],\n[\"I_7_0_Mug\"]]}",
                  "content/bundles/items/Assets/Prefabs/Item/Draggables/Twins.family.json:2: I_7_0_Cup already has the "
                  "id I_7_0"},
             Case{"resources/Far/Pot.template.json", "{}",
                  "content/resources/Pot.prefab.json: \"Pot\" is already defined in "
                  "content/resources/Far/Pot.template.json"},
             Case{"bundles/items/A.template.json", "{\"components\":\n{\"Lit\": {}}}",
                  "content/bundles/items/A.template.json:2: there is no component type \"Lit\""},
             Case{"scenes/Home.json", "{\"objects\": [{\"extends\": \"Pot\"},\n{\"extends\": \"Pott\"}]}",
                  "content/scenes/Home.json:2: there is no template \"Pott\""},
             Case{"scenes/Home.json", "{\n\"extends\": \"Pot\"}",
                  "content/scenes/Home.json:2: unknown key \"extends\": a scene is {\"objects\": [...]}"},
             Case{"scenes/Home.json", "{}", "content/scenes/Home.json:1: a scene needs a list \"objects\""},
             Case{"resources/A.prefab.json", "{\"components\": {\"Lid\":\n{\"pot\": \"@Pan\"}}}",
                  "content/resources/A.prefab.json:2: \"@Pan\" does not refer to anything of the expected type"},
             Case{"resources/Soup.json", "{\"type\": \"Recipe\",\n\"minutes\": \"ten\"}",
                  "content/resources/Soup.json:2: \"ten\" is not a valid value for this field"},
             Case{"resources/Soup.json", "{\n\"type\": \"Recepie\"}",
                  "content/resources/Soup.json:2: there is no data type \"Recepie\""},
             Case{"resources/Lids.family.json",
                  "{\"extends\": \"Pot\", \"columns\": [\"name\", \"Lid.tihgtness\"], \"rows\": [\n[\"L\", 2]]}",
                  "content/resources/Lids.family.json:2: \"Lid.tihgtness\" matches no object, component or field"},
             Case{"resources/A.prefab.json", "{\"set\":\n{\"Lid.order\": \"Wal+1\"}}",
                  "content/resources/A.prefab.json:2: there is no draw order \"Wal+1\""},
             Case{"resources/Pot.template.svgg", "", "content/resources/Pot.template.svgg: unknown file extension"},
             Case{"resources/Hat.svg", "<svg width='9' height='9'\nxmlns='http://www.w3.org/2000/svg'>\n<a></b></svg>",
                  "content/resources/Hat.svg:3: Opening and ending tag mismatch: a line 3 and b"},
             Case{"resources/pictures.json", "{\n\"Cup\": {\"icon\": \"set:cupp\"}}",
                  "content/resources/pictures.json:2: there is no icon \"set:cupp\""},
             Case{"resources/pictures.json", "{\n\"Cup\": {\"icon\": \"set:dot\", \"hieght\": 2}}",
                  "content/resources/pictures.json:2: there is no field \"hieght\""},
         }) {
        Write(c.file, c.text);
        // Exactly one fault is expected, so a mistake must not set off further messages.
        EXPECT_THAT(Build(), ElementsAre(c.fault));
        // Left in place, the file would add its fault to the next case.
        fs::remove(folder / "content" / c.file);
    }
    // The same mistake in two scenes gives one line, which names the first scene and the number of
    // scenes, so that a broken shared template does not flood the list.
    for (const char* scene : {"scenes/Attic.json", "scenes/Home.json"})
        Write(scene, "{\"objects\": [\n{\"extends\": \"Pott\"}]}");
    EXPECT_THAT(Build(), ElementsAre("content/scenes/Attic.json:2: there is no template \"Pott\" (scenes with this "
                                     "fault: 2)"));
    fs::remove(folder / "content/scenes/Attic.json");
    fs::remove(folder / "content/scenes/Home.json");
    // Files that an editor leaves behind, hidden or with a trailing tilde, are no content and must
    // not count as unknown extensions.
    Write("scenes/.Home.json.swp", "?");
    Write("scenes/Home.json~", "?");
    EXPECT_THAT(Build(), ElementsAre());
    Write("resources/A.json", "{\"type\": \"Recipe\",\n\"minutes\": }");
    // The beginning is enough, because the rest of the message is the parser's own wording.
    EXPECT_THAT(Build(), ElementsAre(testing::StartsWith("content/resources/A.json:2: syntax error")));
    // Holds for the faulty builds and also for the good one among them, whose content was the same
    // as at the start.
    EXPECT_EQ(fs::last_write_time(folder / "out/resources.pack"), before);
}

TEST_F(ContentBuilderTest, AFamilyIsATemplateForEachRow)
{
    // The columns may hold a field of a component or a property of the object, here the tag. A
    // null leaves what Pot has, so Large keeps the tightness 1.
    Write("bundles/items/Assets/Pots.family.json", R"({"extends": "Pot", "columns": ["name", "Lid.tightness", "tag"],
        "rows": [["Small", 2, "Cosy"], ["Large", null, null]]})");
    ASSERT_THAT(Build(), ElementsAre());

    // The run must outlive the references into the loaded templates below.
    const engine::Run run;
    RegisterKitchen(Types::Known());
    std::string error;
    // Each bundle folder becomes a pack of its own: the rows are in items.pack, and Pot, which
    // they extend, is in resources.pack.
    for (const char* pack : {"out/resources.pack", "out/items.pack"})
        Assets::Open(Pack::Open(folder / pack, error));
    // The name comes from the row and the folder from the family file, whose own name "Pots" does
    // not appear. Large is found below by its short name.
    const Object& small = Assets::Find<Template>("Assets/Small.prefab")->Root();
    EXPECT_EQ(small.Name(), "Small");
    EXPECT_EQ(small.Tag(), "Cosy");
    EXPECT_EQ(small.Get<Lid>()->tightness, 2);
    // The "." inherited from Pot means the new object, not Pot itself.
    EXPECT_EQ(small.Get<Lid>()->pot, &small);
    EXPECT_EQ(Assets::Find<Template>("Large")->Get<Lid>()->tightness, 1);
}

TEST_F(ContentBuilderTest, UnchangedPacksAreNotRewritten)
{
    Write("bundles/items/Pan.prefab.json", R"({"extends": "Pot"})");
    ASSERT_THAT(Build(), ElementsAre());
    const auto time = [&](const char* pack) { return fs::last_write_time(folder / "out" / pack); };
    // Both times are taken before the second build, which changes a file of the items bundle only.
    const auto resources = time("resources.pack"), items = time("items.pack");
    Write("bundles/items/Pan.prefab.json", R"({"extends": "Pot", "tag": "Hot"})");
    ASSERT_THAT(Build(), ElementsAre());
    EXPECT_EQ(time("resources.pack"), resources);
    EXPECT_NE(time("items.pack"), items);
}

TEST_F(ContentBuilderTest, PicturesAreDrawnInTheSizeAskedFor)
{
    // The upper half is blue and the lower half empty. The picture must keep its full height all
    // the same, as an SVG file is not trimmed the way an icon is.
    Write("resources/Box.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="150" height="50">
        <rect width="150" height="25" fill="blue"/></svg>)");
    // The "*" entry supplies the pivot for the pictures that do not set their own. Box states just
    // a width: 150 by 50 at a width of 1.5 gives a height of 0.5.
    Write("resources/pictures.json", R"({"*": {"pivot": [0.5, 0]},
                                         "Dot": {"icon": "set:dot", "height": 1},
                                         "Diamond": {"icon": "set:dot", "rotation": 45, "height": 1},
                                         "Box": {"width": 1.5, "border": 0.1}})");
    ASSERT_THAT(Build(), ElementsAre());

    const engine::Run run;
    // The sprite kinds must be known before the pack with the sprites is opened.
    Sprite::AddKinds();
    std::string error;
    const auto pack = Pack::Open(folder / "out/resources.pack", error);
    Assets::Open(pack);
    const auto check = [&](const char* path, Vec2 size, Vec2 pivot, Pixel top) {
        const auto* sprite = Assets::Find<Sprite>(path);
        ASSERT_TRUE(sprite);
        EXPECT_EQ(sprite->Size(), size) << path;
        EXPECT_EQ(sprite->Pivot(), pivot) << path;
        const Image image = sprite->GetTexture().Read();
        // Four rows from the end is near the top edge, inside the drawing and clear of the margin.
        // For Box this also proves that the picture is not upside down, since its blue half is the
        // upper one.
        EXPECT_EQ(image.At(image.Width() / 2, image.Height() - 4), top) << path;
    };
    // The square is 1 unit or 50 pixels high, and the margins make it 52, so the size is 52 / 50 =
    // 1.04. The pivot belongs to the bottom of the square, one pixel up: 1 / 52.
    check("Dot", {1.04f, 1.04f}, {0.5f, 1 / 52.0f}, {255, 0, 0, 255}); // trimmed to a margin of one pixel
    check("Box", {1.5f, 0.5f}, {0.5f, 0}, {0, 0, 255, 255});
    EXPECT_EQ(Assets::Find<Sprite>("Box")->Border().max.y, 0.1f);

    // The upright square covers the pixel at 5, 5, while the one turned by 45 degrees leaves its
    // corners empty. This tells whether the rotation was applied.
    const auto alphaNearCorner = [&](const char* path) {
        return Assets::Find<Sprite>(path)->GetTexture().Read().At(5, 5).a;
    };
    EXPECT_EQ(alphaNearCorner("Dot"), 255);
    EXPECT_EQ(alphaNearCorner("Diamond"), 0);
}

TEST_F(ContentBuilderTest, SoundsAndTunesArePlayed)
{
    Write("bundles/sounds/Things.sounds.json", R"({"patches": {"Bell": {"layers": [{"decay": 0.2}]}}})");
    // Two variants make two sounds out of Door, named Door/1 and Door/2.
    Write("bundles/sounds/Rings.sounds.json",
          R"({"families": {"Rings": {"variants": 2, "sounds": {"Door": [[0, "Bell"], [0.3, "Bell", -4]]}}}})");
    Write("bundles/sounds/Song.tune.json",
          R"({"tempo": 120, "parts": {"Bells": {"patch": "Bell"}}, "order": ["A"],
              "sections": {"A": {"chords": "C | F", "Bells": "1 3 5 3"}}})");
    ASSERT_THAT(Build(), ElementsAre());
    std::string error;
    const auto pack = Pack::Open((folder / "out/sounds.pack").string(), error);
    for (const char* path : {"Door/1", "Door/2"})
        ASSERT_TRUE(pack->Find(path));
    const SoundFile song(pack->Find("Song")->bytes);
    // At a tempo of 120 a beat lasts half a second, so two bars of four beats take 4 seconds.
    EXPECT_EQ(song.Frames(), 4 * song.Rate()); // two bars

    Write(
        "bundles/sounds/Song.tune.json",
        R"({"parts": {"Bells": {"patch": "Bell"}}, "order": ["A"], "sections": {"A": {"chords": "C | F", "Bells": "x h"}}})");
    // Hush has no layers and is therefore silent, which shows up as a sound far quieter than its
    // family. The rewritten Things file itself causes no fault; the messages name the files that
    // use its patches.
    Write("bundles/sounds/Things.sounds.json", R"({"patches": {"Bell": {"layers": [{}]}, "Hush": {}}})");
    Write("bundles/sounds/Rings.sounds.json",
          R"({"families": {"Rings": {"sounds": {"Door": [[0, "Gong"]], "Snow": [[0, "Hush"]]}}}})");
    EXPECT_THAT(Build(),
                ElementsAre("content/bundles/sounds/Rings.sounds.json: \"Snow\" is 105 dB quieter than its family",
                            "content/bundles/sounds/Rings.sounds.json: there is no patch \"Gong\"",
                            "content/bundles/sounds/Song.tune.json: \"h4\" is not a note"));
}

TEST_F(ContentBuilderTest, RefusesAnimationsThatTheGameWouldTakeForOthers)
{
    Write("resources/Poses.animations.json", R"({"folder": "03pose_upper", "columns": ["head"], "animations": {
        "Blender": {"clip": "blender", "pose": [5]},
        "Nod": {"clip": "nod", "pose": [5]},
        "NodTwice": {"clip": "nod_twice", "pose": [5]},
        "Missing": {"clip": "missing"},
        "Eat": {"clip": "eat", "pose": [5], "events": {"loop": [[0, "step"], [0, "destroy"], [0, "Destroy"], [0, "jump_end"]]}}}})");
    using testing::HasSubstr;
    // Pot is still there, and the game's types do not include Lid, so further faults are allowed
    // here.
    EXPECT_THAT(Build(town::RegisterTypes),
                testing::IsSupersetOf({HasSubstr("animations.json:2: "), HasSubstr("animations.json:4: "),
                                       HasSubstr("animations.json:5: there is no clip"),
                                       HasSubstr("animations.json:6: there is no event \"Destroy\""),
                                       HasSubstr("animations.json:6: there is no event \"jump_end\"")}));
}

TEST_F(ContentBuilderTest, NamesGiftsAndDecorationsThatDoNotExist)
{
    // Pot uses Lid, which the game's own types do not include, and would add a fault to the exact
    // list below.
    fs::remove(folder / "content/resources/Pot.prefab.json");
    Write("resources/Gifts.json", "{\"type\": \"RewardsListSO\", \"items\": [\n\"Gift 1\",\n\"Gift 2\"]}");
    // The list has one reward, so the order 2 is out of range, and "-" is not among its items.
    Write("resources/Sorted.json", R"({"type": "RewardsListSO", "items": ["Gift 1"],
        "giftNoList": "1", "giftOrderList": "2", "giftItemsList": "-"})");
    // The misspelt "EasterHal" is reported for Easter.json, the map that leads to this entry, and
    // not for this file.
    Write("resources/EasterHall.json", R"({"type": "EventPrefabNameSO", "prefabName": "EasterHal"})");
    Write("resources/Easter.json", R"({"type": "EventSceneDecorationsPrefabNameMap", "SeasonalEventType": "Easter",
        "prefabNamesBySceneNameMap": {"HomeAreaMain": "EasterHall"}})");
    // The gift itself is well formed, but no template exists for its box.
    Write("resources/Gift 1.json",
          R"({"type": "RewardsContainerSO", "id": "gift1", "giftboxPrefabName": "I_1_0_Box"})");
    using testing::HasSubstr;
    EXPECT_THAT(Build(town::RegisterTypes),
                testing::UnorderedElementsAre(HasSubstr("Gifts.json:3: \"Gift 2\" does not refer to"),
                                              HasSubstr("Gift 1.json: Gift 1: there is no item template"),
                                              HasSubstr("Sorted.json: Gift Order 2 is higher than rewards list"),
                                              HasSubstr("Sorted.json: Item - not found in container"),
                                              HasSubstr("Easter.json: there is no template \"Assets/Prefabs/LTE")));
}

TEST_F(ContentBuilderTest, RefusesFixedObjectsWithoutAnIdOfTheirOwnAndRowsThatNameNothing)
{
    // Removed for the same reason as above: without Lid among the registered types, Pot would be a
    // fault of its own.
    fs::remove(folder / "content/resources/Pot.prefab.json");
    // Twin reuses the id of Shelf, and Lamp has none. Managers is not a saved object and may go
    // without.
    Write("scenes/Hall.json", R"({"objects": [
        {"name": "Managers", "components": {"SavableItemsManager": {}}},
        {"name": "Shelf", "id": "Shelf", "components": {"SavableStaticContainer": {}}},
        {"name": "Twin", "id": "Shelf", "components": {"SavableStaticContainer": {}}},
        {"name": "Lamp", "components": {"SavableStaticItem": {}}}]})");
    // The two templates are alike except for the name: "Cup" lacks the numbers from which the ids
    // are taken.
    for (const char* name : {"Cup", "I_2_0_Cup"})
        Write(fmt::format("bundles/items/Assets/Prefabs/Item/Draggables/{}.prefab.json", name),
              R"({"components": {"ItemDraggable": {}, "ItemID": {}, "SavableItem": {}}})");
    Write("shipped/Hall/Things.json", R"({"things": [
        {"is": "I_1_0_Cup"},
        {"is": "I_1_0_Cup", "on": "Table"},
        {"is": "I_2_0_Cup"},
        {"is": "Cup"}]})");
    // There is no scene called Attic, so even an empty list for it is a fault.
    Write("shipped/Attic/Things.json", R"({"things": []})");
    using testing::HasSubstr;
    EXPECT_THAT(Build(town::RegisterTypes),
                testing::UnorderedElementsAre(HasSubstr("/Twin repeats the id"), HasSubstr("/Lamp is saved and needs"),
                                              HasSubstr("Things.json:2: \"I_1_0_Cup\" is not a draggable item"),
                                              HasSubstr("Things.json:3: no fixed container"),
                                              HasSubstr("Things.json:5: \"Cup\" has no ids"),
                                              HasSubstr("there is no room \"Attic\"")));
}
