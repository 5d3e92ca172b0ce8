/*
 * Answers topping lookups from one container, by id or by a recipe ingredient, and returns null
 * for both while no container is set.
 */
#include "game/food/toppings/ToppingsManager.h"

#include "engine/core/Random.h"

#include <vector>

namespace VidorudIvode {

void ToppingsManager::Fields(engine::FieldVisitor& f) { f("toppingsContainer", toppingsContainer); }

void ToppingsManager::Validate()
{
    if (toppingsContainer)
        toppingsContainer->ValidateItemsIds();
}

ToppingSO* ToppingsManager::GetTopping(const std::string& id) const
{
    return toppingsContainer ? toppingsContainer->GetItemByID(id) : nullptr;
}

ToppingCocktailSO* ToppingsManager::GetCocktailTopping(const RecipeSO::Ingredient& description) const
{
    if (!toppingsContainer)
        return nullptr;
    std::vector<ToppingCocktailSO*> generic;
    for (const engine::Ref<ToppingSO>& topping : toppingsContainer->Toppings()) {
        // The cast gives null for an empty reference as well as for a topping that is no cocktail,
        // so both are skipped.
        auto* cocktail = dynamic_cast<ToppingCocktailSO*>(topping.Get());
        if (!cocktail || !cocktail->CanMatchWith(description))
            continue;
        // A specific match ends the search even after generic ones were collected: with matches
        // generic, generic, specific, the third is returned.
        if (!cocktail->IsGeneric())
            return cocktail;
        generic.push_back(cocktail);
    }
    return generic.empty() ? nullptr : engine::Random::Pick(generic);
}

} // namespace VidorudIvode
