/*
 * Answers the cauldron's questions from one table of recipes: which ingredient asset an item or
 * liquid stands for, what two ingredients make, and which clip and sound go with a result.
 * Ingredients are compared by address in Matches, so callers should pass the assets that the two
 * lookups return. Created fills the lookup for solids and must run before items are looked up;
 * liquids are searched for in the recipes themselves.
 */
#include "game/locations/manor/MoonlitManorCauldronRecipeManager.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemID.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

using RecipeManager = MoonlitManorCauldronRecipeManager;

void MoonlitManorCauldronIngredientBaseSO::Fields(engine::FieldVisitor& f)
{
    f("isNonPerishableOnIncorrectRecipe", isNonPerishableOnIncorrectRecipe);
    f("colorType", colorType);
}

void MoonlitManorCauldronIngredientSolid::Fields(engine::FieldVisitor& f)
{
    MoonlitManorCauldronIngredientBaseSO::Fields(f);
    f("itemIDMapper", itemIDMapper);
}

void MoonlitManorCauldronIngredientLiquid::Fields(engine::FieldVisitor& f)
{
    MoonlitManorCauldronIngredientBaseSO::Fields(f);
    f("ingredientSO", ingredientSO);
}

void RecipeManager::AnimationByIngredient::Fields(engine::FieldVisitor& f)
{
    f("ingredient", ingredient);
    f("animation", animation);
}

void RecipeManager::MoonlitManorCauldronRecipe::Fields(engine::FieldVisitor& f)
{
    f("ingredients", ingredients);
    f("result", result);
    f("resultAudioClip", resultAudioClip);
    f("resultAnimation", resultAnimation);
    f("resultAnimationDependsOnOrder", resultAnimationDependsOnOrder);
    f("resultAnimationsByIngredientOrder", resultAnimationsByIngredientOrder);
}

// Two different ingredients need to be listed both, whatever else the recipe holds: A, B, C
// accepts A with C. The same one twice needs a recipe that lists nothing else: A, A accepts it as
// 2 equals 2, but A, B does not, as 1 differs from 2.
bool RecipeManager::MoonlitManorCauldronRecipe::Matches(const Ingredient& first, const Ingredient& second) const
{
    const auto count = [this](const Ingredient& wanted) {
        return std::ranges::count(ingredients, &wanted, &Ref<Ingredient>::Get);
    };
    return &first == &second ? count(first) == std::ssize(ingredients) : count(first) > 0 && count(second) > 0;
}

void RecipeManager::Fields(engine::FieldVisitor& f) { f("recipes", recipes); }

// Only reports the problem; the recipe stays in the table. In Matches its count of 0 would equal
// its size of 0.
void RecipeManager::Validate()
{
    if (std::ranges::any_of(recipes, [](const auto& recipe) { return recipe.ingredients.empty(); }))
        engine::LogError("'{}' has an empty recipe, which any doubled ingredient would match", Name());
}

void RecipeManager::Created()
{
    for (const MoonlitManorCauldronRecipe& recipe : recipes)
        for (const Ref<Ingredient>& ingredient : recipe.ingredients)
            if (const auto* solid = dynamic_cast<const MoonlitManorCauldronIngredientSolid*>(ingredient.Get()))
                solidIngredientLookup.try_emplace({solid->itemIDMapper.mainID, solid->itemIDMapper.variationID}, solid);
}

const RecipeManager::Ingredient* RecipeManager::IsItemPartOfAnyRecipe(ItemBase& item) const
{
    const auto found = solidIngredientLookup.find({item.GetItemID().MainID(), item.GetItemID().VariationID()});
    return found == solidIngredientLookup.end() ? nullptr : found->second.Get();
}

// False also for an item that is no ingredient at all, so the caller does not destroy it.
bool RecipeManager::IsItemPerishableOnIncorrectRecipe(ItemBase& item) const
{
    const Ingredient* ingredient = IsItemPartOfAnyRecipe(item);
    return ingredient && !ingredient->isNonPerishableOnIncorrectRecipe;
}

// Matches the liquid by asset equality but returns the recipe's own ingredient, whose address
// GetRecipeResult can compare.
const RecipeManager::Ingredient* RecipeManager::IsItemIngredientPartOfAnyRecipe(const ItemIngredientSO& liquid) const
{
    for (const MoonlitManorCauldronRecipe& recipe : recipes)
        for (const Ref<Ingredient>& ingredient : recipe.ingredients)
            if (const auto* listed = dynamic_cast<const MoonlitManorCauldronIngredientLiquid*>(ingredient.Get()))
                if (AreEqualAssets<IdHolderSO>(listed->ingredientSO.Get(), &liquid))
                    return listed;
    return nullptr;
}

// Table order decides when several recipes match. The cauldron takes Default as a wrong mixture.
RecipeManager::Result RecipeManager::GetRecipeResult(const Ingredient& first, const Ingredient& second) const
{
    const auto recipe = std::ranges::find_if(recipes, [&](const auto& row) { return row.Matches(first, second); });
    return recipe == recipes.end() ? Result::Default : recipe->result;
}

const RecipeManager::MoonlitManorCauldronRecipe* RecipeManager::FindRecipe(Result result) const
{
    const auto recipe = std::ranges::find(recipes, result, &MoonlitManorCauldronRecipe::result);
    return recipe == recipes.end() ? nullptr : &*recipe;
}

std::string RecipeManager::GetRecipeResultAnimation(Result result, const Ingredient& firstAdded) const
{
    const MoonlitManorCauldronRecipe* recipe = FindRecipe(result);
    if (!recipe)
        return {};
    if (!recipe->resultAnimationDependsOnOrder)
        return recipe->resultAnimation;
    // A first ingredient without an entry gives an empty name, not resultAnimation. The cauldron
    // then shows its default liquid and hands the result out after a short delay.
    for (const AnimationByIngredient& entry : recipe->resultAnimationsByIngredientOrder)
        if (entry.ingredient == &firstAdded)
            return entry.animation;
    return {};
}

SoundSystem::AudioClipName RecipeManager::GetRecipeResultAudioClip(Result result) const
{
    const MoonlitManorCauldronRecipe* recipe = FindRecipe(result);
    return recipe ? recipe->resultAudioClip : SoundSystem::AudioClipName::None;
}

} // namespace VidorudIvode
