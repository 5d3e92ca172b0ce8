#include "services/analytics/AppAnalytics.h"

#include "services/base/KivoLogger.h"

namespace Kivorra {

void AppAnalytics::LogEvent(std::string_view name, std::string_view parameter, std::string_view value)
{
    Logging::KivoLogger::Log(fmt::format("{}, {}: {}", name, parameter, value), "App analytics");
}

} // namespace Kivorra
