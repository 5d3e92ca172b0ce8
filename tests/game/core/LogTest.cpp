/*
 * Checks which log calls reach the engine's log, how the choice of areas is remembered and how
 * coloured and formatted messages come out. The fixture collects each line the engine logs, and
 * Start can be called again to imitate a restart on the same folder.
 */
#include "game/core/log/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "game/core/log/LogWrapperManager.h"
#include "tools/support/TempFolder.h"

#include <gmock/gmock.h>

#include <optional>

using namespace VidorudIvode;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const engine::Color kRed{1, 0, 0, 1};
const engine::Color kBlue{0, 0, 1, 1};

class LogTest : public testing::Test {
protected:
    LogTest() { Start(); }

    // On a repeated call the preferences are flushed and background work is finished before the
    // old run goes, so that the next run finds them on disk.
    void Start()
    {
        if (run) {
            engine::Preferences::Flush();
            engine::Background::Finish();
            run.reset();
        }
        run.emplace();
        engine::Folders::Set({.data = temp.Path(), .preferences = temp.Path(), .content = temp.Path()});
        engine::Log::OnLine().Add(&listener, [this](const engine::LogLine& line) { lines.push_back(line.text); });
        LogWrapperManager::Init();
        Log::Initialize({LogArea::Item}, LogArea::Item, false); // too late to change anything
    }
    // Hands over the collected lines and leaves the list empty, so each check sees only what was
    // logged since the one before.
    std::vector<std::string> Lines() { return std::exchange(lines, {}); }

    TempFolder temp;
    std::vector<std::string> lines;
    engine::Referable listener;
    // Declared last and so destroyed first, while the listener, the lines and the folder that its
    // callback and files rely on still exist.
    std::optional<engine::Run> run;
};

} // namespace

TEST_F(LogTest, EveryRunStartsSilentAndRemembersTheAreas)
{
    const auto speak = [] {
        Log::Message("plain");
        Log::Message("sound", LogArea::Sounds);
        Log::MessageFormat(LogArea::Item, "item {0}", 1);
        Log::Error("error");
    };
    speak();
    EXPECT_THAT(Lines(), ElementsAre());
    EXPECT_TRUE(LogWrapperManager::IsLoggingEnabled());

    LogWrapperManager::UpdateLoggerState(false, {LogArea::Item, LogArea::Sounds});
    speak();
    // "plain" names no area and is held back, while the error gets through without being listed.
    EXPECT_THAT(Lines(), ElementsAre("sound", "item 1", "error"));
    Log::UpdateLoggerState({LogArea::Sounds});
    speak();
    EXPECT_THAT(Lines(), ElementsAre("sound", "error"));
    Log::UpdateLoggerState(true);

    // The empty entry between the two semicolons is skipped silently, the unknown name is reported
    // once, and the two valid ones are kept in their order.
    engine::Preferences::Set("log_wrapper_pass_through_areas", "Sounds;;Item;Bogus");
    Start();
    speak();
    EXPECT_THAT(Lines(), ElementsAre("Previously saved 'LogArea' enum value 'Bogus' not found..."));
    EXPECT_TRUE(LogWrapperManager::GetIgnoreLogs());
    EXPECT_THAT(LogWrapperManager::GetLogAreas(), ElementsAre(LogArea::Sounds, LogArea::Item));
}

// Colours take no placeholder number: in the first call "y" is value 1 although it is the third
// argument. A null C string prints as nothing, and formats such as .2f still work.
TEST_F(LogTest, AColourAppliesToThePrecedingValue)
{
    LogWrapperManager::EnableLogging();
    Log::MessageFormat("A {0} B {1}", "x", kRed, "y");
    Log::MessageFormat("{1} {0}", kRed, "x", kBlue, "y"); // a leading colour is applied to the first value
    Log::MessageFormat("{0} {1}", "x", engine::kClear, "y", kRed, kBlue); // clear: no colour; the last is unused
    Log::MessageFormat("[{0}]{1:.2f}", static_cast<const char*>(nullptr), 1.5f);
    Log::Message("all", kRed);
    EXPECT_THAT(Lines(),
                ElementsAre("A <color=#FF0000>x</color> B y", "<color=#FF0000>y</color> <color=#0000FF>x</color>",
                            "x <color=#FF0000>y</color>", "[]1.50", "<color=#FF0000>all</color>"));
}

// The three formats leave a value unused, ask for value 2 of two values, and lack a closing brace.
// Each yields an error and then the raw format, so the message can still be traced.
TEST_F(LogTest, AnInvalidFormatIsReportedAndShownVerbatim)
{
    LogWrapperManager::EnableLogging();
    for (const char* format : {"{0}", "{0} {2}", "{0} {1"}) {
        Log::MessageFormat(format, "x", "y");
        EXPECT_THAT(Lines(), ElementsAre(HasSubstr("Exception thrown while trying to use formatted log"),
                                         "String format with exception: " + std::string(format)));
    }
}
