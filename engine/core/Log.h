#pragma once

#include "engine/core/Event.h"

#include <fmt/core.h>

#include <string>
#include <string_view>

namespace engine {

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Info = 3, Exception = 4 };

struct LogLine {
    LogKind kind;
    std::string text;
    std::string about = {}; // path of the context object, if any
};

/// The log: written to standard error and passed to listeners.
class Log {
public:
    static void Write(LogKind kind, std::string text, std::string about = {});
    /// Raised for lines logged on the main thread, except those that a listener logs itself.
    static Event<const LogLine&>& OnLine();
};

template <class... Args>
void LogInfo(fmt::format_string<Args...> format, Args&&... args)
{
    Log::Write(LogKind::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> format, Args&&... args)
{
    Log::Write(LogKind::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> format, Args&&... args)
{
    Log::Write(LogKind::Error, fmt::format(format, std::forward<Args>(args)...));
}

} // namespace engine
