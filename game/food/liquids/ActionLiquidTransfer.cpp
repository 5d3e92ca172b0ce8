/*
 * Pours liquid from a carried container into cups, one portion for each completed pour.
 * CanInteractWith and Perform share the HasLiquidFor test, once before the delay and once after
 * it. Where an optional rotation action is set, turning the container also costs a portion.
 */
#include "game/food/liquids/ActionLiquidTransfer.h"

#include "engine/reflection/Fields.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void ActionLiquidTransfer::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("combineAfter", combineAfter);
    f("actionFullyRotate", actionFullyRotate);
    f("ingredients", ingredients);
}

void ActionLiquidTransfer::Validate()
{
    DelayedAction::Validate();
    AutoSerializerItems::Require(ingredients, *this, "ingredients");
}

void ActionLiquidTransfer::Created()
{
    DelayedAction::Created();
    if (actionFullyRotate)
        actionFullyRotate->OnItemRotated.Add(this, &ActionLiquidTransfer::OnItemRotated);
}

bool ActionLiquidTransfer::CanInteractWith(ItemBase& target) const
{
    return selfItem->CurrentStateController && HasLiquidFor(target);
}

bool ActionLiquidTransfer::HasLiquidFor(const ItemBase& target) const
{
    return ingredients->HasLiquid() && CanPourInto(target, *ingredients->Ingredient());
}

// The liquid is unused here, but a subclass can override this to choose by it.
bool ActionLiquidTransfer::CanPourInto(const ItemBase& target, const ItemIngredientSO&) const
{
    return target.HasActionOfType<ActionIngredientReceive>();
}

void ActionLiquidTransfer::Perform(ItemBase& target)
{
    if (!HasLiquidFor(target)) // another cup may have got the last portion
        return;
    ItemIngredientSO& liquid = *ingredients->Ingredient();
    auto* receiver = target.GetActionOfType<ActionIngredientReceive>();
    // The receiver is asked first, and ActionLiquidFill is the fallback. If there is neither, the
    // early return keeps the portion in the jug; otherwise exactly one is used.
    if (!receiver || !receiver->TryToAddIngredient(liquid, false)) {
        auto* fill = target.GetActionOfType<ActionLiquidFill>();
        if (!fill)
            return;
        fill->FillLiquid(liquid); // a cup that can show it is filled although it refused
    }
    ingredients->ConsumeIngredient();
}

void ActionLiquidTransfer::OnItemRotated(ItemRotation)
{
    // Asks for any ingredient, not just a liquid. With 3 portions, three turns empty the container
    // and further turns do nothing.
    if (!ingredients->HasIngredient())
        return;
    ingredients->ConsumeIngredient();
    ShowItemChange(*selfItem);
}

} // namespace VidorudIvode
