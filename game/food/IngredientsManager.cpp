#include "game/food/IngredientsManager.h"

namespace VidorudIvode {

void IngredientsManager::Fields(engine::FieldVisitor& f) { f("ingredientsContainer", ingredientsContainer); }

void IngredientsManager::Validate()
{
    if (ingredientsContainer)
        ingredientsContainer->ValidateItemsIds();
}

ItemIngredientSO* IngredientsManager::TryGetIngredientSO(const std::string& id) const
{
    return ingredientsContainer ? ingredientsContainer->GetItemByID(id) : nullptr;
}

} // namespace VidorudIvode
