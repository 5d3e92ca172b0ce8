/*
 * Dispenses one fixed topping, and whether that topping has a game prefab decides which kind of
 * receiver GetActionForItem looks for on the item.
 */
#include "game/food/toppings/ToppingProvideContainer.h"

#include "game/food/toppings/ActionToppingReceiveGeneric.h"
#include "game/food/toppings/StackableToppings.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ToppingProvideContainer::Fields(engine::FieldVisitor& f)
{
    PulseContainerBase::Fields(f);
    f("toppingSo", toppingSo);
}

ActionBase* ToppingProvideContainer::GetActionForItem(ItemBase& item) const
{
    // StartActionForItem dereferences toppingSo without a test of its own, so no action may be
    // offered while it is unset.
    if (!toppingSo)
        return nullptr;
    if (toppingSo->GamePrefab())
        return item.GetActionOfType<ActionToppingReceiveAsStackableGeneric>();
    return item.GetActionOfType<ActionToppingReceiveGeneric>();
}

void ToppingProvideContainer::StartActionForItem(ActionBase& action, ItemBase&)
{
    // The filter is asked here because AddToppingToStackTopAfterTime goes straight to the pile
    // without checking it. A refused topping leaves the item as it was.
    if (auto* pile = action.As<ActionToppingReceiveAsStackableGeneric>(); pile && pile->IsToppingAllowed(*toppingSo))
        pile->AddToppingToStackTopAfterTime(*toppingSo);
    if (auto* receiver = action.As<ActionToppingReceiveGeneric>(); receiver && receiver->IsToppingAllowed(*toppingSo))
        receiver->SpawnToppingVisualAfterDelay(*toppingSo, FILL_DURATION);
}

void ToppingProvideContainer::StopActionForItem(ActionBase& action, ItemBase& item) { action.StopAction(item); }

} // namespace VidorudIvode
