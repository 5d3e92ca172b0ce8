/*
 * Sends an analytics event when a loaded scene belongs to an area that was not visited before,
 * with the new number of areas in its name. Saved data holds a flag per area and the running
 * total, so revisits are not counted again.
 */
#include "game/analytics/AnalyticsVisitedAreas.h"

#include "engine/scene/Scenes.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"

using namespace RuvuDiverAnalytics;
using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

const std::string VISITED_AREA_PREFIX = "visited_";
const std::string VISITED_AREA_SUFFIX = "_areas_in_total";
constexpr const char* VISITED_AREAS_COUNT_KEY = "visited_areas_in_total";

} // namespace

void AnalyticsVisitedAreas::Created() { engine::Scenes::Keep(GetObject()); }

void AnalyticsVisitedAreas::Started()
{
    ScenesManagement::Instance()->OnSceneLoadedAction.Add(this, &AnalyticsVisitedAreas::OnSceneLoaded);
}

void AnalyticsVisitedAreas::OnSceneLoaded(SceneNames scene)
{
    // For an active area called "Park" the key is "visited_Park"; the value 1 marks it as counted.
    const std::string key = VISITED_AREA_PREFIX + ScenesManagement::GetActiveAreaName();
    if (!SceneNamesExtensions::IsAreaScene(scene) || SavedData::GetInt(key) == 1)
        return;
    const int total = SavedData::GetInt(VISITED_AREAS_COUNT_KEY) + 1;
    // The total already includes this area, so the third new one reports
    // "visited_3_areas_in_total".
    RuvuDiverWrapper::SendOneTimeEvent({EventNames::ENGAGEMENT, Categories::AREAS_VISITED,
                                        SubCategories::TOTAL_AREAS_VISITED,
                                        VISITED_AREA_PREFIX + std::to_string(total) + VISITED_AREA_SUFFIX});
    SavedData::SetInt(key, 1);
    SavedData::SetInt(VISITED_AREAS_COUNT_KEY, total);
}

} // namespace VidorudIvode
