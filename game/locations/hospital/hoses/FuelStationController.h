#pragma once

#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/time/Routine.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"
#include "game/locations/hospital/hoses/Tether.h"

namespace VidorudIvode {

/// Marks the fuel pump, and drops it from an avatar's hand before the scene changes.
class FuelPumpController final : public HoseEnd {
public:
    void Started() override;

private:
    void OnSceneChange(SceneNames previous, SceneNames next);
};

/// The rooftop's fuel station: keeps the pump on its hose, and shows the charge while the pump is in the helicopter.
/// Nothing is saved, so every charge starts from the same percentage.
class FuelStationController final : public MonoSingleton<FuelStationController> {
public:
    /// Sends the pump to its hook, unless it is there.
    void ReturnFuelPump();
    /// Repeating the current state does nothing.
    void SetChargingState(bool state);
    bool IsCharging() const { return isCharging; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    static constexpr float PUMP_MAX_DISTANCE = 25;
    static constexpr float CHARGE_INCREMENT_TIME = 6;
    static constexpr int CHARGE_INCREMENT_AMOUNT = 10;
    static constexpr int STARTING_CHARGE_PERCENTAGE = 50;
    static constexpr int MAX_CHARGE_PERCENTAGE = 100;
    static constexpr float BLINK_FADE_DURATION = 0.5f;
    static constexpr int HAND_SORTING_ORDER = -400;
    static constexpr int COPTER_SORTING_ORDER = 150;

    FuelPumpController* FindOrCreatePump() const;
    bool IsInMedicopter() const;
    void SortHose();
    void SetHoseOrder(int order, bool atRoot) const;

    void ShowDisplay(bool shown) const;
    void SetPercentage(int percentage);
    void SetBoltAlpha(float alpha) const;
    engine::Routine Charge();
    engine::Routine Blink();
    engine::Routine FadeBolt(float from, float to);

    engine::Ref<FuelPumpVisualTransformFollower> fuelPumpVisualTransformFollower;
    engine::Ref<engine::SortingGroup> pumpVisualsSortingGroup;
    engine::Ref<PlacementBase> placementSpecificSpotWithDirection; // the hook
    engine::Ref<engine::Object> visualHolder;                      // the charge display
    engine::Ref<engine::Text> percentageText;
    engine::Ref<engine::SpriteRenderer> boltRenderer;
    engine::Ref<ItemDraggable> fuelPumpPrefab;

    Tether pump{PUMP_MAX_DISTANCE};
    engine::RoutineId blinkRoutine = 0;
    int currentChargePercentage = 0;
    bool isCharging = false;
};

} // namespace VidorudIvode
