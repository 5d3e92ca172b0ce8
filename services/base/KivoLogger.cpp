/*
 * Puts the optional tag before a service message and passes both to the engine's log. Write does
 * not consult the config from GetLogConfig.
 */
#include "services/base/KivoLogger.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"

namespace Kivorra::Logging {

namespace {
engine::PerRun<LogConfig> everything;
}

bool LogConfig::IsLogTypeEnabled(LogType type) const
{
    const int wanted = static_cast<int>(type);
    // Every wanted flag must be set: with 5 stored, 4 passes, while 3 fails because 5 & 3 is 1.
    return (static_cast<int>(selectedlogType) & wanted) == wanted;
}

void LogConfig::Fields(engine::FieldVisitor& f) { f("selectedlogType", selectedlogType); }

const LogConfig& KivoLogger::GetLogConfig()
{
    const auto* config = dynamic_cast<LogConfig*>(engine::Assets::Load("LogConfig"));
    // An asset of another type also casts to null and yields the default config.
    return config ? *config : *everything;
}

void KivoLogger::Write(engine::LogKind level, std::string_view message, std::string_view tag,
                       const engine::Referable* context)
{
    std::string text(tag);
    if (!tag.empty())
        text += ": ";
    text += message;
    engine::Log::Write(level, std::move(text), context ? engine::DisplayName(*context) : std::string());
}

} // namespace Kivorra::Logging
