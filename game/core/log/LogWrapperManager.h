#pragma once

#include "game/core/log/LogArea.h"

#include <vector>

namespace VidorudIvode {

/// What developers choose to see of the game's log. The areas are remembered; yet every run starts
/// silent, errors included.
class LogWrapperManager {
public:
    static void UpdateLoggerState(bool ignoreLogs, const std::vector<LogArea>& logAreas);
    static void EnableLogging() { UpdateLoggerState(false, GetAllLogAreas()); }
    static void DisableLogging() { UpdateLoggerState(true, {LogArea::Default}); }

    /// As chosen last, also in an earlier run; the log itself may be silent.
    static bool IsLoggingEnabled();
    static bool GetIgnoreLogs();
    static std::vector<LogArea> GetLogAreas(); // the remembered ones
    static std::vector<LogArea> GetAllLogAreas();
};

} // namespace VidorudIvode
