#pragma once

#include "game/food/toppings/ActionToppingReceiveBase.h"

namespace VidorudIvode {

class ItemIngredients;

/// A receiver with a filter. On a cup, a cocktail topping also recolours or replaces the drink.
class ActionToppingReceiveGeneric final : public ActionToppingReceiveBase {
public:
    bool IsToppingAllowed(const ToppingSO& topping, const ItemResourceSO* resource = nullptr) const
    {
        return filter.Allows(topping, resource);
    }
    void SpawnToppingVisual(const ToppingSO& topping) override;
    /// Does nothing unless it is a cocktail topping and the item can show a liquid.
    void RecolorLiquid(const ToppingSO& topping, bool byPlayer = true);

    /// Only a picture: it is not saved, raises no event and recolours nothing.
    void SpawnToppingVisualAfterDelay(ToppingSO& topping, float delay);
    void CancelSpawnToppingVisualAfterDelay();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    void RestoreToppingVisual(const ToppingSO& topping) override;

private:
    void OnIngredientChanged(ItemIngredientSO* ingredient, bool byPlayer);

    ToppingFilter filter;
    engine::Ref<ItemIngredients> ingredients; // null on food
    int provideDelayTweenId = -1;
};

} // namespace VidorudIvode
