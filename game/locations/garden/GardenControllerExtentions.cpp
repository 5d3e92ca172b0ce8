/*
 * Reports the planting, growing and picking of flowers. Each event names a pair of stats, and a
 * shared helper picks one of them by the active scene.
 */
#include "game/locations/garden/GardenControllerExtentions.h"

#include "engine/scene/Scenes.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/names/SceneNames.h"

namespace Stats = RuvuDiverAnalytics::Stats;

namespace VidorudIvode {

namespace {

void Send(const char* parkStat, const char* otherStat)
{
    // The scene's name is compared with the enumerator's own name, so renaming either one alone
    // would send the park's events to the other set.
    const bool isInPark = engine::Scenes::Active().Name() == engine::NameOf(SceneNames::ParkAreaMain);
    RuvuDiverAnalytics::ReportFirstUse(isInPark ? parkStat : otherStat);
}

} // namespace

void GardenControllerExtentions::SendPlantedEvent()
{
    Send(Stats::PARK_AREA_PLANTED_ANY_FLOWER, Stats::FIRST_FLOOR_PLANTED_ANY_FLOWER);
}

void GardenControllerExtentions::SendGrownEvent()
{
    Send(Stats::PARK_AREA_GROWN_ANY_FLOWER, Stats::FIRST_FLOOR_GROWN_ANY_FLOWER);
}

void GardenControllerExtentions::SendPickedEvent()
{
    Send(Stats::PARK_AREA_PICKED_ANY_FLOWER, Stats::FIRST_FLOOR_PICKED_ANY_FLOWER);
}

} // namespace VidorudIvode
