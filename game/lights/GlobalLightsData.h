#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

namespace LightsSystem {

ENGINE_ENUM(DayCycle, Day = 0, Night = 1)

/// The town's day or night state. Saved between launches.
class GlobalLightsData {
public:
    static DayCycle GetDayCycle(); // an unknown value in damaged saved data is kept
    static void SetDayCycle(DayCycle value);
    static void ChangeDayCycle(); // to the other one
    static void Reload();         // after the saved data were replaced

    static engine::Event<DayCycle>& OnDayCycleChanged();
};

} // namespace LightsSystem
