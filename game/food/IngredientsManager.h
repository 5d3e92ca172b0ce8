#pragma once

#include "game/core/MonoSingleton.h"
#include "game/food/ItemIngredientSO.h"

#include <string>

namespace VidorudIvode {

/// Looks up the scene's ingredients.
class IngredientsManager final : public MonoSingleton<IngredientsManager> {
public:
    /// Null for an unknown id.
    ItemIngredientSO* TryGetIngredientSO(const std::string& id) const;
    // TODO(kitchen): recipesContainer and FindValidRecipe

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<IngredientsContainerSO> ingredientsContainer;
};

} // namespace VidorudIvode
