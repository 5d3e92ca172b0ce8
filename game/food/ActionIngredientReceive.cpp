/*
 * Decides whether an ingredient may enter a vessel and, if so, updates the ItemIngredients that
 * stores the contents. TryToAddIngredient asks the tests that only look first, then calls Admit,
 * which either accepts the ingredient or refuses it. Particles and the received event follow only
 * after acceptance. When an ingredient is removed from the store, the hot item particles are
 * stopped.
 */
#include "game/food/ActionIngredientReceive.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/IdHolderSO.h"
#include "game/effects/EffectsManager.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredientSO.h"
#include "game/food/ItemIngredients.h"
#include "game/food/ItemResourceSO.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemBase.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ActionIngredientReceive::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("ingredients", ingredients);
    f("autoSerializeIngredients", autoSerializeIngredients);
    f("allowOnlySpecificResources", allowOnlySpecificResources);
    f("allowResources", allowResources);
    f("validateMixingCondition", validateMixingCondition);
    f("OnIngredientReceived", OnIngredientReceived);
}

void ActionIngredientReceive::Validate()
{
    FlagAction::Validate();
    if (autoSerializeIngredients && !ingredients)
        ingredients = AutoSerializerItems::FindInItem<ItemIngredients>(*this);
    if (!ingredients)
        engine::LogError("'{}' is missing 'ingredients' reference", Name());
}

void ActionIngredientReceive::Created()
{
    FlagAction::Created();
    ingredients->OnIngredientRemoved.Add(this, &ActionIngredientReceive::OnIngredientRemoved);
}

bool ActionIngredientReceive::TryToAddIngredient(ItemIngredientSO& ingredient, bool isHot)
{
    // Admit has to stay last, since it can change the contents. An ingredient that is already held
    // is refused, so a second sugar lump offered to a bowl of sugar is not used up.
    if (ingredients->HasIngredient(&ingredient) || !IsAllowed(ingredient) || !Admit(ingredient))
        return false;

    EffectsManager* effects = EffectsManager::Instance();
    if (effects)
        effects->SpawnItemChangeParticles(*selfItem);
    // Listeners get the ingredient that was offered, not the mixture it became: if milk turns held
    // coffee into a third ingredient, the event still carries milk.
    OnIngredientReceived(ingredient);
    if (effects && isHot && ingredient.IsLiquid)
        effects->SpawnHotLiquidParticles(*selfItem);
    else if (effects && isHot)
        effects->SpawnHotItemParticles(*selfItem);
    return true;
}

// With the restriction on, an empty allowResources refuses everything, as any_of finds no match in
// an empty list.
bool ActionIngredientReceive::IsAllowed(const ItemIngredientSO& ingredient) const
{
    return !allowOnlySpecificResources || std::ranges::any_of(allowResources, [&](const Ref<ItemResourceSO>& allowed) {
        return AreEqualAssets(allowed.Get(), ingredient.Resource.Get());
    });
}

// The order of the cases sets their priority. A recipe comes first, so its product replaces the
// contents even if the held ingredient blocks overriding or the mixing condition would fail. A
// dissolving ingredient returns true without being stored, and its source is still destroyed as
// for any accepted offer.
bool ActionIngredientReceive::Admit(ItemIngredientSO& ingredient)
{
    if (ItemIngredientSO* mixture = FindMixtureWith(ingredient)) {
        ingredients->AddIngredient(mixture, true);
        return true;
    }
    // Only a vessel that asks for beans or powder holds them: in a drink they dissolve without changing it.
    if (ingredient.DestroySelfOnLiquid || (!ingredient.IsLiquid && !allowOnlySpecificResources))
        return ingredients->HasLiquid();
    // The flag is read from what the vessel holds, not from what is offered.
    if (ingredients->HasIngredient() && ingredients->Ingredient()->BlockIngredientsOverride)
        return false;
    if (validateMixingCondition && !ingredient.CanMixWith(ingredients->Ingredient()))
        return false;
    ingredients->AddIngredient(&ingredient, true);
    return true;
}

// Describes the held ingredient first and the offered one second, both with this vessel as the
// item. An empty vessel has nothing to combine, so the result is null and Admit goes on to its
// other rules.
ItemIngredientSO* ActionIngredientReceive::FindMixtureWith(ItemIngredientSO& ingredient) const
{
    const IngredientsManager* manager = IngredientsManager::Instance();
    if (!manager || !ingredients->HasIngredient())
        return nullptr;
    const auto describe = [this](ItemIngredientSO& part) {
        return RecipeSO::Ingredient::Describe(part.Resource.Get(), SelfItem(), &part);
    };
    const RecipeSO* recipe = manager->FindValidRecipe(describe(*ingredients->Ingredient()), describe(ingredient));
    return recipe ? recipe->ProduceIngredient() : nullptr;
}

void ActionIngredientReceive::OnIngredientRemoved(ItemIngredientSO*, bool)
{
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->StopHotItemParticles(*selfItem);
}

} // namespace VidorudIvode
