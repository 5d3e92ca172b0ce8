/*
 * Hands the assets and components of analytics to the engine's type registry in a single call.
 */
#include "game/analytics/Register.h"

#include "engine/scene/Types.h"
#include "game/analytics/AnalyticsVisitedAreas.h"
#include "game/analytics/EventNameContainerSO.h"
#include "game/analytics/PlayTimeTrackers.h"

void VidorudIvode::RegisterAnalytics(engine::Types& types)
{
    types.Add<AnalyticsTimeStampsRangeSO>();
    types.Add<RuvuDiverAnalytics::EventNameContainerSO>();
    types.Add<AnalyticsVisitedAreas>();
    // Only the concrete trackers are added; their shared bases are templates.
    types.Add<AnalyticsScenePlayTime>();
    types.Add<AnalyticsCyclePlayTime>();
    types.Add<AnalyticsPlayerDropOff>();
    types.Add<AnalyticsGameClosed>();
    types.Add<AnalyticsSession>();
}
