/*
 * Hands toppings from a held item to a receiver on another item, in two ways. A single-use
 * provider finds a receiver, adds its topping and destroys its own item. A timed provider checks
 * for a receiver, and its Perform checks again before it passes the topping on. The final classes
 * mostly choose which receiver type they work with, and the generic ones share
 * FindGenericReceiver.
 */
#include "game/food/toppings/ToppingProviders.h"

#include "game/food/toppings/ActionToppingReceiveGeneric.h"
#include "game/food/toppings/StackableToppings.h"
#include "game/items/ItemBase.h"
#include "game/placement/addons/ItemStorage.h"

#include <algorithm>
#include <vector>

namespace VidorudIvode {

namespace {

/// Candles, fruit and sprinkles may each have a receiver of their own. A single one is returned even if it refuses.
ActionToppingReceiveGeneric* FindGenericReceiver(const ItemBase& item, const ToppingSO& topping)
{
    const std::vector<ActionToppingReceiveGeneric*> all = item.GetActionsOfType<ActionToppingReceiveGeneric>();
    const auto found = std::ranges::find_if(all, [&](const auto* one) { return one->IsToppingAllowed(topping); });
    // The first receiver that accepts the topping wins. If none does, the result depends on the
    // count: one refusing receiver is still returned, but two refusing ones give null. Callers
    // that care about the filter must ask IsToppingAllowed again.
    return found != all.end() ? *found : all.size() == 1 ? all.front() : nullptr;
}

} // namespace

void SingleUseToppingProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("toppingSO", toppingSO);
}

bool SingleUseToppingProvider::CanInteractWith(ItemBase& item) const
{
    // The toppingSO test has to come before FindReceiver, which takes the topping by reference.
    return !hasAlreadyProvided && toppingSO && !ItemStorage::KeepsApart(*selfItem, item) &&
           FindReceiver(item, *toppingSO);
}

void SingleUseToppingProvider::StartAction(ItemBase& item)
{
    // The repeated check guarantees that FindReceiver is not null here. If AddTopping reports
    // failure, the provider keeps its item and can be tried again.
    if (!CanInteractWith(item) || !FindReceiver(item, *toppingSO)->AddTopping(*toppingSO))
        return;
    // Set before the destruction, so a further StartAction on this provider gives nothing.
    hasAlreadyProvided = true;
    selfItem->DestroyItem(true, true);
}

ActionToppingReceiveBase* ActionToppingProvide::FindReceiver(const ItemBase& item, const ToppingSO&) const
{
    return item.GetActionOfType<ActionToppingReceive>();
}

ActionToppingReceiveBase* ActionToppingProvideGeneric::FindReceiver(const ItemBase& item,
                                                                    const ToppingSO& topping) const
{
    auto* receiver = FindGenericReceiver(item, topping);
    // Drops the lone refusing receiver that FindGenericReceiver lets through, so a single-use item
    // is not offered to it.
    return receiver && receiver->IsToppingAllowed(topping) ? receiver : nullptr;
}

ActionToppingReceiveBase* ActionGlazeProvide::FindReceiver(const ItemBase& item, const ToppingSO&) const
{
    return item.GetActionOfType<ActionGlazeReceive>();
}

void ActionToppingProvideAfterTimeBase::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("toppingSO", toppingSO);
}

bool ActionToppingProvideAfterTimeBase::CanInteractWith(ItemBase& item) const
{
    return selfItem->CurrentStateController && !ItemStorage::Keeps(item) && HasNeededAction(item);
}

void ActionToppingProvideAfterTimeBase::Perform(ItemBase& item)
{
    // The receiver is looked up again because the item may have changed since the action began.
    // The PerformToppingProvide overrides dereference their receiver and rely on this test.
    if (toppingSO && HasNeededAction(item))
        PerformToppingProvide(item, *toppingSO);
}

bool ActionToppingProvideAfterTimeGeneric::HasNeededAction(const ItemBase& item) const
{
    return GetToppingSO() && FindGenericReceiver(item, *GetToppingSO());
}

void ActionToppingProvideAfterTimeGeneric::PerformToppingProvide(ItemBase& item, const ToppingSO& topping)
{
    auto& receiver = *FindGenericReceiver(item, topping);
    receiver.AddTopping(topping);
    receiver.RecolorLiquid(topping);
}

bool ActionGlazeProvideAfterTime::HasNeededAction(const ItemBase& item) const
{
    return item.HasActionOfType<ActionGlazeReceive>();
}

void ActionGlazeProvideAfterTime::PerformToppingProvide(ItemBase& item, const ToppingSO& topping)
{
    item.GetActionOfType<ActionGlazeReceive>()->AddTopping(topping);
}

bool ActionShavingCreamProvideAfterTime::HasNeededAction(const ItemBase& item) const
{
    return item.HasActionOfType<ActionShavingCreamReceiveAsStackable>();
}

void ActionShavingCreamProvideAfterTime::PerformToppingProvide(ItemBase& item, const ToppingSO&)
{
    // The roles turn round here: the receiver is started with this item as its provider, and the
    // topping argument is not used. The receiver's own wait then follows the one of this action.
    auto& receiver = *item.GetActionOfType<ActionShavingCreamReceiveAsStackable>();
    if (receiver.CanInteractWith(*selfItem))
        receiver.StartAction(*selfItem);
}

} // namespace VidorudIvode
