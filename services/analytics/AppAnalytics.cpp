/*
 * Writes analytics events to the log as single lines, unless collection is off. The dependency
 * check posts its answer to the main thread, so the callback does not run inside the call.
 */
#include "services/analytics/AppAnalytics.h"

#include "engine/core/PerRun.h"
#include "engine/platform/MainThread.h"
#include "services/base/KivoLogger.h"

namespace Kivorra {

namespace {
// Kept as "off" so that the initial false means collection is on.
engine::PerRun<bool> isCollectionOff;
}

void AppAnalytics::CheckAndFixDependencies(std::function<void(DependencyStatus)> done)
{
    engine::MainThread::Post([done = std::move(done)] { done(DependencyStatus::Available); });
}

void AppAnalytics::SetCollectionEnabled(bool on) { *isCollectionOff = !on; }

void AppAnalytics::LogEvent(std::string_view name, const Parameters& parameters)
{
    if (!*isCollectionOff)
        Logging::KivoLogger::Log(Describe(name, parameters), "App analytics");
}

// A "level" event with n = 3 becomes "level, n: 3".
std::string AppAnalytics::Describe(std::string_view name, const Parameters& parameters)
{
    std::string line(name);
    for (const Parameter& parameter : parameters)
        std::visit([&](const auto& value) { line += fmt::format(", {}: {}", parameter.name, value); }, parameter.value);
    return line;
}

} // namespace Kivorra
