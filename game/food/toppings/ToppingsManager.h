#pragma once

#include "game/core/MonoSingleton.h"
#include "game/food/toppings/ToppingSO.h"

#include <string>

namespace VidorudIvode {

/// Looks up the scene's toppings.
class ToppingsManager final : public MonoSingleton<ToppingsManager> {
public:
    /// Null for an unknown id.
    ToppingSO* GetTopping(const std::string& id) const;
    /// The first specific match, else a random generic one, else null.
    ToppingCocktailSO* GetCocktailTopping(const RecipeSO::Ingredient& description) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ToppingsContainerSO> toppingsContainer;
};

} // namespace VidorudIvode
