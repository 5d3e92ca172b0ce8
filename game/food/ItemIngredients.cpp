/*
 * Keeps one ingredient with its remaining portions and reports changes through the two events.
 * State and Restore carry the pair through a save.
 */
#include "game/food/ItemIngredients.h"

#include "game/food/IngredientsManager.h"

#include <algorithm>

namespace VidorudIvode {

void ItemIngredients::Fields(engine::FieldVisitor& f)
{
    f("ingredient", ingredient);
    f("holdAmount", holdAmount);
    f("OnIngredientAdded", OnIngredientAdded);
    f("OnIngredientRemoved", OnIngredientRemoved);
    f.Shown("currHoldAmount", currHoldAmount);
}

void ItemIngredients::AddIngredient(ItemIngredientSO* added, bool addedByPlayer)
{
    ingredient = added;
    currHoldAmount = holdAmount;
    OnIngredientAdded(added, addedByPlayer);
}

void ItemIngredients::RemoveIngredient(ItemIngredientSO* removed, bool removedByPlayer)
{
    // With holdAmount 3, two calls only lower the count to 2 and 1; the third reaches 0 and clears
    // the ingredient. A count that starts at 0 drops to -1, so the first use empties it too.
    if (--currHoldAmount > 0)
        return;
    ingredient = nullptr;
    OnIngredientRemoved(removed, removedByPlayer);
}

void ItemIngredients::Restore(const IngredientData& record)
{
    const IngredientsManager* manager = IngredientsManager::Instance();
    if (!manager || record.Id.empty())
        return;
    if (ItemIngredientSO* saved = manager->TryGetIngredientSO(record.Id)) {
        ingredient = saved;
        currHoldAmount = std::max(record.CurrHoldAmount, 0);
        OnIngredientAdded(saved, false);
    }
}

IngredientData ItemIngredients::State() const
{
    // An ingredient with no counted portions is saved as an empty record, which Restore ignores.
    const bool hasPortions = ingredient && currHoldAmount >= 1;
    return hasPortions ? IngredientData{ingredient->Id(), currHoldAmount} : IngredientData();
}

} // namespace VidorudIvode
