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

void Log::Write(LogKind kind, std::string text)
{
    static constexpr const char* marks[] = {"error: ", "assert: ", "warning: ", "", "exception: "};
    text.insert(0, marks[static_cast<int>(kind)]);
    text += '\n';
    std::fwrite(text.data(), 1, text.size(), stderr); // one call, so that lines of two threads stay whole
    if (!state.Exists() || state->gameThread != std::this_thread::get_id() || state->raising)
        return;
    const size_t mark = std::string_view(marks[static_cast<int>(kind)]).size();
    state->raising = true;
    state->onLine({kind, text.substr(mark, text.size() - mark - 1)});
    state->raising = false;
}

} // namespace engine
