/*
 * Prints log lines to stderr from whichever thread writes them, then raises an event for lines
 * from the game thread. The event lives in per-run state, so listeners last for one run.
 */
#include "engine/core/Log.h"

#include "engine/core/LogOutput.h"
#include "engine/core/PerRun.h"

#include <atomic>
#include <cstdio>
#include <thread>

namespace engine {

namespace {

struct LogState {
    Event<const LogLine&> onLine;
    // The thread that first uses the state in a run counts as the game thread.
    std::thread::id gameThread = std::this_thread::get_id();
    bool raising = false;
};
PerRun<LogState> logState;
std::atomic<bool> isVerbose = false;

} // namespace

void LogOutput::SetVerbose(bool on) { isVerbose = on; }

Event<const LogLine&>& Log::OnLine() { return logState->onLine; }

void Log::Write(LogKind kind, std::string text, std::string about)
{
    if (kind != LogKind::Info || isVerbose) {
        // Indexed by LogKind, so the order must match its values.
        static constexpr const char* marks[] = {"error: ", "assert: ", "warning: ", "", "exception: "};
        std::string line = marks[static_cast<int>(kind)] + text;
        if (!about.empty())
            line += " [" + about + "]";
        line += '\n';
        std::fwrite(line.data(), 1, line.size(), stderr); // a single write, so threads do not interleave
    }
    // Exists() keeps a mere write from creating the state, which would make the writing thread the
    // game thread.
    if (!logState.Exists() || logState->gameThread != std::this_thread::get_id() || logState->raising)
        return;
    logState->raising = true;
    logState->onLine({kind, std::move(text), std::move(about)});
    logState->raising = false;
}

} // namespace engine
