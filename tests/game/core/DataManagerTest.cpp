/*
 * Checks how DataManager writes, lists, loads, moves and deletes records, using a temporary folder
 * as the engine's data folder. Tests save small Record values and then either load them back or
 * look at the raw files. A record "a" saved under "Here" lies in Data/Here/Record/a.data, and
 * without a folder name in Data/Record/a.data.
 */
#include "game/core/records/DataManager.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tools/support/TempFolder.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace fs = std::filesystem;
using namespace VidorudIvode;
using testing::ElementsAre;
using testing::Optional;

namespace {

// Files of the nested type lie in a folder called just Record, without the name of the outer
// struct.
struct Shelf {
    struct Record {
        std::string id;
        float height = 1.5f;
        SerializableList<SerializableList<std::string>> contents;
        // The names given here become the JSON keys, and their order is the order in the file.
        void Fields(engine::FieldVisitor& f)
        {
            f("id", id);
            f("height", height);
            f("contents", contents);
        }
    };
};
using Record = Shelf::Record;

class DataManagerTest : public testing::Test {
protected:
    DataManagerTest()
    {
        engine::Folders::Set({.data = temp / "data", .preferences = temp.Path(), .content = temp.Path()});
    }

    std::string Path(std::string_view name) const { return temp / ("data/" + std::string(name)); }
    std::string Content(std::string_view name) const
    {
        std::string content;
        // Read gives back an error that tests as false on success, and the content comes through
        // the second parameter.
        EXPECT_FALSE(engine::Files::Read(Path(name), content)) << name;
        return content;
    }
    static std::vector<std::string> Ids(const std::vector<Record>& records)
    {
        std::vector<std::string> ids;
        for (const Record& record : records)
            ids.push_back(record.id);
        return ids;
    }

    // Declared before the folder, so the run is there first and is torn down last.
    engine::Run run;
    TempFolder temp;
};

} // namespace

TEST_F(DataManagerTest, RecordsRoundTripThroughTheirFileFormat)
{
    const Record shelf{std::string(100, 'x'), 0.1f, {{{{"cup", "tea"}}, {}}}};
    DataManager::SaveData("a", shelf, "Main Map/Left");
    const std::string file = Content("Data/Main Map/Left/Record/a.data");
    const std::string json =
        R"({"id":")" + shelf.id + R"(","height":0.1,"contents":{"list":[{"list":["cup","tea"]},{"list":[]}]}})";
    // From 128 bytes up the length takes two bytes instead of one, which is the case this test is
    // after.
    ASSERT_GT(json.size(), 128u);
    // The literal needs its explicit length of 22 because it contains zero bytes. The JSON has 179
    // characters, and 179 = 1 * 128 + 51, so the length is stored as 51 with the top bit set,
    // followed by 1. The text and one closing byte come after it.
    EXPECT_EQ(file, std::string("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0", 22) +
                        static_cast<char>(json.size() | 128) + '\1' + json + '\x0B');
    const auto loaded = DataManager::LoadData<Record>("a", "Main Map/Left");
    ASSERT_TRUE(loaded);
    EXPECT_EQ(loaded->height, 0.1f);
    EXPECT_THAT(loaded->contents.list.at(0).list, ElementsAre("cup", "tea"));
}

// Each damaged file fails in its own way: cut in half, empty, without a header, or holding the
// wrong kind of JSON. None of them stops the loading of "a" and "b", which come back sorted
// although "b" was saved first, and all of them stay on disk.
TEST_F(DataManagerTest, UnreadableRecordsAreSkippedAndKept)
{
    for (const char* id : {"b", "a", "short", "empty", "garbage", "list"})
        DataManager::SaveData(id, Record{id});
    const std::string whole = Content("Data/Record/short.data");
    engine::Files::Write(Path("Data/Record/short.data"), whole.substr(0, whole.size() / 2));
    engine::Files::Write(Path("Data/Record/empty.data"), "");
    engine::Files::Write(Path("Data/Record/garbage.data"), "{}");
    // Header and length are correct here, but the text is an array where a record needs an object.
    engine::Files::Write(Path("Data/Record/list.data"), whole.substr(0, 22) + "\2[]\x0B");
    engine::Files::Write(Path("Data/Record/c.data.new"), whole.substr(0, 40)); // a crash left it behind
    EXPECT_FALSE(DataManager::LoadData<Record>("short"));
    EXPECT_THAT(Ids(DataManager::LoadAllData<Record>().value()), ElementsAre("a", "b"));
    EXPECT_THAT(DataManager::GetAllFiles<Record>(),
                Optional(ElementsAre("a.data", "b.data", "empty.data", "garbage.data", "list.data", "short.data")));
    // A folder that does not exist gives no value at all, which differs from an empty list.
    EXPECT_FALSE(DataManager::LoadAllData<Record>("Elsewhere"));
}

