/*
 * Resolves the marker values at each ToString call, so one shared constant follows the active area
 * or scene; other values come back unchanged.
 */
#include "game/analytics/Vocabulary.h"

#include "game/scenes/ScenesManagement.h"

using VidorudIvode::ScenesManagement;

namespace RuvuDiverAnalytics {

std::string Categories::Category::ToString() const
{
    return value == AREA_NAME_STRING ? ScenesManagement::GetActiveAreaName() : value;
}

std::string SubCategories::SubCategory::ToString() const
{
    return value == SUB_AREA_STRING ? ScenesManagement::GetActiveSceneName() : value;
}

} // namespace RuvuDiverAnalytics
