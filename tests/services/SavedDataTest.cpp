/*
 * Tests the saved data store on a real temporary folder, across launches, crashes and full disks.
 * The store lives in three files, and a launch takes the best readable one, with the preferences
 * as a last resort. Writes run in the background, so a test calls Background::Finish before it
 * looks at a file, unless quitting, SaveNow or passing frames have done the writing. Launch and
 * Quit bound one run of the game, and Init reads the store.
 */
#include "tests/support/DiskSteps.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Launch.h"
#include "tests/support/TestServer.h"

#include <atomic>
#include <csignal>
#include <filesystem>
#include <optional>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>

using namespace engine;
using Kivorra::SavedData;
using testing::AllOf;
using testing::HasSubstr;
using testing::MatchesRegex;
using testing::StartsWith;

namespace {

// A launch prefers these files in this order: main, next, backup. The crash test below depends on
// it.
constexpr const char* kMain = "data/saved_data.json";
constexpr const char* kNext = "data/saved_data_temp.json";
constexpr const char* kBackup = "data/saved_data_backup.json";

class SavedDataTest : public LaunchTest {
protected:
    bool Exists(std::string_view name) const { return std::filesystem::exists(temp / name); }
    /// The value stored under the key in that file.
    static std::string InFile(const std::string& file, const std::string& key)
    {
        std::string error;
        const auto document = Kivorra::SavedDataFile::Read(file, error);
        EXPECT_TRUE(document) << error;
        return document ? document->ToDictionary()[key] : "";
    }
    /// Runs a first launch that sets "coins".
    void PlayOnce(int coins)
    {
        SavedData::Init();
        SavedData::SetInt("coins", coins);
        Quit();
    }
    // The session number is 6, so the launch that loads this text must count 7.
    std::string Store(const std::string& coins) const
    {
        return R"({"pairs": [{"k": "coins", "v": ")" + coins + R"("}, {"k": "session_num", "v": "6"}]})";
    }
};

} // namespace

TEST_F(SavedDataTest, CountsLaunches)
{
    EXPECT_FALSE(SavedData::HasKey("coins")); // this reads the store
    Background::Finish();
    const std::string first = ReadFile(kMain);
    // The file is padded to a fixed size, far more than these few values need. The test of the
    // nearly full disk builds on this.
    EXPECT_EQ(first.size(), 100'000u);
    EXPECT_THAT(first, StartsWith("{\n\t\"pairs\":[\n\t\t{\n\t\t\t\"k\":\""));
    EXPECT_TRUE(Exists(kNext));
    // A first launch has no earlier store that could become the backup.
    EXPECT_FALSE(Exists(kBackup));
    EXPECT_TRUE(SavedData::FirstRun());
    EXPECT_EQ(SavedData::GetString("session_num"), "1");
    const std::string player = SavedData::GetString("player_id");
    EXPECT_THAT(player, AllOf(StartsWith("123"), MatchesRegex("[0-9A-Z]{16}")));
    // The clock of the tests is in milliseconds, the stored time in seconds.
    EXPECT_EQ(SavedData::GetDouble("first_launch_timestamp"), kNow / 1000);
    for (int i = 0; i < 15; ++i)
        Frame(0.25);
    Quit();

    Launch();
    SavedData::Init();
    Background::Finish();
    EXPECT_FALSE(SavedData::FirstRun());
    EXPECT_EQ(SavedData::GetString("session_num"), "2");
    EXPECT_EQ(SavedData::GetString("player_id"), player);
    EXPECT_EQ(SavedData::TotalPlayTime(), 4); // 3.75, in whole seconds
    EXPECT_EQ(SavedData::FirstLaunchVersionCode(), SavedData::LastLaunchVersionCode());
    EXPECT_TRUE(Exists(kBackup));
    EXPECT_FALSE(Exists(kNext));
}

TEST_F(SavedDataTest, ValuesReadBackAsTheyWereStored)
{
    SavedData::SetString("early", "x"); // there is no store yet
    SavedData::Init();
    EXPECT_FALSE(SavedData::HasKey("early"));

    const std::string json = R"({"name":"the \"cat\"","lines":"a\nb","ids":[]})";
    // Covers quotes, backslashes alone and doubled, a line break, a tab, a control character and
    // characters of several bytes, which all have to survive the JSON file.
    const std::string text = "\"quoted\" \\ back\\\\slashes\n\t\x01 Größe 🐱";
    SavedData::SetJSON("json", json);
    SavedData::SetString("text", text);
    SavedData::SetString("", "no name");
    SavedData::SetInt("whole", -7);
    SavedData::SetDouble("double", 0.1);
    SavedData::SetString("comma", "3,25");
    SavedData::SetInt("gone", 1);
    SavedData::DeleteKey("gone");
    SavedData::Export("copies/first");
    Background::Finish();
    EXPECT_EQ(InFile(temp / "data/copies/first/saved_data.json", "text"), text);
    // The first round reads the values from memory. The relaunch at its end makes the second round
    // read what was written to disk.
    for (const bool isReloaded : {false, true}) {
        EXPECT_EQ(SavedData::GetJSON("json"), json) << isReloaded;
        EXPECT_EQ(SavedData::GetString("text"), text) << isReloaded;
        EXPECT_EQ(SavedData::GetString(""), "no name") << isReloaded;
        EXPECT_EQ(SavedData::GetInt("whole"), -7) << isReloaded;
        EXPECT_EQ(SavedData::GetString("double"), "0.1") << isReloaded;
        // A comma is accepted as the decimal separator.
        EXPECT_EQ(SavedData::GetDouble("comma"), 3.25) << isReloaded;
        // Text that is no number gives the caller's default, just like a deleted key.
        EXPECT_EQ(SavedData::GetInt("text", 5), 5) << isReloaded;
        EXPECT_EQ(SavedData::GetInt("gone", 5), 5) << isReloaded;
        Quit();
        Launch();
        SavedData::Init();
    }
}

