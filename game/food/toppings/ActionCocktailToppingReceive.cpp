/*
 * Fills a glass when it gets a cocktail topping, and takes the topping away when that drink is
 * removed. New and restored toppings both pass through Show, which draws first and then deals with
 * the liquid.
 */
#include "game/food/toppings/ActionCocktailToppingReceive.h"

#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"

namespace VidorudIvode {

void ActionCocktailToppingReceive::Fields(engine::FieldVisitor& f)
{
    ActionToppingReceiveBase::Fields(f);
    f("cocktailIngredientSO", cocktailIngredientSO);
    f("ingredients", ingredients);
}

void ActionCocktailToppingReceive::Validate()
{
    ActionToppingReceiveBase::Validate();
    AutoSerializerItems::Require(ingredients, *this, "ingredients");
}

void ActionCocktailToppingReceive::Created()
{
    ActionToppingReceiveBase::Created();
    // Used without a null check here and in Show, hence the Require in Validate.
    ingredients->OnIngredientRemoved.Add(this, &ActionCocktailToppingReceive::OnIngredientRemoved);
}

void ActionCocktailToppingReceive::Show(const ToppingSO& topping, bool byPlayer)
{
    // The base must be named: an unqualified call would reach this class's override, which calls
    // Show again without end.
    ActionToppingReceiveBase::SpawnToppingVisual(topping);
    const auto* cocktail = dynamic_cast<const ToppingCocktailSO*>(&topping);
    auto* fill = selfItem->GetActionOfType<ActionLiquidFill>();
    const bool holdsOtherDrink =
        ingredients->HasIngredient() && !ingredients->HasIngredient(cocktailIngredientSO.Get());
    if (!cocktail || !fill || !cocktailIngredientSO || holdsOtherDrink)
        return;
    // FillLiquid is for a fresh serving. On a restore, a drink already in the glass is left alone,
    // and one is added if the glass is empty.
    if (byPlayer)
        fill->FillLiquid(*cocktailIngredientSO);
    else if (!ingredients->HasIngredient())
        ingredients->AddIngredient(cocktailIngredientSO.Get(), false);
    // Needed on a restore too, because the topping's record holds an id and no colour.
    fill->SetLiquidColor(cocktail->CocktailColor());
}

void ActionCocktailToppingReceive::OnIngredientRemoved(ItemIngredientSO* ingredient, bool)
{
    if (AreEqualAssets<IdHolderSO>(ingredient, cocktailIngredientSO.Get()))
        ClearTopping();
}

} // namespace VidorudIvode
