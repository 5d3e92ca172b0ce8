/*
 * Passes an ingredient from one item to the receive action of another, either at once with the
 * source destroyed, or after a delay with the source kept. Both routes end in Offer, which leaves
 * the decision to TryToAddIngredient. The tints of sprites and particles are set once, when the
 * components are created or started.
 */
#include "game/food/ActionIngredientProvide.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemBase.h"
#include "game/placement/addons/ItemStorage.h"

namespace VidorudIvode {

namespace {

// Passes false for isHot, so an ingredient given this way never starts the receiver's heat
// particles. A missing ingredient or receiver counts as a refusal.
bool Offer(ItemIngredientSO* ingredient, const ItemBase& item)
{
    auto* receiver = item.GetActionOfType<ActionIngredientReceive>();
    return ingredient && receiver && receiver->TryToAddIngredient(*ingredient, false);
}

} // namespace

void ActionIngredientProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("ingredient", ingredient);
    f("recolorSrs", recolorSrs);
}

void ActionIngredientProvide::Created()
{
    ActionBase::Created();
    for (const engine::Ref<engine::SpriteRenderer>& renderer : recolorSrs)
        if (ingredient && renderer)
            renderer->SetColor(ingredient->Color);
}

bool ActionIngredientProvide::CanInteractWith(ItemBase& item) const
{
    return item.HasActionOfType<ActionIngredientReceive>() && !ItemStorage::Keeps(*selfItem);
}

void ActionIngredientProvide::StartAction(ItemBase& item)
{
    // The destroy check must come before Offer, because Offer already changes the receiver. A
    // refused offer leaves the item in place, so it can be tried on another cup.
    if (!selfItem->DestroyCallbackAdded() && Offer(Ingredient(), item))
        selfItem->DestroyItem(true, true);
}

void ActionIngredientProvideAfterTime::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("ingredient", ingredient);
    f("combineAfter", combineAfter);
    f("provideOnlyWhileDragging", provideOnlyWhileDragging);
}

bool ActionIngredientProvideAfterTime::CanInteractWith(ItemBase& item) const
{
    return (!provideOnlyWhileDragging || selfItem->CurrentStateController) &&
           item.HasActionOfType<ActionIngredientReceive>();
}

void ActionIngredientProvideAfterTime::Perform(ItemBase& item) { Offer(Ingredient(), item); }

void IngredientParticles::Fields(engine::FieldVisitor& f)
{
    f("provideIngredient", provideIngredient);
    f("particles", particles);
}

void IngredientParticles::Validate()
{
    AutoSerializerItems::Require(provideIngredient, *this, "provideIngredient");
    // A particle system that is already assigned is kept; the search only fills an empty
    // reference.
    if (!particles)
        particles = GetInChildren<engine::ParticleSystem>(true);
}

void IngredientParticles::Started()
{
    if (particles && provideIngredient->Ingredient())
        particles->SetStartColor(provideIngredient->Ingredient()->Color);
}

} // namespace VidorudIvode
