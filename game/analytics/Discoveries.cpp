/*
 * Builds area events from a stat name and passes them to the analytics wrapper. The public
 * functions differ in subcategory and in the sending rule they choose: once, at intervals, or up
 * to a limit.
 */
#include "game/analytics/Discoveries.h"

#include "game/analytics/EventInfo.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Vocabulary.h"

#include <utility>

namespace RuvuDiverAnalytics {

namespace {

// No value is passed, because PlayTimeEventInfo supplies the play time itself. The strings are
// taken by value and moved on.
PlayTimeEventInfo InArea(SubCategories::SubCategory subCategory, std::string statName)
{
    return {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, std::move(subCategory), std::move(statName)};
}

} // namespace

void ReportSecret(std::string statName)
{
    RuvuDiverWrapper::SendOnceEvent(InArea(SubCategories::SECRETS, std::move(statName)));
}

void ReportFirstUse(std::string statName)
{
    RuvuDiverWrapper::SendOnceEvent(InArea(SubCategories::INTERACTIONS, std::move(statName)));
}

void ReportRepeatedUse(std::string statName)
{
    RuvuDiverWrapper::SendIntervalEvent(InArea(SubCategories::INTERACTIONS, std::move(statName)), Intervals::INTERVAL_5,
                                        Limits::LIMIT_25);
}

void ReportLimitedUse(std::string statName)
{
    RuvuDiverWrapper::SendLimitedEvent(InArea(SubCategories::INTERACTIONS, std::move(statName)), Limits::LIMIT_25);
}

} // namespace RuvuDiverAnalytics
