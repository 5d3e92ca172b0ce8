#pragma once

#include "game/food/toppings/ActionToppingReceiveBase.h"

namespace VidorudIvode {

class ItemIngredients;

/// A glass that a cocktail topping fills with a drink of its colour. The topping goes when the drink is used up.
class ActionCocktailToppingReceive final : public ActionToppingReceiveBase {
public:
    void SpawnToppingVisual(const ToppingSO& topping) override { Show(topping, true); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    /// A restored drink keeps its saved portions, and makes no pouring sound.
    void RestoreToppingVisual(const ToppingSO& topping) override { Show(topping, false); }

private:
    void Show(const ToppingSO& topping, bool byPlayer);
    void OnIngredientRemoved(ItemIngredientSO* ingredient, bool removedByPlayer);

    engine::Ref<ItemIngredientSO> cocktailIngredientSO;
    engine::Ref<ItemIngredients> ingredients;
};

} // namespace VidorudIvode
