#pragma once

#include "game/food/ActionLiquidFill.h"

namespace VidorudIvode {

/// A glass that shows milk with coffee in layers. The three layers are also among its liquid visuals.
class ActionLiquidFillLatteCup final : public ActionLiquidFill {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ShowFillVisual(const ItemIngredientSO& ingredient, bool addedByPlayer) override;

private:
    engine::Ref<ItemIngredientSO> milkWithCoffee;
    engine::Ref<ItemIngredientSO> coffee;
    engine::Ref<engine::SpriteRenderer> bottomSr;
    engine::Ref<engine::SpriteRenderer> midSr;
    engine::Ref<engine::SpriteRenderer> topSr;

    bool isLayeredLatte = false;
};

} // namespace VidorudIvode
