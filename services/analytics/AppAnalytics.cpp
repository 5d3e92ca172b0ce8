#include "services/analytics/AppAnalytics.h"

#include "services/base/KivoLogger.h"

namespace Kivorra {

void AppAnalytics::LogEvent(std::string_view name, std::initializer_list<Parameter> parameters)
{
    std::string line(name);
    for (const Parameter& parameter : parameters)
        std::visit([&](auto value) { line += fmt::format(", {}: {}", parameter.name, value); }, parameter.value);
    Logging::KivoLogger::Log(line, "App analytics");
}

} // namespace Kivorra
