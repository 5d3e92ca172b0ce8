/*
 * Shows milk with coffee as three separate layers and leaves other liquids to the base class.
 */
#include "game/food/liquids/ActionLiquidFillLatteCup.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/food/FoodStats.h"
#include "game/food/ItemIngredientSO.h"

namespace VidorudIvode {

namespace {

void ShowLayer(engine::SpriteRenderer& layer, engine::Color color)
{
    layer.SetColor(color);
    layer.GetObject().SetActive(true); // hidden if the glass was empty, or is being restored
}

} // namespace

void ActionLiquidFillLatteCup::Fields(engine::FieldVisitor& f)
{
    ActionLiquidFill::Fields(f);
    f("milkWithCoffee", milkWithCoffee);
    f("coffee", coffee);
    f("bottomSr", bottomSr);
    f("midSr", midSr);
    f("topSr", topSr);
}

void ActionLiquidFillLatteCup::ShowFillVisual(const ItemIngredientSO& ingredient, bool addedByPlayer)
{
    if (ingredient != *milkWithCoffee) {
        // Showing another liquid ends the latte, so the next one made by the player is tracked
        // again.
        isLayeredLatte = false;
        return ActionLiquidFill::ShowFillVisual(ingredient, false);
    }
    // Tracked only on the change to the layered look: topping up a latte that is already shown
    // adds no second entry, nor does a fill not made by the player.
    if (addedByPlayer && !isLayeredLatte)
        TrackFoodInteraction("made_latte");
    isLayeredLatte = true;
    ShowLayer(*bottomSr, engine::kWhite);
    ShowLayer(*midSr, coffee->Color);
    ShowLayer(*topSr, coffee->Color);
}

} // namespace VidorudIvode
