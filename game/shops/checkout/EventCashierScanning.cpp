/*
 * Turns each clip event into the matching call on the scene's counter. Every handler looks the
 * counter up anew through SceneCounter and drops the event if there is none.
 */
#include "game/shops/checkout/EventCashierScanning.h"

#include "game/people/animation/data/AnimationData.h"
#include "game/shops/checkout/CashierBase.h"
#include "game/shops/checkout/CashierScanningManager.h"
#include "game/shops/checkout/ConveyerManager.h"

namespace VidorudIvode {

namespace {

CashierBase* SceneCounter()
{
    // The market's manager wins if both instances exist. The other may be null, so callers have to
    // check.
    if (ConveyerManager* market = ConveyerManager::Instance())
        return market;
    return CashierScanningManager::Instance();
}

} // namespace

void EventCashierScanning::TakeItemRightEvent(AnimationData&)
{
    if (CashierBase* counter = SceneCounter())
        counter->TakeItemRight();
}

void EventCashierScanning::TakeItemLeftEvent(AnimationData&)
{
    if (CashierBase* counter = SceneCounter())
        counter->TakeItemLeft();
}

void EventCashierScanning::ScanItemEvent(AnimationData&)
{
    if (CashierBase* counter = SceneCounter())
        counter->ScanItem();
}

bool EventCashierScanning::DropLeftEvent()
{
    CashierBase* counter = SceneCounter();
    if (counter)
        counter->DropItemLeft();
    // Tells whether a counter got the call, not whether an item was dropped.
    return counter != nullptr;
}

} // namespace VidorudIvode
