/*
 * Turns choices on the dress-up screen into analytics events. Item names are first collected in
 * the single instance, and a garment is reported only if its name is among them. Without an
 * instance those two calls do nothing, whereas the height calls need none.
 */
#include "game/people/creation/AvatarCustomizationEventsTracker.h"

#include "game/analytics/EventInfo.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Vocabulary.h"
#include "game/people/creation/AvatarHeightController.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

using namespace RuvuDiverAnalytics;

namespace VidorudIvode {

namespace {

constexpr std::string_view HEIGHT_SHORT = "short";
constexpr std::string_view HEIGHT_MEDIUM = "medium";
constexpr std::string_view HEIGHT_TALL = "tall";

PlayTimeEventInfo Info(const SubCategories::SubCategory& subCategory, std::string stat)
{
    return {EventNames::PLAYER_BEHAVIOUR, Categories::CHARACTER_CUSTOMIZATION, subCategory, std::move(stat)};
}

} // namespace

bool AvatarCustomizationEventsTracker::IsSelected(std::string_view itemName) const
{
    return std::ranges::find(selectedItems, itemName) != selectedItems.end();
}

// A name is stored once, however often it is chosen. It is copied into a string, so the caller's
// view need not outlive the call.
void AvatarCustomizationEventsTracker::AddSelectedItem(std::string_view itemName)
{
    if (Instance() && !Instance()->IsSelected(itemName))
        Instance()->selectedItems.emplace_back(itemName);
}

// Has an effect only after AddSelectedItem with the same name; "hat" is then sent as "hat_chosen".
void AvatarCustomizationEventsTracker::TryTrackSelectedCloth(std::string_view itemName)
{
    if (Instance() && Instance()->IsSelected(itemName))
        RuvuDiverWrapper::SendOnceEvent(Info(SubCategories::OPTIONS_SELECTED, fmt::format("{}_chosen", itemName)));
}

// The tests run from the highest threshold down, because a baby's value of 2 would also pass the
// toddler's 1.5. An adult sends two events, one for height and one for age.
void AvatarCustomizationEventsTracker::TrackAvatarHeight(float sliderValue)
{
    if (sliderValue >= AvatarHeightController::BABY_SLIDER_VALUE)
        return RuvuDiverWrapper::SendOnceEvent(Info(SubCategories::AGE, "baby_created"));
    if (sliderValue >= AvatarHeightController::TODDLER_SLIDER_VALUE)
        return RuvuDiverWrapper::SendOnceEvent(Info(SubCategories::AGE, "toddler_created"));

    // A higher slider value means a shorter figure: 0.7 is short, 0.5 medium and 0.1 tall.
    const std::string_view band = sliderValue >= 0.66f   ? HEIGHT_SHORT
                                  : sliderValue >= 0.33f ? HEIGHT_MEDIUM
                                                         : HEIGHT_TALL;
    RuvuDiverWrapper::SendLimitedEvent(Info(SubCategories::HEIGHT, fmt::format("{}_height_chosen", band)),
                                       Limits::LIMIT_25);
    RuvuDiverWrapper::SendOnceEvent(Info(SubCategories::AGE, "adult_created"));
}

void AvatarCustomizationEventsTracker::TrackAvatarHeightModifiedFirstTime()
{
    // The height slider calls this on many of its changes, so the sent mark is checked first. The
    // check and the event must use the same text.
    if (const std::string stat = "height_modified"; !RuvuDiverWrapper::WasOnceEventSent(stat))
        RuvuDiverWrapper::SendOnceEvent(Info(SubCategories::HEIGHT, stat));
}

} // namespace VidorudIvode