TEST_F(SavedDataTest, AnExternalStoreIsSavedOnlyWithItsSessionKeys)
{
    SavedData::Init();
    SavedData::Pairs pairs{{"player_id", "0123456789ABCDEF"},
                           {"session_num", "8"},
                           {"total_play_time", "90"},
                           {"first_launch_timestamp", "1700000000"},
                           {"coins", "5"}};
    // One session key is missing, so the pairs are refused; adding the version code below is all
    // it takes.
    EXPECT_FALSE(SavedData::Save(pairs));
    pairs["first_launch_version_code"] = "4000000";
    EXPECT_TRUE(SavedData::Save(pairs));
    Background::Finish();
    EXPECT_EQ(InFile(temp / kMain, "coins"), "5");
    EXPECT_EQ(SavedData::PlayerId(), "0123456789ABCDEF");
    // The saved pairs also replace the values in memory, and the session number is taken as given,
    // not counted up.
    EXPECT_EQ(SavedData::GetInt("session_num"), 8);
}

TEST_F(SavedDataTest, SavesOnceASecondAfterTheFirstChange)
{
    SavedData::Init();
    Frame();
    std::vector<int> writes; // frames since the first change
    for (int frame = 0; frame < 40; ++frame) {
        // The second change must not restart the wait. The only write comes 10 frames after the
        // first change, not 16, and already holds the 6.
        if (frame == 0 || frame == 6)
            SavedData::SetInt("steps", frame);
        const std::string before = ReadFile(kMain);
        Frame();
        if (ReadFile(kMain) != before)
            writes.push_back(frame + 1);
    }
    EXPECT_THAT(writes, testing::ElementsAre(10));
    EXPECT_EQ(InFile(temp / kMain, "steps"), "6");
}

