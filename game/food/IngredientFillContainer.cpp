/*
 * Fills items that have a receive action once they have stayed for FILL_DURATION. Start of contact
 * queues a fill for the item and end of contact cancels it. The liquid is looked up only when the
 * fill happens, so an override set during the wait still counts.
 */
#include "game/food/IngredientFillContainer.h"

#include "engine/reflection/Fields.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionBase.h"

namespace VidorudIvode {

void IngredientFillContainer::Fields(engine::FieldVisitor& f)
{
    PulseContainerBase::Fields(f);
    f("defaultFillIngredient", defaultFillIngredient);
    f("isHot", isHot);
    f("OnLiquidFilled", OnLiquidFilled);
}

ItemIngredientSO* IngredientFillContainer::GetLiquidIngredient() const
{
    // The override wins while it is set; clearing it brings back the default.
    return (OverrideFillIngredient ? OverrideFillIngredient : defaultFillIngredient).Get();
}

ActionBase* IngredientFillContainer::GetActionForItem(ItemBase& item) const
{
    return item.GetActionOfType<ActionIngredientReceive>();
}

void IngredientFillContainer::StartActionForItem(ActionBase&, ItemBase& item)
{
    pendingFills.Start(*this, item, FILL_DURATION, [this](ItemBase& filled) { Fill(filled); });
}

void IngredientFillContainer::StopActionForItem(ActionBase&, ItemBase& item) { pendingFills.Cancel(item); }

void IngredientFillContainer::Fill(ItemBase& item)
{
    // Without any liquid nothing is poured and OnLiquidFilled stays silent.
    if (ItemIngredientSO* liquid = GetLiquidIngredient()) {
        item.GetActionOfType<ActionIngredientReceive>()->TryToAddIngredient(*liquid, isHot);
        OnLiquidFilled(liquid);
    }
}

} // namespace VidorudIvode
