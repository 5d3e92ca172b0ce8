#include "game/analytics/Register.h"

#include "engine/scene/Types.h"
#include "game/analytics/AnalyticsVisitedAreas.h"

void VidorudIvode::RegisterAnalytics(engine::Types& types) { types.Add<AnalyticsVisitedAreas>(); }
