/*
 * Puts a topping on an item as a real item stacked on it, after a delay. Contact with a fitting
 * provider leads from StartAction to AddFrom, while AddOnPile adds to the top of an existing pile.
 * Both go through AddLater, which holds one pending addition at a time, and StopAction cancels it.
 * Subclasses choose the fitting provider in GetRequiredAction.
 */
#include "game/food/toppings/StackableToppings.h"

#include "engine/time/Tween.h"
#include "game/food/toppings/ToppingProviders.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

#include <utility>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

namespace {

/// Something else may have been put there during the wait.
void StackOn(PlacementStackable* placement, const ItemDraggable& prefab, const ItemBase& from)
{
    // The new item starts at the position of `from` and goes to the placement from there. A null
    // placement means that nothing is added.
    if (placement && !placement->GetItemsContainer()->HasItemsInside())
        ItemDraggable::InstantiateAndStartAction(prefab, from.GetTransform().Position(), *placement);
}

} // namespace

void ActionToppingReceiveAsStackable::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("placementStackable", placementStackable);
    f("itemsContainer", itemsContainer);
    f("addAfterTime", addAfterTime);
}

bool ActionToppingReceiveAsStackable::CanInteractWith(ItemBase& provider) const
{
    // An item without a container counts as empty. One that has a state controller, as a carried
    // item does, is refused.
    return !selfItem->CurrentStateController && !(itemsContainer && itemsContainer->HasItemsInside()) &&
           GetRequiredAction(provider);
}

void ActionToppingReceiveAsStackable::StartAction(ItemBase& provider)
{
    if (const auto* action = GetRequiredAction(provider); action && action->GetToppingSO())
        AddFrom(provider, *action->GetToppingSO());
}

void ActionToppingReceiveAsStackable::StopAction(ItemBase&) { Tween::Cancel(addTweenId); }

void ActionToppingReceiveAsStackable::AddFrom(ItemBase& source, const ToppingSO& topping)
{
    // The source is held by a Ref because it may be gone before the delay ends, in which case
    // nothing is added.
    AddLater(topping, [this, from = Ref(source)](const ItemDraggable& prefab) {
        if (from)
            StackOn(placementStackable.Get(), prefab, *from);
    });
}

void ActionToppingReceiveAsStackable::AddOnPile(const ToppingSO& topping)
{
    AddLater(topping, [this](const ItemDraggable& prefab) {
        // The top is looked up when the delay ends, so an item stacked in the meantime is taken
        // into account. If the top item has no placement, StackOn gets null and does nothing.
        if (const ItemBase* top = placementStackable->GetTopStackItem())
            StackOn(top->GetActionOfType<PlacementStackable>(), prefab, *top);
    });
}

void ActionToppingReceiveAsStackable::AddLater(const ToppingSO& topping, std::function<void(const ItemDraggable&)> add)
{
    // AddFrom and AddOnPile share this id, so a new request of either kind replaces the one still
    // waiting.
    Tween::Cancel(addTweenId);
    // The prefab is picked now, and tested later along with this component, since either may be
    // gone by then.
    addTweenId = Tween::Call(*this, addAfterTime, [this, prefab = Ref(topping.GamePrefab()), add = std::move(add)] {
        if (prefab && !IsBeingDestroyed())
            add(*prefab);
    });
}

const ActionToppingProvideAfterTimeBase*
ActionGlazeReceiveAsStackable::GetRequiredAction(const ItemBase& provider) const
{
    // The provider's component type decides: an item with just the shaving cream provider yields
    // null here, and CanInteractWith refuses it.
    return provider.GetActionOfType<ActionGlazeProvideAfterTime>();
}

const ActionToppingProvideAfterTimeBase*
ActionShavingCreamReceiveAsStackable::GetRequiredAction(const ItemBase& provider) const
{
    return provider.GetActionOfType<ActionShavingCreamProvideAfterTime>();
}

void ActionToppingReceiveAsStackableGeneric::Fields(engine::FieldVisitor& f)
{
    ActionToppingReceiveAsStackable::Fields(f);
    filter.Fields(f);
}

} // namespace VidorudIvode
