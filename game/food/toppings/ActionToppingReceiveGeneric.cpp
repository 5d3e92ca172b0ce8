#include "game/food/toppings/ActionToppingReceiveGeneric.h"

#include "engine/time/Tween.h"
#include "game/food/ActionLiquidFill.h"
#include "game/items/ItemBase.h"

#include <utility>

using engine::Tween;

namespace VidorudIvode {

void ActionToppingReceiveGeneric::Fields(engine::FieldVisitor& f)
{
    ActionToppingReceiveBase::Fields(f);
    filter.Fields(f);
}

void ActionToppingReceiveGeneric::SpawnToppingVisual(const ToppingSO& topping)
{
    ActionToppingReceiveBase::SpawnToppingVisual(topping);
    RecolorLiquid(topping);
}

void ActionToppingReceiveGeneric::RecolorLiquid(const ToppingSO& topping)
{
    const auto* cocktail = dynamic_cast<const ToppingCocktailSO*>(&topping);
    auto* fill = selfItem->GetActionOfType<ActionLiquidFill>();
    if (!cocktail || !fill)
        return;
    if (cocktail->ShouldUseCustomColorMaterial())
        fill->SetLiquidColorMaterial(cocktail->CocktailColorMaterial());
    else
        fill->SetLiquidColor(cocktail->CocktailColor());
}

void ActionToppingReceiveGeneric::SpawnToppingVisualAfterDelay(ToppingSO& topping, float delay)
{
    provideDelayTweenId = Tween::Call(*this, delay, [this, shown = engine::Ref(topping)] {
        if (shown)
            ActionToppingReceiveBase::SpawnToppingVisual(*shown);
    });
}

void ActionToppingReceiveGeneric::CancelSpawnToppingVisualAfterDelay()
{
    Tween::Cancel(std::exchange(provideDelayTweenId, -1));
}

} // namespace VidorudIvode
