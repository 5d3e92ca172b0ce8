/*
 * Subscribes a tracker once, at creation or at start, depending on its hook, and logs missing
 * references.
 */
#include "game/trackers/AnalyticsTracker.h"

#include "engine/core/Log.h"
#include "engine/scene/Types.h"

namespace VidorudIvode {

void AnalyticsTracker::Created()
{
    // WhileEnabled also subscribes here; Listen filters its events later.
    if (hook != Hook::FromStart)
        Subscribe();
}

void AnalyticsTracker::Started()
{
    if (hook == Hook::FromStart)
        Subscribe();
}

void AnalyticsTracker::Require(bool isSet, std::string_view field) const
{
    if (!isSet)
        engine::LogError("{} on {}: {} is not set!", Type().ShortName(), Name(), field);
}

} // namespace VidorudIvode
