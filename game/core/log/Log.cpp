#include "game/core/log/Log.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "game/core/log/LogWrapperManager.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

struct State {
    bool ignoreLogs = true; // at every start, regardless of the saved setting
    std::vector<LogArea> passThroughAreas = LogWrapperManager::GetLogAreas();
};
engine::PerRun<State> state;

void Print(engine::LogKind kind, std::string_view text, engine::Color color, const engine::Referable* about)
{
    engine::Log::Write(kind, LogArguments::Colored(text, color), about ? engine::DisplayName(*about) : std::string());
}

} // namespace

bool Log::IsOn() { return !state->ignoreLogs; }

bool Log::IsWatched(LogArea area) { return IsOn() && std::ranges::count(state->passThroughAreas, area) > 0; }

void Log::UpdateLoggerState(bool ignoreLogs, std::vector<LogArea> passThroughAreas)
{
    *state = {ignoreLogs, std::move(passThroughAreas)};
}

void Log::Message(std::string_view text, engine::Color color, LogSubject about)
{
    if (IsWatched(about.area))
        Print(engine::LogKind::Info, text, color, about.thing);
}

void Log::Warning(std::string_view text, engine::Color color, const engine::Referable* about)
{
    if (IsOn())
        Print(engine::LogKind::Warning, text, color, about);
}

void Log::Error(std::string_view text, engine::Color color, const engine::Referable* about)
{
    if (IsOn())
        Print(engine::LogKind::Error, text, color, about);
}

} // namespace VidorudIvode
