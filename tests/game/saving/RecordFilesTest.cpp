/*
 * Tests the record files on their own, with a small model in place of the game. Tokens spreads
 * eight letters over nine files and one value and moves them around, so a lost or doubled change
 * shows as a missing or repeated letter. The main test copies the folder at each disk step of a
 * random run, opens each copy as a game would after being killed, and counts the letters again.
 * The other two cover a file name that is too long and a journal that outlives its save.
 */
#include "game/core/records/RecordFiles.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Folders.h"
#include "services/base/SavedData.h"
#include "tests/support/DiskSteps.h"
#include "tools/support/TempFolder.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <memory>
#include <mutex>
#include <random>
#include <string>
#include <vector>

namespace fs = std::filesystem;
using namespace VidorudIvode;

namespace {

// In alphabetical order, because All() sorts what it finds before it is compared with this.
constexpr std::string_view kTokens = "abcdefgh";

/// A game whose records and one value hold eight tokens. They are only ever moved, so there is always one of each.
class Tokens {
public:
    // Finishing an interrupted save comes last: it needs to know the folders, and a journal can
    // hold values for SavedData.
    explicit Tokens(const std::string& folder)
    {
        engine::Folders::Set({.data = folder + "/data", .preferences = folder, .content = folder});
        Kivorra::SavedData::Init(true);
        RecordFiles::FinishInterrupted();
    }
    // Background work has to end before the folder is opened again or removed.
    ~Tokens() { engine::Background::Finish(); }

    std::string In(int place) const
    {
        if (place == kValue)
            return RecordFiles::Value("tokens");
        const auto text = RecordFiles::Read(File(place));
        // Cuts the tokens out of the JSON: {"tokens":"abc"} has 16 characters, 11 in the head and
        // 2 at the end, which leaves the 3 from position 11. A missing file holds no tokens.
        return text ? text->substr(kHead.size(), text->size() - kHead.size() - 2) : "";
    }
    void Put(int place, const std::string& tokens)
    {
        if (place == kValue && tokens.empty())
            RecordFiles::DeleteValue("tokens");
        else if (place == kValue)
            RecordFiles::SetValue("tokens", tokens);
        else
            RecordFiles::Write(File(place), fmt::format("{}{}\"}}", kHead, tokens));
    }
    // Equals kTokens just when each letter is in one place: a lost letter makes it shorter, a
    // doubled one longer.
    std::string All() const
    {
        std::string all;
        for (int place = 0; place <= kValue; ++place)
            all += In(place);
        std::ranges::sort(all);
        return all;
    }

    // Moves the last letter: with "abc" in one place and "d" in another, the result is "ab" and
    // "dc". The letter is nowhere between the two changes, so callers put both in one group.
    void MoveOne(std::mt19937& random)
    {
        const int from = AnyPlace(random), to = AnyPlace(random);
        std::string tokens = In(from);
        if (from == to || tokens.empty())
            return;
        const char moved = tokens.back();
        tokens.pop_back();
        // An emptied file is deleted and not written empty, so that deletions are part of the
        // saves too.
        if (tokens.empty() && from != kValue)
            RecordFiles::Delete(File(from));
        else
            Put(from, tokens);
        Put(to, In(to) + moved);
    }
    void EmptyAFolder(std::mt19937& random)
    {
        // Maps the places 0 to 8 to their folders and the value, 9, to folder 0.
        const int folder = AnyPlace(random) / 3 % 3;
        // Everything is read before the folder is deleted; afterwards the value holds it all.
        std::string tokens = In(kValue);
        for (int place = folder * 3; place < folder * 3 + 3; ++place)
            tokens += In(place);
        RecordFiles::DeleteFolder(fmt::format("Data/{}", folder));
        Put(kValue, tokens);
    }

    /// A record that never waits for others; empty when it is deleted.
    static std::string Lone() { return RecordFiles::Read(std::string(kLone)).value_or(""); }
    static void SetLone(const std::string& text)
    {
        if (text.empty())
            RecordFiles::Delete(std::string(kLone));
        else
            RecordFiles::Write(std::string(kLone), text);
    }

private:
    // Lies outside the numbered folders, so moving tokens never touches it.
    static constexpr std::string_view kLone = "Data/Lone/0.data";
    static constexpr std::string_view kHead = R"({"tokens":")";
    static constexpr int kValue = 9; // after three files in each of three folders

    // Place 7, for example, is Data/2/1.data.
    static std::string File(int place) { return fmt::format("Data/{}/{}.data", place / 3, place % 3); }
    static int AnyPlace(std::mt19937& random) { return static_cast<int>(random() % (kValue + 1)); }
};

} // namespace

