/*
 * Decides whether two items fit a recipe and names the statistic for its result. A caller
 * describes each item with Describe, and CanCombine tests the two descriptions against the entries
 * of both slots through Matches. What the recipe yields is read separately from its getters, so
 * matching changes nothing.
 */
#include "game/food/recipes/RecipeSO.h"

#include "engine/reflection/Fields.h"
#include "game/core/MathHelper.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"

#include <algorithm>
#include <string_view>

namespace VidorudIvode {

void RecipeSO::Ingredient::Fields(engine::FieldVisitor& f)
{
    f("ingredientType", ingredientType);
    f("resource", resource);
    f("item", item);
    f("itemIngredient", itemIngredient);
}

RecipeSO::Ingredient RecipeSO::Ingredient::Describe(ItemResourceSO* resource, ItemBase* item,
                                                    ItemIngredientSO* ingredient)
{
    return {.resource = resource, .item = item, .itemIngredient = ingredient};
}

bool RecipeSO::Ingredient::Matches(const Ingredient& description) const
{
    // The entry's own type picks the one field to compare, so a description can carry a resource,
    // an item and an ingredient at once and still fit entries of different kinds. An entry of type
    // None fits nothing.
    switch (ingredientType) {
    case IngredientType::Resource:
        return AreEqualAssets(resource.Get(), description.resource.Get());
    case IngredientType::SpecificItem:
        return item && description.item && item->GetItemID().IsMatchingFullID(description.item->GetItemID());
    case IngredientType::Ingredient:
        return AreEqualAssets<IdHolderSO>(itemIngredient.Get(), description.itemIngredient.Get());
    case IngredientType::None:
        break;
    }
    return false;
}

void RecipeSO::Fields(engine::FieldVisitor& f)
{
    f("recipeIngredients1", recipeIngredients1);
    f("recipeIngredients2", recipeIngredients2);
    f("shouldKeepCookState", shouldKeepCookState);
    f("item", item);
    f("produceIngredient", produceIngredient);
    f("eventName", eventName);
}

bool RecipeSO::CanCombine(const Ingredient& ingredient1, const Ingredient& ingredient2) const
{
    const auto fits = [](const std::vector<Ingredient>& slot, const Ingredient& description) {
        return std::ranges::any_of(slot, [&](const Ingredient& entry) { return entry.Matches(description); });
    };
    // Each description needs a slot of its own. With bread in slot 1 and jam in slot 2, jam and
    // bread fit through the second line, but bread and bread fit neither. A recipe with an empty
    // slot fits no pair.
    return (fits(recipeIngredients1, ingredient1) && fits(recipeIngredients2, ingredient2)) ||
           (fits(recipeIngredients1, ingredient2) && fits(recipeIngredients2, ingredient1));
}

const std::string& RecipeSO::EventName()
{
    // A name set in the asset wins. Otherwise the derived one is stored in the same field, so
    // later calls skip the work.
    if (eventName.empty()) {
        constexpr std::string_view kWord = "Recipe";
        std::string dish(Name());
        for (size_t at = 0; (at = dish.find(kWord, at)) != dish.npos;)
            dish.erase(at, kWord.size());
        eventName = "created_" + HelperUtils::ConvertToSnakeCase(dish);
    }
    return eventName;
}

void RecipesContainerSO::Fields(engine::FieldVisitor& f) { f("recipes", recipes); }

} // namespace VidorudIvode
