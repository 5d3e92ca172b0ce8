#include "game/locations/garden/GardenControllerExtentions.h"

#include "engine/scene/Scenes.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/SceneNames.h"

#include <string>

namespace VidorudIvode {

void GardenControllerExtentions::Send(const char* parkStat)
{
    const bool isInPark = engine::Scenes::Active().Name() == engine::NameOf(SceneNames::ParkAreaMain);
    RuvuDiverAnalytics::ReportFirstUse(std::string(isInPark ? "" : "1st_floor_") + parkStat);
}

} // namespace VidorudIvode
