/*
 * Reports what the player does with items: pouring coffee, drawing, finding, throwing away and
 * taking out. The trackers derived from AnalyticsTracker check their references in Validate and
 * listen from Subscribe, skipping a reference that is missing. AnalyticsSecretSpawnOnClick reports
 * from its own click instead, and AnalyticsItemRemovedHelper adds and removes its handler itself.
 */
#include "game/trackers/ItemTrackers.h"

#include "game/analytics/Discoveries.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/analytics/Stats.h"
#include "game/food/ItemIngredientSO.h"
#include "game/food/ItemIngredients.h"
#include "game/items/ItemIDMapper.h"
#include "game/puzzles/painting/SmartboardDrawingController.h"
#include "game/trackers/Triggers.h"

#include <utility>

namespace VidorudIvode {

using namespace RuvuDiverAnalytics;

// AnalyticsCoffee

void AnalyticsCoffee::Fields(engine::FieldVisitor& f) { f("ingredients", ingredients); }

void AnalyticsCoffee::Validate() { Require(bool(ingredients), "ingredients"); }

void AnalyticsCoffee::Subscribe()
{
    if (!ingredients)
        return;
    Listen(ingredients->OnIngredientAdded, [this](const ItemIngredientSO* ingredient, bool addedByPlayer) {
        // Keeps whether the last ingredient was coffee, updated also for additions that the player
        // didn't make; a null ingredient counts as no coffee. Coffee, coffee, milk, coffee, all
        // added by the player, reports twice: for the first and the last.
        const bool hadCoffee = std::exchange(hasCoffee, ingredient && ingredient->IsCoffee());
        if (hasCoffee && !hadCoffee && addedByPlayer)
            ReportRepeatedUse(Stats::MADE_COFFEE);
    });
}

// AnalyticsGlimmosSmartboard

void AnalyticsGlimmosSmartboard::Fields(engine::FieldVisitor& f) { f("smartboardController", smartboardController); }

void AnalyticsGlimmosSmartboard::Validate() { Require(bool(smartboardController), "smartboardController"); }

void AnalyticsGlimmosSmartboard::Subscribe()
{
    if (!smartboardController)
        return;
    Listen(smartboardController->OnDraw, [this] {
        // The flag is raised at the first step, so a stroke of 50 steps makes one report call, not
        // 50.
        if (!std::exchange(triedSendingEvent, true))
            ReportFirstUse(Stats::PAINTED_ON_THE_SCIENCE_CLASS_BOARD);
    });
}

// AnalyticsFoundRaccoonPhoto

void AnalyticsFoundRaccoonPhoto::Fields(engine::FieldVisitor& f)
{
    f("clickActionSpawn", clickActionSpawn);
    f("analyticItem", analyticItem);
}

void AnalyticsFoundRaccoonPhoto::Validate()
{
    Require(bool(clickActionSpawn), "clickActionSpawn");
    Require(bool(analyticItem), "analyticItem");
}

void AnalyticsFoundRaccoonPhoto::Subscribe()
{
    // Only the spawner is needed to subscribe; without analyticItem no spawned item matches and
    // nothing is sent.
    if (!clickActionSpawn)
        return;
    Listen(clickActionSpawn->OnItemSpawnAction, [this](ItemDraggable& item) {
        if (analyticItem && analyticItem->IsMatchingID(item))
            ReportSecret(Stats::STAFF_ROOM_FOUND_PRINTED_RACCOON_PHOTO);
    });
}

// AnalyticsToilet

void AnalyticsToilet::Fields(engine::FieldVisitor& f)
{
    f("trashBinController", trashBinController);
    f("container", container);
}

void AnalyticsToilet::Validate()
{
    Require(bool(trashBinController), "trashBinController");
    Require(bool(container), "container");
}

void AnalyticsToilet::Subscribe()
{
    // The two references are independent: with one missing, the other still reports.
    if (trashBinController)
        Listen(trashBinController->OnItemsRemoved, [](int throwAmount) {
            // The amount tells the two ways apart: 3 items at once count as a flush, 1 as a click.
            ReportFirstUse(throwAmount > 1 ? Stats::REMOVED_TRASH_FROM_TOILET_BY_FLUSING
                                           : Stats::REMOVED_TRASH_FROM_TOILET_BY_CLICKING);
        });
    if (container)
        Triggers::DroppedIn::Subscribe(*this, *container, [] { ReportFirstUse(Stats::USED_TOILET_AS_TRASH_BIN); });
}

// AnalyticsSecretSpawnOnClick

void AnalyticsSecretSpawnOnClick::Fields(engine::FieldVisitor& f)
{
    // This override replaces the base's version, so the base's own fields are visited only through
    // this call.
    ClickActionBase::Fields(f);
    f("label", label);
    f("limit", limit);
}

void AnalyticsSecretSpawnOnClick::ExecuteClickAction()
{
    const PlayTimeEventInfo info(EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::SECRETS, label);
    // The default 0, like 1 or a negative limit, sends once; 5 sends up to five times.
    if (limit > 1)
        RuvuDiverWrapper::SendLimitedEvent(info, limit);
    else
        RuvuDiverWrapper::SendOnceEvent(info);
}

// AnalyticsItemRemovedHelper

void AnalyticsItemRemovedHelper::Fields(engine::FieldVisitor& f)
{
    f("container", container);
    f("eventName", eventName);
    f("category", category);
    f("subcategory", subcategory);
    f("label", label);
}

void AnalyticsItemRemovedHelper::Started()
{
    if (container)
        container->OnItemRemoved.Add(this, &AnalyticsItemRemovedHelper::OnItemRemoved);
}

void AnalyticsItemRemovedHelper::SwitchedOff() { Unsubscribe(); }

void AnalyticsItemRemovedHelper::Unsubscribe()
{
    if (container)
        container->OnItemRemoved.Remove(this, &AnalyticsItemRemovedHelper::OnItemRemoved);
}

void AnalyticsItemRemovedHelper::OnItemRemoved(ItemBase&)
{
    // Unsubscribing first makes this the only report, even if more items are taken out later.
    Unsubscribe();
    RuvuDiverWrapper::SendOnceEvent({EventNames::EventName(eventName), Categories::Category(category),
                                     SubCategories::SubCategory(subcategory), label});
}

} // namespace VidorudIvode
