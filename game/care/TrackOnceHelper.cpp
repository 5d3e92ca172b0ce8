/*
 * Limits a tool to one report between two placements, and sends the events for colour changes. A
 * caller asks CanTrackAnalytics, reports, and then calls DisableTracking. That subscribes to the
 * tool's placement event, whose handler allows reports again and drops the subscription.
 */
#include "game/care/TrackOnceHelper.h"

#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/items/ItemBase.h"
#include "game/placement/PlacementReactionData.h"

#include <map>

namespace VidorudIvode {

using namespace RuvuDiverAnalytics;

namespace {

// Two statistics are named differently from their category: Face_Paint counts as blush and Mouth
// as lips.
const std::map<Category, const char*> kColorStats = {
    {Category::Eyeshadow, Stats::CHANGED_EYE_SHADOWS_COLOR}, {Category::Brows, Stats::CHANGED_EYEBROWS_COLOR},
    {Category::Face_Paint, Stats::CHANGED_BLUSH_COLOR},      {Category::Mouth, Stats::CHANGED_LIPS_COLOR},
    {Category::Eyelashes, Stats::CHANGED_EYE_LASHES_COLOR},
};

} // namespace

TrackOnceHelper::TrackOnceHelper(ItemBase& tool) : selfItem(tool) {}

void TrackOnceHelper::DisableTracking()
{
    // Must be tested before the flag is cleared. Subscribing only on the change from on to off
    // leaves one handler after repeated calls, which the single Remove in EnableTracking matches.
    if (canTrackAnalytics)
        selfItem->OnItemPlaced.Add(this, &TrackOnceHelper::EnableTracking);
    canTrackAnalytics = false;
}

void TrackOnceHelper::EnableTracking(PlacementReactionData&)
{
    canTrackAnalytics = true;
    selfItem->OnItemPlaced.Remove(this, &TrackOnceHelper::EnableTracking);
}

void TrackOnceHelper::SendAnalytics(Category category)
{
    if (const auto stat = kColorStats.find(category); stat != kColorStats.end())
        RuvuDiverWrapper::SendCustomEvent(PlayTimeEventInfo(EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME,
                                                            SubCategories::INTERACTIONS, stat->second));
}

} // namespace VidorudIvode
