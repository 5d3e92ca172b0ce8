/*
 * Holds the two ends of a cup's life: a filler that puts a fixed liquid into cups on contact, and
 * a drainable container that loses one portion when it touches a drainer. Both act at once in
 * StartAction, with no delay.
 */
#include "game/food/liquids/FillAndDrain.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"

namespace VidorudIvode {

void ActionLiquidFiller::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("fillIngredient", fillIngredient);
}

void ActionLiquidFiller::Validate()
{
    ActionBase::Validate();
    if (!fillIngredient || !fillIngredient->IsLiquid)
        engine::LogError("Fill ingredient should be liquid!");
}

bool ActionLiquidFiller::CanInteractWith(ItemBase& cup) const { return cup.HasActionOfType<ActionLiquidFill>(); }

void ActionLiquidFiller::StartAction(ItemBase& cup)
{
    // No amount is counted on this side, so the filler doesn't run out.
    cup.GetActionOfType<ActionLiquidFill>()->FillLiquid(*fillIngredient);
}

void ActionLiquidDrainable::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("drainEffect", drainEffect);
    f("ingredient", ingredient);
}

void ActionLiquidDrainable::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Require(ingredient, *this, "ingredient");
}

bool ActionLiquidDrainable::CanInteractWith(ItemBase& drainer) const
{
    // A container held by a state controller is not drained; it has to be put down first.
    return !selfItem->CurrentStateController && drainer.HasActionOfType<ActionLiquidDrainer>() &&
           ingredient->HasIngredient();
}

void ActionLiquidDrainable::StartAction(ItemBase&)
{
    if (!ingredient->HasIngredient())
        return;
    // The colour is read before the portion is used, because using the last one clears the
    // ingredient.
    if (drainEffect) {
        drainEffect->SetStartColor(ingredient->Ingredient()->Color);
        drainEffect->Play();
    }
    ingredient->ConsumeIngredient();
}

} // namespace VidorudIvode
