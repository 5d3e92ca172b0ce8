#pragma once

#include "services/devtools/DebugConsole.h"
#include "services/devtools/SDKDebug.h"

namespace Kivorra::RuvuDiverPackage {

/// The analytics client's lines in the console's "SDK Debugging Logs" tab. `operation` names who writes.
class Logger {
public:
    /// Only while the console is open.
    static void LogInfo(std::string_view operation, std::string_view text)
    {
        if (DebugConsole::IsOpen())
            Write("808080", operation, text);
    }
    static void LogRequest(std::string_view operation, std::string_view text) { Write("00FF00", operation, text); }
    static void LogError(std::string_view operation, std::string_view text) { Write("FF0000", operation, text); }

private:
    static void Write(std::string_view color, std::string_view operation, std::string_view text)
    {
        SDKDebug::LogFormattedString(SDKDebug::ServiceName::RuvuDiver, "<color=#{}>RuvuDiverWrapper::{}{}</color>",
                                     color, operation, text);
    }
};

} // namespace Kivorra::RuvuDiverPackage
