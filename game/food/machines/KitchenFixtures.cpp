/*
 * Connects three kitchen fixtures to what the player does. A click on the bell swings its
 * pendulums and plays its sound, while the water tank's animation follows the states of its taps.
 * For a dispenser, a click first tries to fill a cup that already stands there; if that works,
 * spawning is blocked, and otherwise the spawned item is filled through the spawn event. The
 * handlers are added in Started or Created, so the references they use must be set by then.
 */
#include "game/food/machines/KitchenFixtures.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/effects/motion/PendulumEffect.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

namespace {

constexpr const char* FILL_WATER_ANIM_NAME = "00_pour_water_tank";
constexpr const char* IDLE_ANIM_NAME = "idle";

} // namespace

// KitchenHangingBellController

void KitchenHangingBellController::Fields(engine::FieldVisitor& f)
{
    f("pendulumEffects", pendulumEffects);
    f("clickHandler", clickHandler);
    f("audioClipName", audioClipName);
}

void KitchenHangingBellController::Started() { clickHandler->OnClick.Add(this, &KitchenHangingBellController::Ring); }

void KitchenHangingBellController::Ring()
{
    for (const Ref<PendulumEffect>& pendulum : pendulumEffects)
        pendulum->PlayPendulumEffect();
    SoundSystem::PlayAt(audioClipName, *this);
}

// WaterDispenserController

void WaterDispenserController::Fields(engine::FieldVisitor& f)
{
    f("animControl", animControl);
    f("clickStates", clickStates);
}

void WaterDispenserController::Created()
{
    for (const Ref<ClickActionStateChanger>& tap : clickStates) {
        tap->OnClickStateChanged.Add(this, &WaterDispenserController::OnTapStateChanged);
        // No change has been reported yet, so this call sets the animation that fits the starting
        // state.
        OnTapStateChanged(tap->CurrentState(), false);
    }
}

void WaterDispenserController::OnTapStateChanged(int, bool)
{
    // The arguments are ignored and the taps asked instead: with two open, closing one must leave
    // the water animation running.
    const bool isPouring = std::ranges::any_of(clickStates, [](const auto& tap) { return tap->CurrentState() == 1; });
    animControl->SetAnimation(isPouring ? FILL_WATER_ANIM_NAME : IDLE_ANIM_NAME, 0).SetLoop(true);
}

// LiquidFillOnSpawnAction

void LiquidFillOnSpawnAction::Fields(engine::FieldVisitor& f)
{
    f("clickActionSpawn", clickActionSpawn);
    f("ingredientSO", ingredientSO);
    f("clickHandler", clickHandler);
    f("waitingCups", waitingCups);
}

void LiquidFillOnSpawnAction::Created()
{
    clickActionSpawn->OnItemSpawnAction.Add(this, &LiquidFillOnSpawnAction::Fill);
    if (clickHandler && waitingCups)
        clickHandler->OnClick.Add(this, &LiquidFillOnSpawnAction::FillWaitingCup); // before its actions
}

void LiquidFillOnSpawnAction::FillWaitingCup()
{
    // The search ends at the first cup that takes the ingredient, so one click fills at most one.
    // Empty entries and items that receive no ingredients are passed over.
    const bool isFilled = std::ranges::any_of(waitingCups->GetItemsCopy(), [this](const Ref<ItemBase>& item) {
        auto* cup = item ? item->GetActionOfType<ActionIngredientReceive>() : nullptr;
        return cup && cup->TryToAddIngredient(*ingredientSO, false);
    });
    // Set on each click, filled or not, so that a block from an earlier click is lifted once no
    // waiting cup can take more.
    clickActionSpawn->BlockInteraction = isFilled;
    if (isFilled)
        SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_WaterPourOneShot, *this);
}

void LiquidFillOnSpawnAction::Fill(ItemDraggable& item)
{
    if (auto* cup = item.GetActionOfType<ActionLiquidFill>())
        cup->FillLiquid(*ingredientSO);
}

} // namespace VidorudIvode
