/*
 * Receives toppings that pass a filter and keeps a cocktail topping in step with the drink in the
 * cup. Spawning or restoring a topping draws it and then adjusts the liquid through RecolorLiquid.
 * In the other direction, ingredient events lead to OnIngredientChanged, which drops a topping
 * whose drink is no longer there. A delayed preview can also be drawn, apart from all this.
 */
#include "game/food/toppings/ActionToppingReceiveGeneric.h"

#include "engine/time/Tween.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"

#include <utility>

using engine::Tween;

namespace VidorudIvode {

void ActionToppingReceiveGeneric::Fields(engine::FieldVisitor& f)
{
    ActionToppingReceiveBase::Fields(f);
    // Visits the filter's fields as if they were this component's own, with no nested name.
    filter.Fields(f);
    f("ingredients", ingredients);
}

void ActionToppingReceiveGeneric::Validate()
{
    ActionToppingReceiveBase::Validate();
    AutoSerializerItems::Fill(*this, ingredients);
}

void ActionToppingReceiveGeneric::Created()
{
    ActionToppingReceiveBase::Created();
    if (!ingredients)
        return;
    ingredients->OnIngredientAdded.Add(this, &ActionToppingReceiveGeneric::OnIngredientChanged);
    ingredients->OnIngredientRemoved.Add(this, &ActionToppingReceiveGeneric::OnIngredientChanged);
}

void ActionToppingReceiveGeneric::SpawnToppingVisual(const ToppingSO& topping)
{
    ActionToppingReceiveBase::SpawnToppingVisual(topping);
    RecolorLiquid(topping);
}

/// Older saves have the topping of a syrup without its drink.
void ActionToppingReceiveGeneric::RestoreToppingVisual(const ToppingSO& topping)
{
    // Names the base because the override in this class would recolour as if the player had acted.
    ActionToppingReceiveBase::SpawnToppingVisual(topping);
    RecolorLiquid(topping, false);
}

void ActionToppingReceiveGeneric::RecolorLiquid(const ToppingSO& topping, bool byPlayer)
{
    const auto* cocktail = dynamic_cast<const ToppingCocktailSO*>(&topping);
    auto* fill = selfItem->GetActionOfType<ActionLiquidFill>();
    if (!cocktail || !fill)
        return;
    // A cocktail with a drink of its own works by adding that drink, unless the cup holds it
    // already. The colour settings below are for cocktails without one.
    if (ItemIngredientSO* drink = cocktail->Drink()) {
        if (!ingredients->HasIngredient(drink))
            ingredients->AddIngredient(drink, byPlayer);
        return;
    }
    if (cocktail->ShouldUseCustomColorMaterial())
        fill->SetLiquidColorMaterial(cocktail->CocktailColorMaterial());
    else
        fill->SetLiquidColor(cocktail->CocktailColor());
}

/// The decoration of a syrup goes with its drink: restored on another drink, it would replace that.
void ActionToppingReceiveGeneric::OnIngredientChanged(ItemIngredientSO*, bool)
{
    const auto* cocktail = dynamic_cast<const ToppingCocktailSO*>(FindSavedTopping(ToppingId()));
    // Runs after additions as well as removals. A plain topping fails the cast and stays, as does
    // a cocktail without a drink. A syrup is cleared once its drink is missing, whichever event
    // revealed it.
    if (cocktail && cocktail->Drink() && !ingredients->HasIngredient(cocktail->Drink()))
        ClearTopping();
}

void ActionToppingReceiveGeneric::SpawnToppingVisualAfterDelay(ToppingSO& topping, float delay)
{
    provideDelayTweenId = Tween::Call(*this, delay, [this, shown = engine::Ref(topping)] {
        // The topping is held by a Ref and tested, as it may be gone when the delay ends. The base
        // call skips RecolorLiquid.
        if (shown)
            ActionToppingReceiveBase::SpawnToppingVisual(*shown);
    });
}

void ActionToppingReceiveGeneric::CancelSpawnToppingVisualAfterDelay()
{
    // Going back to -1 keeps a second cancel from using an old id. A picture that has already been
    // drawn stays.
    Tween::Cancel(std::exchange(provideDelayTweenId, -1));
}

} // namespace VidorudIvode
