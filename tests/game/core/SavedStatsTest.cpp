/*
 * Checks that saved counters share one file, survive a restart and are written at the right
 * moments. SavedStats holds the values, and a DataHandler in the scene writes them out as frames
 * pass, on pausing and on quitting.
 */
#include "game/core/records/SavedStats.h"
#include "engine/frame/Frame.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/scene/Types.h"
#include "game/core/records/DataHandler.h"
#include "tests/support/Play.h"

using namespace VidorudIvode;

namespace {

const std::string kFile = "/Data/SavePairs/Saved_Stats.data";

std::string Content(const std::string& path)
{
    std::string content;
    engine::Files::Read(path, content);
    return content;
}

} // namespace

TEST(SavedStatsTest, AllStatsAreOneRecordOnDisk)
{
    const engine::Run run;
    const TempFolder temp;
    engine::Folders::Set({.data = temp.Path(), .preferences = temp.Path(), .content = temp.Path()});
    // Nothing has been saved yet, so the given default comes back.
    EXPECT_EQ(SavedStats::GetInt("totalCollectionsChecked", 5), 5);
    SavedStats::SetInt("totalCollectionsChecked", 3);
    SavedStats::SaveStats();
    const std::string file = Content(temp.Path() + kFile);
    // 22 bytes of header, one for the length, 69 of JSON and one closing byte make 93. The length
    // 69 is 0x45 and fits in one byte because it is below 128.
    EXPECT_EQ(file.size(), 93u);
    EXPECT_EQ(file, std::string("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0\x45", 23) +
                        R"({"intStats":[{"k":"totalCollectionsChecked","v":3}],"stringStats":[]})" + '\x0B');
}

TEST(SavedStatsTest, TheBellIsStillCountedAfterARestart)
{
    const TempFolder temp;
    // Both visits use the same folder but a new Play, so the count of 2 on the second can only
    // come from the first visit's saved value.
    for (int visit = 1; visit <= 2; ++visit) {
        Play play({.folders = {.data = temp.Path()}});
        play("step", "frames", 2);
        const auto found = play("find", "name", "ServiceBell");
        const engine::Node bell = found["objects"][0];
        play("tap", "x", bell["screen"][0].Number(), "y", bell["screen"][1].Number());
        EXPECT_EQ(play("get", "id", bell["id"].Whole(), "component", "ClickCounter", "field", "Count")["value"].Whole(),
                  visit);
    }
}

TEST(SavedStatsTest, StatsAreWrittenPeriodicallyAndOnEveryPause)
{
    const engine::Run run;
    const TempFolder temp;
    engine::Folders::Set({.data = temp.Path(), .preferences = temp.Path(), .content = temp.Path()});
    engine::Types::Known().Add<DataHandler>();
    engine::NewObject("DataHandler").Add<DataHandler>();
    // Removing the file answers whether it existed and also clears it, so each check reports only
    // a write since the previous one.
    const auto isWritten = [path = temp.Path() + kFile] { return std::filesystem::remove(path); };
    for (int round = 0; round < 2; ++round) {
        // 3999 steps of 0.25 make 999.75 seconds, and the step after them completes 1000. The
        // second round shows that the interval starts over.
        for (int i = 0; i < 3999; ++i)
            engine::Frame::Step(0.25);
        EXPECT_FALSE(isWritten());
        engine::Frame::Step(0.25);
        EXPECT_TRUE(isWritten());
    }
    engine::Frame::Pause(true);
    EXPECT_TRUE(isWritten());
    // Resuming writes nothing, so the file found after Quit comes from quitting.
    engine::Frame::Pause(false);
    EXPECT_FALSE(isWritten());
    engine::Frame::Quit();
    EXPECT_TRUE(isWritten());
}