TEST(RecordFilesTest, NothingIsLostOrDoubledWhereverASaveIsCutOff)
{
    // The seed also selects the trouble: multiples of 3 get a blocked SavedData, even seeds a slow
    // disk, and 0 and 6 get both.
    for (unsigned seed = 0; seed < 10; ++seed) {
        const TempFolder folder;
        int steps = 0;
        std::vector<std::string> lone{""}; // all its texts so far
        std::vector<long> written;         // the number of the last written one at each step
        {
            const engine::Run run;
            Tokens tokens(folder / "now");
            {
                // The letters are in place, and on disk after the Finish below, before copying
                // begins; an earlier copy could lack them.
                const SaveTogether together;
                tokens.Put(0, std::string(kTokens));
            }
            engine::Background::Finish();
            // Atomic because a disk step may happen on a background thread while this one goes on.
            std::atomic<long> lastWritten = 0;
            const DiskSteps each([&] {
                // Noted before the copy is made, so the copy is at least as new as this number
                // says.
                written.push_back(lastWritten);
                fs::copy(folder / "now", folder / std::to_string(steps++), fs::copy_options::recursive);
            });
            std::mt19937 random(seed);
            std::mutex disk;
            std::unique_lock busy(disk, std::defer_lock);
            const std::string journals = folder / "now/data/UnfinishedSave"; // the queue of their background work
            const std::string obstacle = folder / "now/data/saved_data_temp.json.new";
            for (int i = 0; i < 60; ++i) {
                // Toggles the obstacle in about one of eight rounds: create_directory returns
                // false if it is already there, and then it is removed.
                if (seed % 3 == 0 && random() % 8 == 0 && !fs::create_directory(obstacle)) // SavedData is not written
                    fs::remove(obstacle);
                if (seed % 2 == 0) { // a slow disk: finished journals stay for a while
                    if (random() % 4 == 0 && busy) {
                        // Releasing the mutex lets the held up queue run, and waiting for it
                        // brings the background work up to date.
                        busy.unlock();
                        engine::Background::WaitFor(journals);
                    }
                    if (!busy)
                        busy.lock();
                    // This task blocks on the mutex that the test holds, and the journal work
                    // queued behind it has to wait with it.
                    engine::Background::Do(journals, [&disk] { const std::lock_guard wait(disk); });
                }
                const auto change = random() % 6 == 0 ? &Tokens::EmptyAFolder : &Tokens::MoveOne;
                switch (random() % 8) {
                case 0:
                    RecordFiles::KeepWaiting();
                    break;
                case 1: {
                    const SaveScene scene;
                } break;
                case 2:
                case 3: {
                    const SaveTogether together;
                    (tokens.*change)(random);
                } break;
                case 4:
                case 5: {
                    // The number equals the index of the new entry, so a text shows how old it is.
                    // One entry in four is empty, which deletes the record.
                    lone.push_back(random() % 4 == 0 ? "" : fmt::format(R"({{"number":{}}})", lone.size()));
                    // Ends with this scope, so even a grouped write is done before lastWritten
                    // goes up.
                    const auto together = random() % 2 == 0 ? std::make_unique<SaveTogether>() : nullptr;
                    Tokens::SetLone(lone.back());
                }
                    lastWritten = std::ssize(lone) - 1;
                    break;
                default: {
                    const SaveWithNext waiting;
                    (tokens.*change)(random);
                }
                }
                // The running game has to see its own changes at once, also those that still wait
                // for a save.
                ASSERT_EQ(tokens.All(), kTokens);
            }
        }
        for (int step = 0; step < steps; ++step) {
            const engine::Run run;
            const Tokens tokens(folder / std::to_string(step));
            ASSERT_EQ(tokens.All(), kTokens) << "seed " << seed << ", step " << step;
            // With a 3 noted at this step, the fourth entry or a later one may be found. An older
            // text would mean that a finished write was undone.
            ASSERT_NE(std::find(lone.begin() + written[step], lone.end(), Tokens::Lone()), lone.end())
                << "set back to " << Tokens::Lone() << ", seed " << seed << ", step " << step;
        }
    }
}

TEST(RecordFilesTest, ANameThatIsTooLongIsNotInTheWayOfASave)
{
    const TempFolder folder;
    const engine::Run run;
    const Tokens game(folder / "now");
    // Linux file systems commonly allow 255 bytes for a name, so no such file or folder can exist.
    const std::string name = "Data/" + std::string(300, 'x');
    RecordFiles::Delete(name);
    {
        const SaveTogether together;
        // Deleting what cannot exist has to count as done, or the journal would stay and the write
        // beside it would be held up.
        RecordFiles::Delete(name);
        RecordFiles::DeleteFolder(name);
        RecordFiles::Write("Data/other.data", "{}");
    }
    engine::Background::Finish();
    EXPECT_TRUE(fs::exists(folder / "now/data/Data/other.data"));
    EXPECT_FALSE(fs::exists(folder / "now/data/UnfinishedSave.data")) << "the save has failed";
}

TEST(RecordFilesTest, AJournalThatStaysForItsValuesDoesNotSetBackWhatIsKeptLater)
{
    const TempFolder folder;
    const std::string old = R"({"is":"old"})", latest = R"({"is":"latest"})";
    {
        const engine::Run run;
        const Tokens game(folder / "now");
        fs::create_directory(folder / "now/data/saved_data_temp.json.new"); // SavedData is not written
        {
            const SaveWithNext waiting;
            RecordFiles::Write("Data/other.data", old);
        }
        RecordFiles::KeepWaiting();
        {
            // The journal of this save cannot be finished while the value has no place on disk, so
            // it still contains the old text of the file.
            const SaveTogether together;
            RecordFiles::SetValue("coins", "5");
            RecordFiles::Write("Data/file.data", old);
        }
        {
            const SaveWithNext waiting;
            RecordFiles::Write("Data/file.data", latest);
        }
        // Writes the latest text while the older journal is still there.
        RecordFiles::KeepWaiting();
    }
    const engine::Run run;
    // Opening the folder again goes through the journal that stayed: it has to bring the coins but
    // not the old text.
    const Tokens game(folder / "now");
    EXPECT_EQ(RecordFiles::Read("Data/file.data"), latest);
    EXPECT_EQ(RecordFiles::Value("coins"), "5");
}
