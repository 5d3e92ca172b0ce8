/*
 * Sends the statistics about putting clothes on. The events for the way it was done go out as
 * interval events with a limit, because they recur often; the arts class and the two particular
 * garments are sent as once-only events. A caller reports the way and the garment separately, so
 * one garment can lead to several events.
 */
#include "game/people/clothes/ActionStylingItemReceiverExtentions.h"

#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/scenes/ScenesManagement.h"

#include <array>

using namespace RuvuDiverAnalytics;

namespace VidorudIvode {

namespace {

void SendOnce(std::string stat)
{
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::INTERACTIONS, std::move(stat)});
}

void SendCounted(std::string stat)
{
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::CHARACTER_CUSTOMIZATION,
                                         SubCategories::AREA_CLOTHES, std::move(stat)},
                                        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace

void ActionStylingItemReceiverExtentions::TrackPutOnClothesWithDraggingEvent()
{
    SendCounted("put_on_clothes_by_dragging");
}

void ActionStylingItemReceiverExtentions::TrackPutOnClothesWithAnimationEvent()
{
    SendCounted("put_on_clothes_with_animation");
}

void ActionStylingItemReceiverExtentions::TrackPutOnClothesEvent(const ItemBaseSO& item)
{
    // These tests do not exclude one another: Top_UhB put on in the arts class sends both its own
    // stat and that of the scene.
    if (ScenesManagement::IsActiveScene(std::array{SceneNames::DizerovEzavArtsClass}))
        SendOnce("arts_class_put_on_any_clothing");
    if (item.GetItemID() == "Top_UhB")
        SendOnce("put_on_homeless_shirt");
    if (item.GetItemID() == "Short_wpT")
        SendOnce("put_on_homeless_pants");
    // The braces are plain text here; the item's ID is not filled in.
    RuvuDiverWrapper::LogDisabledEvent("put_on_{clothes id}");
}

} // namespace VidorudIvode
