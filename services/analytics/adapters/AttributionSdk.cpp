/*
 * Keeps the first component created as the one that Instance returns, and logs events only between
 * Start and StopAllTracking; before a start or after a stop, Event drops them silently.
 */
#include "services/analytics/adapters/AttributionSdk.h"

#include "engine/core/PerRun.h"
#include "services/base/KivoLogger.h"

namespace Kivorra {

namespace {
engine::PerRun<engine::Ref<AttributionSdk>> instance;
}

AttributionSdk* AttributionSdk::Instance() { return instance->Get(); }

void AttributionSdk::Created()
{
    if (!*instance)
        *instance = this;
}

void AttributionSdk::Start(Settings newSettings)
{
    settings = std::move(newSettings);
    isTracking = true;
}

void AttributionSdk::Event(std::string_view name, const AppAnalytics::Parameters& arguments) const
{
    if (isTracking)
        Logging::KivoLogger::Log(AppAnalytics::Describe(name, arguments), "Attribution");
}

} // namespace Kivorra
