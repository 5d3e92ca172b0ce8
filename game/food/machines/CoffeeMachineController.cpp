/*
 * Keeps the fill level of a coffee tank and the drink it gives. Levels are indexes into
 * coffeeFillVisuals, the last being full and -1 empty; changes go through SetLevel(), which keeps
 * the visible fill and the button's block in step. A player's click lowers the level, and a newly
 * loaded ingredient sets drink and colour and, if the player added it, refills the tank.
 */
#include "game/food/machines/CoffeeMachineController.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/food/IngredientFillContainer.h"
#include "game/food/ItemIngredients.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/lights/LitColors.h"

#include <algorithm>

namespace VidorudIvode {

void CoffeeMachineController::CoffeeIngredientData::Fields(engine::FieldVisitor& f)
{
    f("GrinderIngredient", GrinderIngredient);
    f("LiquidIngredient", LiquidIngredient);
}

void CoffeeMachineController::Fields(engine::FieldVisitor& f)
{
    f("coffeeFillContainer", coffeeFillContainer);
    f("coffeeParticles", coffeeParticles);
    f("coffeeButtonClick", coffeeButtonClick);
    f("grinderToLiquidRemapData", grinderToLiquidRemapData);
    f("coffeeFillVisuals", coffeeFillVisuals);
    f("grinderIngredients", grinderIngredients);
    f.Shown("activeFillIndex", activeFillIndex);
}

void CoffeeMachineController::Created()
{
    grinderIngredients->OnIngredientAdded.Add(this, &CoffeeMachineController::OnIngredientLoaded);
    coffeeButtonClick->OnClickStateChanged.Add(this, &CoffeeMachineController::OnButtonStateChanged);
    // Restore() may have run before this; filling the tank then would overwrite the saved level.
    if (!saveLoaded)
        SetLevel(FullLevel());
}

// Takes over the colour of the liquid already in the container. Passing false keeps the level as
// it is, and a null ingredient changes nothing.
void CoffeeMachineController::Started() { OnIngredientLoaded(coffeeFillContainer->GetLiquidIngredient(), false); }

/// A button that was saved while it was down reports state 1 again, twice; that brew has been counted.
void CoffeeMachineController::OnButtonStateChanged(int state, bool playerClicked)
{
    if (state != 1 || !playerClicked || !IsOn())
        return;
    // With three visuals a full tank is level 2, and three brews take it through 1 and 0 to -1.
    // Only the last of them uses up the grinder's ingredient.
    SetLevel(activeFillIndex - 1);
    if (activeFillIndex == EMPTY && grinderIngredients->HasIngredient())
        grinderIngredients->ConsumeIngredient();
}

void CoffeeMachineController::OnIngredientLoaded(ItemIngredientSO* ingredient, bool addedByPlayer)
{
    if (!ingredient)
        return;
    for (const auto& visual : coffeeFillVisuals)
        visual->ChangeColor(ingredient->Color);
    if (ItemIngredientSO* liquid = LiquidOf(*ingredient))
        coffeeFillContainer->OverrideFillIngredient = liquid;
    else
        engine::LogError("No liquid ingredient mapped for grinder ingredient: {}", ingredient->Name());
    coffeeParticles->SetStartColor(ingredient->Color);
    if (addedByPlayer)
        SetLevel(FullLevel());
}

// A liquid stands for itself, which lets Started() pass the container's own liquid. Otherwise the
// first matching entry decides, and null means that there is none.
ItemIngredientSO* CoffeeMachineController::LiquidOf(ItemIngredientSO& ingredient) const
{
    if (ingredient.IsLiquid)
        return &ingredient;
    for (const CoffeeIngredientData& entry : grinderToLiquidRemapData)
        if (AreEqualAssets<IdHolderSO>(entry.GrinderIngredient.Get(), &ingredient))
            return entry.LiquidIngredient.Get();
    return nullptr;
}

void CoffeeMachineController::SetLevel(int level)
{
    // With three visuals a saved level of 5 becomes 2. Without visuals FullLevel() equals EMPTY,
    // so the range is still valid.
    activeFillIndex = std::clamp(level, EMPTY, FullLevel());
    // EMPTY matches no index, so an empty tank hides every visual.
    for (int index = 0; const auto& visual : coffeeFillVisuals)
        visual->GetObject().SetActive(index++ == activeFillIndex);
    coffeeButtonClick->BlockInteraction = activeFillIndex == EMPTY;
}

void CoffeeMachineController::Restore(const CoffeeFillSaveData& record)
{
    saveLoaded = true;
    SetLevel(record.FillIndex);
}

CoffeeFillSaveData CoffeeMachineController::State() const { return {activeFillIndex}; }

} // namespace VidorudIvode
