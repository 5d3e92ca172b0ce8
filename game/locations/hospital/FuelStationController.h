#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// The rooftop's fuel station, as far as the pump and its nozzle need it.
// TODO(set-pieces): the hose, the gauge, and ReturnFuelPump
class FuelStationController final : public MonoSingleton<FuelStationController> {
public:
    void SetChargingState(bool state) { isCharging = state; }
    bool IsCharging() const { return isCharging; }

private:
    bool isCharging = false;
};

} // namespace VidorudIvode
