#pragma once

#include "game/core/MonoSingleton.h"
#include "game/food/ItemIngredientSO.h"
#include "game/food/recipes/RecipeSO.h"

#include <map>
#include <string>
#include <tuple>
#include <utility>

namespace VidorudIvode {

/// Looks up the scene's ingredients and recipes.
class IngredientsManager final : public MonoSingleton<IngredientsManager> {
public:
    /// Null for an unknown id.
    ItemIngredientSO* TryGetIngredientSO(const std::string& id) const;
    /// The first recipe that fits the two descriptions, or null.
    RecipeSO* FindValidRecipe(const RecipeSO::Ingredient& ingredient1, const RecipeSO::Ingredient& ingredient2) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    /// Everything that a recipe can match on: resource name, main and variation id, ingredient id.
    using Kind = std::tuple<std::string, int, int, std::string>;
    static Kind KindOf(const RecipeSO::Ingredient& description);

    engine::Ref<RecipesContainerSO> recipesContainer;
    engine::Ref<IngredientsContainerSO> ingredientsContainer;

    // Cache: dragged food queries every partner ten times per second.
    mutable std::map<std::pair<Kind, Kind>, engine::Ref<RecipeSO>> foundRecipes;
};

} // namespace VidorudIvode
