#pragma once

#include "game/core/log/LogArea.h"

#include <vector>

namespace VidorudIvode {

/// Developer settings for the game's log. The enabled areas are saved, but every run starts with the log silent, errors
/// included.
class LogWrapperManager {
public:
    static void UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& logAreas);
    static void EnableLogging() { UpdateLoggerState(false, GetAllLogAreas()); }
    static void DisableLogging() { UpdateLoggerState(true, {LogArea::Default}); }

    /// The saved setting, possibly from an earlier run; the log may still be silent.
    static bool IsLoggingEnabled();
    static bool GetIgnoreLogs();
    static std::vector<LogArea> GetLogAreas(); // the saved areas
    static std::vector<LogArea> GetAllLogAreas();
};

} // namespace VidorudIvode
