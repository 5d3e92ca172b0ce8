/*
 * Counts how often the player opens the newspaper, the pose panel and the dress-up screen. The
 * newspaper waits for a button click, the other two report from their own lifecycle calls, and all
 * three go through Count, which sends an interval event with a shared interval and limit.
 */
#include "game/trackers/InterfaceTrackers.h"

#include "engine/reflection/Fields.h"
#include "engine/ui/Control.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"

namespace RuvuDiverAnalytics {

namespace {

void Count(const Categories::Category& category, const SubCategories::SubCategory& subCategory, const char* stat)
{
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, category, subCategory, stat},
                                        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace

void AnalyticsAnimationsInterface::SwitchedOn()
{
    Count(Categories::ANIMATIONS, SubCategories::OPEN_TIMES, Stats::ANIMATION_INTERFACE_OPENED);
}

void AnalyticsCharacterCustomization::Started()
{
    Count(Categories::CHARACTER_CUSTOMIZATION, SubCategories::ENTER_TIMES, Stats::ENTERED_CHARACTER_CUSTOMIZATION);
}

} // namespace RuvuDiverAnalytics

namespace VidorudIvode {

void AnalyticsNewspaper::Fields(engine::FieldVisitor& f) { f("button", button); }

void AnalyticsNewspaper::Validate()
{
    // The fallback comes before Require, so the error is logged only if this object has no button
    // either.
    if (!button)
        button = Get<engine::Button>();
    Require(bool(button), "button");
}

void AnalyticsNewspaper::Subscribe()
{
    using namespace RuvuDiverAnalytics;
    if (button)
        Listen(button->OnClick, [] { Count(Categories::GENERAL, SubCategories::NEWSPAPER, Stats::OPENED_NEWSPAPER); });
}

} // namespace VidorudIvode
