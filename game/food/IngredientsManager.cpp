/*
 * Finds ingredients by id and recipes by a pair of descriptions, using two container assets. Each
 * pair of kinds is searched for once; after that foundRecipes answers.
 */
#include "game/food/IngredientsManager.h"

#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"

#include <algorithm>

namespace VidorudIvode {

void IngredientsManager::Fields(engine::FieldVisitor& f)
{
    f("recipesContainer", recipesContainer);
    f("ingredientsContainer", ingredientsContainer);
}

void IngredientsManager::Validate()
{
    if (ingredientsContainer)
        ingredientsContainer->ValidateItemsIds();
}

ItemIngredientSO* IngredientsManager::TryGetIngredientSO(const std::string& id) const
{
    return ingredientsContainer ? ingredientsContainer->GetItemByID(id) : nullptr;
}

// Absent parts become "" or -1, so a description with only a resource named Milk gives {"Milk",
// -1, -1, ""}.
IngredientsManager::Kind IngredientsManager::KindOf(const RecipeSO::Ingredient& description)
{
    const ItemID* id = description.item ? &description.item->GetItemID() : nullptr;
    return {std::string(description.resource ? description.resource->Name() : ""), id ? id->MainID() : -1,
            id ? id->VariationID() : -1, description.itemIngredient ? description.itemIngredient->Id() : ""};
}

RecipeSO* IngredientsManager::FindValidRecipe(const RecipeSO::Ingredient& ingredient1,
                                              const RecipeSO::Ingredient& ingredient2) const
{
    // A new entry starts as null and stays so if no recipe fits, which makes a failed search
    // cached too. The key keeps the order of the arguments: (A, B) and (B, A) are separate
    // entries.
    const auto [entry, isNew] = foundRecipes.try_emplace({KindOf(ingredient1), KindOf(ingredient2)});
    if (isNew && recipesContainer) {
        const auto found = std::ranges::find_if(recipesContainer->recipes, [&](const engine::Ref<RecipeSO>& recipe) {
            return recipe && recipe->CanCombine(ingredient1, ingredient2);
        });
        if (found != recipesContainer->recipes.end())
            entry->second = *found;
    }
    return entry->second.Get();
}

} // namespace VidorudIvode
