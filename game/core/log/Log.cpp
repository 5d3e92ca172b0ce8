/*
 * Filters the game's debug messages by settings kept for one run and prints those that pass.
 * Message needs logging to be on and its area to be in the enabled list, while Warning and Error
 * need only logging to be on. All three end in Print, which adds the colour and the name of the
 * object concerned.
 */
#include "game/core/log/Log.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

struct State {
    bool initialized = false;
    bool ignoreLogs = true;
    LogArea defaultArea = LogArea::Default;
    std::vector<LogArea> passThroughAreas;
};
engine::PerRun<State> state;

// Does no filtering itself, so callers must check IsWatched or IsOn first.
void Print(engine::LogKind kind, std::string_view text, engine::Color color, const engine::Referable* about)
{
    engine::Log::Write(kind, LogArguments::Colored(text, color), about ? engine::DisplayName(*about) : std::string());
}

} // namespace

bool Log::IsOn() { return !state->ignoreLogs; }

bool Log::IsWatched(std::optional<LogArea> area)
{
    // A missing area counts as the default area, which must itself be in the list for such
    // messages to appear.
    return IsOn() && std::ranges::count(state->passThroughAreas, area.value_or(state->defaultArea)) > 0;
}

void Log::Initialize(std::vector<LogArea> passThroughAreas, LogArea defaultArea, bool ignoreLogs)
{
    // UpdateLoggerState does not set initialized, so a first Initialize after it replaces its
    // settings.
    if (!state->initialized)
        *state = {true, ignoreLogs, defaultArea, std::move(passThroughAreas)};
}

void Log::UpdateLoggerState(bool ignoreLogs) { state->ignoreLogs = ignoreLogs; }

void Log::UpdateLoggerState(std::vector<LogArea> passThroughAreas)
{
    // Replaces the list instead of adding to it. An empty list silences messages but not warnings
    // or errors.
    state->passThroughAreas = std::move(passThroughAreas);
}

void Log::UpdateLoggerState(bool ignoreLogs, std::vector<LogArea> passThroughAreas)
{
    UpdateLoggerState(ignoreLogs);
    UpdateLoggerState(std::move(passThroughAreas));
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
