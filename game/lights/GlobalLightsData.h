#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

namespace LightsSystem {

ENGINE_ENUM(DayCycle, Day = 0, Night = 1)

/// Whether it is day or night in the town. Remembered from launch to launch.
class GlobalLightsData {
public:
    static DayCycle GetDayCycle();
    static void SetDayCycle(DayCycle value);
    static void ChangeDayCycle();
    static void Reload(); // after the saved data were replaced // to the other one

    static engine::Event<DayCycle>& OnDayCycleChanged();
};

} // namespace LightsSystem