TEST_F(SavedDataTest, AfterACrashTheBestSurvivingFileIsLoaded)
{
    // An empty string stands for a file that breaks off in the middle of a key.
    struct Case {
        const char* main; // null: the file is missing
        const char* next;
        const char* backup;
        const char* coins;
    };
    PlayOnce(1);
    for (const Case& c : {Case{"7", "8", "9", "7"}, Case{"", nullptr, "9", "9"}, Case{nullptr, "8", "9", "8"},
                          Case{nullptr, "", "9", "9"}}) {
        for (const auto& [file, coins] : {std::pair(kMain, c.main), std::pair(kNext, c.next), {kBackup, c.backup}}) {
            std::filesystem::remove(temp / file);
            if (coins)
                WriteFile(file, *coins ? Store(coins) : "{\"pairs\": [{\"k");
        }
        Launch();
        SavedData::Init();
        EXPECT_EQ(SavedData::GetString("coins"), c.coins);
        EXPECT_EQ(SavedData::SessionNum(), 7);
        Background::Finish();
        // Whichever file was chosen, its content is in the main file again afterwards.
        EXPECT_EQ(InFile(temp / kMain, "coins"), c.coins);
        // A damaged main file is kept as the backup, in place of the older one that has just been
        // loaded.
        if (c.main && !*c.main)
            EXPECT_EQ(ReadFile(kBackup), "{\"pairs\": [{\"k");
    }
}