TEST_F(DataManagerTest, APlainRecordIsJsonAndCountsAsAnEntry)
{
    struct Reader : DataManager {
        using DataManager::LoadDataFromPath;
    };
    // The last argument, false, leaves out the header, length and closing byte, so the same flag
    // is needed to read the file back.
    DataManager::SaveData("plain", Record{"cup"}, "Here", {}, false);
    DataManager::SaveData("wrapped", Record{"tea"}, "Here");
    engine::Files::Write(Path("Data/Here/Record/note.txt"), "");
    EXPECT_EQ(Content("Data/Here/Record/plain.data"), R"({"id":"cup","height":1.5,"contents":{"list":[]}})");
    EXPECT_EQ(Reader::LoadDataFromPath<Record>("Data/Here/Record/plain.data", false).value().id, "cup");
    // The two .data files count whatever their format; note.txt does not.
    EXPECT_EQ(DataManager::GetEntriesCount<Record>("Here"), 2);
    EXPECT_EQ(DataManager::GetEntriesCount<Record>("There"), 0);
}

TEST_F(DataManagerTest, RecordsCanBeMovedAndDeleted)
{
    DataManager::SaveData("a", Record{"new"}, "Here");
    DataManager::SaveData("a", Record{"old"}, "There");
    // The moved record replaces the one of the same ID at the target. Moving an ID that does not
    // exist changes nothing.
    DataManager::MoveDataTo<Record>("a", "Here", "There");
    DataManager::MoveDataTo<Record>("none", "Here", "There");
    // The folder outlives its last record, so the result is an empty list rather than no value.
    EXPECT_THAT(Ids(DataManager::LoadAllData<Record>("Here").value()), ElementsAre());
    EXPECT_THAT(Ids(DataManager::LoadAllData<Record>("There").value()), ElementsAre("new"));
    DataManager::DeleteDataFile<Record>("a", "There");
    EXPECT_THAT(DataManager::GetAllFiles<Record>("There"), Optional(ElementsAre()));
    // This path starts at the data folder and therefore includes "Data", unlike the folder names
    // passed to the other calls.
    DataManager::DeleteAllData("Data/There");
    EXPECT_FALSE(fs::exists(Path("Data/There")));
    EXPECT_TRUE(fs::exists(Path("Data/Here")));
    DataManager::DeleteAllData();
    EXPECT_FALSE(fs::exists(Path("Data")));
}

TEST_F(DataManagerTest, EmptyAndEscapingPathsAreRefused)
{
    DataManager::SaveData("worn", Record{"worn"}, "anna", DataManager::GLAM_CHANGES_ROOT_FOLDER);
    // An empty name would stand for the whole GlamChanges folder, and "anna/../.." resolves to the
    // data folder above it.
    DataManager::DeleteAvatarStylingItemChanges("");
    DataManager::DeleteAvatarStylingItemChanges("anna/../..");
    DataManager::DeleteAllData("..");
    DataManager::SaveData("../../../../out", Record{});
    DataManager::SaveData("", Record{});
    EXPECT_TRUE(fs::exists(Path("GlamChanges/anna/Record/worn.data")));
    EXPECT_FALSE(fs::exists(temp / "out.data"));
    // The only accepted save went to another root, so a Data folder could exist only if one of the
    // refused saves had created it.
    EXPECT_FALSE(fs::exists(Path("Data")));
    // An ordinary name is still deleted, so the refusals above are not the result of a call that
    // never does anything.
    DataManager::DeleteAvatarStylingItemChanges("anna");
    EXPECT_FALSE(fs::exists(Path("GlamChanges/anna")));
}
