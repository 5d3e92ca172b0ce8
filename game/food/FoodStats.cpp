/*
 * Sends a food statistic as a limited interval event, with the caller's statName as the last part
 * of its name.
 */
#include "game/food/FoodStats.h"

#include "game/analytics/RuvuDiverWrapper.h"

namespace VidorudIvode {

void TrackFoodInteraction(const std::string& statName)
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::INTERACTIONS, statName},
        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace VidorudIvode
