#pragma once

#include "game/core/log/LogArea.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Developer settings for the game's log. The enabled areas are saved, but every run starts with the log silent, errors
/// included.
class LogWrapperManager {
public:
    /// Loads the saved areas. Call before the first scene.
    static void Init();
    static void UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& logAreas);
    static void EnableLogging() { UpdateLoggerState(false, GetAllLogAreas()); }
    static void DisableLogging() { UpdateLoggerState(true, {LogArea::Default}); }

    /// The saved setting, possibly from an earlier run; the log may still be silent.
    static bool IsLoggingEnabled();
    static bool GetIgnoreLogs();
    static std::vector<LogArea> GetLogAreas(); // the saved areas
    static std::vector<LogArea> GetAllLogAreas();
    static std::vector<std::string> ConvertAreaListToString(const std::vector<LogArea>& logAreas); // their names
};

} // namespace VidorudIvode
