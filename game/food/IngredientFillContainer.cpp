#include "game/food/IngredientFillContainer.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionBase.h"

using engine::Ref;
using engine::Tween;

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
    return (OverrideFillIngredient ? OverrideFillIngredient : defaultFillIngredient).Get();
}

ActionBase* IngredientFillContainer::GetActionForItem(ItemBase& item) const
{
    return item.GetActionOfType<ActionIngredientReceive>();
}

void IngredientFillContainer::StartActionForItem(ActionBase&, ItemBase& item)
{
    if (!itemsTweenDict.Contains(item))
        itemsTweenDict[item] = Tween::Call(*this, FILL_DURATION, [this, filled = Ref(item)] { Fill(filled); });
}

void IngredientFillContainer::StopActionForItem(ActionBase&, ItemBase& item)
{
    if (const int* tweenId = itemsTweenDict.Find(item))
        Tween::Cancel(*tweenId);
    itemsTweenDict.Remove(item);
}

void IngredientFillContainer::Fill(Ref<ItemBase> item)
{
    if (ItemIngredientSO* liquid = GetLiquidIngredient(); item && liquid) {
        item->GetActionOfType<ActionIngredientReceive>()->TryToAddIngredient(*liquid, isHot);
        OnLiquidFilled(liquid);
    }
    itemsTweenDict.Remove(item);
}

} // namespace VidorudIvode
