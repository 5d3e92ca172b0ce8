#pragma once

#include "game/analytics/RuvuDiverWrapper.h"

namespace VidorudIvode::HomeCustomization {

/// All events of the home editor are player behaviour in the current area.
inline RuvuDiverAnalytics::PlayTimeEventInfo HomeEvent(
    std::string stat,
    const RuvuDiverAnalytics::SubCategories::SubCategory& subCategory = RuvuDiverAnalytics::SubCategories::INTERACTIONS)
{
    using namespace RuvuDiverAnalytics;
    return {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, subCategory, std::move(stat)};
}

/// Counts a use of the trash or of undo.
inline void ReportToolUse(std::string stat)
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent(HomeEvent(std::move(stat)), Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace VidorudIvode::HomeCustomization
