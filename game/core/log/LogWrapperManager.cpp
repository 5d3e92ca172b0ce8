/*
 * Keeps the developer's log settings in the preferences and passes them to the running log.
 * UpdateLoggerState does both at once, while Init reads back just the areas. Areas are stored as
 * names joined by semicolons, which ConvertAreaListToString produces and GetLogAreas parses.
 */
#include "game/core/log/LogWrapperManager.h"

#include "engine/platform/Preferences.h"
#include "game/core/log/Log.h"

#include <fmt/ranges.h>

#include <ranges>

namespace VidorudIvode {

namespace {

constexpr const char* IGNORE_LOGS_SAVE_KEY = "log_wrapper_ignore_logs"; // 1 or -1
constexpr const char* PASS_THROUGH_AREAS_SAVE_KEY = "log_wrapper_pass_through_areas";

} // namespace

void LogWrapperManager::Init() { Log::Initialize(GetLogAreas(), LogArea::Default, true); }

void LogWrapperManager::UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& logAreas)
{
    engine::Preferences::Set(IGNORE_LOGS_SAVE_KEY, ignoreLogs ? 1 : -1);
    // Two areas are saved as, for example, "Default;AvatarAnimations". Storing names keeps the
    // setting valid if the enum's numbers change.
    engine::Preferences::Set(PASS_THROUGH_AREAS_SAVE_KEY,
                             fmt::format("{}", fmt::join(ConvertAreaListToString(logAreas), ";")));
    Log::UpdateLoggerState(ignoreLogs, logAreas);
}

// Anything other than 1 counts as enabled, including the -1 that UpdateLoggerState writes.
bool LogWrapperManager::IsLoggingEnabled() { return engine::Preferences::Whole(IGNORE_LOGS_SAVE_KEY) != 1; }

// Asks the running log, not the preferences, so it can disagree with IsLoggingEnabled.
bool LogWrapperManager::GetIgnoreLogs() { return !Log::IsOn(); }

std::vector<LogArea> LogWrapperManager::GetLogAreas()
{
    std::vector<LogArea> areas;
    const std::string names = engine::Preferences::Text(PASS_THROUGH_AREAS_SAVE_KEY);
    for (const auto part : std::views::split(names, ';')) {
        const std::string_view name(part.begin(), part.end());
        // A name that no longer matches an area is reported and dropped, and the others still
        // load. Empty pieces are skipped without a message, so a saved empty list reads back as an
        // empty vector.
        if (const auto area = engine::FromName<LogArea>(name))
            areas.push_back(*area);
        else if (!name.empty())
            engine::LogInfo("Previously saved 'LogArea' enum value '{}' not found...", name);
    }
    return areas;
}

std::vector<LogArea> LogWrapperManager::GetAllLogAreas()
{
    std::vector<LogArea> areas;
    // Walks the enum's name table, so EnableLogging covers a newly named area without a change
    // here.
    for (const auto& entry : NamesOf(LogArea()).Entries())
        areas.push_back(static_cast<LogArea>(entry.value));
    return areas;
}

std::vector<std::string> LogWrapperManager::ConvertAreaListToString(const std::vector<LogArea>& logAreas)
{
    std::vector<std::string> names;
    for (const LogArea area : logAreas)
        names.emplace_back(engine::NameOf(area));
    return names;
}

} // namespace VidorudIvode
