#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Enum.h"
#include "game/items/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ItemIngredientSO;
class ItemResourceSO;

/// Two slots of accepted inputs, and the item or ingredient that they make together.
class RecipeSO final : public engine::Asset {
public:
    ENGINE_NESTED_ENUM(IngredientType, Resource = 0, SpecificItem = 1, None = 2, Ingredient = 3)

    /// An entry of a recipe, or the description of an actual item that entries are matched against.
    struct Ingredient {
        IngredientType ingredientType = IngredientType::None; // ignored in a description
        engine::Ref<ItemResourceSO> resource;
        engine::Ref<ItemBase> item;
        engine::Ref<ItemIngredientSO> itemIngredient;

        static Ingredient Describe(ItemResourceSO* resource, ItemBase* item, ItemIngredientSO* ingredient = nullptr);
        bool Matches(const Ingredient& description) const;

        void Fields(engine::FieldVisitor& f);
    };

    /// The two descriptions may come in either order.
    bool CanCombine(const Ingredient& ingredient1, const Ingredient& ingredient2) const;

    ItemDraggable* ProduceItem() const { return item.Get(); }
    ItemIngredientSO* ProduceIngredient() const { return produceIngredient.Get(); }
    bool ShouldKeepCookState() const { return shouldKeepCookState; }
    /// The analytics stat. By default JamToastRecipe gives "created_jam_toast".
    const std::string& EventName();

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<Ingredient> recipeIngredients1;
    std::vector<Ingredient> recipeIngredients2;
    bool shouldKeepCookState = false; // the result takes the cook state of the item that lay still
    engine::Ref<ItemDraggable> item;
    engine::Ref<ItemIngredientSO> produceIngredient;
    std::string eventName;
};

/// All recipes. Where two fit a pair, the earlier one wins.
class RecipesContainerSO final : public engine::Asset {
public:
    std::vector<engine::Ref<RecipeSO>> recipes;

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