TEST_F(SavedDataTest, WhatWasSavedOutlivesAKilledProcess)
{
    // Shared memory, because after the fork an ordinary variable would exist once in each process
    // and the parent would never see the child's count.
    auto* saved = static_cast<std::atomic<int>*>(
        mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    for (int i = 0; i < 8; ++i) {
        Launch(); // without threads, which a fork would lose
        const int savedBefore = *saved;
        const pid_t game = fork();
        if (game == 0) {
            SavedData::Init();
            // Continues from the last confirmed number, so the count rises through all the rounds
            // and an older store would show up as a smaller number.
            for (int coins = *saved + 1;; ++coins) {
                SavedData::SetInt("coins", coins);
                SavedData::Save();
                // The number is published only after the write has finished, so whatever the
                // parent reads in it must be on disk.
                Background::Finish();
                *saved = coins;
            }
        }
        while (*saved == savedBefore) { // the child's signal that it is in its loop
            // With WNOHANG, waitpid returns 0 as long as the child runs. Without this check a
            // child that ended early would leave the parent waiting forever.
            ASSERT_EQ(waitpid(game, nullptr, WNOHANG), 0) << "the game exited before it was killed";
            std::this_thread::yield();
        }
        std::this_thread::sleep_for(std::chrono::microseconds(170 * i)); // only varies the moment of the kill
        kill(game, SIGKILL);
        // Waits until the child is really gone, so that it no longer touches the files read next.
        waitpid(game, nullptr, 0);
        SavedData::Init();
        EXPECT_FALSE(SavedData::FirstRun() && *saved > 0);
        // At least, not equal: the kill can fall between the end of a write and the update of the
        // number, with 12 on disk and 11 published.
        EXPECT_GE(SavedData::GetInt("coins"), *saved);
    }
    munmap(saved, sizeof *saved);
}

TEST_F(SavedDataTest, PreferencesAreTheFallbackWhenAllFilesAreLost)
{
    PlayOnce(3);
    Preferences::Set("volume", "loud"); // not a key of the store
    Preferences::Flush();
    Background::Finish();
    const std::string player = SavedData::PlayerId();
    // Removes the main file and the backup alike, which leaves only the preferences to load from.
    std::filesystem::remove_all(temp / "data");

    Launch();
    SavedData::Init();
    Background::Finish();
    EXPECT_FALSE(SavedData::FirstRun());
    EXPECT_EQ(SavedData::PlayerId(), player);
    EXPECT_EQ(InFile(temp / kMain, "coins"), "3");
    // Only keys of the store are taken back, so a foreign preference does not leak into the file.
    EXPECT_EQ(ReadFile(kMain).find("volume"), std::string::npos);
}

TEST_F(SavedDataTest, FollowsTheDataFolder)
{
    PlayOnce(3);
    Launch("elsewhere"); // nothing there yet
    SavedData::Init();
    // The new folder has no store, yet the value is found, as it is after the loss of all files.
    EXPECT_EQ(SavedData::GetInt("coins"), 3);
    SavedData::SetInt("coins", 4);
    Quit();
    Launch(); // back to the folder with the older store
    SavedData::Init();
    // The file in this folder wins over the newer 4 that was saved while the other folder was in
    // use.
    EXPECT_EQ(SavedData::GetInt("coins"), 3);
}

TEST_F(SavedDataTest, AFailedWriteIsTriedAgain)
{
    SavedData::Init();
    Frame();
    std::filesystem::create_directory(temp / "data/saved_data_temp.json.new"); // makes the write fail
    SavedData::SetInt("coins", 5);
    // Enough frames for several attempts, since a save is due 10 frames after a change. The main
    // file must stay readable through all of them.
    for (int i = 0; i < 30; ++i)
        Frame();
    EXPECT_EQ(InFile(temp / kMain, "coins"), "");
    std::filesystem::remove(temp / "data/saved_data_temp.json.new");
    // No new change is made here, so the value can only arrive through a repeated attempt.
    for (int i = 0; i < 12; ++i)
        Frame();
    EXPECT_EQ(InFile(temp / kMain, "coins"), "5");
}

TEST_F(SavedDataTest, ANearlyFullDiskGetsTheStoreWithoutItsPadding)
{
    SavedData::Init();
    SavedData::SetInt("coins", 5);
    {
        // Leaves room for 20,000 bytes, a fifth of the padded file. The save has to succeed all
        // the same.
        const FullDisk almost(20'000);
        EXPECT_TRUE(SavedData::SaveNow());
    }
    EXPECT_EQ(InFile(temp / kMain, "coins"), "5");
}

TEST_F(SavedDataTest, OnAFullDiskTheStoreTakesThePlaceOfItsBackup)
{
    PlayOnce(3);
    Launch();
    SavedData::Init();
    Background::Finish();
    // Without a backup at the start, the callback below would lift the limit at once and the test
    // would prove nothing.
    ASSERT_TRUE(Exists(kBackup));
    SavedData::SetInt("coins", 5);
    {
        std::optional<FullDisk> full(std::in_place);
        // The disk stays full until the backup is gone, which imitates the space its removal
        // frees. The save succeeds only if it gives up the backup before writing the new store.
        const DiskSteps each([&] {
            if (!Exists(kBackup))
                full.reset();
        });
        EXPECT_TRUE(SavedData::SaveNow());
    }
    EXPECT_EQ(InFile(temp / kMain, "coins"), "5");
    // The former main file, with its 3, has become the new backup.
    EXPECT_EQ(InFile(temp / kBackup, "coins"), "3");
}

TEST_F(SavedDataTest, PendingWritesFinishBeforeTheStoreIsReloadedOrCleared)
{
    SavedData::Init();
    for (int i = 0; i < 20; ++i) {
        // A long value stretches the write, so it is likely still running when the reload begins.
        // A reload that did not wait could find the number of the round before.
        SavedData::SetString("long", std::string(200'000, 'a'));
        SavedData::SetInt("coins", i);
        SavedData::Save();
        SavedData::Init(true);
        ASSERT_EQ(SavedData::GetInt("coins"), i);
    }
    SavedData::Save();
    // The save just begun must not bring the main file back after the clearing.
    SavedData::Clear();
    Background::Finish();
    EXPECT_FALSE(Exists(kMain));
    EXPECT_FALSE(SavedData::HasKey("coins"));
    Launch();
    SavedData::Init();
    // The preferences are cleared too, or they would restore the old player and this would be no
    // first run.
    EXPECT_TRUE(SavedData::FirstRun());
}

TEST_F(SavedDataTest, ReportsUnreadableFilesWithoutFoldersAndValues)
{
    const TestServer server;
    // The address has to be in the settings before the launch that reads them.
    settings = R"({"savedDataErrors": ")" + server.Url() + R"(?bundle="})";
    Launch();
    // The text breaks off inside a value on its second line. The report names that line and the
    // bare file name, but neither the folder nor "Ida".
    WriteFile(kMain, "{\"pairs\": [\n{\"k\": \"name\", \"v\": \"Ida");
    SavedData::Init();
    // The report is sent in the background, so the request is looked up only after that work has
    // ended.
    MainThread::WaitForBegun();
    EXPECT_EQ(server.Requests().at(0).target,
              "/?bundle=com.kivorra.vidorudivode.free&param1=saved_data_error_v2&param2=error_message&event_data="
              "SavedData%3A%3AGetSavedData%3A%20Failed%20To%20read%20saved_data.json%20line%202");
}
