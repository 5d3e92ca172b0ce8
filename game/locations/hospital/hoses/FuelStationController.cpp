/*
 * Keeps the fuel pump on its hose, sorts the hose against what surrounds it, and runs the charge
 * display. Started finds or creates the pump and attaches it to the hook; from then on LateUpdate
 * updates the tether and sends back a pump left lying about. SetChargingState drives the display
 * on its own path, through one routine that counts and another that blinks the bolt. The pump
 * itself listens for scene changes, so that an avatar does not carry it along.
 */
#include "game/locations/hospital/hoses/FuelStationController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/Switches.h"
#include "game/core/names/SceneNames.h"
#include "game/items/looks/OrderController.h"
#include "game/locations/hospital/hoses/PlacementFuelPump.h"
#include "game/scenes/ScenesManagement.h"

#include <algorithm>

namespace VidorudIvode {

void FuelPumpController::Started()
{
    if (ScenesManagement* scenes = ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, &FuelPumpController::OnSceneChange);
    else
        engine::LogError("ScenesManagement.Instance is null");
}

void FuelPumpController::OnSceneChange(SceneNames, SceneNames)
{
    constexpr engine::Vec2 kDropOffset{5, 0};
    if (!IsInHands(*selfItem))
        return;
    auto* pump = selfItem->As<ItemDraggable>();
    if (!pump)
        return engine::LogError("Draggable is null");

    // IsInHands has passed, so there is a carrier to dereference.
    ItemBase& avatar = *CarrierOf(*pump);
    // Read before the pump is let go, so the search for a place starts where the hand held it.
    // From (2, 1) it runs to (7, 1).
    const engine::Vec2 position = pump->GetTransform().Position().XY();
    avatar.AddDisableState(ItemDisableType::DisableInteractions, GetObject()); // or it would catch the pump again
    pump->StopActivePlacementInteraction();
    pump->FindPlacementAtTargetPos(position, position + kDropOffset);
    // Must match the state added above, with the same object as its source, or the avatar would
    // stay unable to interact.
    avatar.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

// The hose

void FuelStationController::Fields(engine::FieldVisitor& f)
{
    f("fuelPumpVisualTransformFollower", fuelPumpVisualTransformFollower);
    f("pumpVisualsSortingGroup", pumpVisualsSortingGroup);
    f("placementSpecificSpotWithDirection", placementSpecificSpotWithDirection);
    f("visualHolder", visualHolder);
    f("percentageText", percentageText);
    f("boltRenderer", boltRenderer);
    f("fuelPumpPrefab", fuelPumpPrefab);
    f.Shown("currentChargePercentage", currentChargePercentage);
    f.Shown("isCharging", isCharging);
}

void FuelStationController::Started()
{
    const FuelPumpController* end = FindOrCreatePump();
    if (!end)
        return;
    PlacementBase& hook = *placementSpecificSpotWithDirection;
    pump.Attach(*end, hook.GetObject(), hook, fuelPumpVisualTransformFollower.Get());
    // SortHose and the subscription dereference the item, so nothing below may run without one.
    if (!pump.Item())
        return;
    pump.Item()->OnItemPlaced.Add(this, [this](PlacementReactionData&) { SortHose(); });
    SortHose();
    ShowDisplay(isCharging); // a pump restored into the helicopter may have started the charge already
}

FuelPumpController* FuelStationController::FindOrCreatePump() const
{
    // The first loaded pump wins, wherever it is; a new one is made only when none is loaded and a
    // prefab is set.
    if (const auto loaded = LoadedHoseEnds<FuelPumpController>(); !loaded.empty())
        return loaded.front();
    if (!fuelPumpPrefab)
        return nullptr;
    engine::LogError("Fuel Pump Visual Controller not found, creating new");
    return CreateInHolder(*fuelPumpPrefab, *placementSpecificSpotWithDirection).GetActionOfType<FuelPumpController>();
}

void FuelStationController::LateUpdate()
{
    const ItemDraggable* item = pump.Item();
    if (!item)
        return;
    // Puts the hose one step below the pump, so a pump at order 30 gives 29. This follows the pump
    // every frame, while SortHose runs only at the start and on placement.
    if (item->CurrentStateController)
        SetHoseOrder(item->GetOrderController()->GetSortingOrder() - 1, true);
    pump.Update();
    // Checked after the tether's update, and only at rest. The helicopter and a hand are the two
    // places away from the hook where the pump may stay.
    if (pump.IsAtRest() && !IsInMedicopter() && !IsInHands(*item))
        pump.ReturnToHolder();
}

void FuelStationController::ReturnFuelPump()
{
    if (pump.Item())
        pump.ReturnToHolder();
}

// Needs an attached pump, since it dereferences the item unchecked.
bool FuelStationController::IsInMedicopter() const
{
    const ItemBase* carrier = CarrierOf(*pump.Item());
    const auto* nozzle = carrier ? carrier->GetActionOfType<PlacementFuelPump>() : nullptr;
    return nozzle && nozzle->GetItemsContainer() == pump.Item()->GetParentContainer(); // not on one of its seats
}

// A pump in none of the three places keeps the order it had last.
void FuelStationController::SortHose()
{
    if (pump.IsInHolder())
        SetHoseOrder(0, false);
    else if (IsInHands(*pump.Item()))
        SetHoseOrder(HAND_SORTING_ORDER, true);
    else if (IsInMedicopter())
        SetHoseOrder(COPTER_SORTING_ORDER, true);
}

void FuelStationController::SetHoseOrder(int order, bool atRoot) const
{
    pumpVisualsSortingGroup->SetOrder(order);
    pumpVisualsSortingGroup->SetSortAtRoot(atRoot);
}

// The display

void FuelStationController::SetChargingState(bool state)
{
    // Without this, a repeated true would restart a running charge at its first percentage.
    if (isCharging == state)
        return;
    isCharging = state;
    // Ends the old count and blink before new ones start. The blink may stop halfway through a
    // fade, hence the full alpha below.
    StopAllRoutines();
    ShowDisplay(state);
    SetBoltAlpha(1);
    if (!state)
        return;
    // Must precede Charge, which tests the percentage before its first wait: a 100 left from the
    // last charge would end it at once.
    SetPercentage(STARTING_CHARGE_PERCENTAGE);
    StartRoutine(Charge());
    if (boltRenderer)
        blinkRoutine = StartRoutine(Blink());
}

void FuelStationController::ShowDisplay(bool shown) const
{
    SetShown(visualHolder, shown);
    if (boltRenderer)
        boltRenderer->SetEnabled(shown);
}

void FuelStationController::SetPercentage(int percentage)
{
    currentChargePercentage = std::min(percentage, MAX_CHARGE_PERCENTAGE);
    if (percentageText)
        percentageText->SetText(fmt::format("{0}%", currentChargePercentage));
}

void FuelStationController::SetBoltAlpha(float alpha) const
{
    if (boltRenderer)
        boltRenderer->SetColor(boltRenderer->GetColor().WithAlpha(alpha));
}

// Counts from 50 to 100 in five steps of 10, six seconds each, so a full charge takes about 30
// seconds. Afterwards isCharging stays true and the display keeps showing 100%.
engine::Routine FuelStationController::Charge()
{
    while (currentChargePercentage < MAX_CHARGE_PERCENTAGE) {
        co_await engine::Seconds(CHARGE_INCREMENT_TIME);
        SetPercentage(currentChargePercentage + CHARGE_INCREMENT_AMOUNT);
    }
    StopRoutine(blinkRoutine);
    SetBoltAlpha(1);
}

// Never ends by itself: Charge stops it when full, and SetChargingState stops it on a change. One
// cycle is two fades, about a second.
engine::Routine FuelStationController::Blink()
{
    for (;;) {
        co_await FadeBolt(0, 1);
        co_await FadeBolt(1, 0);
    }
}

engine::Routine FuelStationController::FadeBolt(float from, float to)
{
    for (float elapsed = 0; elapsed < BLINK_FADE_DURATION;) {
        elapsed += engine::Time::Delta();
        // Time is added before the alpha is set, so the last pass reaches the end value exactly:
        // 0.49 plus 0.02 gives 1.02, clamped to 1.
        SetBoltAlpha(engine::Lerp(from, to, engine::Clamp01(elapsed / BLINK_FADE_DURATION)));
        co_await engine::NextFrame();
    }
}

} // namespace VidorudIvode
