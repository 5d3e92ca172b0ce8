#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/reflection/Enum.h"

#include <string_view>

namespace Kivorra::Logging {

ENGINE_ENUM(LogType, Info = 1, Warning = 2, Error = 4, Format = 8, Exception = 16)

/// The enabled log types: the asset "LogConfig".
class LogConfig final : public engine::Asset {
public:
    /// True when all flags of `type` are set.
    bool IsLogTypeEnabled(LogType type) const;
    void Fields(engine::FieldVisitor& f) override;

private:
    LogType selectedlogType = static_cast<LogType>(31); // all of them
};

/// Logger of the services. It always logs, regardless of LogConfig and the game's own logger.
class KivoLogger {
public:
    static void Log(std::string_view message, std::string_view tag = {}, const engine::Referable* context = nullptr)
    {
        Write(engine::LogKind::Info, message, tag, context);
    }
    static void LogWarning(std::string_view message, std::string_view tag = {},
                           const engine::Referable* context = nullptr)
    {
        Write(engine::LogKind::Warning, message, tag, context);
    }
    static void LogError(std::string_view message, std::string_view tag = {},
                         const engine::Referable* context = nullptr)
    {
        Write(engine::LogKind::Error, message, tag, context);
    }
    static void LogException(std::string_view exception, const engine::Referable* context = nullptr)
    {
        Write(engine::LogKind::Exception, exception, {}, context);
    }
    template <class... Args>
    static void LogFormat(engine::LogKind level, fmt::format_string<Args...> format, Args&&... args)
    {
        Write(level, fmt::format(format, std::forward<Args>(args)...), {}, nullptr);
    }

    static const LogConfig& GetLogConfig();

private:
    static void Write(engine::LogKind level, std::string_view message, std::string_view tag,
                      const engine::Referable* context);
};

} // namespace Kivorra::Logging
