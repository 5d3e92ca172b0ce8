#include "engine/core/Log.h"

#include "engine/core/PerRun.h"

#include <cstdio>
#include <thread>

namespace engine {

namespace {

struct State {
    Event<const LogLine&> onLine;
    std::thread::id gameThread = std::this_thread::get_id();
    bool raising = false;
};
PerRun<State> state;

} // namespace

Event<const LogLine&>& Log::OnLine() { return state->onLine; }

void Log::Write(LogKind kind, std::string text, std::string about)
{
    static constexpr const char* marks[] = {"error: ", "assert: ", "warning: ", "", "exception: "};
    std::string line = marks[static_cast<int>(kind)] + text;
    if (!about.empty())
        line += " [" + about + "]";
    line += '\n';
    std::fwrite(line.data(), 1, line.size(), stderr); // a single write, so threads do not interleave
    if (!state.Exists() || state->gameThread != std::this_thread::get_id() || state->raising)
        return;
    state->raising = true;
    state->onLine({kind, std::move(text), std::move(about)});
    state->raising = false;
}

} // namespace engine
