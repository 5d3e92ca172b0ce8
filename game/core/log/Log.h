#pragma once

#include "engine/core/Color.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "game/core/log/LogArea.h"
#include "game/core/log/LogArguments.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

/// The subject of a log line: an area, an object, or both as {LogArea::Item, this}.
struct LogSubject {
    LogSubject() = default;
    LogSubject(LogArea area, const engine::Referable* thing = nullptr) : area(area), thing(thing) {}
    LogSubject(const engine::Referable* thing) : thing(thing) {}

    std::optional<LogArea> area; // the log's default area if not set
    const engine::Referable* thing = nullptr;
};

/// The game's debug log. It is silent until LogWrapperManager enables it, and a message is shown only if its area is
/// enabled too.
class Log {
public:
    /// Only the first call in a run has an effect.
    static void Initialize(std::vector<LogArea> passThroughAreas, LogArea defaultArea, bool ignoreLogs);
    // For this run only; LogWrapperManager also saves the setting.
    static void UpdateLoggerState(bool ignoreLogs);
    static void UpdateLoggerState(std::vector<LogArea> passThroughAreas);
    static void UpdateLoggerState(bool ignoreLogs, std::vector<LogArea> passThroughAreas);

    static void Message(std::string_view text, LogSubject about = {}) { Message(text, engine::kClear, about); }
    static void Message(std::string_view text, engine::Color color, LogSubject about = {});
    static void Warning(std::string_view text, const engine::Referable* about = nullptr)
    {
        Warning(text, engine::kClear, about);
    }
    static void Warning(std::string_view text, engine::Color color, const engine::Referable* about = nullptr);
    static void Error(std::string_view text, const engine::Referable* about = nullptr)
    {
        Error(text, engine::kClear, about);
    }
    static void Error(std::string_view text, engine::Color color, const engine::Referable* about = nullptr);

    /// A Color argument colours the argument before it: ("{0} opened {1}", name, Colors::orange, door).
    template <class... Args>
    static void MessageFormat(LogSubject about, std::string_view format, const Args&... args)
    {
        if (IsWatched(about.area))
            Message(LogArguments(args...).Format(format), about);
    }
    template <class... Args>
    static void MessageFormat(std::string_view format, const Args&... args)
    {
        MessageFormat(LogSubject(), format, args...);
    }
    template <class... Args>
    static void WarningFormat(const engine::Referable* about, std::string_view format, const Args&... args)
    {
        if (IsOn())
            Warning(LogArguments(args...).Format(format), about);
    }
    template <class... Args>
    static void WarningFormat(std::string_view format, const Args&... args)
    {
        WarningFormat(nullptr, format, args...);
    }
    template <class... Args>
    static void ErrorFormat(const engine::Referable* about, std::string_view format, const Args&... args)
    {
        if (IsOn())
            Error(LogArguments(args...).Format(format), about);
    }
    template <class... Args>
    static void ErrorFormat(std::string_view format, const Args&... args)
    {
        ErrorFormat(nullptr, format, args...);
    }

    /// Check this before building an expensive message.
    static bool IsWatched(std::optional<LogArea> area);
    static bool IsOn();
};

} // namespace VidorudIvode
